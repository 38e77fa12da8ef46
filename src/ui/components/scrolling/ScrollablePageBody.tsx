import { useState, type ReactNode } from 'react';
import { PageBackButton } from '../buttons/PageBackButton';
import { ScrollToTopButton } from './ScrollToTopButton';
import styles from './ScrollablePageBody.module.css';

interface ScrollablePageBodyProps {
  readonly children: ReactNode;
}

/** The frame of the settings' pages: a way back, one column, and a way to the top once the user is far down. */
export function ScrollablePageBody({ children }: ScrollablePageBodyProps) {
  const [scroller, setScroller] = useState<HTMLElement | null>(null);
  return (
    <div className={styles.page}>
      <div ref={setScroller} className={styles.scroller}>
        <div className={styles.column}>
          <PageBackButton />
          {children}
        </div>
      </div>
      <div className={styles.floating}>
        <ScrollToTopButton scroller={scroller} />
      </div>
    </div>
  );
}
