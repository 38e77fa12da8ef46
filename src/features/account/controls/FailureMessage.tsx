import { useAppLocalizations } from '../../../l10n/localizations';
import { authFailureMessage, type AuthFailure } from '../session/auth-failure';
import { AuthMessageBox } from './AuthMessageBox';

/** In the user's words, whatever the backend or a link said. */
export function FailureMessage({ failure }: { readonly failure: AuthFailure }) {
  const texts = useAppLocalizations();
  return <AuthMessageBox isError text={authFailureMessage(texts, failure)} />;
}
