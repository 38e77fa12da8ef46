/*
 * Starts the gallery with a container whose phone settings, network and image cache are replaced
 * by ones for a plain browser page. The hash of the address is the single source: the overrides
 * read it on demand, and each hash change chooses the language and then emits the phone settings
 * and the network. Language and catalog are ready before the first render.
 */
import '../../src/ui/theme/theme.css';
import { createRoot } from 'react-dom/client';
import { PhoneSettingsStyles } from '../../src/app/PhoneSettingsStyles';
import { imageCacheProvider } from '../../src/core/images/image-cache';
import { Container } from '../../src/core/state/container';
import { override } from '../../src/core/state/provider';
import { ContainerContext } from '../../src/core/state/react';
import { Emitter } from '../../src/core/stream';
import { prepareCatalog } from '../../src/l10n/current-catalog';
import { languageSelectionProvider } from '../../src/l10n/language';
import { CurrentLocalizationsScope } from '../../src/l10n/localizations';
import { networkProvider, type NetworkKind } from '../../src/platform/network';
import {
  defaultPhoneSettings,
  phoneSettingsProvider,
  type PhoneSettingsState,
} from '../../src/platform/phone-settings';
import { RootNavigation } from '../../src/ui/navigation/RootNavigation';
import { Gallery } from './Gallery';
import { readSettings } from './settings';

/** Shows the app's components in all their states. The phone behind them is played by the switches at the top. */
async function start(): Promise<void> {
  const phoneSettings = new Emitter<PhoneSettingsState>();
  const networkKinds = new Emitter<readonly NetworkKind[]>();
  const container = new Container({
    overrides: [
      override(phoneSettingsProvider, () => ({
        // A getter, so each read sees the hash of that moment. A plain property would keep the
        // settings from the start.
        get current() {
          return currentPhoneSettings();
        },
        changes: phoneSettings,
        systemVersion: 'gallery',
        ready: Promise.resolve(),
      })),
      // The app's own cache takes pictures from other hosts only.
      override(imageCacheProvider, () => ({
        // Nothing is stored here, which leaves `remove` with nothing to do.
        load: async (url) => (await fetch(url)).blob(),
        remove: async () => {},
      })),
      override(networkProvider, () => ({
        query: async () => currentNetwork(),
        changes: networkKinds,
      })),
    ],
  });
  // The settings are read again after the wait for the language, so what is emitted matches the
  // hash of that moment, even if it changed meanwhile.
  const follow = async (): Promise<void> => {
    const { language } = readSettings(location.hash);
    await container.read(languageSelectionProvider.notifier).choose(language);
    phoneSettings.emit(currentPhoneSettings());
    networkKinds.emit(currentNetwork());
  };
  addEventListener('hashchange', () => void follow());
  // The language has to be chosen before the catalog is prepared, and both come before rendering.
  await follow();
  await prepareCatalog(container);

  createRoot(document.getElementById('root')!).render(
    <ContainerContext value={container}>
      <CurrentLocalizationsScope>
        <PhoneSettingsStyles />
        <RootNavigation>
          <Gallery />
        </RootNavigation>
      </CurrentLocalizationsScope>
    </ContainerContext>,
  );
}

/**
 * The hash `#text=1.3&still=` gives a text scale of 1.3 with reduced motion; all else keeps its
 * default.
 */
function currentPhoneSettings(): PhoneSettingsState {
  const { textScale, shouldReduceMotion } = readSettings(location.hash);
  return { ...defaultPhoneSettings, textScale, shouldReduceMotion };
}

/**
 * A list even for a single kind: ['none'] when offline, otherwise ['wifi'].
 */
function currentNetwork(): readonly NetworkKind[] {
  return [readSettings(location.hash).isOffline ? 'none' : 'wifi'];
}

void start();
