import { provider } from '../core/state/provider';
import { Emitter, type Stream } from '../core/stream';

/** The accelerometer's x axis in m/s², every 66,667 µs while somebody listens. */
export const tiltProvider = provider('tilt', (): Stream<number> => new Emitter(), {
  keepAlive: true,
});
