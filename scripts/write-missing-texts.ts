/*
 * Writes what `missingTexts` finds for a language as JSON; the language and file come from the
 * environment.
 */
import { writeFileSync } from 'node:fs';
import { missingTexts } from './missing-texts';

// Run by missing-texts.mjs.
test('writes the texts that a language lacks', async () => {
  const { MISSING_LANGUAGE = '', MISSING_FILE = '' } = process.env;
  writeFileSync(MISSING_FILE, JSON.stringify(await missingTexts(MISSING_LANGUAGE), null, 1));
});
