// Measures what must stay fast or small. Prints each figure beside its limit and exits 1 where one is over.
// `npm run bench -- ride screen` takes only the figures with these words in their name.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { calmScreens } from './bench/calm-screens.mjs';
import { refreshWebExport } from './export.mjs';
import { install, root, say } from './install.mjs';

// Static imports are loaded before any line here runs. The modules below are imported dynamically,
// so that they load only after the install.
install();
const { measure } = await import('./bench/measure.mjs');
const { firstScreenRatio, inStory, switchedTo } = await import('./bench/first-screen.mjs');
const { rendersInAMinute } = await import('./bench/renders.mjs');
const { mostCardsMounted } = await import('./bench/long-history.mjs');
const { callsBesideLostOne } = await import('./bench/lone-losses.mjs');
const { waysThatWait } = await import('./bench/press-waits.mjs');
const { textRatio } = await import('./bench/texts.mjs');
const { callsOfHiddenRide, callsOfMovingRide, workOfStillScreen } = await import('./bench/unseen.mjs');

/**
 * Counts the scripts that index.html itself names, each compressed on its own, and not those
 * loaded later. Compressed sizes of 512,000 and 102,400 bytes give 500 + 100 = 600 KB.
 */
function firstLoadKilobytes() {
  const html = readFileSync(join(root, 'dist', 'web', 'index.html'), 'utf8');
  const scripts = [...html.matchAll(/<script[^>]+src="([^"]+)"/g)].map(([, src]) =>
    join(root, 'dist', 'web', src),
  );
  return scripts.reduce((sum, file) => sum + gzipSync(readFileSync(file)).length, 0) / 1024;
}

say('Exporting the app');
// An empty export ends the run as well, before anything is measured against it.
if (!refreshWebExport() || readdirSync(join(root, 'dist', 'web')).length === 0) process.exit(1);

/** The first frame's search bar, whose id begins like this too, keeps a press until home is complete. */
const WHERE_TO = 'home_where_are_you_going';

/**
 * Each entry has a name, the highest value allowed and a function that measures. Nothing is
 * measured while the list is built, so figures that aren't wanted cost no time. "Against" marks a
 * ratio: at 1.4 the first screen may take 1.4 times the empty app's figure.
 */
const figures = [
  ['Decoding 500 bookings against JSON.parse', 0.5, () => measure('decode-bookings')],
  ['Transit search while typing against minisearch', 1 / 3, () => measure('transit-search', 'typing')],
  ['Transit search index built against minisearch', 1, () => measure('transit-search', 'building')],
  ['Ranking 2,000 routes against JSON.parse', 2, () => measure('rank-suggestions')],
  ['Decoding and deriving 200 buses against JSON.parse', 5, () => measure('derive-tracking')],
  ['1,000 texts of the app against 1,000 plain ones', 1.5, textRatio],
  ['First screen against an empty app', 1.4, () => firstScreenRatio()],
  [
    'First screen of the edition with the transit home against an empty app',
    1.45,
    () => firstScreenRatio(undefined, switchedTo('ulvo')),
  ],
  [
    'A signed-in rider’s "Where are you going?" against an empty app',
    1.5,
    () => firstScreenRatio(new RegExp(`^${WHERE_TO}`), inStory('home', WHERE_TO)),
  ],
  [
    'The start code of a ride after a reload against an empty app',
    2.2,
    () => firstScreenRatio('start-code', inStory('driver-on-the-way', 'start-code')),
  ],
  ['Compressed JavaScript of the first load, KB', 675, firstLoadKilobytes],
  ['Things done in a minute by a still screen over the home', 5, () => workOfStillScreen('home')],
  ['Things done in a minute by a still screen over the transit home', 5, () => workOfStillScreen('transit')],
  ['Calls in a minute of a ride behind another app', 4, callsOfHiddenRide],
  ['Calls in a minute of a ride whose phone moves', 60, callsOfMovingRide],
  ['Calls in ten minutes of home while the worst of them gets lost', 80, callsBesideLostOne],
  ['Waits longer than allowed between a press and what it was for', 0, waysThatWait],
  ['Cards mounted at once in a history of 1,000 rides', 40, mostCardsMounted],
  ...calmScreens.map(screen => [screen.what, screen.limit, () => rendersInAMinute(screen)]),
];
/**
 * The words form one phrase, which a name has to contain in this order, whatever the case of its
 * letters. Without words all figures are taken.
 */
const words = process.argv.slice(2).join(' ').toLowerCase();
const wanted = figures.filter(([what]) => what.toLowerCase().includes(words));
// A mistyped word would otherwise measure nothing and still end as a success.
if (wanted.length === 0) throw new Error(`No figure has "${words}" in its name`);

const results = [];
// One after another, so that the figures don't compete for the processor and distort each other.
for (const [what, limit, take] of wanted) {
  say(what);
  // A figure that can't be measured doesn't stop the others.
  const value = await Promise.resolve()
    .then(take)
    .catch(error => void console.error(error));
  // A failed measurement leaves `undefined` and counts as over the limit. A value equal to the
  // limit passes.
  const isFine = value !== undefined && value <= limit;
  const figure = value?.toFixed(2) ?? 'not measured';
  // Rounding is for the eye only: against 1/3, a value of 0.334 fails although both are printed as
  // 0.33.
  results.push(`${isFine ? ' ' : '!'} ${what}: ${figure} (at most ${Number(limit.toFixed(2))})`);
  console.log(results.at(-1));
  // Sets the code without ending the process, so the remaining figures are still taken.
  if (!isFine) process.exitCode = 1;
}
// Repeats all lines together, since the output of the measurements may stand between them above.
console.log(`\n${results.join('\n')}`);
