/*
 * Says what a method of the phone is and builds one from a shape of checks and a typed function.
 * accepts tests the raw argument against the shape; answer only casts it, so accepts has to be
 * asked first. The checks at the end are the entries of such shapes, and some of them wrap or
 * combine others. As the argument's type is derived from the checks, a handler can't read a name
 * that its shape lacks.
 */
import type { ChannelValue } from '../../src/platform/channels';
import type { PreferenceValue } from '../../src/platform/preferences';
import type { PanelStart, PhoneState } from './phone-state';

/** What the methods of the phone work with. */
export interface PhoneParts {
  readonly state: PhoneState;
  readonly preferences: Map<string, PreferenceValue>;
  /** By absolute path. */
  readonly files: Map<string, Uint8Array<ArrayBuffer>>;
  /** Where the outside hosts are played; without it requests go to the true ones. */
  readonly outsideUrl: string | undefined;
  change(change: Partial<PhoneState>): void;
  emit(channel: string, event: ChannelValue): void;
  callPanel(method: string, argument: ChannelValue): void;
  /** Notes that the app broke the contract. */
  reportBreach(text: string): void;
}

export interface Caller {
  readonly panel: PanelStart | undefined;
}

export interface Method {
  accepts(argument: ChannelValue): boolean;
  answer(
    argument: ChannelValue,
    phone: PhoneParts,
    caller: Caller,
  ): ChannelValue | undefined | void | Promise<ChannelValue | void>;
}

export type Methods = Readonly<Record<string, Method>>;

type Check<Value> = (value: unknown) => value is Value;
type Checks = Readonly<Record<string, Check<unknown>>>;
/**
 * Turns checks into the values they let through: { id: isNumber } becomes { readonly id: number }.
 */
type Checked<Shape extends Checks> = {
  readonly [Name in keyof Shape]: Shape[Name] extends Check<infer Value> ? Value : never;
};

/** A method and the record that it takes; an empty shape stands for no argument at all. */
export function method<const Shape extends Checks>(
  shape: Shape,
  answer: (
    argument: Checked<Shape>,
    phone: PhoneParts,
    caller: Caller,
  ) => ReturnType<Method['answer']>,
): Method {
  const names = Object.keys(shape);
  return {
    accepts: (argument) => {
      // Without a shape even an empty record is refused. answer later replaces the null with {},
      // so that a handler may still take its argument apart.
      if (names.length === 0) return argument === null;
      // null and arrays have the type 'object' as well, so they are ruled out by name.
      if (typeof argument !== 'object' || argument === null || Array.isArray(argument))
        return false;
      const record = argument as Readonly<Record<string, unknown>>;
      // Looks both ways: no name beyond the shape, and each check passed. For { id: isNumber }, {
      // id: 1 } is accepted, { id: 1, x: 2 } fails the first half and {} the second, because the
      // missing id is checked as undefined.
      return (
        Object.keys(record).every((name) => names.includes(name)) &&
        names.every((name) => shape[name]?.(record[name]))
      );
    },
    answer: (argument, phone, caller) =>
      answer((argument ?? {}) as unknown as Checked<Shape>, phone, caller),
  };
}

export const isText = (value: unknown): value is string => typeof value === 'string';
export const isNumber = (value: unknown): value is number => typeof value === 'number';
export const isBoolean = (value: unknown): value is boolean => typeof value === 'boolean';

/**
 * The const parameter keeps the literals, so isOneOf('a', 'b') narrows to 'a' | 'b' and not to
 * string.
 */
export function isOneOf<const Value extends string>(...values: readonly Value[]): Check<Value> {
  return (value): value is Value => values.some((known) => known === value);
}

export function isOptional<Value>(check: Check<Value>): Check<Value | undefined> {
  // A name left out of a record reads as undefined, so this is what makes it optional. null still
  // goes to the inner check.
  return (value): value is Value | undefined => value === undefined || check(value);
}

export function isListOf<Value>(check: Check<Value>): Check<readonly Value[]> {
  // An empty list passes, whatever the check.
  return (value): value is readonly Value[] => Array.isArray(value) && value.every(check);
}
