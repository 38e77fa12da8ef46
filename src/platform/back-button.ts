import { provider } from '../core/state/provider';
import { pluginEvents, type LoadAppPlugins } from './app-plugins';

/** The phone's back button. The handler says whether it used the press; if not, the app closes. */
export interface BackButton {
  handle(onPress: () => boolean): () => void;
}

export const backButtonProvider = provider(
  'backButton',
  (): BackButton => ({ handle: () => () => {} }),
  { keepAlive: true },
);

export function createBackButton(loadPlugins: LoadAppPlugins): BackButton {
  const presses = pluginEvents(async (onEvent) =>
    (await loadPlugins()).App.addListener('backButton', onEvent),
  );
  return {
    handle: (onPress) =>
      presses.listen(() => {
        if (!onPress()) void loadPlugins().then(({ App }) => App.exitApp());
      }),
  };
}
