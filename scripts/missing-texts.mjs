// Prints the English texts that a language lacks, as JSON: node scripts/missing-texts.mjs HINDI
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { runQuietly } from './install.mjs';

const [language = ''] = process.argv.slice(2);
const folder = mkdtempSync(join(tmpdir(), 'missing-texts-'));
const file = join(folder, 'texts.json');
// Some texts stand beside the components that show them, so they load the way they do for a test.
const jest = ['--silent', '--forceExit', '--testMatch', '<rootDir>/scripts/write-missing-texts.ts'];
const isDone = runQuietly('jest', jest, { MISSING_LANGUAGE: language.toUpperCase(), MISSING_FILE: file });
if (isDone) console.log(readFileSync(file, 'utf8'));
rmSync(folder, { recursive: true });
process.exit(isDone ? 0 : 1);
