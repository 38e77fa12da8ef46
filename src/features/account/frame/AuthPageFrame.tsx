import { useEffect, useRef, type ReactNode } from 'react';
import { useValue } from '../../../core/state/react';
import { keyboardProvider } from '../../../platform/keyboard';
import { PageBackButton } from '../../../ui/components/buttons/PageBackButton';
import { runAfterFrame } from '../../../ui/motion/after-frame';
import { AuthShardGlow } from '../shards/AuthShardGlow';
import type { AuthPicture } from './auth-pictures';
import { AuthBackdrop } from './AuthBackdrop';
import styles from './AuthPageFrame.module.css';
import { AuthThemeScope } from './AuthThemeScope';

interface AuthPageFrameProps {
  readonly picture?: Exclude<AuthPicture, 'logo'>;
  readonly hasBackButton?: boolean;
  readonly hasGlow?: boolean;
  /** One below the other. An `AuthSpacer` among them takes up the free height. */
  readonly children: ReactNode;
}

/** What all sign-in screens stand in. */
export function AuthPageFrame({
  picture = 'form',
  hasBackButton = true,
  hasGlow = true,
  children,
}: AuthPageFrameProps) {
  const scroller = useFieldAboveKeyboard();
  return (
    <AuthThemeScope>
      <AuthBackdrop picture={picture} />
      {hasGlow && <AuthShardGlow />}
      <div ref={scroller} className={styles.scroller}>
        <main className={styles.column}>
          {hasBackButton && (
            <div className={styles.back}>
              <PageBackButton />
            </div>
          )}
          {children}
        </main>
      </div>
    </AuthThemeScope>
  );
}

/** The page doesn't shrink for the keyboard, so the browser leaves the field that is typed in behind it. */
function useFieldAboveKeyboard() {
  const scroller = useRef<HTMLDivElement>(null);
  const keyboard = useValue(keyboardProvider);
  useEffect(() => {
    let cancel = (): void => {};
    const stop = keyboard.heights.listen((height) => {
      cancel();
      if (height === 0) return;
      // The room behind the keyboard is there only after the next layout.
      cancel = runAfterFrame(() => {
        const field = document.activeElement;
        if (field !== null && scroller.current?.contains(field) === true)
          field.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
      });
    });
    return () => {
      stop();
      cancel();
    };
  }, [keyboard]);
  return scroller;
}
