import { readdirSync } from 'node:fs';
import { join } from 'node:path';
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
