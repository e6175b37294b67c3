/*
 * Lets a seeded stranger press around in each edition, in either the demo build or the release
 * build. The presses are cut into walks of at most 100, each a test with its own seed, so a
 * failing walk can be repeated alone.
 */
import { test as inDemo } from '@playwright/test';
import { test as inRelease } from './kit/release';
import { letStrangerWalk } from './kit/stranger';
import { keepAppOffline } from './offline-steps';

/**
 * A longer search: STRANGER_PRESSES=2000, STRANGER_SEED to begin elsewhere or to walk
 * a way again, STRANGER_EDITIONS.
 */
const presses = Number(process.env.STRANGER_PRESSES ?? 30);
const firstSeed = Number(process.env.STRANGER_SEED ?? 1);
const PRESSES_OF_ONE = 100;

const editions = (process.env.STRANGER_EDITIONS ?? 'velkaRombu ulvo corvane').split(' ');
const timeout = 900_000;

// With 250 presses from seed 1 this makes seeds 1, 2 and 3 with 100, 100 and 50 presses, once for
// each edition.
for (let start = 0; start < presses; start += PRESSES_OF_ONE) {
  const seed = firstSeed + start / PRESSES_OF_ONE;
  const count = Math.min(presses - start, PRESSES_OF_ONE);
  for (const edition of editions) {
    const title = `stranger ${seed} finds no fault in ${edition}`;
    // STRANGER_BUILD=release walks through what riders get, with the starting values.
    if (process.env.STRANGER_BUILD === 'release') {
      inRelease(title, async ({ page, backend }) => {
        inRelease.setTimeout(timeout);
        await letStrangerWalk(page, edition, seed, count, { backend });
      });
      continue;
    }
    // Seeds 5, 10, 15 and so on walk with the app kept offline. The option needs a describe block
    // of its own so that it reaches no other walk.
    const isKept = seed % 5 === 0;
    inDemo.describe(isKept ? 'with the app kept for offline use' : 'without', () => {
      inDemo.use(isKept ? keepAppOffline : {});
      inDemo(title, async ({ page }) => {
        inDemo.setTimeout(timeout);
        await letStrangerWalk(page, edition, seed, count, { isKept });
      });
    });
  }
}
