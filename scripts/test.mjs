// All checks of the project; with `npm test -- safety` those of some subjects, with `npm test -- --changed`
// those of the files that have changed. The last line counts the tests.
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import jestConfig from '../jest.config.js';
import { ensureChromium } from './chromium.mjs';
import { refreshWebExport } from './export.mjs';
import { workersFor } from './free-cores.mjs';
import { install, root, run, runBeside, runQuietly, say } from './install.mjs';
import {
  flakyJourneys,
  needRelease,
  releaseForJourneys,
  runJourneys,
  workersForJourneys,
} from './journeys.mjs';
import { changedFiles, journeysOf, journeysOfChanges, testsOf, testsOfChanges } from './subjects.mjs';

const subjects = process.argv.slice(2);
const isEverything = subjects.length === 0;
const isChanged = subjects.includes('--changed');
/**
 * A word that fits no path is most likely mistyped, so it ends the run before anything is
 * installed or deleted. Options such as `--changed` are exempt.
 */
const unknown = subjects.filter(
  name => !name.startsWith('--') && testsOf([name]).length + journeysOf([name]).length === 0,
);
if (unknown.length > 0) {
  console.error(`No test or journey has "${unknown.join('" or "')}" in its path.`);
  process.exit(1);
}

install();
const results = join(root, 'test-results');
// Results of an earlier run have to go, or the summary would count them for a check that was left
// out this time.
rmSync(results, { recursive: true, force: true });
mkdirSync(results);

/**
 * A file that is missing or can't be parsed reads as undefined, and the summary then counts zero
 * for it.
 */
const read = name => {
  try {
    return JSON.parse(readFileSync(join(results, name), 'utf8'));
  } catch {
    return undefined;
  }
};

const failed = [];
/**
 * Notes a failure by its name in `failed`, which decides the exit code at the end, and passes the
 * outcome on so that callers can build on it.
 */
function tell(what, isFine, start) {
  console.log(`  ${what}: ${isFine ? 'fine' : 'FAILED'} after ${Math.round((Date.now() - start) / 1000)} s`);
  if (!isFine) failed.push(what);
  return isFine;
}

/** A check that has the screen to itself. */
async function step(what, check) {
  const start = Date.now();
  say(what);
  return tell(what, await check(), start);
}

/** A check that runs beside others, and says something only when it fails. */
async function beside(what, command, args, env) {
  const start = Date.now();
  // Collected and printed in one piece, since the output of checks that run at the same time would
  // mix.
  const output = [];
  const isFine = await runBeside(command, args, env, piece => void output.push(piece));
  if (!isFine) console.log(`\n▸ ${what}\n${output.join('')}`);
  return tell(what, isFine, start);
}

const types = ['tsc', ['--noEmit', '-p', '.', '--incremental', '--tsBuildInfoFile', 'dist/types.json']];

/**
 * One after the other, and a failure doesn't stop the rest. The outcome goes only to `failed`, so
 * callers just wait for the end.
 */
async function checkCode() {
  await beside('Types', ...types);
  await beside('Lint and format', 'biome', ['ci', '--error-on-warnings', '.']);
  await beside('Unused code', 'knip', ['--no-progress']);
  await beside('Code that only tests use', 'knip', ['--production', '--no-progress']);
}

/**
 * The release is built even when the export has failed, so that both are reported. The journeys
 * need both.
 */
async function exportForJourneys() {
  const isExported = await beside('Web export', 'node', ['scripts/export.mjs', 'web']);
  const isReleased = await beside('Release for a server', ...releaseForJourneys);
  return isExported && isReleased;
}

const { maxWorkers } = jestConfig;
/**
 * The JSON file is what the summary reads its counts from.
 */
const report = ['--json', '--outputFile=test-results/jest.json', '--silent', '--reporters=default'];

async function checkEverything() {
  say('Types, lint, unused code, exports and unit tests');
  const start = Date.now();
  // The exports get the cores that the unit tests leave, so that both end at about the same time.
  const workers = Math.min(maxWorkers, await workersFor(1.6));
  // Counted now, since the checks themselves are about to take the cores.
  const browsers = await workersForJourneys();
  const hear = piece => void process.stdout.write(piece);
  // Started without waiting, as is `checkCode` below, so that both run beside the exports.
  const unitTests = runBeside('jest', [...report, `--maxWorkers=${workers}`], {}, hear).then(isFine =>
    tell('Unit tests', isFine, start),
  );
  const code = checkCode();
  const isReady = await exportForJourneys();
  const android = beside('Android export', 'node', ['scripts/export.mjs', 'android']);
  // The memory has room for two of these three: unit tests, Android export and browser journeys.
  await Promise.race([unitTests, android]);
  // Without an export there is nothing to open. The run still fails, as `beside` has noted the
  // failure already.
  if (isReady) await browserJourneys([], browsers);
  // The summary reads `failed` and the result files, so everything has to be over by then.
  await Promise.all([unitTests, android, code]);
}

async function checkSome() {
  const changes = isChanged ? changedFiles() : [];
  const words = subjects.filter(name => !name.startsWith('--'));
  // A word and a change can pick the same file, and the set keeps it from being listed twice.
  const tests = [...new Set([...testsOf(words), ...testsOfChanges(changes)])];
  const journeys = [...new Set([...journeysOf(words), ...journeysOfChanges(changes)])];
  say('Types, lint and unused code');
  await checkCode();
  if (tests.length > 0)
    await step('Unit tests', () => run('jest', [...report, '--maxWorkers=2', '--runTestsByPath', ...tests]));
  // The release is built only if the chosen journeys need it, and not after a failed export.
  const isReady = () => refreshWebExport() && (!needRelease(journeys) || runQuietly(...releaseForJourneys));
  if (journeys.length > 0 && (await step('Web export', isReady))) await browserJourneys(journeys);
}

/**
 * A missing Chromium leaves the journeys out without counting as a failure. `workersForAll` is
 * given only when everything runs.
 */
async function browserJourneys(files, workersForAll) {
  const chromium = ensureChromium();
  if (chromium) await step('Browser journeys', () => runJourneys(chromium, files, [], workersForAll));
  else
    console.log('\n! No Chromium here: the browser journeys were left out. Set CHROMIUM_PATH to run them.');
}

await (isEverything ? checkEverything() : checkSome());

const jest = read('jest.json');
const journeys = read('journeys.json') ?? {};
const { expected = 0, flaky = 0, unexpected = 0 } = journeys.stats ?? {};
/**
 * A journey that passed at the second try counts as passed, and is named separately below.
 */
const passed = (jest?.numPassedTests ?? 0) + expected + flaky;
const broken = (jest?.numFailedTests ?? 0) + unexpected;
if (flaky > 0) console.log(`\n! Passed only at the second try:\n  ${flakyJourneys(journeys).join('\n  ')}`);
if (failed.length > 0) console.log(`\nFailed: ${failed.join(', ')}`);
// Type or lint failures aren't in the counts of tests. With no broken test but a failed type
// check, this says "1 failed" and not 0; with three broken unit tests, it says 3.
console.log(`\n${passed} passed, ${Math.max(broken, failed.length)} failed`);
process.exit(failed.length > 0 ? 1 : 0);
