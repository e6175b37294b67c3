import { defineConfig } from '@playwright/test';

/** Journeys through the exported app, on a phone-sized window, against the mock backend. */
export default defineConfig({
  testDir: 'e2e',
  globalSetup: './scripts/serve-for-journeys.mjs',
  // Generous, since machines differ: what works is quick, what doesn't waits in vain anyway.
  timeout: 120_000,
  expect: { timeout: 20_000 },
  retries: 1,
  workers: 4,
  fullyParallel: true,
  reporter: [['list'], ['json', { outputFile: 'test-results/journeys.json' }]],
  outputDir: 'test-results/journeys',
  use: {
    baseURL: process.env.APP_ADDRESS,
    viewport: { width: 412, height: 915 },
    // Without a graphics card, drawing is most of a journey's work. Sharp pictures are for `npm run pictures`.
    deviceScaleFactor: Number(process.env.PICTURE_SCALE ?? 1),
    locale: 'en-IN',
    timezoneId: 'Asia/Kolkata',
    geolocation: { latitude: 12.9716, longitude: 77.6197 },
    permissions: ['geolocation'],
    // Each journey would download the whole app. Those that go offline allow it: `keepAppOffline` in e2e/offline-steps.ts.
    serviceWorkers: 'block',
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: process.env.CHROMIUM_PATH,
      args: [
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
        '--no-first-run',
        '--font-render-hinting=none',
      ],
    },
  },
});
