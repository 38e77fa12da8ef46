// Part of "npm run check": the types of all texts, and the faults in them.
import { findFaults } from './find-faults.ts';
import { readAllTexts, readKeys } from './sources.ts';
import { writeMessageTypes } from './write-types.ts';

const keys = readKeys();
const texts = readAllTexts();
writeMessageTypes();

const faults = findFaults(keys, texts);
for (const fault of faults) console.error(fault);
if (faults.length > 0) process.exitCode = 1;
