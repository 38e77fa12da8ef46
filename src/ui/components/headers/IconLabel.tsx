/*
 * Lays an icon, a level two heading and an optional button with a chevron in one row. It holds no
 * state: what it shows comes from its props, and a press goes straight to the caller's callback.
 */
import { Icon } from '../../icons/Icon';
import { chevronRightIcon } from '../../icons/icons';
import { hindiAdjusted } from '../../text/hindi';
import styles from './IconLabel.module.css';

interface IconLabelProps {
  readonly label: string;
  readonly icon: string;
  readonly iconColor?: string;
  /** The button is shown only with both its label and its action. */
  readonly actionLabel?: string | undefined;
  /**
   * Without actionLabel it has no effect. Both are tested against undefined, so an empty label
   * would still give a button, with the chevron alone.
   */
  readonly onAction?: (() => void) | undefined;
}

/** The heading of a section. */
export function IconLabel({
  label,
  icon,
  iconColor = 'var(--accent)',
  actionLabel,
  onAction,
}: IconLabelProps) {
  return (
    <div className={styles.row}>
      <Icon icon={icon} size={19} color={iconColor} />
      <h2 className={`${styles.label} ${hindiAdjusted}`}>{label}</h2>
      {actionLabel !== undefined && onAction !== undefined && (
        <button type="button" className={styles.action} onClick={onAction}>
          {actionLabel}
          <Icon icon={chevronRightIcon} size={18} />
        </button>
      )}
    </div>
  );
}
