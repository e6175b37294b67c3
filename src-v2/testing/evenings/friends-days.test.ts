import { liveThroughDay } from './friends-day';

// A longer search goes by `node scripts/evenings.mjs --friend`, which sets these.
const { EVENINGS, EVENING_SEED = '1' } = process.env;

const LONGEST_MS = 600_000;

// A day repeats to the letter, with its ids.
jest.mock('expo-crypto', () => ({
  ...jest.requireActual('expo-crypto'),
  getRandomValues: (bytes: Uint8Array) => bytes.map((_, i) => (bytes[i] = Math.random() * 256)),
}));
// The package would go on with the timers of the first run of the app, which keep every later run in memory.
jest.mock('react-native-gesture-handler/lib/commonjs/ghQueueMicrotask', () => ({
  ghQueueMicrotask: (use: () => void) => setImmediate(use),
}));
jest.mock('expo-location', () => require('./phone-location').expoLocation);

/** On each of these, another promise was once broken. */
const TELLING_DAYS = [22, 32, 43, 75, 165, 190];
const seeds = EVENINGS
  ? Array.from({ length: Number(EVENINGS) }, (_, i) => Number(EVENING_SEED) + i)
  : TELLING_DAYS;

test.each(seeds)('what riders are promised about a friend holds on day %i', liveThroughDay, LONGEST_MS);
