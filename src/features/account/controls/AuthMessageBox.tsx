/*
 * Shows the outcome of an account operation as a box with an icon. `isError` decides the role, the
 * style and the icon together: an error is an alert, which screen readers announce at once,
 * anything else a status.
 */
import { Icon } from '../../../ui/icons/Icon';
import { errorOutlineIcon, markEmailReadOutlineIcon } from '../../../ui/icons/icons';
import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './AuthMessageBox.module.css';

interface AuthMessageBoxProps {
  readonly text: string;
  readonly isError?: boolean;
}

/** What became of an account operation. */
export function AuthMessageBox({ text, isError = false }: AuthMessageBoxProps) {
  return (
    <div
      role={isError ? 'alert' : 'status'}
      className={`${styles.box} ${isError ? styles.error : ''} ${hindiAdjusted}`}
    >
      <Icon icon={isError ? errorOutlineIcon : markEmailReadOutlineIcon} size={20} />
      <span>{text}</span>
    </div>
  );
}
