import styles from './AuthFormHeader.module.css';
import { AuthLogo } from './AuthLogo';
import { AuthStepHeader } from './AuthStepHeader';

interface AuthFormHeaderProps {
  readonly title: string;
  readonly subtitle: string;
}

/** Stands above the forms of those who are not signed in yet. */
export function AuthFormHeader({ title, subtitle }: AuthFormHeaderProps) {
  return (
    <div className={styles.header}>
      <AuthLogo size={72} />
      <AuthStepHeader title={title} subtitle={subtitle} />
    </div>
  );
}
