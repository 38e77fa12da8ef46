/*
 * Gives the page its labelled form rows. None keeps a value of its own: a press calls onChange,
 * and the row looks different only once the caller passes the new value.
 */
import { useId, type ReactNode } from 'react';

interface SwitchProps {
  readonly label: string;
  readonly isOn: boolean;
  readonly onChange: (isOn: boolean) => void;
}

export function Switch({ label, isOn, onChange }: SwitchProps) {
  return (
    <label className="row">
      {label}
      <input
        type="checkbox"
        role="switch"
        checked={isOn}
        onChange={(event) => onChange(event.currentTarget.checked)}
      />
    </label>
  );
}

interface ChoiceProps<Value> {
  readonly label: string;
  /**
   * Compared by ===, so an object has to be the very one among the options.
   */
  readonly value: Value;
  /**
   * Left out of the inference, so an option of a wrong type is an error and doesn't widen Value.
   */
  readonly options: readonly (readonly [value: NoInfer<Value>, name: string])[];
  readonly onChange: (value: Value) => void;
}

/** One of a few values, all in sight. */
export function Choice<Value>({ label, value, options, onChange }: ChoiceProps<Value>) {
  // Radio buttons with one name exclude each other, so each Choice needs its own.
  const group = useId();
  return (
    <fieldset className="row">
      <legend>{label}</legend>
      <span className="choice">
        {options.map(([option, name]) => (
          <label key={name}>
            <input
              type="radio"
              name={group}
              checked={option === value}
              onChange={() => onChange(option)}
            />
            {name}
          </label>
        ))}
      </span>
    </fieldset>
  );
}

export function Field({
  label,
  children,
}: {
  readonly label: string;
  /**
   * A label serves one control, so there should be just one in here.
   */
  readonly children: ReactNode;
}) {
  return (
    <label className="row">
      {label}
      {children}
    </label>
  );
}
