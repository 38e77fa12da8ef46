interface AuthSpacerProps {
  /** In pixels, where nothing is free. */
  readonly least?: number;
}

/** Takes up the free height of the page, so that what follows stands at its bottom. */
export function AuthSpacer({ least = 0 }: AuthSpacerProps) {
  return <div style={{ flex: `1 0 ${least}px` }} />;
}
