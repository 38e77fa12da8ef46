import { vi } from 'vitest';

/** Waits until a check holds. That takes a moment; the rest of the time is for machines that are busy. */
export function eventually<Result>(check: () => Result | Promise<Result>): Promise<Result> {
  return vi.waitFor(check, { timeout: 20_000, interval: 20 });
}
