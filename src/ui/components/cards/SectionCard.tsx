import { Icon } from '../../icons/Icon';
import styles from './SectionCard.module.css';

interface SectionCardProps {
  readonly icon: string;
  readonly color?: string;
}

/** The tile with an icon that stands first in a row of the settings. */
export function SectionCard({ icon, color = 'var(--accent)' }: SectionCardProps) {
  return (
    <span className={styles.tile}>
      <Icon icon={icon} size={22} color={color} />
    </span>
  );
}
