import { createRandom } from '../../../core/random';

/** More would crowd the page, whatever its width. */
const POOL_SIZE = 24;
const MIN_TARGET = 8;
const MAX_TARGET = 36;
const CORNERS = 7;
/** Any number does; with a fixed one every start of the app looks the same. */
const SEED = 60_431;
/** How far a shard may drift out of the page before it comes back on the other side. */
const SIDE_MARGIN = 30;

export interface ShardParticle {
  isAlive: boolean;
  x: number;
  y: number;
  /** Pixels per second, upwards. */
  speed: number;
  age: number;
  size: number;
  /** From 1 at the bottom of the page to 0 at its middle. */
  fade: number;
  scale: number;
  rotation: number;
  spin: number;
  aspect: number;
  /** The distance of each corner from the centre, as a share of the size. */
  readonly radii: number[];
  wobblePhase: number;
  wobbleFrequency: number;
  wobbleAmplitude: number;
  twinkleFrequency: number;
  twinklePhase: number;
  brightness: number;
  hue: number;
  hueSpeed: number;
}

/** Shards that rise from the bottom of a page and fade out at its middle. The pool of them is made once and used for ever. */
export class ShardParticleField {
  readonly particles: readonly ShardParticle[] = Array.from({ length: POOL_SIZE }, createParticle);
  /** From -1 to 1, by how the phone is held. */
  targetTilt = 0;
  readonly #random = createRandom(SEED);
  #width = 0;
  #height = 0;
  #hasPopulation = false;
  #tilt = 0;
  #due = 0;

  get targetCount(): number {
    return Math.min(MAX_TARGET, Math.max(MIN_TARGET, Math.round(this.#width / 20)));
  }

  get aliveCount(): number {
    return this.particles.reduce((count, { isAlive }) => count + Number(isAlive), 0);
  }

  /** Another size gets shards of its own. */
  resize(width: number, height: number): void {
    if (width === this.#width && height === this.#height) return;
    this.#width = width;
    this.#height = height;
    this.#hasPopulation = false;
  }

  /** A picture for those who want nothing to move. */
  standStill(): void {
    this.#populate();
    this.targetTilt = 0;
    this.#tilt = 0;
  }

  step(seconds: number): void {
    if (this.#width <= 0 || this.#height <= 0) return;
    this.#populate();
    this.#tilt += (this.targetTilt - this.#tilt) * Math.min(1, 5 * seconds);
    for (const particle of this.particles) if (particle.isAlive) this.#move(particle, seconds);
    this.#replenish(seconds);
  }

  #move(particle: ShardParticle, seconds: number): void {
    particle.age += seconds;
    particle.rotation += particle.spin * seconds;
    const wobble = Math.sin(particle.wobblePhase + particle.age * particle.wobbleFrequency);
    const drift = wobble * particle.wobbleAmplitude - this.#tilt * 85 * particle.scale;
    particle.x += drift * seconds;
    particle.y -= particle.speed * seconds;
    const span = this.#width + 2 * SIDE_MARGIN;
    if (particle.x < -SIDE_MARGIN) particle.x += span;
    if (particle.x > this.#width + SIDE_MARGIN) particle.x -= span;
    particle.fade = this.#fadeAt(particle.y);
    particle.isAlive = particle.fade > 0;
  }

  #fadeAt(y: number): number {
    const half = this.#height / 2;
    const share = Math.min(1, Math.max(0, (y - half) / half));
    return share * share * (3 - 2 * share);
  }

  #populate(): void {
    if (this.#hasPopulation) return;
    this.#hasPopulation = true;
    this.#due = 0;
    for (const particle of this.particles) particle.isAlive = false;
    for (let count = this.targetCount; count > 0; count--) this.#spawn(true);
  }

  /** At a rate that keeps the wanted number alive, as they rise through half the height at 27 pixels per second. */
  #replenish(seconds: number): void {
    if (this.aliveCount >= this.targetCount) {
      this.#due = 0;
      return;
    }
    const rate = this.targetCount / ((this.#height * 0.5) / 27);
    this.#due += seconds * rate * (this.#random() * 1.2 + 0.4);
    for (; this.#due >= 1; this.#due--) this.#spawn(false);
  }

  /** The order of the random numbers decides the look. */
  #spawn(isInitial: boolean): void {
    const particle = this.particles.find(({ isAlive }) => !isAlive);
    if (particle === undefined) return;
    const random = this.#random;
    particle.isAlive = true;
    particle.x = random() * this.#width;
    particle.y = isInitial
      ? this.#height * (random() * 0.5 + 0.5)
      : this.#height + 10 + random() * 30;
    particle.speed = random() * 30 + 12;
    particle.scale = random() * 0.45 + 0.55;
    particle.size = random() * 2.6 + 2.2;
    particle.rotation = random() * 2 * Math.PI;
    particle.spin = (random() - 0.5) * 2.2;
    particle.aspect = random() * 0.38 + 0.62;
    particle.wobblePhase = random() * 2 * Math.PI;
    particle.wobbleFrequency = random() * 0.9 + 0.5;
    particle.wobbleAmplitude = random() * 6 + 2;
    particle.twinkleFrequency = random() * 6 + 3;
    particle.twinklePhase = random() * 2 * Math.PI;
    particle.hue = random();
    particle.hueSpeed = random() * 0.05 + 0.05;
    particle.brightness = random() * 0.3 + 0.7;
    // The first ones are there from the start; later ones fade in.
    particle.age = isInitial ? 2.2 : 0;
    particle.fade = this.#fadeAt(particle.y);
    for (let corner = 0; corner < CORNERS; corner++) particle.radii[corner] = random() * 0.6 + 0.62;
  }
}

function createParticle(): ShardParticle {
  return {
    isAlive: false,
    x: 0,
    y: 0,
    speed: 0,
    age: 0,
    size: 0,
    fade: 1,
    scale: 1,
    rotation: 0,
    spin: 0,
    aspect: 1,
    radii: Array.from({ length: CORNERS }, () => 1),
    wobblePhase: 0,
    wobbleFrequency: 0,
    wobbleAmplitude: 0,
    twinkleFrequency: 0,
    twinklePhase: 0,
    brightness: 0,
    hue: 0,
    hueSpeed: 0,
  };
}
