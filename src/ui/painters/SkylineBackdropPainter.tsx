import { PainterCanvas } from './PainterCanvas';
import { paintSkyline } from './skyline';

const noFields = {};

/** Fills the nearest positioned parent with a city at night, where a picture is missing. */
export function SkylineBackdropPainter() {
  return <PainterCanvas painter={paintSkyline} fields={noFields} />;
}
