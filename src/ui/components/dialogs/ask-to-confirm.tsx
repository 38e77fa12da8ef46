import type { Navigator } from '../../navigation/navigator';
import { ConfirmDialog, type ConfirmDialogProps } from './ConfirmDialog';

/** Shows a `ConfirmDialog`. Leaving it in any other way is a no. */
export async function askToConfirm(
  navigator: Navigator,
  question: ConfirmDialogProps,
): Promise<boolean> {
  const answer = await navigator.push<boolean>(<ConfirmDialog {...question} />, {
    kind: 'dialog',
    label: question.title,
  });
  return answer === true;
}
