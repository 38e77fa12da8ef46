/** Accounts at the outside providers, offered by the simulated consent page. */
export interface ProviderAccount {
  readonly provider: 'discord' | 'google';
  /** The provider's own id of the account. */
  readonly id: string;
  readonly name: string;
  /** Null for an account that never confirmed an address: nobody can sign in with it. */
  readonly email: string | null;
  readonly avatar?: string;
  /** What a Google account has at the video site. */
  readonly channel?: { readonly id: string; readonly name: string };
}

export const DISCORD_CDN = 'https://cdn.discordapp.com';

export const providerAccounts: readonly ProviderAccount[] = [
  {
    provider: 'discord',
    id: '184405311681986560',
    name: 'Nox',
    email: 'nox@quorvel.example',
    avatar: '3f1b7c2e9a4d58061b7f2c3e4d5a6b70',
  },
  {
    provider: 'discord',
    id: '271828182845904523',
    name: 'Kiri ⚡',
    email: 'kiri@discord.example',
    avatar: 'a_8d0c5b2f7e134a6990c1d2e3f4a5b6c7',
  },
  { provider: 'discord', id: '314159265358979323', name: 'sin_correo', email: null },
  {
    provider: 'google',
    id: '108000000000000000001',
    name: 'Lía Montes',
    email: 'lia@google.example',
    channel: { id: 'UCquorvelLiaMontes000001', name: 'Lía Montes' },
  },
  {
    provider: 'google',
    id: '108000000000000000002',
    name: 'Tormenta Clips',
    email: 'tormenta@google.example',
    channel: { id: 'UCquorvelTormenta0000099', name: 'Tormenta Clips' },
  },
  {
    provider: 'google',
    id: '108000000000000000003',
    name: 'Marta sin canal',
    email: 'marta@google.example',
  },
];
