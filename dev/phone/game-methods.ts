/*
 * Answers the native calls for the room panel, the capture and the game by reading and changing
 * the state of the simulated phone. Handlers keep nothing themselves: what one changes, such as
 * `vpn` or `panel`, another reports later. Arguments are described next to each handler by checks
 * such as isText.
 */
import { isBoolean, isText, method, type Methods, type PhoneParts } from './method';

/** What the native services that read these preferences need before they start. */
const SERVICE_PREFERENCES = ['supabase_url', 'supabase_key', 'device_id'];

/** The room panel, the capture of codes, the detector and the game itself. */
export const gameMethods: Readonly<Record<string, Methods>> = {
  'quorvel/room_panel': {
    getConfig: method({}, (_, _phone, { panel }) =>
      panel === undefined ? null : { roomId: panel.roomId, code: panel.code },
    ),
    panelReady: method({}, (_, phone, { panel }) => phone.state.panel?.code ?? panel?.code ?? null),
    keyboardFocus: method({ focused: isBoolean }, () => null),
    copyTeamId: method({}, (_, phone) => {
      phone.change({ clipboard: '/teamid' });
      return true;
    }),
    close: method({}, (_, phone) => phone.change({ panel: undefined })),
    start: method({ roomId: isText }, ({ roomId }, phone) => {
      // Without the overlay permission the panel stays as it was, and the caller learns it from
      // false.
      if (!phone.state.permissions.overlay) return false;
      phone.change({ panel: { roomId, code: '' } });
      return true;
    }),
    stop: method({}, (_, phone) => phone.change({ panel: undefined })),
  },
  'lobby/capture/control': {
    hasUsageAccess: method({}, (_, { state }) => state.permissions.usage),
    hasOverlayPermission: method({}, (_, { state }) => state.permissions.overlay),
    openUsageAccess: method({}, (_, phone) => phone.change({ settingsPage: 'usage' })),
    requestOverlayPermission: method({}, (_, phone) => phone.change({ settingsPage: 'overlay' })),
    startCapture: method({}, (_, phone) => {
      // Checked before the state changes, so a breach is reported ahead of the effects of the
      // start.
      checkPreferences('startCapture', phone);
      phone.change({ isCapturing: true });
    }),
  },
  'lobby/game/control': {
    isVpnActive: method({}, (_, { state }) => state.vpn === 'detector'),
    isOtherVpnActive: method({}, (_, { state }) => state.vpn === 'other'),
    prepareVpn: method({}, (_, phone) => {
      checkPreferences('prepareVpn', phone);
      // willAgree plays the user's answer to the system's question. A refusal leaves `vpn`
      // untouched.
      if (!phone.state.willAgree) return false;
      // One field holds the active VPN, so the detector displaces another one, and
      // isOtherVpnActive turns false.
      phone.change({ vpn: 'detector' });
      return true;
    }),
    stopVpn: method({}, (_, phone) => {
      phone.change({ vpn: 'none' });
      return true;
    }),
    resendGameState: method({}, (_, phone) => phone.emit('lobby/game/state', phone.state.game)),
  },
  'lobby/game/launcher': {
    openGame: method({}, (_, phone) => launch(phone)),
    openInvite: method({ link: isText }, ({ link }, phone) =>
      URL.canParse(link) ? launch(phone) : 'invalid_link',
    ),
  },
};

function launch({ state }: PhoneParts): string {
  // The result names what was opened: the room with the game installed, otherwise the store.
  return state.isGameInstalled ? 'opened_room' : 'opened_store';
}

function checkPreferences(name: string, phone: PhoneParts): void {
  // An empty value counts as missing, like an absent one.
  const missing = SERVICE_PREFERENCES.filter((key) => !phone.preferences.get(key));
  // With only device_id stored, the report reads 'startCapture before supabase_url, supabase_key
  // was stored'.
  if (missing.length > 0) phone.reportBreach(`${name} before ${missing.join(', ')} was stored`);
}
