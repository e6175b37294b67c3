// Saves the pictures of the browser journeys in pictures/, with a page that shows them all: of all journeys,
// or with `npm run pictures -- safety` of some. What follows the subjects goes to Playwright: `npm run
// pictures -- safety -g "shares her ride"`.
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { ensureChromium } from './chromium.mjs';
import { refreshWebExport } from './export.mjs';
import { install, root, run, say } from './install.mjs';
import { needRelease, releaseForJourneys, runJourneys } from './journeys.mjs';
import { savedPictures, writePicturesPage } from './pictures-page.mjs';
import { journeysOf } from './subjects.mjs';

const words = process.argv.slice(2);
const firstOption = words.findIndex(word => word.startsWith('-'));
const subjects = firstOption < 0 ? words : words.slice(0, firstOption);
const journeys = journeysOf(subjects);
if (subjects.length > 0 && journeys.length === 0) {
  console.error(`No journey has "${subjects.join('" or "')}" in its path.`);
  process.exit(1);
}

install();
const folder = join(root, 'pictures');
if (words.length === 0) rmSync(folder, { recursive: true, force: true });
say('Exporting the app');
if (!refreshWebExport()) process.exit(1);
if ((journeys.length === 0 || needRelease(journeys)) && !run(...releaseForJourneys)) process.exit(1);

say('Walking through it');
process.env.PICTURE_SCALE ??= '2';
const start = Date.now();
const isFine = await runJourneys(ensureChromium() ?? '', journeys, [
  '--retries=0',
  ...words.slice(subjects.length),
]);

say('New pictures');
const pictures = savedPictures(folder);
console.log(
  pictures
    .filter(({ savedAt }) => savedAt >= start)
    .map(({ file }) => join(folder, file))
    .join('\n'),
);
console.log(`\nAll together: ${writePicturesPage(folder, pictures)}`);
process.exit(isFine ? 0 : 1);
