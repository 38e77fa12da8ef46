// Made from the message files by tools/messages/vite-plugin.ts. Such declarations can't import by a relative path.
/* oxlint-disable typescript/consistent-type-imports */

declare module 'virtual:messages/*' {
  const catalog: import('./app-localizations').AppLocalizations;
  export default catalog;
}

declare module 'virtual:spanish-texts' {
  const texts: import('./app-localizations').AppLocalizations;
  export = texts;
}
