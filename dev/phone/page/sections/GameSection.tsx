/*
 * Plays what happens around the app: room codes that are copied or shared, where the player is,
 * the VPN, whether the game is installed, and the panel over the game. Plain facts go through the
 * phone's change, which tells the pages what differs. Codes and the end of the detector have
 * methods of their own, since they send events that no change of state would cause.
 */
import { useState } from 'react';
import { Choice, Field } from '../fields';
import { usePhone, usePhoneState } from '../phone-context';
import { Section } from '../Section';

export function GameSection() {
  const phone = usePhone();
  const { game, vpn, panel, isGameInstalled } = usePhoneState();
  const [code, setCode] = useState('QWERTYUI');
  /** A text that is shared to the app also opens it. */
  const share = (capture: () => void): void => {
    // The code goes out before the app comes to the front, so it is already on its way when the
    // app hears that it resumed.
    capture();
    phone.change({ lifeCycle: 'resumed' });
  };
  // Each VPN choice but the detector goes through endDetector, which also emits "unknown" as the
  // state of the game after setting the VPN.
  return (
    <Section title="Rooms and the game" isOpenAtFirst>
      <Field label="Room code">
        <input
          className="code"
          value={code}
          maxLength={8}
          spellCheck={false}
          onChange={(event) => setCode(event.currentTarget.value.toUpperCase())}
        />
      </Field>
      <div className="actions">
        <button type="button" className="primary" onClick={() => phone.captureCode(code)}>
          Copy in the game
        </button>
        <button type="button" onClick={() => share(() => phone.captureCode(code, 'link'))}>
          Share its link
        </button>
        <button type="button" onClick={() => share(() => phone.captureInvalidLink())}>
          Broken link
        </button>
      </div>
      <Choice
        label="Player"
        value={game}
        options={[
          ['lobby', 'in the lobby'],
          ['partida', 'in a match'],
          ['fuera', 'elsewhere'],
        ]}
        onChange={(next) => phone.change({ game: next })}
      />
      <Choice
        label="VPN"
        value={vpn}
        options={[
          ['none', 'off'],
          ['detector', 'detector'],
          ['other', 'another app'],
        ]}
        onChange={(next) =>
          next === 'detector' ? phone.change({ vpn: next }) : phone.endDetector(next)
        }
      />
      <Choice
        label="Game"
        value={isGameInstalled}
        options={[
          [true, 'installed'],
          [false, 'missing'],
        ]}
        onChange={(next) => phone.change({ isGameInstalled: next })}
      />
      <div className="actions">
        <button
          type="button"
          onClick={() => {
            // Preferences are no part of the phone's state and cause no render here, so the room
            // is read at the click. Without one the id is an empty text.
            const roomId = String(phone.preferences.get('active_room_id') ?? '');
            // One button does both: undefined closes an open panel, and a start opens one.
            phone.change({ panel: panel === undefined ? { roomId, code: '' } : undefined });
          }}
        >
          {panel === undefined ? 'Open the room panel over the game' : 'Close the room panel'}
        </button>
      </div>
    </Section>
  );
}
