import { ProgressRing } from '../../../ui/components/buttons/ProgressRing';
import { Icon } from '../../../ui/icons/Icon';
import { hourglassTopIcon } from '../../../ui/icons/icons';
import { useShouldReduceMotion } from '../../../ui/motion/reduced-motion';

interface BusyMarkProps {
  readonly size: number;
  readonly strokeWidth: number;
  readonly color: string;
  /** The hourglass that stands for the ring when nothing may move. */
  readonly stillSize?: number;
}

/** Something is going on. Whoever shows it says so to screen readers. */
export function BusyMark({ size, strokeWidth, color, stillSize = size }: BusyMarkProps) {
  if (useShouldReduceMotion())
    return <Icon icon={hourglassTopIcon} size={stillSize} color={color} />;
  return <ProgressRing size={size} strokeWidth={strokeWidth} color={color} />;
}
