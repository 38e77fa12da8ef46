import { provider } from '../core/state/provider';
import { Emitter, type Stream } from '../core/stream';

export type PushPermission = 'authorized' | 'provisional' | 'denied' | 'notDetermined';

/** The data of a push message that the user tapped; all values are texts. */
export type PushData = Readonly<Record<string, string>>;

/** The phone's push service. Everything may fail where there is none. */
export interface PushMessages {
  initialize(): Promise<void>;
  requestPermission(): Promise<PushPermission>;
  readPermission(): Promise<PushPermission>;
  token(): Promise<string | undefined>;
  readonly refreshedTokens: Stream<string>;
  /** Notifications tapped while the app runs. */
  readonly opened: Stream<PushData>;
  /** The notification whose tap started the app. */
  initialMessage(): Promise<PushData | undefined>;
}

const refuse = (): Promise<never> => Promise.reject(new Error('No push service'));

export const pushMessagesProvider = provider(
  'pushMessages',
  (): PushMessages => ({
    initialize: refuse,
    requestPermission: refuse,
    readPermission: refuse,
    token: refuse,
    refreshedTokens: new Emitter(),
    opened: new Emitter(),
    initialMessage: refuse,
  }),
  { keepAlive: true },
);
