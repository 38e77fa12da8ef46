import { isRecord } from '../../core/json';
import { isNativeFailure, type Channels } from '../../platform/channels';

const CHANNEL = 'quorvel/room_panel';

/** What the phone starts the room panel with. */
export interface PanelConfig {
  readonly roomId: string;
  readonly code: string;
}

/** Undefined: this is the app itself. Any map, even an empty one, starts the panel. */
export async function readPanelConfig(channels: Channels): Promise<PanelConfig | undefined> {
  const answer = await channels.invoke(CHANNEL, 'getConfig').catch(() => null);
  if (!isRecord(answer)) return undefined;
  const { roomId, code } = answer;
  if (!isTextOrAbsent(roomId) || !isTextOrAbsent(code)) return undefined;
  return { roomId: (roomId ?? '').trim(), code: (code ?? '').trim() };
}

/** Tells the phone that the panel can be shown, and gives the code that it has by now; empty without one. */
export async function waitPanelReady(channels: Channels): Promise<string> {
  const code = await channels.invoke(CHANNEL, 'panelReady').catch(() => null);
  return typeof code === 'string' ? code.trim() : '';
}

/** The panel's window takes keyboard input only while the phone knows that a field has the focus. */
export async function sendKeyboardFocus(channels: Channels, isFocused: boolean): Promise<void> {
  try {
    await channels.invoke(CHANNEL, 'keyboardFocus', { focused: isFocused });
  } catch (error) {
    if (!isNativeFailure(error)) throw error;
  }
}

function isTextOrAbsent(value: unknown): value is string | null | undefined {
  return value === undefined || value === null || typeof value === 'string';
}
