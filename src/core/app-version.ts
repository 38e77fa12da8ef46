/** This build's own version, which changes with every release, as `version` in package.json does. */
export const appVersion = { name: '1.0.39', code: '103' } as const;
