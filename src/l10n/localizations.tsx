import { createContext, useContext, useLayoutEffect, type ReactNode } from 'react';
import { useValue } from '../core/state/react';
import type { AppLocalizations } from './catalogs';
import { currentCatalogProvider } from './current-catalog';

const LocalizationsContext = createContext<AppLocalizations | undefined>(undefined);

export interface LocalizationsScopeProps {
  readonly catalog: AppLocalizations;
  readonly children: ReactNode;
}

/** Gives everything below it the texts of one language. */
export function LocalizationsScope({ catalog, children }: LocalizationsScopeProps) {
  // Before the texts are drawn, as styles go by it.
  useLayoutEffect(() => {
    document.documentElement.lang = catalog.formatLocale;
  }, [catalog]);
  return <LocalizationsContext value={catalog}>{children}</LocalizationsContext>;
}

/** The scope in the app's current language. Nothing is shown until the first catalog is loaded. */
export function CurrentLocalizationsScope({ children }: { readonly children: ReactNode }) {
  const catalog = useValue(currentCatalogProvider);
  if (catalog === undefined) return null;
  return <LocalizationsScope catalog={catalog}>{children}</LocalizationsScope>;
}

/** The texts in the user's language. */
export function useAppLocalizations(): AppLocalizations {
  const catalog = useContext(LocalizationsContext);
  if (catalog === undefined) throw new Error('No LocalizationsScope above this component');
  return catalog;
}

/** For the few views that may stand outside every scope. */
export function useAppLocalizationsIfAny(): AppLocalizations | undefined {
  return useContext(LocalizationsContext);
}
