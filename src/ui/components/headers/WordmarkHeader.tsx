import styles from './WordmarkHeader.module.css';

interface WordmarkHeaderProps {
  /** Above the word the bar is indented, below it is not. */
  readonly isBarAbove: boolean;
}

/** The app's name with its lime bar. */
export function WordmarkHeader({ isBarAbove }: WordmarkHeaderProps) {
  return (
    <div className={styles.wordmark} data-bar={isBarAbove ? 'above' : 'below'}>
      QUORVEL
    </div>
  );
}
