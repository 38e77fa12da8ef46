import { useAppLocalizations } from '../../l10n/localizations';
import { Icon } from '../../ui/icons/Icon';
import { appTabIcons, appTabLabel, type AppTab } from './app-tab';
import styles from './BottomTabItem.module.css';

interface BottomTabItemProps {
  readonly tab: AppTab;
  readonly isSelected: boolean;
  readonly badge: string | undefined;
  readonly onPress: () => void;
}

export function BottomTabItem({ tab, isSelected, badge, onPress }: BottomTabItemProps) {
  const texts = useAppLocalizations();
  const label = appTabLabel(tab, texts);
  return (
    <button
      type="button"
      role="tab"
      className={styles.item}
      aria-selected={isSelected}
      aria-label={badge === undefined ? label : texts.commaPair(label, badge)}
      title={label}
      onClick={onPress}
    >
      <Icon icon={appTabIcons[tab]} size={22} />
      {badge !== undefined && <span className={styles.dot} />}
    </button>
  );
}
