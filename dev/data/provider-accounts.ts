/** Accounts at the outside providers, offered by the simulated consent page. */
export interface ProviderAccount {
  readonly provider: 'discord' | 'google';
  /** The provider's own id of the account. */
  readonly id: string;
  readonly name: string;
  /** Null for an account that never confirmed an address: nobody can sign in with it. */
  readonly email: string | null;
  readonly avatar?: string;
  /** What a Discord account shows of itself, with the provider's own names. */
  readonly look?: {
    readonly banner?: string;
    readonly accent_color?: number;
    readonly nameplate?: { readonly asset: string; readonly palette: string };
    readonly decoration?: string;
    readonly tag?: string;
  };
  /** What a Google account has at the video site. */
  readonly channel?: { readonly id: string; readonly name: string };
}

/** Where Discord keeps a picture. The name of one that moves begins with 'a_'. */
export function toPictureAddress(folder: string, hash: string): string {
  const type = hash.startsWith('a_') ? 'gif' : 'png';
  return `https://cdn.discordapp.com/${folder}/${hash}.${type}`;
}

export const providerAccounts: readonly ProviderAccount[] = [
  {
    provider: 'discord',
    id: '184405311681986560',
    name: 'Nox',
    email: 'nox@quorvel.example',
    avatar: '3f1b7c2e9a4d58061b7f2c3e4d5a6b70',
    look: {
      accent_color: 0x9e2789,
      nameplate: { asset: 'nameplates/city/neon_rain/', palette: 'cobalt' },
      decoration: 'ember_ring',
      tag: 'SHRD',
    },
  },
  {
    provider: 'discord',
    id: '271828182845904523',
    name: 'Kiri ⚡',
    email: 'kiri@discord.example',
    avatar: 'a_8d0c5b2f7e134a6990c1d2e3f4a5b6c7',
    look: { accent_color: 0x5b9bff, banner: '5d2c9b7a4e1f480396a1b2c3d4e5f607' },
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
