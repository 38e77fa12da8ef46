import { useEffect, useState } from 'react';
import { useValue } from '../../../core/state/react';
import { tiltProvider } from '../../../platform/tilt';
import { useShouldReduceMotion } from '../../../ui/motion/reduced-motion';
import { useRoute } from '../../../ui/navigation/context';
import { PainterCanvas } from '../../../ui/painters/PainterCanvas';
import { useSecondsClock } from '../../../ui/painters/use-seconds-clock';
import { paintShards } from './paint-shards';
import { ShardParticleField } from './shard-field';

const GRAVITY = 9.80665;
/** Half a quarter turn of the phone is already as far as it goes. */
const TILT_GAIN = 2.2;

/** Fills the page with a warm glow and rising shards, which drift to the side to which the phone is tilted. */
export function AuthShardGlow() {
  const [field] = useState(() => new ShardParticleField());
  const isStill = useShouldReduceMotion();
  const clock = useSecondsClock();
  const tilt = useValue(tiltProvider);
  const { isOnTop } = useRoute();
  const isMoving = !isStill && isOnTop;

  useEffect(() => {
    if (!isMoving) return;
    const stop = tilt.listen(
      (x) => {
        const isPortrait = innerWidth <= innerHeight;
        const wanted = isPortrait ? (-x / GRAVITY) * TILT_GAIN : 0;
        field.targetTilt = Math.min(1, Math.max(-1, wanted));
      },
      () => {}, // Without the sensor the shards only rise.
    );
    return () => {
      stop();
      field.targetTilt = 0;
    };
  }, [field, tilt, isMoving]);

  return <PainterCanvas painter={paintShards} fields={{ field, isStill }} clock={clock} />;
}
