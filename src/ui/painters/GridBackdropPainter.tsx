import { paintGridBackdrop } from './decorations';
import { PainterCanvas } from './PainterCanvas';

const noFields = {};

/** A faint grid over a picture that fills the nearest positioned parent. */
export function GridBackdropPainter() {
  return <PainterCanvas painter={paintGridBackdrop} fields={noFields} />;
}
