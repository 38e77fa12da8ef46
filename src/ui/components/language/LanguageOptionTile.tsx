/*
 * Draws a choice as one toggle button with a label, an optional subtitle and a mark for the
 * selected state. The caller owns the selection: a press only calls back, and the look changes
 * when isSelected does.
 */
import { useAppLocalizations } from '../../../l10n/localizations';
import { Icon } from '../../icons/Icon';
import { checkCircleIcon, radioButtonUncheckedIcon } from '../../icons/icons';
import styles from './LanguageOptionTile.module.css';

interface LanguageOptionTileProps {
  readonly label: string;
  /**
   * Also read aloud: label A with subtitle B is named "A. B". The aria-label replaces the button's
   * inner text, so a subtitle left out of it would go unheard.
   */
  readonly subtitle?: string;
  readonly isSelected: boolean;
  readonly onPress: () => void;
  /**
   * Put on the button itself, so that tests find the row in whichever language it is shown.
   */
  readonly testId: string;
}

/** One row of a choice. */
export function LanguageOptionTile({
  label,
  subtitle,
  isSelected,
  onPress,
  testId,
}: LanguageOptionTileProps) {
  const texts = useAppLocalizations();
  return (
    <button
      type="button"
      className={styles.tile}
      data-testid={testId}
      aria-label={subtitle === undefined ? label : `${label}. ${subtitle}`}
      aria-pressed={isSelected}
      aria-description={isSelected ? texts.selected : undefined}
      onClick={onPress}
    >
      <span className={styles.texts}>
        <span className={styles.label}>{label}</span>
        {subtitle !== undefined && <span className={styles.subtitle}>{subtitle}</span>}
      </span>
      <Icon
        icon={isSelected ? checkCircleIcon : radioButtonUncheckedIcon}
        size={24}
        color={isSelected ? 'var(--accent)' : 'var(--text-secondary)'}
      />
    </button>
  );
}
