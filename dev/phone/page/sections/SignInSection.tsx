/*
 * Lists the seed accounts and, on a click, types the chosen one's address and password into the
 * form inside the app's frame. Where no such form is found, the address goes to the clipboard
 * instead. The row then says which of the two happened.
 */
import { useState } from 'react';
import { accounts, type SeedAccount } from '../../../data/accounts';
import { Section } from '../Section';

/** Whom to sign in with. A click fills the app's form, or copies the address where there is none. */
export function SignInSection() {
  // Holds the last choice only, so the row chosen before shows its note again.
  const [done, setDone] = useState<readonly [id: string, word: string]>();
  const choose = async (account: SeedAccount & { readonly email: string }): Promise<void> => {
    const hasFilled = fillForm(account);
    if (!hasFilled) await navigator.clipboard.writeText(account.email);
    // Set after the copying, so a refused clipboard never reads as done.
    setDone([account.id, hasFilled ? 'Filled in' : 'Address copied']);
  };
  // An account without an address has its button disabled; the empty text only satisfies the type.
  return (
    <Section title="Sign in as" note={`Password: ${accounts[0]?.password}`} isOpenAtFirst>
      <ul className="list">
        {accounts.map((account) => (
          <li key={account.id}>
            <button
              type="button"
              disabled={account.email === undefined}
              onClick={() => void choose({ ...account, email: account.email ?? '' })}
            >
              <b>{account.name ?? 'No name yet'}</b>
              <small>{done?.[0] === account.id ? done[1] : account.note}</small>
            </button>
          </li>
        ))}
      </ul>
    </Section>
  );
}

function fillForm({
  email,
  password,
}: {
  readonly email: string;
  readonly password: string;
}): boolean {
  // Without the frame, or when its document can't be reached, there are no fields and the result
  // is false.
  const app = document.querySelector<HTMLIFrameElement>('iframe[name=app]')?.contentDocument;
  const fields = [...(app?.querySelectorAll('input') ?? [])];
  const emailField = fields.find(
    ({ type, autocomplete }) => type === 'email' || autocomplete === 'username',
  );
  const passwordField = fields.find(({ type }) => type === 'password');
  // Both fields must be there before either is typed into, so a form is never left half filled.
  if (emailField === undefined || passwordField === undefined) return false;
  type(emailField, email);
  type(passwordField, password);
  return true;
}

/** React only hears of a change that went around its own setter. */
function type(field: HTMLInputElement, text: string): void {
  // The frame has its own HTMLInputElement, hence the field's own window. The prototype's setter
  // goes past the one React puts on the field to remember its value; through that one, React would
  // see no difference and drop the event.
  const { prototype } = (field.ownerDocument.defaultView as typeof globalThis & Window)
    .HTMLInputElement;
  Object.getOwnPropertyDescriptor(prototype, 'value')?.set?.call(field, text);
  // React listens at its root, so the event has to bubble.
  field.dispatchEvent(new Event('input', { bubbles: true }));
}
