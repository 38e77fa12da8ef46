/** Close to the screen counts as on it, so that what scrolls in is already drawn. */
const MARGIN = '64px';

type StageCallback = (isOnStage: boolean) => void;

interface Watched {
  readonly onChange: StageCallback;
  isInView: boolean;
  isOnStage: boolean | undefined;
}

const watched = new Map<Element, Watched>();
let viewObserver: IntersectionObserver | undefined;
let coverObserver: MutationObserver | undefined;

/**
 * Tells whether an element can be seen: in view, and on no page that another one covers. Covered pages stay mounted but
 * are `inert`, which no observer of the view notices.
 */
export function watchStage(element: Element, onChange: StageCallback): () => void {
  viewObserver ??= new IntersectionObserver(updateView, {
    rootMargin: MARGIN,
    scrollMargin: MARGIN,
  } as IntersectionObserverInit);
  if (coverObserver === undefined) {
    coverObserver = new MutationObserver(updateCovers);
    coverObserver.observe(document, { subtree: true, attributeFilter: ['inert'] });
  }
  watched.set(element, { onChange, isInView: false, isOnStage: undefined });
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
  const isOnStage = entry.isInView && element.closest('[inert]') === null;
  if (isOnStage === entry.isOnStage) return;
  entry.isOnStage = isOnStage;
  entry.onChange(isOnStage);
}
