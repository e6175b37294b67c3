import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { definedText } from '@/i18n/define-texts';
import { defaultTranslation } from '@/i18n/english';

const source = join(__dirname, '../src-v2');

export interface EnglishText {
  key: string;
  text: string;
  file: string;
}

const definesTexts = (file: string) =>
  /(?<!\.test)\.tsx?$/.test(file) && readFileSync(join(source, file), 'utf8').includes('= defineTexts(');

function textsIn(file: string): EnglishText[] {
  const tables: Record<string, object> = require(join(source, file));
  const keys = Object.values(tables).flatMap(table => Object.keys(table));
  // A file may export more than its texts.
  return keys
    .filter(key => definedText(key) !== undefined)
    .map(key => ({ key, text: definedText(key) ?? '', file }));
}

/** Every English text of the app, for tests: the shared tables' and each feature's own. */
export const englishTexts: EnglishText[] = [
  ...Object.entries(defaultTranslation).map(([key, text]) => ({ key, text, file: 'i18n/english' })),
  ...readdirSync(source, { recursive: true, encoding: 'utf8' }).filter(definesTexts).flatMap(textsIn),
];
