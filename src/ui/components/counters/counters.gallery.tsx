/*
 * Lets one count be changed by hand and shows it in all the chips at once. The buttons and the
 * tappable chips write the same state, so a single tap shows the slide, glow and pulse of the
 * variants together. The plain CounterChips get no `faceRef`, so their number slides while their
 * face stays at rest.
 */
import { useState } from 'react';
import { State, type GalleryPiece } from '../../../../dev/gallery/piece';
import { Icon } from '../../icons/Icon';
import { directionsWalkIcon } from '../../icons/icons';
import { AnimatedCountChip } from './AnimatedCountChip';
import { CounterChip } from './CounterChip';
import { SlidingValueText } from './SlidingValueText';
import { tabularNumberStyle } from './tabular-number-style';

function Counters() {
  // Undefined stands for an unknown count, which the third button sets to bring up the
  // placeholders.
  const [count, setCount] = useState<number | undefined>(128);
  // An unknown count is taken as 0, so after "unknown" a +1 gives 1 and a −1 gives −1. The updater
  // form builds on the latest state, so quick taps are not lost.
  const change = (by: number): void => setCount((former = 0) => former + by);
  // With `count && count * 1000` both undefined and 0 pass through unchanged, and 128 becomes
  // 128000, which the formatter writes as "128 K". For an unknown count the AnimatedCountChips
  // show "0" and the CounterChips a dash. Chips without `onPress` are plain spans, not buttons.
  return (
    <>
      <State name="Change the count">
        <div style={{ display: 'flex', gap: 8 }}>
          <button type="button" className="text-button" onClick={() => change(1)}>
            +1
          </button>
          <button type="button" className="text-button" onClick={() => change(-1)}>
            −1
          </button>
          <button type="button" className="text-button" onClick={() => setCount(undefined)}>
            unknown
          </button>
        </div>
      </State>
      <State name="AnimatedCountChip: regular, tappable, compact, with a formatter">
        <div style={{ display: 'flex', flexWrap: 'wrap', gap: 16, alignItems: 'center' }}>
          <AnimatedCountChip count={count} />
          <AnimatedCountChip count={count} tooltip="Watching now" onPress={() => change(1)} />
          <AnimatedCountChip count={count} isCompact onPress={() => change(1)} />
          <AnimatedCountChip
            count={count && count * 1000}
            formatter={(viewers) => `${viewers / 1000} K`}
          />
        </div>
      </State>
      <State name="CounterChip with another icon, and without one">
        <div style={{ display: 'flex', flexWrap: 'wrap', gap: 16, alignItems: 'center' }}>
          <CounterChip
            isCompact
            tint="var(--text-secondary)"
            leading={<Icon icon={directionsWalkIcon} size={17} color="var(--text-secondary)" />}
            value={
              <SlidingValueText
                value={count}
                placeholder="—"
                style={tabularNumberStyle('var(--text-secondary)', {
                  fontSize: 14,
                  fontWeight: 600,
                })}
              />
            }
          />
          <CounterChip
            tint="#ffd166"
            value={
              <SlidingValueText
                value={count}
                placeholder="—"
                style={tabularNumberStyle('#ffd166', { fontSize: 14, fontWeight: 600 })}
              />
            }
          />
        </div>
      </State>
    </>
  );
}

export default { area: 'Kit', name: 'Counters', render: Counters } satisfies GalleryPiece;
