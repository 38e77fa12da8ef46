import type { CSSProperties } from 'react';
import { findAuthPicture } from './auth-pictures';
import styles from './AuthLogo.module.css';

/** As a background a missing picture leaves an empty box, and no broken one. */
export function AuthLogo({ size }: { readonly size: number }) {
  const style = {
    '--logo-size': `${size}px`,
    backgroundImage: `url(${findAuthPicture('logo')})`,
  } as CSSProperties;
  return <div role="img" aria-label="Quorvel" className={styles.logo} style={style} />;
}
