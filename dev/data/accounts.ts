/** Whom to sign in with during development. All have the same password. */
export interface SeedAccount {
  readonly id: string;
  /** The name that others see; undefined for an account that still has to choose one. */
  readonly name: string | undefined;
  /** Undefined when the account only has an outside provider. */
  readonly email: string | undefined;
  readonly password: string;
  readonly note: string;
  /** Missing: the address is confirmed. */
  readonly address?: 'pending' | 'unconfirmed';
  /** Ids of linked provider accounts. */
  readonly discord?: string;
  readonly google?: string;
  readonly isModerator?: true;
  readonly isHudAdmin?: true;
  readonly sanction?: 'mute' | 'ban';
  /** The live channel that is linked to the account. */
  readonly channel?: string;
  readonly hasPendingClaim?: true;
}

export const PASSWORD = 'quorvel-2026';

export const accounts: readonly SeedAccount[] = [
  create(1, 'Vera_21', 'verified player, with Discord', { discord: '271828182845904523' }),
  create(2, 'TomasGK', 'verified player'),
  create(3, 'Iker07', 'first address not confirmed yet: sign up again to see it', {
    address: 'pending',
  }),
  create(4, 'BrunaLopes', 'address not confirmed', { address: 'unconfirmed' }),
  {
    ...create(5, 'NoxRider', 'only Discord: choose Nox on its page'),
    email: undefined,
    discord: '184405311681986560',
  },
  { ...create(6, 'nameless', 'has to choose a name'), name: undefined },
  create(7, 'ModMarta', 'moderator', { isModerator: true }),
  create(8, 'HudRamon', 'may pin a room on the stream HUD', { isHudAdmin: true }),
  create(9, 'Pavel_K', 'muted in the chats', { sanction: 'mute' }),
  create(10, 'Grifo99', 'banned from the chats for good', { sanction: 'ban' }),
  create(11, 'LiaMontes', 'has a live channel', {
    google: '108000000000000000001',
    channel: 'liamontes',
  }),
  create(12, 'TormentaX', 'has asked for a channel link', {
    google: '108000000000000000002',
    hasPendingClaim: true,
  }),
];

function create(
  number: number,
  name: string,
  note: string,
  more: Partial<SeedAccount> = {},
): SeedAccount {
  return {
    id: `00000000-0000-4000-8000-${String(number).padStart(12, '0')}`,
    name,
    email: `${name.toLowerCase()}@quorvel.example`,
    password: PASSWORD,
    note,
    ...more,
  };
}
