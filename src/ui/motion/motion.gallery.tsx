/*
 * Plays the two kinds of staggered entrance on the same six rows, to compare them. In the first,
 * later rows take longer; in the second, all take equally long but begin one after another.
 */
import { useState } from 'react';
import { State, type GalleryPiece } from '../../../dev/gallery/piece';
import { useSharedEntrance } from './shared-entrance';
import { StaggeredEntrance } from './StaggeredEntrance';
import { StaggeredEntranceOnAnimation } from './StaggeredEntranceOnAnimation';

const rows = [0, 1, 2, 3, 4, 5];
const rowStyle = { marginTop: 6, padding: 10 };

function Motion() {
  // Serves as the `key` around both lists: a new number makes React discard them and mount new
  // ones, which is what lets entrances that run once play again.
  const [run, setRun] = useState(0);
  return (
    <>
      <State name="Run again">
        <button type="button" className="text-button" onClick={() => setRun(run + 1)}>
          Play
        </button>
      </State>
      <div key={run}>
        <State name="StaggeredEntrance">
          {rows.map((index) => (
            <StaggeredEntrance key={index} index={index}>
              <div className="card" style={rowStyle}>
                {index}
              </div>
            </StaggeredEntrance>
          ))}
        </State>
        <State name="StaggeredEntranceOnAnimation">
          <SharedRows />
        </State>
      </div>
    </>
  );
}

/**
 * A component of its own, so that the hook's state lies below that `key` and starts again at
 * `waiting` with each run.
 */
function SharedRows() {
  const entrance = useSharedEntrance();
  return rows.map((index) => (
    <StaggeredEntranceOnAnimation key={index} entrance={entrance} index={index}>
      <div className="card" style={rowStyle}>
        {index}
      </div>
    </StaggeredEntranceOnAnimation>
  ));
}

export default { area: 'Kit', name: 'Entrances', render: Motion } satisfies GalleryPiece;
