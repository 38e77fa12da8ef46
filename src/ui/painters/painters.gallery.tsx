/*
 * Shows the painters side by side, each in a box of a fixed height or at a size of its own. One
 * clock moves the shines, the sheen and the flames together, while the entrance sweep has its own,
 * which a tap starts again. The dashed shapes, marks and backdrops get no clock.
 */
import type { ReactNode } from 'react';
import { State, type GalleryPiece } from '../../../dev/gallery/piece';
import { CrownIconPainter } from './CrownIconPainter';
import { DashedOvalPainter } from './DashedOvalPainter';
import { DashedRingPainter } from './DashedRingPainter';
import { DashedRoundedRectPainter } from './DashedRoundedRectPainter';
import { DiscordMarkPainter } from './DiscordMarkPainter';
import { ENTRANCE_SWEEP_SECONDS } from './entrance-sweep';
import { EntranceSweepPainter } from './EntranceSweepPainter';
import { FlamePainter } from './FlamePainter';
import { GridBackdropPainter } from './GridBackdropPainter';
import { NeonFramePainter } from './NeonFramePainter';
import { PillSheenPainter } from './PillSheenPainter';
import { ScanlinePainter } from './ScanlinePainter';
import { goldShine, ShineSweepPainter } from './ShineSweepPainter';
import { SkylineBackdropPainter } from './SkylineBackdropPainter';
import { TierShinePainter } from './TierShinePainter';
import { useSecondsClock } from './use-seconds-clock';

/**
 * The limit is the duration that paintEntranceSweep divides by, so the clock runs until the comet
 * is gone. A shorter one would cut off the fade at its end.
 */
const entranceRun = { limit: ENTRANCE_SWEEP_SECONDS };
/**
 * Without `as const` the value of flexWrap would widen to string, which the type of a style
 * doesn't accept.
 */
const row = { display: 'flex', flexWrap: 'wrap', alignItems: 'center', gap: 16 } as const;

/**
 * Several samples lie on either side of a limit. The small flame is 15 high, under the 16 from
 * which paintFlame adds a glow and sparks; the padding leaves room for the sparks of the other,
 * which rise above their box. The ring is shown with and without a colour, since the line is
 * thicker without one. The radius of 100 is far more than a box 28 high can take and shows the
 * round ends.
 */
function Painters() {
  const clock = useSecondsClock({ stillValue: 0.9 });
  return (
    <>
      <State name="ShineSweepPainter">
        {[0.6, 1.4].map((intensity) => (
          <Box key={intensity} width="100%" height={90} radius={18}>
            <ShineSweepPainter clock={clock} colors={goldShine} intensity={intensity} radius={18} />
          </Box>
        ))}
      </State>
      <State name="TierShinePainter">
        <Box width="100%" height={90} radius={18}>
          <TierShinePainter clock={clock} colors={goldShine} radius={18} />
        </Box>
      </State>
      <State name="EntranceSweepPainter: tap for another one">
        <Entrance />
      </State>
      <State name="PillSheenPainter">
        <Box width={140} height={32} radius={16}>
          <PillSheenPainter clock={clock} color="#b6e65b" />
        </Box>
      </State>
      <State name="FlamePainter">
        <div style={{ ...row, padding: 20 }}>
          <FlamePainter clock={clock} />
          <FlamePainter clock={clock} size={{ width: 12, height: 15 }} />
        </div>
      </State>
      <State name="DiscordMarkPainter, CrownIconPainter">
        <div style={row}>
          <DiscordMarkPainter size={16} />
          <DiscordMarkPainter size={24} />
          <DiscordMarkPainter size={72} />
          <CrownIconPainter color="#ffc83a" />
        </div>
      </State>
      <State name="NeonFramePainter">
        <Box width={200} height={90} radius={14}>
          <NeonFramePainter />
        </Box>
      </State>
      <State name="Dashed painters">
        <div style={row}>
          <Box width={48} height={48}>
            <DashedRingPainter />
          </Box>
          <Box width={48} height={48}>
            <DashedRingPainter color="#b6e65b" />
          </Box>
          <Box width={60} height={36}>
            <DashedOvalPainter />
          </Box>
          <Box width={90} height={28} radius={14}>
            <DashedRoundedRectPainter color="#4a5966" radius={100} />
          </Box>
        </div>
      </State>
      <State name="ScanlinePainter, GridBackdropPainter, SkylineBackdropPainter">
        <Box width="100%" height={60}>
          <ScanlinePainter />
        </Box>
        <Box width="100%" height={120}>
          <GridBackdropPainter />
        </Box>
        <Box width="100%" height={160}>
          <SkylineBackdropPainter />
        </Box>
      </State>
    </>
  );
}

/**
 * Its clock is apart from the shared one, so a tap starts the comet again without a jump in the
 * other samples. The whole card is a button, which makes the run reachable by keyboard too.
 */
function Entrance() {
  const clock = useSecondsClock({ limit: ENTRANCE_SWEEP_SECONDS });
  return (
    <button type="button" style={{ width: '100%' }} onClick={() => clock.start(entranceRun)}>
      <Box width="100%" height={90} radius={18}>
        <EntranceSweepPainter clock={clock} colors={goldShine} radius={18} />
      </Box>
    </button>
  );
}

interface BoxProps {
  readonly width: number | string;
  readonly height: number;
  readonly radius?: number;
  readonly children: ReactNode;
}

/**
 * A surface for one painter to lie on. Its relative position makes it the block against which
 * absolutely positioned children are placed and measured. The radius rounds only the background,
 * as nothing is clipped here: a painter that follows the corners has to be given the same number,
 * as the shines above are with 18.
 */
function Box({ width, height, radius = 0, children }: BoxProps) {
  const background = 'var(--surface)';
  return (
    <div
      style={{
        position: 'relative',
        margin: '10px 0',
        width,
        height,
        borderRadius: radius,
        background,
      }}
    >
      {children}
    </div>
  );
}

/**
 * `satisfies` checks the piece against its type but keeps the narrower type of the object for
 * whoever imports it.
 */
export default { area: 'Kit', name: 'Painters', render: Painters } satisfies GalleryPiece;
