import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { compileTypes } from './compile.ts';
import { readKeys, readTexts } from './sources.ts';

const typesFile = 'generated/src/l10n/app-localizations.d.ts';

/** Writes the type of the message catalog to where the compiler looks for it. */
export function writeMessageTypes(): void {
  const types = compileTypes(readKeys(), readTexts('en'));
  if (readIfPresent(typesFile) === types) return;
  mkdirSync(dirname(typesFile), { recursive: true });
  // Moved into place whole, as a type check may be reading it.
  const draft = `${typesFile}.${process.pid}`;
  writeFileSync(draft, types);
  renameSync(draft, typesFile);
}

function readIfPresent(path: string): string | undefined {
  try {
    return readFileSync(path, 'utf8');
  } catch {
    return undefined;
  }
}
