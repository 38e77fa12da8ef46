const QUARTER = Math.PI / 2;

/** One straight side or one rounded corner of the outline. */
interface Part {
  readonly start: number;
  readonly length: number;
  readonly isCorner: boolean;
  /** Where a side begins, or the centre of a corner. */
  readonly x: number;
  readonly y: number;
  /** The direction of a side, or the angle at which a corner begins. */
  readonly angle: number;
}

export interface OutlinePoint {
  readonly x: number;
  readonly y: number;
}

/**
 * The outline of a rounded rectangle as a way with a length, so that lights can run along it. It goes clockwise from the
 * lower end of the left side. Distances may lie outside the length: they go round again.
 */
export class BorderShineShape {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly radius: number;
  readonly length: number;
  readonly #parts: readonly Part[];

  constructor(x: number, y: number, width: number, height: number, radius: number) {
    this.x = x;
    this.y = y;
    this.width = width;
    this.height = height;
    this.radius = Math.max(0, Math.min(radius, width / 2, height / 2));
    this.#parts = measureParts(this);
    const last = this.#parts.at(-1)!;
    this.length = last.start + last.length;
  }

  /** The outline inside a card: 1.5 from its edge, where the strokes of a shine have their middle. */
  static insideCard(width: number, height: number, radius: number): BorderShineShape {
    return new BorderShineShape(1.5, 1.5, width - 3, height - 3, radius - 1.5);
  }

  pointAt(distance: number): OutlinePoint {
    const wrapped = distance - Math.floor(distance / this.length) * this.length;
    const part = this.#parts.findLast(({ start }) => start <= wrapped) ?? this.#parts[0]!;
    const along = wrapped - part.start;
    const angle = part.isCorner ? part.angle + along / this.radius : part.angle;
    const reach = part.isCorner ? this.radius : along;
    return { x: part.x + Math.cos(angle) * reach, y: part.y + Math.sin(angle) * reach };
  }

  /** Adds the piece between two distances to the path of a canvas, in two parts where it passes the start. */
  traceSegment(path: CanvasPath, from: number, to: number): void {
    const turn = Math.floor(from / this.length) * this.length;
    const start = from - turn;
    const end = to - turn;
    this.#tracePiece(path, start, Math.min(end, this.length));
    if (end > this.length) this.#tracePiece(path, 0, end - this.length);
  }

  traceOutline(path: CanvasPath): void {
    path.roundRect(this.x, this.y, this.width, this.height, this.radius);
  }

  #tracePiece(path: CanvasPath, from: number, to: number): void {
    const first = this.pointAt(from);
    path.moveTo(first.x, first.y);
    for (const { start, length, isCorner, x, y, angle } of this.#parts) {
      const begin = Math.max(from, start) - start;
      const end = Math.min(to, start + length) - start;
      if (end <= begin) continue;
      if (isCorner)
        path.arc(x, y, this.radius, angle + begin / this.radius, angle + end / this.radius);
      else path.lineTo(x + Math.cos(angle) * end, y + Math.sin(angle) * end);
    }
  }
}

function measureParts({ x, y, width, height, radius }: BorderShineShape): readonly Part[] {
  const right = x + width;
  const bottom = y + height;
  const across = width - 2 * radius;
  const down = height - 2 * radius;
  const corner = QUARTER * radius;
  const parts = [
    { isCorner: false, length: down, x, y: bottom - radius, angle: -QUARTER },
    { isCorner: true, length: corner, x: x + radius, y: y + radius, angle: -2 * QUARTER },
    { isCorner: false, length: across, x: x + radius, y, angle: 0 },
    { isCorner: true, length: corner, x: right - radius, y: y + radius, angle: -QUARTER },
    { isCorner: false, length: down, x: right, y: y + radius, angle: QUARTER },
    { isCorner: true, length: corner, x: right - radius, y: bottom - radius, angle: 0 },
    { isCorner: false, length: across, x: right - radius, y: bottom, angle: 2 * QUARTER },
    { isCorner: true, length: corner, x: x + radius, y: bottom - radius, angle: QUARTER },
  ];
  let start = 0;
  return parts.map((part) => {
    const placed = { ...part, start };
    start += part.length;
    return placed;
  });
}
