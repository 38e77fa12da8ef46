import type { LifeCycleState } from '../../src/platform/life-cycle';
import type { NetworkKind } from '../../src/platform/network';
import { defaultPhoneSettings, type PhoneSettingsState } from '../../src/platform/phone-settings';
import type { Orientation } from '../../src/platform/screen';

/** Where the panel starts: what getConfig answers to it. */
export interface PanelStart {
  readonly roomId: string;
  readonly code: string;
}

/** All that the phone, its user and the game can change. */
export interface PhoneState {
  /** Without it every call ends with "no handler", and no event comes. */
  readonly hasNativeLayer: boolean;
  readonly settings: PhoneSettingsState;
  readonly systemVersion: string;
  /** The Android API level. */
  readonly sdk: number;
  readonly installedVersion: { readonly versionName: string; readonly versionCode: number };
  readonly lifeCycle: LifeCycleState;
  /** Whether text fields are typed into on the screen rather than on a keyboard of one's own. */
  readonly hasScreenKeyboard: boolean;
  /** In CSS pixels, 0 when hidden. */
  readonly keyboardHeight: number;
  readonly network: readonly NetworkKind[];
  readonly isMetered: boolean;
  /** The accelerometer's x axis in m/s². */
  readonly tilt: number;
  readonly permissions: {
    /** Undefined: not asked yet. */
    readonly notifications: boolean | undefined;
    readonly overlay: boolean;
    readonly usage: boolean;
    readonly install: boolean;
  };
  /** What the user says when the system asks about notifications or the VPN. */
  readonly willAgree: boolean;
  readonly vpn: 'none' | 'detector' | 'other';
  /** 'partida' in a match, 'lobby', or any other text. */
  readonly game: string;
  readonly isGameInstalled: boolean;
  readonly isCapturing: boolean;
  readonly panel: PanelStart | undefined;
  readonly installResult: 'success' | 'failure' | undefined;
  readonly clipboard: string;
  /** What the browser shows in front of the app. */
  readonly openedLink: string | undefined;
  /** The permission whose page of the system settings is in front of the app. */
  readonly settingsPage: keyof PhoneState['permissions'] | undefined;
  readonly orientations: readonly Orientation[];
  /** Whether the user holds the phone sideways; the app decides whether it turns with it. */
  readonly isHeldSideways: boolean;
  readonly systemBars: 'edgeToEdge' | 'immersive';
  readonly pushToken: string;
}

export const newPhone: PhoneState = {
  hasNativeLayer: true,
  settings: {
    ...defaultPhoneSettings,
    languages: ['es-ES'],
    safeArea: { top: 32, right: 0, bottom: 20, left: 0 },
  },
  systemVersion: '15',
  sdk: 35,
  installedVersion: { versionName: '1.0.39', versionCode: 103 },
  lifeCycle: 'resumed',
  hasScreenKeyboard: true,
  keyboardHeight: 0,
  network: ['wifi'],
  isMetered: false,
  tilt: 0,
  permissions: { notifications: undefined, overlay: true, usage: true, install: true },
  willAgree: true,
  vpn: 'none',
  game: 'lobby',
  isGameInstalled: true,
  isCapturing: false,
  panel: undefined,
  installResult: undefined,
  clipboard: '',
  openedLink: undefined,
  settingsPage: undefined,
  orientations: [],
  isHeldSideways: false,
  systemBars: 'edgeToEdge',
  pushToken: 'push-token-1',
};
