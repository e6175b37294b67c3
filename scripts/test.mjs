// All checks of the project. Each step says what it does; the last line counts the tests.
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { ensureChromium } from './chromium.mjs';
import { exportFor } from './export.mjs';
import { install, root, run, say } from './install.mjs';

install();
const results = join(root, 'test-results');
rmSync(results, { recursive: true, force: true });
mkdirSync(results);

const read = name => {
  try {
    return JSON.parse(readFileSync(join(results, name), 'utf8'));
  } catch {
    return undefined;
  }
};

const failed = [];
const step = (what, check) => {
  const start = Date.now();
  say(what);
  const isFine = check();
  console.log(`  ${isFine ? 'fine' : 'FAILED'} after ${Math.round((Date.now() - start) / 1000)} s`);
  if (!isFine) failed.push(what);
};

step('Types', () => run('tsc', ['--noEmit', '-p', '.']));
step('Lint and format', () => run('biome', ['ci', '--error-on-warnings', '.']));
step('Unit tests', () =>
  run('jest', ['--json', '--outputFile=test-results/jest.json', '--silent', '--reporters=default']),
);
step('Web export', () => exportFor('web'));
step('Android export', () => exportFor('android'));

const chromium = ensureChromium();
if (chromium) {
  step('Browser journeys', () => run('playwright', ['test'], { CHROMIUM_PATH: chromium }));
} else {
  console.log(
    '\n! No Chromium on this machine: the browser journeys were left out. Set CHROMIUM_PATH to run them.',
  );
}

const jest = read('jest.json');
const journeys = read('journeys.json')?.stats;
const passed = (jest?.numPassedTests ?? 0) + (journeys?.expected ?? 0) + (journeys?.flaky ?? 0);
const broken = (jest?.numFailedTests ?? 0) + (journeys?.unexpected ?? 0);
if (failed.length > 0) console.log(`\nFailed: ${failed.join(', ')}`);
console.log(`\n${passed} passed, ${Math.max(broken, failed.length)} failed`);
process.exit(failed.length > 0 ? 1 : 0);
