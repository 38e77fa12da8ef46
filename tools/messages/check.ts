// Part of "npm run check": the types of all texts, and the faults in them.
import { findFaults, findMissing } from './find-faults.ts';
import { languages, readAllTexts, readKeys } from './sources.ts';
import { writeMessageTypes } from './write-types.ts';

const keys = readKeys();
const texts = readAllTexts();
writeMessageTypes();

const faults = findFaults(keys, texts);
for (const fault of faults) console.error(fault);
if (faults.length > 0) process.exitCode = 1;

for (const language of languages) {
  const missing = findMissing(keys, texts, language);
  if (missing.length > 0)
    console.warn(`${language}: ${missing.length} texts are not translated yet`);
}
