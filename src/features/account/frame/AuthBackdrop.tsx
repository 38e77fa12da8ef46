import { assetUrl } from '../../../ui/components/images/asset-url';
import styles from './AuthBackdrop.module.css';

export type AuthPicture = 'cover' | 'form' | 'discord' | 'discordWait';

const FILES: Readonly<Record<AuthPicture, string>> = {
  cover: 'auth_cover_hero.webp',
  form: 'auth_bg_secondary.webp',
  discord: 'auth_bg_discord.webp',
  discordWait: 'auth_bg_discord.webp',
};

/** The picture behind a sign-in screen. When it is missing the colour of the page remains. */
export function AuthBackdrop({ picture }: { readonly picture: AuthPicture }) {
  const url = assetUrl(`images/auth/${FILES[picture]}`);
  return (
    <div
      className={`${styles.backdrop} ${styles[picture]}`}
      style={{ backgroundImage: `url(${url})` }}
    />
  );
}
