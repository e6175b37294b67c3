/*
 * Patches a throwaway file several times to see when `patch` writes and when it throws, then
 * compares the packages named in `patches` with the app's build settings.
 */
import { existsSync, mkdtempSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expo } from '../package.json';
import { patch, patches } from './android/package-patches';

test('a patched file is written only when its patches have changed', () => {
  const file = join(mkdtempSync(join(tmpdir(), 'patches-')), 'Module.kt');
  writeFileSync(file, 'askFirst()');
  patch(file, [['ask', 'neverAsk']]);
  const { ino } = statSync(file);
  patch(file, [['ask', 'neverAsk']]);
  expect([readFileSync(file, 'utf8'), statSync(file).ino]).toEqual(['neverAskFirst()', ino]);
  // `neverAskFirst()` has no lower-case `ask`, so the new patch can only match the text from
  // before the first one.
  patch(file, [['ask', 'alwaysAsk']]);
  expect(readFileSync(file, 'utf8')).toBe('alwaysAskFirst()');
  expect(() => patch(file, [['gone', '']])).toThrow('no longer has this place');
});

test('what is patched is built from its source, not taken as its maker has built it', () => {
  const isBuilt = (name: string) => existsSync(join(__dirname, '../node_modules', name, 'local-maven-repo'));
  // `some-package/android/A.kt` becomes `some-package`. Order and repeats count in the comparison
  // below.
  const names = Object.keys(patches).map(file => file.replace(/\/android\/.*/, ''));
  expect(names.filter(isBuilt)).toEqual(expo.autolinking.android.buildFromSource);
});
