import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { runInNewContext } from 'node:vm';
import { defaultTranslation } from '@/i18n/english';

const source = join(__dirname, '../src-v2');

export interface EnglishText {
  key: string;
  text: string;
  file: string;
}

const isCode = (file: string) => /(?<!\.test)\.tsx?$/.test(file);
const TABLE = /= defineTexts\((\{.*?\})\);/gs;

/** Read from the source, since components keep some tables to themselves. */
function textsIn(file: string): EnglishText[] {
  const tables = [...readFileSync(join(source, file), 'utf8').matchAll(TABLE)];
  const texts = tables.flatMap(([, table]) => Object.entries<string>(runInNewContext(`(${table})`)));
  return texts.map(([key, text]) => ({ key, text, file }));
}

/** Every English text of the app, for tests: the shared tables' and each feature's own. */
export const englishTexts: EnglishText[] = [
  ...Object.entries(defaultTranslation).map(([key, text]) => ({ key, text, file: 'i18n/english' })),
  ...readdirSync(source, { recursive: true, encoding: 'utf8' }).filter(isCode).flatMap(textsIn),
];
