/*
 * Shows a made-up game with a team code to copy and the app's room panel in a frame.
 */
import type { PanelStart } from '../phone-state';
import { usePhone } from './phone-context';

const CODE = 'KRTSHFQA';

/** The game with the room panel over it. */
export function MockGame({ panel }: { readonly panel: PanelStart }) {
  // The frame's key joins room and code, so a change of either loads the panel afresh.
  const phone = usePhone();
  return (
    <div className="game">
      <h2>Shardfall</h2>
      <p>
        Team code <b>{CODE}</b>
      </p>
      <button type="button" className="plain" onClick={() => phone.captureCode(CODE)}>
        Copy it
      </button>
      <iframe
        key={`${panel.roomId} ${panel.code}`}
        name="panel"
        title="Room panel"
        src="/"
        allow="clipboard-write"
      />
    </div>
  );
}
