import { useMemo } from 'react';
import { RouteContext, useRoute } from '../../ui/navigation/context';
import { RouteStack } from '../../ui/navigation/RouteStack';
import type { AppTab } from './app-tab';
import type { HomeShell } from './home-shell';
import { LaterTabPage } from './LaterTabPage';
import { SettingsTabPage } from './SettingsTabPage';
import styles from './TabFrame.module.css';

interface TabFrameProps {
  readonly shell: HomeShell;
  readonly tab: AppTab;
  readonly isActive: boolean;
}

/** One tab. While another one is shown it keeps everything but is neither drawn nor in reach. */
export function TabFrame({ shell, tab, isActive }: TabFrameProps) {
  const outer = useRoute();
  const scope = useMemo(
    () => ({ ...outer, isOnTop: outer.isOnTop && isActive }),
    [outer, isActive],
  );
  const page = tab === 'settings' ? <SettingsTabPage /> : <LaterTabPage tab={tab} />;

  return (
    <div className={styles.tab} data-active={isActive} inert={!isActive}>
      <RouteContext value={scope}>
        {tab === 'lobby' ? page : <RouteStack navigator={shell.navigators[tab]}>{page}</RouteStack>}
      </RouteContext>
    </div>
  );
}
