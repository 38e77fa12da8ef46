import type { ReactNode } from 'react';
import styles from './AuthThemeScope.module.css';

/** A whole page in the colours of the sign-in screens. */
export function AuthThemeScope({ children }: { readonly children: ReactNode }) {
  return <div className={styles.scope}>{children}</div>;
}
