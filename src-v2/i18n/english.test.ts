/*
 * Checks that the English tables merge without loss: one test compares the keys of the modules in
 * the folder with the merged object, the other the wordings of keys that several features define.
 */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { englishTexts } from '../../scripts/english-texts';
import { defaultTranslation } from './english';

const folder = join(__dirname, 'english');

test('no two tables name a text alike, and none was forgotten', () => {
  const keys = readdirSync(folder).flatMap(file => {
    const tables: Record<string, object> = require(join(folder, file));
    return Object.values(tables).flatMap(table => Object.keys(table));
  });
  const twice = keys.filter((key, index) => keys.indexOf(key) !== index);
  expect(twice).toEqual([]);
  expect(Object.keys(defaultTranslation).sort()).toEqual([...keys].sort());
});

test('a key has one wording, whichever features define it', () => {
  // Reversed, so that the first entry for a key is set last and stays in the map.
  const firstOf = new Map(englishTexts.toReversed().map(text => [text.key, text]));
  const clashes = englishTexts
    .filter(({ key, text }) => firstOf.get(key)?.text !== text)
    .map(({ key, file }) => `${key}: ${file} and ${firstOf.get(key)?.file}`);
  expect(clashes).toEqual([]);
});
