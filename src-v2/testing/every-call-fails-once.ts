import { newerAnswer } from './newer-backend';
import { faults, insistOn, type Way } from './ways/way';

/** The first walk in a checkout also compiles the app. */
const TIME_LIMIT_MS = 240_000;

/** Loads all modules anew: what the app does only once when it starts has to meet each fault, too. */
async function newApp() {
  jest.useRealTimers();
  jest.resetModules();
  // Else the testing library adds its hooks when it loads, which Jest refuses inside a test.
  process.env.RNTL_SKIP_AUTO_CLEANUP = 'true';
  return {
    ...(await import('@testing-library/react-native/pure')),
    ...(await import('./backend')),
    ...(await import('./fresh-app')),
    ...(await import('./render')),
    ...(await import('./rider')),
    ...(await import('./silent-controls')),
    ...(await import('./time')),
  };
}

/**
 * The whole app, with faked timers: the rider has to reach the way's end, whatever `meet` has them meet. A
 * rider who doesn't see the screen does so too, so each control on the way has to have a name.
 */
async function walk(way: Way, meet: (app: Awaited<ReturnType<typeof newApp>>) => unknown) {
  const app = await newApp();
  app.freshApp();
  meet(app);
  try {
    await app.renderApp();
    await app.settled(Promise.resolve(app.turn('openStory', way.story)));
    for (const step of way.steps) {
      await insistOn(step, app.rider);
      expect(app.silentControls()).toEqual([]);
    }
    await way.atEnd?.(app.rider);
    await app.eventually(() => expect(app.turn('unbalanced')).toEqual([]));
  } finally {
    app.cleanup();
  }
}

/**
 * The full table of calls by faults: a test for each fault, in which every call
 * on the way fails the first time.
 */
export function everyCallFailsOnce(way: Way) {
  test.each(faults)(
    `${way.name}: every call fails once with %s`,
    fault => walk(way, ({ turn }) => turn('failEachOnce', fault)),
    TIME_LIMIT_MS,
  );
}

export function worksWithNewerBackend(way: Way) {
  test(
    `${way.name}: the backend is newer than the app`,
    () => walk(way, ({ backend }) => backend.reword(newerAnswer)),
    TIME_LIMIT_MS,
  );
}
