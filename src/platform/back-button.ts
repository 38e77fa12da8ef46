import { provider } from '../core/state/provider';

/** The phone's back button. The handler says whether it used the press; if not, the app closes. */
export interface BackButton {
  handle(onPress: () => boolean): () => void;
}

export const backButtonProvider = provider(
  'backButton',
  (): BackButton => ({ handle: () => () => {} }),
  {
    keepAlive: true,
  },
);
