import { defineConfig } from '@playwright/test';

const ARGS = [
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--no-first-run',
  '--font-render-hinting=none',
];

/**
 * Without a graphics card, drawing the map is half of a journey's work. Pictures for people always show it.
 */
const WITHOUT_MAP = process.env.PICTURE_SCALE ? [] : ['--disable-3d-apis'];

/**
 * A page lives for seconds, so most of what the browser compiles for speed is never used: a fifth of a
 * journey's work. With a map it pays.
 */
const WITHOUT_OPTIMISING = '--js-flags=--max-opt=1';

/**
 * Journeys that look at the map, drag it or press what stands on it: all of these files, and elsewhere those
 * with the tag. The others see a sketch of the city in its place.
 */
const onMap =
  /\b(bus-tracking|gallery|place-search|safety-sharing|shuttle-book|stranger|trip-changes|usual-trips)\.spec\.ts|@map/;

const onServer = /\/real-server\.spec\.ts$/;

const launchOptions = {
  executablePath: process.env.CHROMIUM_PATH,
  args: [...ARGS, ...WITHOUT_MAP, WITHOUT_OPTIMISING],
};

/** Journeys through the exported app, on a phone-sized window, against the mock backend. */
export default defineConfig({
  testDir: 'e2e',
  globalSetup: './scripts/serve-for-journeys.mjs',
  // For what never comes. A wait ends as soon as what it waits for is there, so a
  // busy machine only takes longer.
  timeout: 300_000,
  expect: { timeout: 60_000 },
  retries: 1,
  fullyParallel: true,
  reporter: [['list'], ['json', { outputFile: 'test-results/journeys.json' }]],
  outputDir: 'test-results/journeys',
  use: {
    baseURL: process.env.APP_ADDRESS,
    viewport: { width: 412, height: 915 },
    // Without a graphics card, drawing is most of a journey's work. Sharp
    // pictures are for `npm run pictures`.
    deviceScaleFactor: Number(process.env.PICTURE_SCALE ?? 1),
    locale: 'en-IN',
    timezoneId: 'Asia/Kolkata',
    geolocation: { latitude: 12.9716, longitude: 77.6197 },
    permissions: ['geolocation'],
    // Each journey would download the whole app. Those that go offline allow it:
    // `keepAppOffline` in e2e/offline-steps.ts.
    serviceWorkers: 'block',
    screenshot: 'only-on-failure',
    actionTimeout: 60_000,
    launchOptions,
  },
  projects: [
    // By far the longest journey. Begun last, it would go on alone.
    { name: 'on a server', testMatch: onServer },
    { name: 'with a map', grep: onMap, use: { launchOptions: { ...launchOptions, args: ARGS } } },
    { name: 'without a map', grepInvert: onMap, testIgnore: onServer },
  ],
});
