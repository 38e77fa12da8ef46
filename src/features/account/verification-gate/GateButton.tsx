import type { ReactNode } from 'react';
import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './GateButton.module.css';

interface GateButtonProps {
  readonly tone: 'lime' | 'grey' | 'discord';
  /** Without it the button is disabled. */
  readonly onPress: (() => void) | undefined;
  readonly children: ReactNode;
}

/** Lower than the buttons of the sign-in screens, as several of them stand in one card. */
export function GateButton({ tone, onPress, children }: GateButtonProps) {
  return (
    <button
      type="button"
      className={`${styles.button} ${styles[tone]} ${hindiAdjusted}`}
      disabled={onPress === undefined}
      onClick={onPress}
    >
      {children}
    </button>
  );
}
