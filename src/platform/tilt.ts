import { provider } from '../core/state/provider';
import { shareStream, type Stream } from '../core/stream';
import { noChannels, type Channels } from './channels';

/** The accelerometer's x axis in m/s², every 66,667 µs while somebody listens. */
export const tiltProvider = provider('tilt', () => createTilt(noChannels), { keepAlive: true });

export function createTilt(channels: Channels): Stream<number> {
  return shareStream((emitter) =>
    channels.events('quorvel/tilt').listen((value) => {
      if (typeof value === 'number') emitter.emit(value);
    }),
  );
}
