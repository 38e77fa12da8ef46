/*
 * Answers a profile request made with the provider token of a simulated Discord consent. The token
 * leads through the providerTokens table, which authorize fills, to the account stored with it,
 * and that account's fields are laid out as Discord's user object.
 */
import type { Context } from './area.ts';
import { providerTokens } from './auth/providers.ts';
import type { BackendAnswer, BackendRequest } from './http.ts';

/** A made-up server whose tag the simulated accounts wear. */
const GUILD = { id: '998877665544332211', badge: '0f1e2d3c4b5a69788796a5b4c3d2e1f0' };

/** The account that Discord's own token belongs to. The token is only known right after a consent. */
export function answerDiscordProfile(
  { headers }: BackendRequest,
  { store }: Context,
): BackendAnswer {
  const token = headers.authorization?.replace(/^Bearer /, '') ?? '';
  // Both fields must match, so a token from a Google consent gets the 401 too.
  const account = store.find(providerTokens, { token, provider: 'discord' })?.account;
  if (account === undefined)
    return { status: 401, body: { message: '401: Unauthorized', code: 0 } };
  const { id, name, avatar = null, look = {} } = account;
  // The username is the lower-case name without spaces and other signs: Ana B becomes anab. Looks
  // that the account lacks turn into null, so their keys are still there.
  return {
    body: {
      id,
      username: name.toLowerCase().replaceAll(/[^a-z0-9_.]/g, ''),
      global_name: name,
      avatar,
      banner: look.banner ?? null,
      accent_color: look.accent_color ?? null,
      collectibles: look.nameplate === undefined ? null : { nameplate: look.nameplate },
      avatar_decoration_data: look.decoration === undefined ? null : { asset: look.decoration },
      primary_guild:
        look.tag === undefined
          ? null
          : {
              identity_enabled: true,
              identity_guild_id: GUILD.id,
              tag: look.tag,
              badge: GUILD.badge,
            },
    },
  };
}
