// All checks of the project, or with `npm test -- safety` those of some subjects. The last line counts the tests.
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { ensureChromium } from './chromium.mjs';
import { exportFor, refreshWebExport } from './export.mjs';
import { install, root, run, say } from './install.mjs';
import { flakyJourneys, runJourneys } from './journeys.mjs';
import { journeysOf, testsOf } from './subjects.mjs';

const subjects = process.argv.slice(2);
const isEverything = subjects.length === 0;
const unknown = subjects.filter(name => testsOf([name]).length + journeysOf([name]).length === 0);
if (unknown.length > 0) {
  console.error(`No test or journey has "${unknown.join('" or "')}" in its path.`);
  process.exit(1);
}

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
  return isFine;
};

function unitTests(files = []) {
  const report = ['--json', '--outputFile=test-results/jest.json', '--silent', '--reporters=default'];
  const few = files.length > 0 ? ['--maxWorkers=2', '--runTestsByPath', ...files] : [];
  step('Unit tests', () => run('jest', [...report, ...few]));
}

function browserJourneys(files) {
  const chromium = ensureChromium();
  if (chromium) step('Browser journeys', () => runJourneys(chromium, files));
  else
    console.log('\n! No Chromium here: the browser journeys were left out. Set CHROMIUM_PATH to run them.');
}

step('Types', () =>
  run('tsc', ['--noEmit', '-p', '.', '--incremental', '--tsBuildInfoFile', 'dist/types.json']),
);
step('Lint and format', () => run('biome', ['ci', '--error-on-warnings', '.']));
step('Unused code', () => run('knip', ['--no-progress']));
if (isEverything) {
  unitTests();
  const isExported = step('Web export', () => exportFor('web'));
  step('Android export', () => exportFor('android'));
  if (isExported) browserJourneys();
} else {
  const [tests, journeys] = [testsOf(subjects), journeysOf(subjects)];
  if (tests.length > 0) unitTests(tests);
  if (journeys.length > 0 && step('Web export', refreshWebExport)) browserJourneys(journeys);
}

const jest = read('jest.json');
const journeys = read('journeys.json') ?? {};
const { expected = 0, flaky = 0, unexpected = 0 } = journeys.stats ?? {};
const passed = (jest?.numPassedTests ?? 0) + expected + flaky;
const broken = (jest?.numFailedTests ?? 0) + unexpected;
if (flaky > 0) console.log(`\n! Passed only at the second try:\n  ${flakyJourneys(journeys).join('\n  ')}`);
if (failed.length > 0) console.log(`\nFailed: ${failed.join(', ')}`);
console.log(`\n${passed} passed, ${Math.max(broken, failed.length)} failed`);
process.exit(failed.length > 0 ? 1 : 0);
