/**
 * The file in this folder that stands for a picture of an outside host. The host itself doesn't matter:
 *
 * - media worker: `decorations/`, `nameplates/`, `nameplates-hd/`
 * - `avatar-decoration-presets/<a>.webp`: `decoration-presets/`
 * - `assets/collectibles/<a>static.png`: `collectibles/`
 * - whatever the seed data names: `avatars/`, `channels/`, `heroes/`, `news/`, `events/`, `guides/`,
 *   `streams/`, `rewards/`
 */
export function pictureFileOf(path: string): string {
  return path
    .replace(/^\/?avatar-decoration-presets\//, 'decoration-presets/')
    .replace(/^\/?assets\/collectibles\//, 'collectibles/')
    .replace(/^\//, '');
}
