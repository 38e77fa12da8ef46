import { lime, mix } from '../drawing/color.ts';
import { xy } from '../drawing/points.ts';
import { polygon } from '../drawing/svg.ts';

type Point = readonly [number, number];

/** The letter Q out of eight shards and a splinter, in a box of 200 around the middle. */
export function drawQ(color = lime): string {
  const ring = Array.from({ length: 8 }, (_, index) => drawSegment(color, index)).join('');
  const tail = [
    polygon(xy('16 12, 40 24, 92 92, 52 60'), mix(color, '#FFFFFF', 0.45)),
    polygon(xy('16 12, 52 60, 92 92, 24 44'), mix(color, '#1D3A1C', 0.28)),
  ].join('');
  return ring + tail;
}

function drawSegment(color: string, index: number): string {
  // The splinter takes the place of the lower right part.
  const [start, end] = [index * 45 - 22.5 + 3, index * 45 + 22.5 - 3];
  if (index === 1) return '';
  const at = (degrees: number, radius: number): Point => {
    const angle = (degrees * Math.PI) / 180;
    return [Math.cos(angle) * radius, Math.sin(angle) * radius];
  };
  const shade = [0.3, 0, 0.5, 0.34, 0.1, -0.25, -0.4, -0.1][index]!;
  const tone = (change: number): string => {
    const value = shade + change;
    return value > 0 ? mix(color, '#1D3A1C', value) : mix(color, '#FFFFFF', -value);
  };
  const jag = index % 2 ? 6 : 0;
  return (
    polygon([at(start, 86 + jag), at(end, 86), at(end, 66), at(start, 72)], tone(-0.12)) +
    polygon([at(start, 72), at(end, 66), at(end, 48), at(start, 50 - jag / 2)], tone(0.14))
  );
}
