import { octagonClip } from '../../ui/effects/cut-corners';
import { APP_TABS, type AppTab } from './app-tab';
import styles from './BottomTabBar.module.css';
import { BottomTabItem } from './BottomTabItem';

const CORNER_CUT = 11;

interface BottomTabBarProps {
  readonly current: AppTab;
  /** What is new in a tab, for those who can't see its dot. */
  readonly badges: Readonly<Partial<Record<AppTab, string>>>;
  readonly onSelect: (tab: AppTab) => void;
}

export function BottomTabBar({ current, badges, onSelect }: BottomTabBarProps) {
  return (
    <nav className={styles.area}>
      <div className={styles.bar} style={{ clipPath: octagonClip(CORNER_CUT) }} role="tablist">
        {APP_TABS.map((tab) => (
          <BottomTabItem
            key={tab}
            tab={tab}
            isSelected={tab === current}
            badge={badges[tab]}
            onPress={() => onSelect(tab)}
          />
        ))}
      </div>
    </nav>
  );
}
