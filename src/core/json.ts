/** A JSON object from outside, of whose values nothing is known yet. */
export type JsonRecord = Readonly<Record<string, unknown>>;

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Anything else reads as an empty record, in which every field is missing. */
export function asRecord(value: unknown): JsonRecord {
  return isRecord(value) ? value : {};
}
