import { runWithin } from '../core/run-within';
import type { Container } from '../core/state/container';
import { source } from '../core/state/provider';
import { phoneSettingsProvider } from '../platform/phone-settings';
import { loadCatalog, loadedCatalog, type AppLocalizations } from './catalogs';
import { effectiveLanguageTagProvider, languageSelectionProvider } from './language';

/**
 * The texts of the language in use. After a change of language the old texts stay until the new ones are there, so the
 * page is never blank. There are none only before the first catalog is loaded.
 */
export const currentCatalogProvider = source<AppLocalizations | undefined>(
  'currentCatalog',
  (ref) => {
    ref.listen(effectiveLanguageTagProvider, (tag) => {
      const catalog = loadedCatalog(tag);
      if (catalog === undefined) void showWhenLoaded(tag);
      else ref.set(catalog);
    });
    const tag = ref.read(effectiveLanguageTagProvider);
    const catalog = loadedCatalog(tag);
    if (catalog === undefined) void showWhenLoaded(tag);
    return catalog;

    async function showWhenLoaded(wanted: string): Promise<void> {
      const arrived = await loadCatalog(wanted);
      if (!ref.signal.aborted && ref.read(effectiveLanguageTagProvider) === wanted)
        ref.set(arrived);
    }
  },
  { keepAlive: true },
);

/** The phone answers within milliseconds. One that doesn't must not leave the user before an empty page. */
const PHONE_ANSWER_MS = 2000;

/** To wait for before the first rendering: it then shows the chosen language from its first frame on. */
export async function prepareCatalog(container: Container): Promise<void> {
  await runWithin({ timeoutMs: PHONE_ANSWER_MS }, () =>
    Promise.all([
      container.read(languageSelectionProvider.notifier).restored,
      container.read(phoneSettingsProvider).ready,
    ]),
  ).catch(() => {}); // A late answer changes the texts, as any later choice does.
  await loadCatalog(container.read(effectiveLanguageTagProvider));
}
