/** The address of a file in the app's own package, by its path below `assets/`. */
export function assetUrl(path: string): string {
  return `${import.meta.env.BASE_URL}assets/${path}`;
}
