import '../../src/ui/theme/theme.css';
import type { ReactNode } from 'react';
import { render } from 'vitest-browser-react';
import { Container } from '../../src/core/state/container';
import type { Override } from '../../src/core/state/provider';
import { ContainerContext } from '../../src/core/state/react';
import { LocalizationsScope } from '../../src/l10n/localizations';
import { loadCatalog } from '../../src/l10n/catalogs';
import { RootNavigation } from '../../src/ui/navigation/RootNavigation';

interface RenderOptions {
  readonly overrides?: readonly Override[];
  /** English when missing. */
  readonly language?: string;
}

/** Shows a view as the first page of an app: with texts, navigation and snack bars around it. */
export async function renderPage(
  page: ReactNode,
  { overrides = [], language = 'en' }: RenderOptions = {},
) {
  localStorage.clear(); // Test files share the browser's storage.
  const container = new Container({ overrides });
  const catalog = await loadCatalog(language);
  const screen = await render(
    <div style={{ position: 'fixed', inset: 0 }}>
      <ContainerContext value={container}>
        <LocalizationsScope catalog={catalog}>
          <RootNavigation>{page}</RootNavigation>
        </LocalizationsScope>
      </ContainerContext>
    </div>,
  );
  return { screen, container };
}
