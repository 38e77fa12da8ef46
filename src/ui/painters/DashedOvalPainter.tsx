import { paintDashedOval } from './decorations';
import { PainterCanvas } from './PainterCanvas';

/** A dashed ellipse that fills the nearest positioned parent. */
export function DashedOvalPainter({ color = '#4a5663' }: { readonly color?: string }) {
  return <PainterCanvas painter={paintDashedOval} fields={{ color }} />;
}
