import { appendFileSync } from 'node:fs';
import { array, asyncProperty, check, constantFrom, nat, noBias, noShrink, record, sample } from 'fast-check';
import { type AppName, appNames } from '@/app/session/app-names';
import { type Evening, liveThrough, tripsOf } from './evening';
import type { Tally } from './live-a-way';
import { startRandomAt } from './pick';

// A longer search goes by `node scripts/evenings.mjs`, which sets these.
const {
  EVENINGS = '2',
  EVENING_SEED = '1',
  EVENING_EDITIONS = appNames.join(' '),
  EVENING_TALLIES,
} = process.env;
const isShortened = process.env.EVENING_SHORTENED === 'true';

const STEPS = 25;
/** To find the shortest way to a fault, as many evenings are gone at most. */
const MOST_TRIES = 60;
const LONGEST_MS = 600_000;
const BEGINS_SOMETHING =
  /^(ride-|riding|several|driver-|looking|rate|live-|boost|safety|scheduled|deposit|buy-|pay|shuttle-ticket)/;

jest.mock('expo-file-system', () => require('../fake-files').expoFiles);
jest.mock('expo-video', () => ({
  VideoView: 'VideoView',
  useVideoPlayer: () => ({ play() {}, pause() {}, addListener: () => ({ remove() {} }) }),
}));
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
// The rider takes photos and picks files.
jest.mock('@/platform/camera/CameraPreview', () => require('../fake-camera').camera);
jest.mock('@/platform/permissions/media-permissions', () => require('../fake-camera').permissions);
jest.mock('@/platform/photos/photo-picker', () => require('../fake-camera').photos);
jest.mock('@/platform/files/base64-file', () => require('../fake-camera').base64File);
jest.mock('@/platform/files/form-part', () => ({
  formPartOf: async ({ contentType: type }: { contentType: string }) =>
    new Blob([type === 'application/pdf' ? '%PDF-' : 'jpeg'], { type }),
}));
jest.mock('@/platform/documents/pick-pdf', () => ({
  pickPdf: async () => ({ uri: 'file:///map.pdf', fileName: 'map.pdf', contentType: 'application/pdf' }),
}));
jest.mock('expo-location', () => require('./phone-location').expoLocation);
// An evening repeats to the letter, with its ids.
jest.mock('expo-crypto', () => ({
  ...jest.requireActual('expo-crypto'),
  getRandomValues: (bytes: Uint8Array) => bytes.map((_, i) => (bytes[i] = Math.random() * 256)),
}));
// The package would go on with the timers of the first run of the app, which keep every later run in memory.
jest.mock('react-native-gesture-handler/lib/commonjs/ghQueueMicrotask', () => ({
  ghQueueMicrotask: (use: () => void) => setImmediate(use),
}));

const { random } = Math;
afterAll(() => {
  Math.random = random;
});

/** Leaves out stories and steps as long as the fault stays the same. */
async function shorten(evening: Evening, seed: number, fault: Error): Promise<unknown> {
  const kindOf = (error: unknown) =>
    String(error)
      .split('\n    at ')[0]
      ?.split('\n')
      .at(-1)
      ?.replace(/[\d-]+/g, '');
  let shortest = fault;
  let tries = 0;
  const parts = record({
    stories: array(constantFrom(...evening.stories)),
    steps: array(noShrink(nat())),
  });
  const isFine = asyncProperty(parts, async ({ stories, steps }) => {
    if (tries++ >= MOST_TRIES) return;
    startRandomAt(seed);
    const error = await liveThrough({ ...evening, stories, steps }).catch(error => error);
    if (kindOf(error) !== kindOf(fault)) return;
    shortest = error;
    throw error;
  });
  await check(isFine, {
    numRuns: 1,
    examples: [[{ stories: [...evening.stories], steps: [...evening.steps] }]],
  });
  return shortest;
}

const editions = EVENING_EDITIONS.split(' ') as AppName[];
const seeds = Array.from({ length: Number(EVENINGS) }, (_, i) => Number(EVENING_SEED) + i);

test.each(seeds)(
  'the books of evening %i balance',
  async seed => {
    const edition = editions[seed % editions.length] ?? 'velkaRombu';
    const trips = await tripsOf(edition);
    const story = constantFrom(...trips, ...trips.filter(id => BEGINS_SOMETHING.test(id)));
    const [parts] = sample(
      record({
        stories: array(story, { minLength: 2, maxLength: 3 }),
        steps: array(noBias(nat()), { minLength: STEPS, maxLength: STEPS }),
      }),
      { seed, numRuns: 1 },
    );
    const evening = { edition, stories: parts?.stories ?? [], steps: parts?.steps ?? [] };
    const tally: Tally = {};
    startRandomAt(seed);
    try {
      await liveThrough(evening, tally);
    } catch (fault) {
      throw isShortened ? await shorten(evening, seed, fault as Error) : fault;
    } finally {
      if (EVENING_TALLIES) appendFileSync(EVENING_TALLIES, `${JSON.stringify(tally)}\n`);
    }
  },
  LONGEST_MS,
);
