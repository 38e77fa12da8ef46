import { provider } from './state/provider';

/** The settings that the app is packaged with, from its `.env` file. */
export interface Environment {
  readonly backendUrl: string;
  readonly publishableKey: string;
}

/** The app can't start without its settings, so this is only read by a mistake. */
export const environmentProvider = provider(
  'environment',
  (): Environment => {
    throw new Error('The environment is not loaded yet');
  },
  { keepAlive: true },
);

/** A setting is missing. The message is for whoever packages the app, and says what to do. */
export class ConfigurationError extends Error {
  override readonly name = 'ConfigurationError';
}

export function readEnvironment(file: string): Environment {
  const values = parseEnvironment(file);
  return {
    backendUrl: requireValue(values, 'SUPABASE_URL'),
    publishableKey: requireValue(values, 'SUPABASE_PUBLISHABLE_KEY'),
  };
}

/** Lines such as `NAME=value`. Quotes around a value, and remarks that begin with a #, don't count. */
export function parseEnvironment(text: string): ReadonlyMap<string, string> {
  const lines = text.split(/\r?\n/).flatMap((line) => {
    const [, name, value] = /^\s*(?:export\s+)?([A-Za-z_]\w*)\s*=\s*(.*?)\s*$/.exec(line) ?? [];
    return name === undefined || value === undefined ? [] : [[name, unquote(value)] as const];
  });
  return new Map(lines);
}

function requireValue(values: ReadonlyMap<string, string>, name: string): string {
  const value = values.get(name);
  if (value) return value;
  throw new ConfigurationError(
    `Falta la variable "${name}" en .env. Copia .env.example a .env y complétalo.`,
  );
}

function unquote(value: string): string {
  const quoted = /^(["'])(.*?)\1(?:\s+#.*)?$/.exec(value);
  return quoted?.[2] ?? value.replace(/(?:^|\s+)#.*$/, '');
}
