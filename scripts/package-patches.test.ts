import { mkdtempSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { patch } from './android/package-patches';

test('a patched file is written only when its patches have changed', () => {
  const file = join(mkdtempSync(join(tmpdir(), 'patches-')), 'Module.kt');
  writeFileSync(file, 'askFirst()');
  patch(file, [['ask', 'neverAsk']]);
  const { ino } = statSync(file);
  patch(file, [['ask', 'neverAsk']]);
  expect([readFileSync(file, 'utf8'), statSync(file).ino]).toEqual(['neverAskFirst()', ino]);
  patch(file, [['ask', 'alwaysAsk']]);
  expect(readFileSync(file, 'utf8')).toBe('alwaysAskFirst()');
  expect(() => patch(file, [['gone', '']])).toThrow('no longer has this place');
});
