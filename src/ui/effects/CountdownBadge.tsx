/*
 * Turns a countdown that its caller has worked out into a small badge: the stage picks the frame's
 * colour and decides whether it pulses, and the remaining time becomes a short label to see and a
 * sentence for screen readers. Nothing here measures the time, so the texts move on only when a
 * new `countdown` is passed in.
 */
import { useRef, type CSSProperties } from 'react';
import { useAppLocalizations } from '../../l10n/localizations';
import { useClockAnimations, type Movement } from '../painters/use-clock-animations';
import { useSecondsClock } from '../painters/use-seconds-clock';
import type { ImagePalette } from '../palette/image-palette';
import { toCss } from '../palette/rgba';
import { hindiAdjusted } from '../text/hindi';
import { themeColors } from '../theme/theme-colors';
import {
  timeLeftBadgeLabel,
  timeLeftText,
  type CountdownStage,
  type PromoCountdown,
} from './countdown';
import styles from './CountdownBadge.module.css';
import { cutCornerClip } from './cut-corners';

export interface CountdownBadgeProps {
  readonly countdown: PromoCountdown;
  /** Of the picture that the badge lies on. */
  readonly palette: Pick<ImagePalette, 'accent'>;
}

/**
 * The `Record` makes a stage without a colour a type error.
 */
const stageColors: Readonly<Record<CountdownStage, string>> = {
  far: themeColors.accent,
  soon: themeColors.gold,
  last: themeColors.urgent,
};

/**
 * Lies on the whole badge, so it cuts the frame and the tag alike; the two corners left out count
 * as 0 and stay square.
 */
const frameClip = cutCornerClip({ topLeft: 7, bottomRight: 7 });
const tagClip = cutCornerClip({ topLeft: 6, bottomRight: 6 });

/** There and back again; the way back is the same curve, mirrored. */
const pulse: Keyframe[] = [
  { opacity: 1, easing: 'cubic-bezier(0.445, 0.05, 0.55, 0.95)' },
  { opacity: 0.55, easing: 'cubic-bezier(0.45, 0.05, 0.555, 0.95)' },
  { opacity: 1 },
];
/**
 * The middle keyframe has no offset and so falls at half of the 2.8 seconds: 1.4 down, 1.4 back.
 */
const movements: readonly Movement[] = [{ part: styles.frame, keyframes: pulse, seconds: 2.8 }];

/** A tag that says when an offer ends. Its frame has the colour of the urgency and pulses in the last hour. */
export function CountdownBadge({ countdown, palette: imagePalette }: CountdownBadgeProps) {
  const texts = useAppLocalizations();
  const badge = useRef<HTMLDivElement>(null);
  // Second 0 of the pulse has opacity 1, so a frame that doesn't pulse rests at its full colour.
  const clock = useSecondsClock({ isEnabled: countdown.stage === 'last', stillValue: 0 });
  useClockAnimations(badge, clock, movements);
  return (
    <div ref={badge} className={styles.badge} style={{ clipPath: frameClip }}>
      <div className={styles.frame} style={{ background: stageColors[countdown.stage] }} />
      <div
        aria-hidden
        className={`${styles.tag} ${hindiAdjusted}`}
        style={{ clipPath: tagClip, '--image-accent': toCss(imagePalette.accent) } as CSSProperties}
      >
        {timeLeftBadgeLabel(countdown, texts)}
      </div>
      <span className="visually-hidden">{timeLeftText(countdown, texts)}</span>
    </div>
  );
}
