import { useAppLocalizations } from '../../../l10n/localizations';
import styles from './ContentSkeletonList.module.css';
import { ShimmerBlock } from './ShimmerBlock';
import { SkeletonBar } from './SkeletonBar';
import { SkeletonCard } from './SkeletonCard';

/** Stands in place of a content page while it loads. */
export function ContentSkeletonList() {
  // The shimmer is hidden from screen readers, so the status around it has to carry the message as
  // its label.
  const texts = useAppLocalizations();
  return (
    <div className={styles.list} role="status" aria-label={texts.loadingContent}>
      <ShimmerBlock>
        <Heading width={176} />
        <div className={styles.row}>
          <SkeletonCard height={214} />
        </div>
        <Heading width={150} />
        <div className={`${styles.row} ${styles.strip}`}>
          <SkeletonCard height={70} />
          <SkeletonCard height={70} />
        </div>
        <Heading width={130} />
        <div className={`${styles.row} ${styles.pair}`}>
          <SkeletonCard height={116} />
          <SkeletonCard height={116} />
        </div>
      </ShimmerBlock>
    </div>
  );
}

/**
 * The wrapper takes the spacing, while the bar keeps the exact size that is measured.
 */
function Heading({ width }: { readonly width: number }) {
  return (
    <div className={styles.heading}>
      <SkeletonBar width={width} height={16} />
    </div>
  );
}
