/*
 * Checks which tests and journeys a list of changed files selects. Each case calls the real
 * function in a Node process of its own and compares the paths that it prints. The lists are
 * passed in, so the candidates needn't exist, but files that do exist are read for their imports
 * and test ids. Cases that depend on those therefore break when the named app files change.
 */
import { execFileSync } from 'node:child_process';

/** What `npm test -- --changed` runs after a change of the files, of the tests or journeys given. */
function chosen(what: 'testsOfChanges' | 'journeysOfChanges', files: string[], among: string[]) {
  // The pair of lists is written into the code as JSON and spread, so `files` becomes the first
  // argument and `among` the second.
  const code = `import { ${what} } from './scripts/subjects.mjs';
    console.log(JSON.stringify(${what}(...${JSON.stringify([files, among])})));`;
  // All of the output is parsed, so nothing else may print there. A failing process throws, which
  // fails the test.
  return JSON.parse(
    execFileSync(process.execPath, ['--input-type=module', '-e', code], { encoding: 'utf8' }),
  );
}

test('a new test runs beside those near the change, not in their place', () => {
  const own = 'src-v2/ride/follower/news/new-rule.test.ts';
  const near = 'src-v2/ride/follower/several.test.ts';
  const tests = [own, near, 'src-v2/ride/trip/trip.test.ts'];
  expect(chosen('testsOfChanges', ['src-v2/ride/follower/news/new-rule.ts', own], tests)).toEqual([
    own,
    near,
  ]);
  // A changed test counts as no changed code, so alone it brings no neighbours along.
  expect(chosen('testsOfChanges', [own], tests)).toEqual([own]);
});

test('a test far away runs when it presses what a changed file shows', () => {
  const near = 'src-v2/ride/after/view/stars.test.ts';
  const presses = 'src-v2/ride/lifecycle/news/several-rides.test.tsx';
  const tests = [near, presses, 'scripts/serve.test.ts'];
  expect(chosen('testsOfChanges', ['src-v2/ride/after/view/RatingSheet.tsx'], tests)).toEqual([
    near,
    presses,
  ]);
});

// Nothing lies in `leaving/`, so the search goes up to `lifecycle/` and finds `step.test.ts`. The
// file at the top of `ride/` gets only the tests directly beside it.
test('a test far away runs when it imports a changed file, and a change at a room’s top doesn’t run the whole room', () => {
  const imports = 'src-v2/ride/booking/search-again.test.ts';
  const beside = 'src-v2/ride/car-types.test.ts';
  const near = 'src-v2/ride/lifecycle/driver-search/step.test.ts';
  const tests = [imports, beside, near];
  expect(chosen('testsOfChanges', ['src-v2/ride/lifecycle/leaving/leave-ride.ts'], tests)).toEqual([
    imports,
    near,
  ]);
  expect(chosen('testsOfChanges', ['src-v2/ride/journey-leg.ts'], tests)).toEqual([beside]);
});

test('what holds for all of the app’s code is checked after each change of it', () => {
  const rules = [
    'scripts/rooms.test.ts',
    'scripts/late-screens.test.ts',
    'src-v2/devtools/translations/translations.test.ts',
  ];
  expect(chosen('testsOfChanges', ['src-v2/home/home-texts.ts'], rules)).toEqual(rules);
  expect(chosen('testsOfChanges', ['docs/traps.md'], rules)).toEqual([]);
});

test('journeys go by whole words, and the one of the room always runs', () => {
  const names = ['ride', 'trip-changes', 'usual-trips', 'safety-sos', 'history'];
  const journeys = names.map(name => `e2e/${name}.spec.ts`);
  const after = (file: string) => chosen('journeysOfChanges', [file], journeys);
  // "trip" is a whole word in `trip-changes` but not in `usual-trips`.
  expect(after('src-v2/ride/trip/no-such-file.ts')).toEqual(['e2e/ride.spec.ts', 'e2e/trip-changes.spec.ts']);
  expect(after('src-v2/safety/sos/no-such-file.ts')).toEqual(['e2e/safety-sos.spec.ts']);
  expect(after('src-v2/history/list/no-such-file.ts')).toEqual(['e2e/history.spec.ts']);
  // No journey has the word "i18n", and none is named like that room.
  expect(after('src-v2/i18n/no-such-file.ts')).toEqual([]);
});
