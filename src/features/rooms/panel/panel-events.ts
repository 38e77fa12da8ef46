import { Emitter, type Stream } from '../../../core/stream';
import type { ChannelValue, Channels } from '../../../platform/channels';

/** What the phone tells the room panel while it is open. */
export class RoomPanelEvents {
  readonly #roomIds = new Emitter<string>();
  readonly #codes = new Emitter<string>();
  /** The newest code that came while nobody listened. */
  #pendingCode: string | undefined;

  /** The phone may call from the first moment on, so this stands before everything else in the panel's start. */
  constructor(channels: Channels) {
    channels.handleCalls('quorvel/room_panel', (method, argument) => {
      if (method === 'roomChanged') this.#roomIds.emit(readText(argument));
      else if (method === 'codeCaptured') this.#addCode(readText(argument));
      return null;
    });
  }

  /** Empty: the player has left the room. */
  get roomIds(): Stream<string> {
    return this.#roomIds;
  }

  get codes(): Stream<string> {
    return this.#codes;
  }

  takePendingCode(): string | undefined {
    const code = this.#pendingCode;
    this.#pendingCode = undefined;
    return code;
  }

  #addCode(code: string): void {
    if (code === '') return;
    if (this.#codes.hasListeners) this.#codes.emit(code);
    else this.#pendingCode = code;
  }
}

function readText(value: ChannelValue): string {
  return typeof value === 'string' ? value.trim() : '';
}
