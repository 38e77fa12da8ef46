import styles from './AuthBackdrop.module.css';
import { findAuthPicture, type AuthPicture } from './auth-pictures';

interface AuthBackdropProps {
  readonly picture: Exclude<AuthPicture, 'logo'>;
  /** Dims all of it, for a page without a form. */
  readonly isDim?: boolean;
}

/** The picture behind a sign-in screen. When it is missing the colour of the page remains. */
export function AuthBackdrop({ picture, isDim = false }: AuthBackdropProps) {
  return (
    <div
      className={`${styles.backdrop} ${isDim ? styles.dim : styles[picture]}`}
      style={{ backgroundImage: `url(${findAuthPicture(picture)})` }}
    />
  );
}
