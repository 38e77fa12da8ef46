/*
 * Follows the language from the phone's settings and the saved choice to the effective tag and the
 * catalog on show. `startOnPhone` builds a container around a phone and a store held in memory, so
 * each test decides what the phone speaks and what an earlier run has saved.
 */
import { describe, expect, test, vi } from 'vitest';
import { Container } from '../core/state/container';
import { override } from '../core/state/provider';
import { Emitter } from '../core/stream';
import { defaultPhoneSettings, phoneSettingsProvider } from '../platform/phone-settings';
import { MemoryPreferences, preferencesProvider } from '../platform/preferences';
import { currentCatalogProvider, prepareCatalog } from './current-catalog';
import { effectiveLanguageTagProvider, languageSelectionProvider } from './language';

describe('without a choice the app follows the phone', () => {
  // Only the phone's first language counts: `fr-FR` leads to Spanish although English comes next.
  // ` HI-Latn-IN` is trimmed, lowercased and cut at the first separator to `hi`. `engl` is too
  // long and `e2` has a digit, so both fall back to `es`, as `und` and an empty list do.
  test.each([
    [['pt-PT', 'en-US'], 'pt-BR'],
    [['en_GB'], 'en'],
    [[' HI-Latn-IN'], 'hi'],
    [['fr-FR', 'en-US'], 'es'],
    [['und'], 'es'],
    [['engl'], 'es'],
    [['e2'], 'es'],
    [[], 'es'],
  ])('%j: %s', (languages, expected) => {
    expect(startOnPhone(languages).container.read(effectiveLanguageTagProvider)).toBe(expected);
  });
});

test('a saved choice holds from the first rendering on, and an empty one counts as none', async () => {
  const chosen = startOnPhone(['en-US'], 'ru').container;
  await prepareCatalog(chosen);
  expect(chosen.read(currentCatalogProvider)?.formatLocale).toBe('ru');

  const empty = startOnPhone(['en-US'], '').container;
  await prepareCatalog(empty);
  expect(empty.read(currentCatalogProvider)?.formatLocale).toBe('en');
});

// Going back to the phone's language is a choice like any other: `choose(undefined)` sets
// `#hasChosen` before the saved `ru` arrives, and removes the stored entry.
test('a choice made before the saved one is read is not replaced by it', async () => {
  const { container, preferences } = startOnPhone(['en-US'], 'ru');
  const { restored } = container.read(languageSelectionProvider.notifier);
  await container.read(languageSelectionProvider.notifier).choose(undefined);
  await restored;
  expect(container.read(effectiveLanguageTagProvider)).toBe('en');
  expect(await preferences.keys()).toEqual([]);
});

test('a language that is gone from the app leaves the phone its say', async () => {
  const { container } = startOnPhone(['hi-IN'], 'fr');
  await prepareCatalog(container);
  // The saved `fr` does become the selection, but `resolveLanguageTag` passes over a tag that
  // isn't supported.
  expect(container.read(effectiveLanguageTagProvider)).toBe('hi');
});

test('a phone that never answers keeps nobody waiting for texts', async () => {
  vi.useFakeTimers();
  const never = new Promise<never>(() => {});
  const preferences = Object.assign(new MemoryPreferences(), { get: () => never });
  const container = new Container({
    overrides: [override(preferencesProvider, () => preferences)],
  });
  const prepared = prepareCatalog(container);
  // Has to reach `PHONE_ANSWER_MS` in `prepareCatalog`; if that limit is raised, this number must
  // follow.
  await vi.advanceTimersByTimeAsync(2000);
  vi.useRealTimers();
  await prepared;
  expect(container.read(currentCatalogProvider)).toBeDefined();
});

test('the texts change when the phone changes its language, and never go missing', async () => {
  const { container, changePhone } = startOnPhone(['en-US']);
  await prepareCatalog(container);
  const seen: (string | undefined)[] = [];
  container.listen(currentCatalogProvider, (texts) => seen.push(texts?.formatLocale));
  changePhone(['pt-BR']);
  // The exact list also rules out an undefined between the two languages. Polling is needed
  // because the Portuguese catalog may still have to load.
  await expect.poll(() => seen).toEqual(['pt']);
});

function startOnPhone(languages: readonly string[], saved?: string) {
  const preferences = new MemoryPreferences(saved === undefined ? {} : { app_language: saved });
  const changes = new Emitter<typeof defaultPhoneSettings>();
  const phone = {
    current: { ...defaultPhoneSettings, languages },
    changes,
    systemVersion: '14',
    ready: Promise.resolve(),
  };
  const container = new Container({
    overrides: [
      override(phoneSettingsProvider, () => phone),
      override(preferencesProvider, () => preferences),
    ],
  });
  return {
    container,
    preferences,
    changePhone: (next: readonly string[]): void => {
      // Replaced before the event goes out, so that a listener that reads `current` finds the new
      // languages.
      phone.current = { ...phone.current, languages: next };
      changes.emit(phone.current);
    },
  };
}
