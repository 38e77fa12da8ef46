import { useEffect, useRef, useState } from 'react';
import { useContainer } from '../../../core/state/react';
import { profileServiceProvider } from '../profile/profile-service';
import { usernamePattern } from './validators';

/** 'unknown' also when the backend couldn't be asked: the sign-up asks again. */
export type UsernameAvailability = 'unknown' | 'checking' | 'available' | 'taken';

/** Long enough not to ask for every letter. */
const PAUSE_MS = 400;

interface UsernameCheck {
  readonly availability: UsernameAvailability;
  /** For every change of the field. */
  readonly follow: (username: string) => void;
}

/** Asks whether a name is free, as soon as its typing pauses. */
export function useUsernameCheck(): UsernameCheck {
  const container = useContainer();
  const [availability, setAvailability] = useState<UsernameAvailability>('unknown');
  const newest = useRef<string>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(
    () => () => {
      newest.current = undefined;
      clearTimeout(timer.current);
    },
    [],
  );

  function follow(username: string): void {
    clearTimeout(timer.current);
    newest.current = username;
    const isWellFormed = usernamePattern.test(username);
    setAvailability(isWellFormed ? 'checking' : 'unknown');
    if (isWellFormed) timer.current = setTimeout(() => void check(username), PAUSE_MS);
  }

  async function check(username: string): Promise<void> {
    const answer = await container
      .read(profileServiceProvider)
      .isUsernameAvailable(username)
      .then(
        (isAvailable): UsernameAvailability => (isAvailable ? 'available' : 'taken'),
        (): UsernameAvailability => 'unknown',
      );
    // A slow answer about an older name says nothing about this one.
    if (newest.current === username) setAvailability(answer);
  }

  return { availability, follow };
}
