/*
 * Tells the user that the address is confirmed and the community is open, as a status that screen
 * readers announce without interrupting; it has no state or timer, so whoever renders it decides
 * when it goes.
 */
import { useAppLocalizations } from '../../../l10n/localizations';
import { hindiAdjusted } from '../../../ui/text/hindi';
import { ConfirmedCheckBadge } from '../confirmation/ConfirmedCheckBadge';
import styles from './CommunityVerifiedBlock.module.css';

/** Takes the place of the gate for a moment, right after the confirmation. */
export function CommunityVerifiedBlock() {
  const texts = useAppLocalizations();
  return (
    <div role="status" className={styles.block} data-testid="community-verified">
      <ConfirmedCheckBadge size={84} />
      <p className={`${styles.title} ${hindiAdjusted}`}>{texts.emailVerified}</p>
      <p className={`${styles.text} ${hindiAdjusted}`}>{texts.communityUnlocked}</p>
    </div>
  );
}
