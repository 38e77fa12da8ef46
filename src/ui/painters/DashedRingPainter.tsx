import { paintDashedRing } from './decorations';
import { PainterCanvas } from './PainterCanvas';

/** A dark field with a dashed ring that fills the nearest positioned parent, behind its label. */
export function DashedRingPainter({ color }: { readonly color?: string | undefined }) {
  return <PainterCanvas painter={paintDashedRing} fields={{ color }} />;
}
