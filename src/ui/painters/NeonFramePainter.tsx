import { NEON_OUTSET, paintNeonFrame } from './decorations';
import { PainterCanvas } from './PainterCanvas';

/** A frame of pink light around the nearest positioned parent. */
export function NeonFramePainter({ radius = 14 }: { readonly radius?: number }) {
  return <PainterCanvas painter={paintNeonFrame} fields={{ radius }} outset={NEON_OUTSET} />;
}
