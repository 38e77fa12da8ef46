/*
 * Renders a scrolling list of animated cards with the app's own components and theme, for the
 * frame measures to scroll. The hash of the address picks the kind of card when the page loads.
 * frame-measures.ts finds the list by its id, so the two must agree on `list` and on the hash.
 */
import '../../../src/ui/theme/theme.css';
import { useEffect, type ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { Container } from '../../../src/core/state/container';
import { ContainerContext } from '../../../src/core/state/react';
import { loadCatalog } from '../../../src/l10n/catalogs';
import { LocalizationsScope } from '../../../src/l10n/localizations';
import { GoldPill } from '../../../src/ui/effects/GoldPill';
import { SilverSheenCard } from '../../../src/ui/effects/SilverSheenCard';
import { ENTRANCE_SWEEP_SECONDS } from '../../../src/ui/painters/entrance-sweep';
import { EntranceSweepPainter } from '../../../src/ui/painters/EntranceSweepPainter';
import { goldShine } from '../../../src/ui/painters/ShineSweepPainter';
import { TierShinePainter } from '../../../src/ui/painters/TierShinePainter';
import { useSecondsClock } from '../../../src/ui/painters/use-seconds-clock';

/** More than any screen shows at once. */
const SILVER_CARDS = 30;
/** About ten of them are in view. */
const SHINING_CARDS = 20;

/**
 * Read once at load. Another hash, such as '#silver', gives the silver cards.
 */
const isShining = location.hash === '#shining';

function SilverCard({ name }: { readonly name: string }) {
  return (
    <SilverSheenCard radius={18}>
      <GoldPill label={name} tone="gold" />
    </SilverSheenCard>
  );
}

/** A ring that turns and a comet that begins again and again. */
function ShiningCard() {
  // Two clocks, so that the comet can start over without touching the ring.
  const ring = useSecondsClock();
  const comet = useSecondsClock();
  useEffect(() => {
    // setInterval takes milliseconds, so the comet starts anew after each sweep's length. The
    // cleanup stops the timer when the card goes.
    const timer = setInterval(() => comet.start(), ENTRANCE_SWEEP_SECONDS * 1000);
    return () => clearInterval(timer);
  }, [comet]);
  return (
    <div style={{ position: 'relative', height: 76 }}>
      <TierShinePainter clock={ring} colors={goldShine} radius={18} />
      <EntranceSweepPainter clock={comet} colors={goldShine} radius={18} />
    </div>
  );
}

/**
 * The index can serve as key because the cards never change their order. Names count from 1, so
 * index 0 is 'Card 1'.
 */
function repeat(count: number, create: (name: string) => ReactNode): ReactNode {
  return Array.from({ length: count }, (_, index) => (
    <div key={index} style={{ display: 'grid', marginBottom: 12 }}>
      {create(`Card ${index + 1}`)}
    </div>
  ));
}

/**
 * Nothing is rendered until the texts are there, which is why the measure waits for the list.
 */
const catalog = await loadCatalog('en');
createRoot(document.getElementById('root')!).render(
  <ContainerContext value={new Container()}>
    <LocalizationsScope catalog={catalog}>
      <div id="list" style={{ height: '100%', overflow: 'hidden auto', padding: 16 }}>
        {isShining
          ? repeat(SHINING_CARDS, () => <ShiningCard />)
          : repeat(SILVER_CARDS, (name) => <SilverCard name={name} />)}
      </div>
    </LocalizationsScope>
  </ContainerContext>,
);
