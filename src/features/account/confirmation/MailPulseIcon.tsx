/*
 * Draws a pulse on a canvas with a mail icon in the same box. The clock drives the pulse, and the
 * painter is told when the user wants less motion.
 */
import type { CSSProperties } from 'react';
import { Icon } from '../../../ui/icons/Icon';
import { markEmailUnreadIcon } from '../../../ui/icons/icons';
import { useShouldReduceMotion } from '../../../ui/motion/reduced-motion';
import { PainterCanvas } from '../../../ui/painters/PainterCanvas';
import { useSecondsClock } from '../../../ui/painters/use-seconds-clock';
import styles from './MailPulseIcon.module.css';
import { paintMailPulse } from './paint-confirmation';

interface MailPulseIconProps {
  readonly color: string;
  readonly size: number;
}

/** A mail is on its way. */
export function MailPulseIcon({ color, size }: MailPulseIconProps) {
  const isStill = useShouldReduceMotion();
  const clock = useSecondsClock();
  // The box gets its size through a custom property, which the style type doesn't know; hence the
  // cast. The icon takes half of it: a size of 28 gives an icon of 14.
  return (
    <div className={styles.box} style={{ '--mail-size': `${size}px` } as CSSProperties}>
      <PainterCanvas painter={paintMailPulse} fields={{ color, isStill }} clock={clock} />
      <Icon icon={markEmailUnreadIcon} size={size / 2} color={color} />
    </div>
  );
}
