/** Hosts and addresses of other people's sites that the app links to or asks. They change with a release, never at run time. */
export const buildSettings = {
  /** The strategy web site: the app makes links to the first host and recognises both. */
  strategySiteHosts: ['quorvel.example', 'www.quorvel.example'],
} as const;
