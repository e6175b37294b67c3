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
    ...(await import('./fresh-app')),
    ...(await import('./render')),
    ...(await import('./rider')),
    ...(await import('./time')),
  };
}

/**
 * The full table of calls by faults, with the whole app and faked timers: a test for each fault, in which every call
 * on the way fails the first time it is made. The rider has to reach the end all the same.
 */
export function everyCallFailsOnce(way: Way) {
  test.each(faults)(
    `${way.name}: every call fails once with %s`,
    async fault => {
      const { freshApp, renderApp, rider, settled, turn, cleanup } = await newApp();
      freshApp();
      turn('failEachOnce', fault);
      try {
        await renderApp();
        await settled(Promise.resolve(turn('openStory', way.story)));
        for (const step of way.steps) await insistOn(step, rider);
        await way.atEnd?.(rider);
      } finally {
        cleanup();
      }
    },
    TIME_LIMIT_MS,
  );
}
