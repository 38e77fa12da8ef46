/*
 * Draws the check of a confirmed address on a square canvas, with a clock that is limited to the
 * length of the animation.
 */
import { PainterCanvas } from '../../../ui/painters/PainterCanvas';
import { useSecondsClock } from '../../../ui/painters/use-seconds-clock';
import { CHECK_SECONDS, paintConfirmedCheck } from './paint-confirmation';

/**
 * One object for all renders, since the painter needs no fields.
 */
const noFields = {};

export function ConfirmedCheckBadge({ size }: { readonly size: number }) {
  // The still value is the end of the animation, where the check is complete.
  const clock = useSecondsClock({ stillValue: CHECK_SECONDS, limit: CHECK_SECONDS });
  return (
    <PainterCanvas
      painter={paintConfirmedCheck}
      fields={noFields}
      clock={clock}
      size={{ width: size, height: size }}
    />
  );
}
