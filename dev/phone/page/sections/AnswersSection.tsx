/*
 * Picks one of the phone's calls and sets how it ends from now on, using an outcome from a fixed
 * table. The phone holds the outcomes and applies them to later calls, while the component keeps
 * its own record of what was changed here, for the count, the selected option and the undo list.
 * One function writes both, so the two agree as long as outcomes are set through this section.
 */
import { useState } from 'react';
import type { Outcome } from '../../simulated-phone';
import { Field } from '../fields';
import { usePhone } from '../phone-context';
import { Section } from '../Section';

const OUTCOMES: Readonly<Record<string, Outcome>> = {
  'answers null': { value: null },
  'has no handler': 'noHandler',
  fails: { error: 'failed' },
  'takes 5 seconds': { afterMs: 5000 },
  'never answers': 'never',
};

/** Lets any native call end in another way than usual. */
export function AnswersSection() {
  const phone = usePhone();
  const [changed, setChanged] = useState<Readonly<Record<string, string>>>({});
  const [method, setMethod] = useState('lobby/capture/control startCapture');
  const change = (name: string, outcome: string): void => {
    // Neither part may contain a space: "lobby/capture/control startCapture" gives the channel
    // "lobby/capture/control" and the method "startCapture".
    const [channel = '', methodName = ''] = name.split(' ');
    // "works" and Undo pass an empty text, which the table lacks, so the phone gets undefined and
    // answers as usual again.
    phone.answer(channel, methodName, OUTCOMES[outcome]);
    // The name is taken out first, so a call that is changed again moves to the end of the list.
    const { [name]: _, ...others } = changed;
    setChanged(outcome in OUTCOMES ? { ...others, [name]: outcome } : others);
  };
  const names = phone.methods.map((names) => names.join(' '));
  const count = Object.keys(changed).length;
  return (
    <Section title="Make a call fail" note={count > 0 && `${count} changed`}>
      <select
        className="whole"
        aria-label="Call"
        value={method}
        onChange={(event) => setMethod(event.currentTarget.value)}
      >
        {names.map((name) => (
          <option key={name}>{name}</option>
        ))}
      </select>
      <Field label="From now on it">
        <select
          value={changed[method] ?? ''}
          onChange={(event) => change(method, event.currentTarget.value)}
        >
          <option value="">works</option>
          {Object.keys(OUTCOMES).map((outcome) => (
            <option key={outcome}>{outcome}</option>
          ))}
        </select>
      </Field>
      {Object.entries(changed).map(([name, outcome]) => (
        <p key={name} className="hint">
          {name} {outcome}{' '}
          <button type="button" className="link" onClick={() => change(name, '')}>
            Undo
          </button>
        </p>
      ))}
    </Section>
  );
}
