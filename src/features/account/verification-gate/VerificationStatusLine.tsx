/*
 * Draws one line of text with an icon, either as information or as an error. `isError` decides the
 * colour, the icon and the role together: 'alert' makes screen readers speak up at once, 'status'
 * waits for a pause.
 */
import { Icon } from '../../../ui/icons/Icon';
import { errorOutlineIcon, infoOutlineIcon } from '../../../ui/icons/icons';
import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './VerificationStatusLine.module.css';

interface VerificationStatusLineProps {
  readonly text: string;
  readonly isError?: boolean;
}

export function VerificationStatusLine({ text, isError = false }: VerificationStatusLineProps) {
  return (
    <p
      role={isError ? 'alert' : 'status'}
      className={`${styles.line} ${isError ? styles.error : ''} ${hindiAdjusted}`}
    >
      <Icon
        icon={isError ? errorOutlineIcon : infoOutlineIcon}
        size={16}
        color={isError ? 'var(--danger)' : 'var(--accent)'}
        className={styles.icon}
      />
      <span>{text}</span>
    </p>
  );
}
