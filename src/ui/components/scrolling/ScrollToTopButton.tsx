import { useCallback, useSyncExternalStore } from 'react';
import { useAppLocalizations } from '../../../l10n/localizations';
import { Icon } from '../../icons/Icon';
import { keyboardArrowUpIcon } from '../../icons/icons';
import { useShouldReduceMotion } from '../../motion/reduced-motion';
import { scrollToTop } from './scroll-to-top';
import styles from './ScrollToTopButton.module.css';

/** Nearer to the top a flick is as quick as the button. */
const VISIBLE_FROM_PX = 600;

interface ScrollToTopButtonProps {
  /** The element that scrolls, or null until it is there. Keep it in a state that is set by its `ref`. */
  readonly scroller: HTMLElement | null;
}

export function ScrollToTopButton({ scroller }: ScrollToTopButtonProps) {
  const texts = useAppLocalizations();
  const shouldReduceMotion = useShouldReduceMotion();
  const isVisible = useIsScrolledFar(scroller);
  return (
    <button
      type="button"
      className={styles.button}
      data-testid={isVisible ? 'content-scroll-top' : 'content-scroll-top-hidden'}
      data-visible={isVisible}
      data-still={shouldReduceMotion}
      inert={!isVisible}
      aria-label={texts.backToTop}
      title={texts.backToTop}
      onClick={() => {
        if (scroller !== null) scrollToTop(scroller, !shouldReduceMotion);
      }}
    >
      <Icon icon={keyboardArrowUpIcon} size={24} />
    </button>
  );
}

function useIsScrolledFar(scroller: HTMLElement | null): boolean {
  const subscribe = useCallback(
    (onChange: () => void) => {
      scroller?.addEventListener('scroll', onChange, { passive: true });
      return () => scroller?.removeEventListener('scroll', onChange);
    },
    [scroller],
  );
  return useSyncExternalStore(
    subscribe,
    () => scroller !== null && scroller.scrollTop > VISIBLE_FROM_PX,
  );
}
