/*
 * Lays out a title, some content and two buttons, each of which closes the dialog's route with its
 * answer. It has to be rendered inside a route, since useRoute supplies both the navigator and the
 * route to close. The answer becomes the result of the push, which askToConfirm awaits.
 */
import type { ReactNode } from 'react';
import { useRoute } from '../../navigation/context';
import { hindiAdjusted } from '../../text/hindi';
import styles from './QuestionFrame.module.css';

interface QuestionFrameProps {
  readonly title: string;
  readonly declineLabel: string;
  readonly acceptLabel: string;
  /** One or more paragraphs. */
  readonly children: ReactNode;
}

/** A dialog with two answers: its route gives true or false. */
export function QuestionFrame({ title, declineLabel, acceptLabel, children }: QuestionFrameProps) {
  // The route is named on closing, so the answer goes to this very dialog.
  const { navigator, route } = useRoute();
  return (
    <div className={styles.dialog}>
      <h2 className={`${styles.title} ${hindiAdjusted}`}>{title}</h2>
      <div className={styles.content}>{children}</div>
      <div className={styles.actions}>
        <button type="button" className="text-button" onClick={() => navigator.close(route, false)}>
          {declineLabel}
        </button>
        <button
          type="button"
          className="filled-button"
          onClick={() => navigator.close(route, true)}
        >
          {acceptLabel}
        </button>
      </div>
    </div>
  );
}
