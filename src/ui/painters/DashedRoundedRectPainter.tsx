import { paintDashedRoundedRect } from './decorations';
import { PainterCanvas } from './PainterCanvas';

export interface DashedRoundedRectPainterProps {
  readonly color: string;
  /** More than half of the height gives round ends. */
  readonly radius: number;
}

/** A dashed frame that fills the nearest positioned parent. */
export function DashedRoundedRectPainter({ color, radius }: DashedRoundedRectPainterProps) {
  return <PainterCanvas painter={paintDashedRoundedRect} fields={{ color, radius }} />;
}
