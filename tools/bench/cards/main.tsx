import '../../../src/ui/theme/theme.css';
import { createRoot } from 'react-dom/client';
import { Container } from '../../../src/core/state/container';
import { ContainerContext } from '../../../src/core/state/react';
import { loadCatalog } from '../../../src/l10n/catalogs';
import { LocalizationsScope } from '../../../src/l10n/localizations';
import { GoldPill } from '../../../src/ui/effects/GoldPill';
import { SilverSheenCard } from '../../../src/ui/effects/SilverSheenCard';

/** More than any screen shows at once. */
const CARDS = Array.from({ length: 30 }, (_, index) => `Card ${index + 1}`);

const catalog = await loadCatalog('en');
createRoot(document.getElementById('root')!).render(
  <ContainerContext value={new Container()}>
    <LocalizationsScope catalog={catalog}>
      <div id="list" style={{ height: '100%', overflow: 'hidden auto', padding: 16 }}>
        {CARDS.map((name) => (
          <div key={name} style={{ marginBottom: 12 }}>
            <SilverSheenCard radius={18}>
              <GoldPill label={name} tone="gold" />
            </SilverSheenCard>
          </div>
        ))}
      </div>
    </LocalizationsScope>
  </ContainerContext>,
);
