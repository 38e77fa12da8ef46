/** Close to the screen counts as on it, so that what scrolls in is already drawn. */
const MARGIN = '64px';

/** Outside the view, in view on a page that another one covers, or in plain sight. */
export type Presence = 'away' | 'covered' | 'seen';

interface Watched {
  readonly onChange: (presence: Presence) => void;
  isInView: boolean;
  presence: Presence | undefined;
}

const watched = new Map<Element, Watched>();
let viewObserver: IntersectionObserver | undefined;
let coverObserver: MutationObserver | undefined;

/**
 * Tells whether an element can be seen, first after the frame in which it appears. Covered pages stay mounted and are
 * `inert`, which no observer of the view notices.
 */
export function watchPresence(
  element: Element,
  onChange: (presence: Presence) => void,
): () => void {
  viewObserver ??= new IntersectionObserver(updateView, {
    rootMargin: MARGIN,
    scrollMargin: MARGIN,
  } as IntersectionObserverInit);
  if (coverObserver === undefined) {
    coverObserver = new MutationObserver(updateCovers);
    coverObserver.observe(document, { subtree: true, attributeFilter: ['inert'] });
  }
  watched.set(element, { onChange, isInView: false, presence: undefined });
  viewObserver.observe(element);
  return () => {
    watched.delete(element);
    viewObserver?.unobserve(element);
  };
}

function updateView(entries: readonly IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting } of entries) {
    const entry = watched.get(target);
    if (entry === undefined) continue;
    entry.isInView = isIntersecting;
    report(target, entry);
  }
}

function updateCovers(): void {
  for (const [element, entry] of watched) report(element, entry);
}

function report(element: Element, entry: Watched): void {
  const isCovered = element.closest('[inert]') !== null;
  const presence = !entry.isInView ? 'away' : isCovered ? 'covered' : 'seen';
  if (presence === entry.presence) return;
  entry.presence = presence;
  entry.onChange(presence);
}
