/**
 * Turns path data into absolute commands in a single pass. The parser keeps the current point, the
 * start of the subpath and the last cubic control point, while the scanner holds the position in
 * the text and moves on with each read. Malformed numbers, bad flags and unsupported commands
 * throw, but a number with no command to repeat ends the parse with the path so far.
 */
const SEPARATORS = ' ,\n';
/**
 * Sticky, so a match must begin exactly at `lastIndex`. A second dot ends a number: `.5.5` reads
 * as 0.5 twice.
 */
const NUMBER = /[-+]?(?:\d+\.?\d*|\.\d+)(?:[eE][-+]?\d+)?/y;
const LETTER = /[A-Za-z]/;

/**
 * Reads SVG path data and gives the same path with absolute coordinates and every command written out, for `Path2D`.
 * Quadratic curves aren't supported.
 */
export function parseSvgPathData(data: string): string {
  const scanner = new Scanner(data);
  let path = '';
  let command = '';
  let x = 0;
  let y = 0;
  let startX = 0;
  let startY = 0;
  /** The second control point of the last cubic curve, which S mirrors. */
  let controlX = 0;
  let controlY = 0;
  let isAfterCubic = false;

  while (!scanner.isAtEnd()) {
    // Without a letter the last command repeats, except that further pairs after a move are lines.
    const letter = scanner.takeLetter();
    if (letter !== undefined) command = letter;
    // A number can't go on with nothing, nor with a close: that would close the path for ever.
    else if (command === '' || command.toUpperCase() === 'Z') return path;
    else if (command === 'M') command = 'L';
    else if (command === 'm') command = 'l';

    const isRelative = command !== command.toUpperCase();
    // Fixed before x and y change, so all pairs of a relative curve count from the point where it
    // begins.
    const originX = isRelative ? x : 0;
    const originY = isRelative ? y : 0;
    const readX = () => originX + scanner.readNumber();
    const readY = () => originY + scanner.readNumber();
    let isCubic = false;

    switch (command.toUpperCase()) {
      case 'M':
        x = startX = readX();
        y = startY = readY();
        path += `M${x} ${y}`;
        break;
      case 'L':
        x = readX();
        y = readY();
        path += `L${x} ${y}`;
        break;
      case 'H':
        x = readX();
        path += `L${x} ${y}`;
        break;
      case 'V':
        y = readY();
        path += `L${x} ${y}`;
        break;
      case 'C':
      case 'S': {
        const isSmooth = command.toUpperCase() === 'S';
        // The current point lies midway between both control points: at 3 with the last control at
        // 2, the mirrored one is 4.
        const mirroredX = isAfterCubic ? 2 * x - controlX : x;
        const mirroredY = isAfterCubic ? 2 * y - controlY : y;
        const firstX = isSmooth ? mirroredX : readX();
        const firstY = isSmooth ? mirroredY : readY();
        controlX = readX();
        controlY = readY();
        x = readX();
        y = readY();
        path += `C${firstX} ${firstY} ${controlX} ${controlY} ${x} ${y}`;
        isCubic = true;
        break;
      }
      case 'A': {
        const shape = [scanner.readNumber(), scanner.readNumber(), scanner.readNumber()];
        // Read apart from numbers, as `01` would otherwise be taken for a single 1.
        const flags = [scanner.readFlag(), scanner.readFlag()];
        x = readX();
        y = readY();
        path += `A${[...shape, ...flags, x, y].join(' ')}`;
        break;
      }
      case 'Z':
        // A relative command after a close counts from here.
        x = startX;
        y = startY;
        path += 'Z';
        break;
      default:
        throw new SyntaxError(`Comando de trazo no soportado: ${command}`);
    }
    // Any command but C and S clears this, so a later S starts at the current point.
    isAfterCubic = isCubic;
  }
  return path;
}

class Scanner {
  readonly #data: string;
  #position = 0;

  constructor(data: string) {
    this.#data = data;
  }

  /**
   * Also skips separators, which `takeLetter` relies on, as it looks only at the very next
   * character.
   */
  isAtEnd(): boolean {
    this.#skipSeparators();
    return this.#position >= this.#data.length;
  }

  takeLetter(): string | undefined {
    const character = this.#data[this.#position] ?? '';
    if (!LETTER.test(character)) return undefined;
    this.#position += 1;
    return character;
  }

  readNumber(): number {
    this.#skipSeparators();
    // All scanners share this pattern and a failed match resets its index, so the position is set
    // before every read.
    NUMBER.lastIndex = this.#position;
    const match = NUMBER.exec(this.#data);
    if (match === null) throw new SyntaxError(`Número esperado en ${this.#position}`);
    this.#position = NUMBER.lastIndex;
    return Number(match[0]);
  }

  /** Flags are single characters, so they need no separator before what follows. */
  readFlag(): '0' | '1' {
    this.#skipSeparators();
    const character = this.#data[this.#position];
    this.#position += 1;
    if (character === '0' || character === '1') return character;
    throw new SyntaxError(`Bandera inválida en ${this.#position}`);
  }

  #skipSeparators(): void {
    while (this.#position < this.#data.length && SEPARATORS.includes(this.#data[this.#position]!))
      this.#position += 1;
  }
}
