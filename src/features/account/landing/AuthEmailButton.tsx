/*
 * Renders a button whose text, leading icon and action come from the caller, while the neon frame
 * and the arrow at its end are fixed.
 */
import { Icon } from '../../../ui/icons/Icon';
import { arrowForwardIcon } from '../../../ui/icons/icons';
import { NeonFramePainter } from '../../../ui/painters/NeonFramePainter';
import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './AuthEmailButton.module.css';

interface AuthEmailButtonProps {
  readonly label: string;
  readonly icon: string;
  readonly onPress: () => void;
}

/** Frosted glass with a glowing edge. */
export function AuthEmailButton({ label, icon, onPress }: AuthEmailButtonProps) {
  // The explicit type matters inside a form, where a button without one would submit it. The class
  // 'filled-button' is a global one, unlike those from the module.
  return (
    <button type="button" className={`filled-button ${styles.button}`} onClick={onPress}>
      <NeonFramePainter />
      <span className={styles.start} />
      <span className={`${styles.label} ${hindiAdjusted}`}>
        <Icon icon={icon} size={22} />
        {label}
      </span>
      <span className={styles.end}>
        <Icon icon={arrowForwardIcon} size={20} />
      </span>
    </button>
  );
}
