/*
 * Asks the backend for its mails at a fixed interval and lists them newest first. A click puts the
 * mail's link into the phone's state as the opened link.
 */
import { useEffect, useState } from 'react';
import type { SentMail } from '../backend';
import { useBackend, usePhone } from '../phone-context';
import { Section } from '../Section';

const LOOK_EVERY_MS = 2000;

/**
 * A type without an entry is shown by its own name.
 */
const SUBJECTS: Readonly<Record<string, string>> = {
  signup: 'Confirm your address',
  email_change: 'Confirm your new address',
  recovery: 'Choose a new password',
};

/** What the backend would have sent. A mail's link opens in the phone's browser. */
export function MailsSection() {
  const phone = usePhone();
  const mails = useMails();
  return (
    <Section title="Mails" note={mails.length === 0 ? 'none yet' : mails.length} isOpenAtFirst>
      {mails.length === 0 ? (
        <p className="hint">
          Sign up or ask for a new password, and the mail with its link comes here.
        </p>
      ) : (
        <ul className="list">
          {mails.toReversed().map(({ type, to, link }) => (
            <li key={link}>
              <button type="button" onClick={() => phone.change({ openedLink: link })}>
                <b>{SUBJECTS[type] ?? type}</b>
                <small>{to}</small>
              </button>
            </li>
          ))}
        </ul>
      )}
    </Section>
  );
}

function useMails(): readonly SentMail[] {
  const backend = useBackend();
  const [mails, setMails] = useState<readonly SentMail[]>([]);
  useEffect(() => {
    // Only the lengths are compared: with three mails known and three sent the old array stays,
    // and React has nothing to render. A failed look leaves the list as it is, and the next one
    // still comes.
    const look = (): void =>
      void backend.readMails().then(
        (sent) => setMails((known) => (known.length === sent.length ? known : sent)),
        () => {}, // The backend was stopped.
      );
    // The timer first fires after two seconds, so the first look is made by hand.
    look();
    const timer = setInterval(look, LOOK_EVERY_MS);
    // Ends the looking when the section goes or the backend is replaced.
    return () => clearInterval(timer);
  }, [backend]);
  return mails;
}
