/*
 * Renders a title as the h1 of the page, with a line below it where one is given.
 */
import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './AuthStepHeader.module.css';

interface AuthStepHeaderProps {
  readonly title: string;
  /**
   * Only undefined leaves the paragraph out; an empty text would still render an empty one.
   */
  readonly subtitle?: string;
  readonly isCentred?: boolean;
}

/** Says what a sign-in screen is for. */
export function AuthStepHeader({ title, subtitle, isCentred = false }: AuthStepHeaderProps) {
  return (
    <header className={`${styles.header} ${isCentred ? styles.centred : ''}`}>
      <h1 className={`${styles.title} ${hindiAdjusted}`}>{title}</h1>
      {subtitle !== undefined && (
        <p className={`${styles.subtitle} ${hindiAdjusted}`}>{subtitle}</p>
      )}
    </header>
  );
}
