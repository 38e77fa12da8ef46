/** Undefined for what is no address. The browser's own ways to ask are younger than the oldest web view that we serve. */
export function parseUrl(text: string): URL | undefined {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}
