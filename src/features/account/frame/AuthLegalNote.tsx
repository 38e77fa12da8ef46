/*
 * Shows one paragraph of consent text in the app's language. Any kind but 'signUp' falls through
 * to the sign-in wording, so a third kind needs its own branch.
 */
import { useAppLocalizations } from '../../../l10n/localizations';
import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './AuthLegalNote.module.css';

export type LegalNoticeKind = 'signIn' | 'signUp';

/** What one agrees to by going on. */
export function AuthLegalNote({ kind }: { readonly kind: LegalNoticeKind }) {
  const texts = useAppLocalizations();
  return (
    <p className={`${styles.note} ${hindiAdjusted}`}>
      {kind === 'signUp' ? texts.creatingAccountAgreeTerms : texts.signingAgreeTermsService}
    </p>
  );
}
