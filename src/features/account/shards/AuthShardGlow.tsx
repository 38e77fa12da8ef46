import { useEffect, useRef, useState } from 'react';
import { useValue } from '../../../core/state/react';
import { tiltProvider } from '../../../platform/tilt';
import { runWhenIdle } from '../../../ui/motion/when-idle';
import { useShouldReduceMotion } from '../../../ui/motion/reduced-motion';
import { useRoute } from '../../../ui/navigation/context';
import { PainterCanvas } from '../../../ui/painters/PainterCanvas';
import { useClockAnimations, type Movement } from '../../../ui/painters/use-clock-animations';
import { useSecondsClock } from '../../../ui/painters/use-seconds-clock';
import styles from './AuthShardGlow.module.css';
import { paintShards } from './paint-shards';
import { ShardParticleField } from './shard-field';

const GRAVITY = 9.80665;
/** Half a quarter turn of the phone is already as far as it goes. */
const TILT_GAIN = 2.2;

const PULSE_SECONDS = (2 * Math.PI) / 1.6;
/** Where the pulse rests when nothing may move: near its brightest. */
const STILL_SECONDS = 1.1 / 1.6;
/** Half a cosine wave. */
const WAVE = 'cubic-bezier(0.3642, 0, 0.6358, 1)';
const movements: readonly Movement[] = [
  {
    part: styles.lights,
    keyframes: [
      { opacity: 0.91, offset: 0, easing: 'cubic-bezier(0.61, 1, 0.88, 1)' },
      { opacity: 1, offset: 0.25, easing: WAVE },
      { opacity: 0.82, offset: 0.75, easing: 'cubic-bezier(0.12, 0, 0.39, 0)' },
      { opacity: 0.91, offset: 1 },
    ],
    seconds: PULSE_SECONDS,
  },
];

/** Fills the page with warm light and rising shards, which drift to the side to which the phone is tilted. */
export function AuthShardGlow() {
  const [field] = useState(() => new ShardParticleField());
  const isStill = useShouldReduceMotion();
  const clock = useSecondsClock({ stillValue: STILL_SECONDS });
  const page = useRef<HTMLDivElement>(null);
  useClockAnimations(page, clock, movements);
  useTilt(field, !isStill);
  // A canvas takes the browser long to prepare. Neither the first picture of the page nor its way in wait for that.
  const [hasShards, setHasShards] = useState(false);
  const { hasArrived } = useRoute();
  useEffect(() => (hasArrived ? runWhenIdle(() => setHasShards(true)) : undefined), [hasArrived]);

  return (
    <div ref={page} className={styles.page}>
      <div className={styles.lights} />
      {hasShards && (
        <div className={styles.shards}>
          <PainterCanvas isSoft painter={paintShards} fields={{ field, isStill }} clock={clock} />
        </div>
      )}
    </div>
  );
}

/** The sensor costs power, so it only runs while the shards can be seen moving. */
function useTilt(field: ShardParticleField, isMoving: boolean): void {
  const tilt = useValue(tiltProvider);
  const { isOnTop } = useRoute();
  useEffect(() => {
    if (!isMoving || !isOnTop) return;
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
  }, [field, tilt, isMoving, isOnTop]);
}
