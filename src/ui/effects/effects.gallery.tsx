/*
 * Lays out the effects of this folder for the gallery, each under a named state: silver cards with
 * their own clock, with a shared one and without sheen, then pills, badges and cut corners. The
 * data is fixed, so the badges show the same times whenever the page is opened.
 */
import { State, type GalleryPiece } from '../../../dev/gallery/piece';
import { defaultPalette } from '../palette/image-palette';
import { useSecondsClock } from '../painters/use-seconds-clock';
import type { PromoCountdown } from './countdown';
import { CountdownBadge } from './CountdownBadge';
import { cutCornerClip, octagonClip } from './cut-corners';
import { GoldPill } from './GoldPill';
import { SilverSheenCard } from './SilverSheenCard';

const MINUTE = 60_000;
/**
 * One for each stage, written by hand since nothing here derives the stage from `remaining`: 51
 * hours read as 2 days and 3 hours, 65 minutes as 1 hour and 5 minutes, half a minute as less than
 * one. The stages also serve as React keys below and must stay distinct.
 */
const countdowns: readonly PromoCountdown[] = [
  { remaining: 51 * 60 * MINUTE, elapsedFraction: 0.2, stage: 'far' },
  { remaining: 65 * MINUTE, elapsedFraction: 0.7, stage: 'soon' },
  { remaining: MINUTE / 2, elapsedFraction: 0.99, stage: 'last' },
];
const row = { display: 'flex', flexWrap: 'wrap', gap: 12 } as const;

function Effects() {
  // Goes to the three cards in a row, whose glints therefore cross at the same moment. The single
  // card above gets no clock and runs on its own.
  const clock = useSecondsClock();
  return (
    <>
      <State name="SilverSheenCard">
        <div style={{ display: 'grid' }}>
          <SilverSheenCard radius={14} padding="20px 16px">
            <b style={{ color: 'var(--on-accent)' }}>A glint every 3.6 seconds</b>
          </SilverSheenCard>
        </div>
      </State>
      <State name="Cards with one clock">
        <div style={row}>
          {['Guides', 'Streams', 'News'].map((label) => (
            <SilverSheenCard key={label} radius={12} padding="10px 16px" clock={clock}>
              <b style={{ color: 'var(--on-accent)' }}>{label}</b>
            </SilverSheenCard>
          ))}
        </div>
      </State>
      <State name="No sheen, no shadow">
        <SilverSheenCard radius={14} padding="10px" hasSheen={false} hasShadow={false}>
          <b style={{ color: 'var(--on-accent)' }}>Still</b>
        </SilverSheenCard>
      </State>
      <State name="GoldPill">
        <div style={row}>
          <GoldPill tone="gold" label="Featured" />
          <GoldPill tone="dark" label="New" />
          <GoldPill tone="red" label="Important" />
        </div>
        <div style={{ width: 120, marginTop: 12 }}>
          <GoldPill tone="gold" label="A label that is too long" />
        </div>
      </State>
      <State name="CountdownBadge">
        <div style={{ ...row, padding: 12, background: 'linear-gradient(90deg, #456, #fff)' }}>
          {countdowns.map((countdown) => (
            <CountdownBadge key={countdown.stage} countdown={countdown} palette={defaultPalette} />
          ))}
        </div>
      </State>
      <State name="Cut corners">
        <div style={row}>
          {[cutCornerClip({ topLeft: 14, bottomRight: 14 }), octagonClip(11)].map((clipPath) => (
            <div
              key={clipPath}
              style={{ width: 150, height: 52, background: 'var(--surface-raised)', clipPath }}
            />
          ))}
        </div>
      </State>
    </>
  );
}

/**
 * `satisfies` checks the shape against `GalleryPiece` but keeps the narrower type of the object.
 */
export default { area: 'Kit', name: 'Effects', render: Effects } satisfies GalleryPiece;
