/*
 * Takes the page from an empty element to its first view. The container comes first, with
 * overrides that look into a mutable `entry`; the panel config then settles which entry this is,
 * `initApp` fills in the environment and the backend, and the content is rendered last. A step
 * that throws leads to one catch, which draws the failure view into the same root.
 */
import { createRoot } from 'react-dom/client';
import { backendProvider } from '../../backend/backend';
import { provideBackend } from '../../backend/connect';
import { logTaggedError, replaceLogSink } from '../../core/app-log';
import { environmentProvider, readEnvironment, type Environment } from '../../core/environment';
import { panelModeProvider } from '../../core/panel-mode';
import { Container } from '../../core/state/container';
import { override } from '../../core/state/provider';
import { ContainerContext } from '../../core/state/react';
import { prepareCatalog } from '../../l10n/current-catalog';
import { channelsProvider } from '../../platform/channels';
import { phoneOverrides } from '../../platform/phone';
import { screenProvider } from '../../platform/screen';
import { BuildFailureBoundary } from '../../ui/components/BuildFailureBoundary';
import { runAfterFrame } from '../../ui/motion/after-frame';
import { prepareFirstScreen } from '../gate/first-screens';
import { readPanelConfig } from '../panel/panel-channel';
import { registerSignOutSteps } from '../register-sign-out-steps';
import { RootApp } from '../RootApp';
import { installErrorHooks, logViewError } from './error-hooks';
import { loadFonts } from './load-fonts';
import { StartFailureView } from './StartFailureView';

/** What the start finds out step by step; the container asks for it only afterwards. */
interface Entry {
  isPanel: boolean;
  /**
   * Unset until `initApp` has read the file. The overrides assert that it is there, so a provider
   * that needs it must not be read earlier.
   */
  environment?: Environment;
}

/** One program with two entries: the phone says whether this page is the app or the room panel over the game. */
export async function start(element: HTMLElement): Promise<void> {
  if (import.meta.env.PROD) replaceLogSink(() => {});
  const entry: Entry = { isPanel: false };
  const container = new Container({
    overrides: [
      ...phoneOverrides(),
      override(panelModeProvider, () => entry.isPanel),
      override(environmentProvider, () => entry.environment!),
      registerSignOutSteps(),
      provideBackend(() => ({
        url: entry.environment!.backendUrl,
        key: entry.environment!.publishableKey,
        mode: entry.isPanel ? 'panel' : 'app',
      })),
    ],
  });
  const root = createRoot(element, {
    onCaughtError: logViewError,
    onUncaughtError: logViewError,
  });
  try {
    const config = await readPanelConfig(container.read(channelsProvider));
    entry.isPanel = config !== undefined;
    // The panel's code is loaded only when there is a config. `preparePanel` runs before
    // `initApp`, when the environment is still unset; the function it returns runs afterwards.
    const getContent =
      config === undefined
        ? () => <RootApp />
        : (await import('../panel/prepare-panel')).preparePanel(container, config);
    await initApp(container, entry);
    const content = await getContent();
    root.render(
      <ContainerContext value={container}>
        <BuildFailureBoundary>{content}</BuildFailureBoundary>
      </ContainerContext>,
    );
    runAfterFrame(loadFonts);
  } catch (error) {
    logTaggedError('start', error);
    root.render(<StartFailureView error={error} />);
  }
}

/** The steps that both entries share, one after another. The first that fails ends the start. */
async function initApp(container: Container, entry: Entry): Promise<void> {
  installErrorHooks(container);
  // Both only read, so they may run ahead of their turn.
  const environmentFile = fetchEnvironmentFile();
  // Started before the first await, so it loads alongside the environment file.
  const texts = prepareCatalog(container);
  // Awaited below, unless an earlier step fails.
  environmentFile.catch(() => {});
  // If an earlier step throws, nobody awaits these two, and a rejection would reach the hook for
  // unhandled ones as a second error. The empty catch prevents that, while the awaits below still
  // throw.
  texts.catch(() => {});
  if (!entry.isPanel)
    await container.read(screenProvider).allowOrientations(['portraitUp', 'portraitDown']);
  entry.environment = readEnvironment(await environmentFile);
  // Read for its effect: the backend is set up here, which needs the environment from the line
  // above.
  container.read(backendProvider);
  await Promise.all([texts, entry.isPanel ? undefined : prepareFirstScreen(container)]);
}

async function fetchEnvironmentFile(): Promise<string> {
  // An answer such as 404 doesn't throw here but becomes empty text for `readEnvironment` to
  // judge; a request that gets no answer rejects.
  const response = await fetch(`${import.meta.env.BASE_URL}.env`);
  return response.ok ? response.text() : '';
}
