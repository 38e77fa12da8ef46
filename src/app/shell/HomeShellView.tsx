import {
  useDeferredValue,
  useEffect,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { shellBackHandlerProvider } from '../../core/requests/shell-back-handler';
import {
  communityHandlesBackProvider,
  pendingNewsTabRequestProvider,
  pendingPushOpenProvider,
} from '../../core/requests/shell-requests';
import { useContainer, useListener, useValue } from '../../core/state/react';
import { emailConfirmedSignalProvider } from '../../features/account/confirmation/confirmed-signal';
import { verificationWatcherProvider } from '../../features/account/confirmation/verification-watcher';
import { pushServiceProvider } from '../../features/settings/push/push-service';
import { lifeCycleProvider } from '../../platform/life-cycle';
import { useAfterFrame } from '../../ui/motion/after-frame';
import { useBackGuard } from '../../ui/navigation/context';
import { APP_TABS } from './app-tab';
import { BottomTabBar } from './BottomTabBar';
import { askTelemetryConsent, runTelemetryConsentFlow } from './consent-flow';
import { showEmailConfirmedNotice } from './email-confirmed-notice';
import { HomeShell } from './home-shell';
import styles from './HomeShellView.module.css';
import { TabFrame } from './TabFrame';

/** The four tabs side by side, all alive, with the bar that chooses among them. */
export function HomeShellView() {
  const container = useContainer();
  const [shell] = useState(() => new HomeShell(container));
  const { tab, builtTabs } = useSyncExternalStore(shell.subscribe, () => shell.state);
  // The bar answers a tap at once; a page that is built for the first time follows it.
  const drawnTabs = useDeferredValue(builtTabs);
  const isFullScreen = useValue(shellBackHandlerProvider);
  const hasChatTakenOver = useValue(communityHandlesBackProvider) && tab === 'community';
  const hasTabBar = !isFullScreen && !hasChatTakenOver;

  useShellSteps(shell);
  useBackGuard(tab === 'lobby' && !isFullScreen, shell.handleBack);
  useTabBarHeight(hasTabBar);

  return (
    <div className={styles.shell}>
      {APP_TABS.filter((member) => drawnTabs.has(member)).map((member) => (
        <TabFrame key={member} shell={shell} tab={member} isActive={member === tab} />
      ))}
      {hasTabBar && <BottomTabBar current={tab} badges={{}} onSelect={shell.selectTab} />}
    </div>
  );
}

/** What the shell does from its first frame to its end. */
function useShellSteps(shell: HomeShell): void {
  const container = useContainer();
  const runAfterFrame = useAfterFrame();

  useEffect(() => {
    let isMounted = true;
    container.read(verificationWatcherProvider);
    runAfterFrame(() => {
      showEmailConfirmedNotice(container, shell.state.tab);
      void runTelemetryConsentFlow(container, {
        isWanted: () => isMounted,
        askConsent: () => askTelemetryConsent(container),
        trackShownTab: shell.trackShownTab,
      });
      void container.read(pushServiceProvider).startAndRegister();
      shell.handlePushOpen();
    });
    const stopListening = container
      .read(lifeCycleProvider)
      .changes.listen(shell.onLifeCycleChanged);
    return () => {
      isMounted = false;
      stopListening();
      shell.end();
    };
  }, [container, shell, runAfterFrame]);

  useListener(pendingPushOpenProvider, () => runAfterFrame(shell.handlePushOpen));
  useListener(pendingNewsTabRequestProvider, () => runAfterFrame(shell.handlePushOpen));
  useListener(emailConfirmedSignalProvider, ({ isConfirmed }) => {
    if (isConfirmed) runAfterFrame(() => showEmailConfirmedNotice(container, shell.state.tab));
  });
}

/** Snack bars stand above the tab bar. */
function useTabBarHeight(hasTabBar: boolean): void {
  useLayoutEffect(() => {
    const { style } = document.documentElement;
    style.setProperty('--bottom-bar-height', hasTabBar ? '52px' : '0px');
    return () => void style.removeProperty('--bottom-bar-height');
  }, [hasTabBar]);
}
