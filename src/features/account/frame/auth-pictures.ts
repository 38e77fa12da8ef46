import { assetUrl } from '../../../ui/components/images/asset-url';

const FILES = {
  cover: 'auth_cover_hero.webp',
  form: 'auth_bg_secondary.webp',
  discord: 'auth_bg_discord.webp',
  logo: 'quorvel_logo.webp',
} as const;

export type AuthPicture = keyof typeof FILES;

export function findAuthPicture(picture: AuthPicture): string {
  return assetUrl(`images/auth/${FILES[picture]}`);
}

/** Ahead of the screen that shows them, which is whole from its first frame on. */
export function fetchAuthPictures(...pictures: readonly AuthPicture[]): void {
  for (const picture of pictures) new Image().src = findAuthPicture(picture);
}
