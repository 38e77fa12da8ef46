/*
 * Lays out a back button, a title as the page's main heading and an optional piece at the end.
 */
import type { ReactNode } from 'react';
import { hindiAdjusted } from '../../text/hindi';
import { PageBackButton } from '../buttons/PageBackButton';
import styles from './BackHeader.module.css';

interface BackHeaderProps {
  readonly title: string;
  /**
   * Comes after the title; left out, nothing is rendered in its place.
   */
  readonly trailing?: ReactNode;
}

/** The head of a page that was opened over another. */
export function BackHeader({ title, trailing }: BackHeaderProps) {
  return (
    <header className={styles.header}>
      <PageBackButton />
      <h1 className={`${styles.title} ${hindiAdjusted}`}>{title}</h1>
      {trailing}
    </header>
  );
}
