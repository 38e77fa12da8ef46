import { useState, type KeyboardEvent, type ReactNode, type Ref, type SubmitEvent } from 'react';
import { useAppLocalizations } from '../../../l10n/localizations';
import styles from './AuthForm.module.css';
import { AuthPrimaryButton } from './AuthPrimaryButton';
import { AuthFormContext } from './form-context';
import type { Validator } from './validators';

interface AuthFormProps<Name extends string> {
  /** By the names of the fields, in their order. */
  readonly rules: Readonly<Record<Name, Validator>>;
  readonly submitLabel: string;
  readonly isBusy: boolean;
  /** Between the fields and the button: what became of the last try. */
  readonly message?: ReactNode;
  /** Only hears of values that keep the rules. */
  readonly onSubmit: (values: Readonly<Record<Name, string>>) => void;
  readonly children: ReactNode;
  readonly ref?: Ref<HTMLFormElement>;
}

/** A form that checks its fields when it is sent, not while somebody types. */
export function AuthForm<Name extends string>({
  rules,
  submitLabel,
  isBusy,
  message,
  onSubmit,
  children,
  ref,
}: AuthFormProps<Name>) {
  const texts = useAppLocalizations();
  const [errors, setErrors] = useState<Readonly<Record<string, string | undefined>>>({});

  function submit(event: SubmitEvent<HTMLFormElement>): void {
    event.preventDefault();
    if (isBusy) return;
    const form = event.currentTarget;
    const values = Object.fromEntries(new FormData(form)) as Record<Name, string>;
    const names = Object.keys(rules) as Name[];
    const found = Object.fromEntries(
      names.map((name) => [name, rules[name](texts, values[name], values)]),
    );
    setErrors(found);
    const wrongName = names.find((name) => found[name] !== undefined);
    if (wrongName !== undefined) {
      form.querySelector<HTMLInputElement>(`[name="${wrongName}"]`)?.focus();
      return;
    }
    // Closes the keyboard. Who has pressed the button keeps the focus there.
    if (document.activeElement instanceof HTMLInputElement) document.activeElement.blur();
    onSubmit(values);
  }

  return (
    // 'post' keeps the values out of the address, should the browser ever send the form by itself.
    <form
      ref={ref}
      noValidate
      method="post"
      className={styles.form}
      onSubmit={submit}
      onKeyDown={moveOn}
    >
      <AuthFormContext
        value={{ errors, clearError: (name) => setErrors({ ...errors, [name]: undefined }) }}
      >
        <div className={styles.fields}>{children}</div>
      </AuthFormContext>
      {message !== undefined && <div className={styles.message}>{message}</div>}
      <div className={styles.submit}>
        <AuthPrimaryButton label={submitLabel} isBusy={isBusy} />
      </div>
    </form>
  );
}

/** The keyboard's "next" leads to the next field; browsers would send the form. */
function moveOn(event: KeyboardEvent<HTMLFormElement>): void {
  const { target: field, key, nativeEvent } = event;
  const isNext = field instanceof HTMLInputElement && field.enterKeyHint === 'next';
  if (key !== 'Enter' || nativeEvent.isComposing || !isNext) return;
  event.preventDefault();
  const fields = [...event.currentTarget.querySelectorAll('input')];
  fields[fields.indexOf(field) + 1]?.focus();
}
