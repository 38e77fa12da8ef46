import { useAppLocalizations } from '../../../l10n/localizations';
import { QuestionFrame } from './QuestionFrame';

export interface ConfirmDialogProps {
  readonly title: string;
  readonly text: string;
  /** What the user agrees to, in the words of the action. */
  readonly confirmLabel: string;
}

/** Asks before something that is hard to undo. Its route gives true when the user agrees. */
export function ConfirmDialog({ title, text, confirmLabel }: ConfirmDialogProps) {
  const texts = useAppLocalizations();
  return (
    <QuestionFrame title={title} declineLabel={texts.cancel} acceptLabel={confirmLabel}>
      <p>{text}</p>
    </QuestionFrame>
  );
}
