import { useContext, useId, type InputEvent, type ReactNode } from 'react';
import { Icon } from '../../../ui/icons/Icon';
import { hindiAdjusted } from '../../../ui/text/hindi';
import styles from './AuthTextField.module.css';
import { AuthFormContext } from './form-context';

interface AuthTextFieldProps {
  /** Under which the form knows the value. */
  readonly name: string;
  readonly label: string;
  readonly icon: string;
  readonly type?: 'text' | 'email' | 'password';
  readonly autoComplete: string;
  /** The last field sends the form, the others lead to the next one. */
  readonly isLast?: boolean;
  readonly helperText?: string;
  readonly suffix?: ReactNode;
  /** Takes out what may not be typed. */
  readonly clean?: (value: string) => string;
  readonly onChange?: (value: string) => void;
}

/** A field of an `AuthForm`. The browser keeps its text, so that password managers find a form as they know it. */
export function AuthTextField({
  name,
  label,
  icon,
  type = 'text',
  autoComplete,
  isLast = false,
  helperText,
  suffix,
  clean,
  onChange,
}: AuthTextFieldProps) {
  const id = useId();
  const { errors, clearError } = useContext(AuthFormContext);
  const error = errors[name];

  function change({ currentTarget: input }: InputEvent<HTMLInputElement>): void {
    const cleaned = clean?.(input.value) ?? input.value;
    // Written back only when it differs, since that ends what the keyboard is composing.
    if (cleaned !== input.value) input.value = cleaned;
    if (error !== undefined) clearError(name);
    onChange?.(cleaned);
  }

  const note = error ?? helperText;
  return (
    <div className={helperText === undefined ? undefined : styles.explained}>
      <div className={styles.box} data-invalid={error !== undefined}>
        <Icon icon={icon} size={22} className={styles.icon} />
        <input
          id={id}
          className={styles.input}
          name={name}
          type={type}
          placeholder=" "
          autoComplete={autoComplete}
          autoCapitalize="none"
          autoCorrect="off"
          spellCheck={false}
          enterKeyHint={isLast ? 'done' : 'next'}
          aria-invalid={error !== undefined}
          aria-describedby={note === undefined ? undefined : `${id}-note`}
          onInput={change}
        />
        <label className={`${styles.label} ${hindiAdjusted}`} htmlFor={id}>
          {label}
        </label>
        {suffix}
      </div>
      {note !== undefined && (
        <p
          // Screen readers announce an alert only when it is new in the page.
          key={error}
          id={`${id}-note`}
          role={error === undefined ? 'status' : 'alert'}
          className={`${styles.note} ${error === undefined ? '' : styles.error} ${hindiAdjusted}`}
        >
          {note}
        </p>
      )}
    </div>
  );
}
