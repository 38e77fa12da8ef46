/*
 * Logs the calls the pages made, newest first and narrowed by a text filter, with the breaches of
 * the contract above them. It also switches the native layer, without which the phone still
 * records a call but ends it with a missing handler.
 */
import { useState } from 'react';
import { Switch } from '../fields';
import { usePhone, usePhoneState, usePhoneValue } from '../phone-context';
import { Section } from '../Section';

const MOST_SHOWN = 60;

export function CallsSection() {
  const phone = usePhone();
  const calls = usePhoneValue(({ calls: all }) => all);
  const breaches = usePhoneValue(({ breaches: all }) => all);
  const { hasNativeLayer } = usePhoneState();
  const [filter, setFilter] = useState('');
  // Matches upper and lower case exactly, and across the space, so "control start" finds
  // startCapture. An empty filter keeps every call.
  const shown = calls.filter(({ channel, method }) => `${channel} ${method}`.includes(filter));
  // Breaches take the place of the count, which is of all calls and not of the filtered ones.
  const note = breaches.length > 0 ? <em>{breaches.length} broke the contract</em> : calls.length;
  // The filter comes before the cut to 60, so an old call can still be found.
  return (
    <Section title="Native calls" note={note}>
      <Switch
        label="Native layer"
        isOn={hasNativeLayer}
        onChange={(next) => phone.change({ hasNativeLayer: next })}
      />
      {breaches.length > 0 && (
        <ul className="log breaches">
          {breaches.map((breach, index) => (
            <li key={index}>{breach}</li>
          ))}
        </ul>
      )}
      <input
        type="search"
        aria-label="Filter"
        placeholder="Filter"
        value={filter}
        onChange={(event) => setFilter(event.currentTarget.value)}
      />
      <ol className="log">
        {shown
          .slice(-MOST_SHOWN)
          .toReversed()
          .map(({ page, channel, method, argument }, index) => (
            <li key={shown.length - index}>
              {page === 'panel' && <i>panel </i>}
              {channel} <b>{method}</b>{' '}
              {argument !== null && JSON.stringify(argument).slice(0, 200)}
            </li>
          ))}
      </ol>
    </Section>
  );
}
