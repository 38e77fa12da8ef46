/*
 * Sets a label in capitals beside its sparkles, with the tone choosing the colours by class.
 */
import { useAppLocalizations } from '../../l10n/localizations';
import { hindiAdjusted } from '../text/hindi';
import styles from './GoldPill.module.css';
import { GoldPillSparkles } from './GoldPillSparkles';

/**
 * Each tone is also looked up as a class name through `styles[tone]`, so a new one needs a class
 * of the same name.
 */
export type GoldPillTone = 'gold' | 'dark' | 'red';

export interface GoldPillProps {
  readonly label: string;
  readonly tone: GoldPillTone;
}

/** A small label with twinkling sparkles that marks what is featured. */
export function GoldPill({ label, tone }: GoldPillProps) {
  const { formatLocale } = useAppLocalizations();
  return (
    <span className={`${styles.pill} ${styles[tone]}`}>
      <GoldPillSparkles />
      <span className={`${styles.label} ${hindiAdjusted}`}>
        {label.toLocaleUpperCase(formatLocale)}
      </span>
    </span>
  );
}
