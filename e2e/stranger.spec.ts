import { test } from '@playwright/test';
import { letStrangerWalk } from './kit/stranger';
import { keepAppOffline } from './offline-steps';

/** A longer search: STRANGER_PRESSES=2000, STRANGER_SEED to begin elsewhere or to walk a way again, STRANGER_EDITIONS. */
const presses = Number(process.env.STRANGER_PRESSES ?? 30);
const firstSeed = Number(process.env.STRANGER_SEED ?? 1);
const PRESSES_OF_ONE = 100;

const editions = (process.env.STRANGER_EDITIONS ?? 'velkaRombu ulvo corvane').split(' ');

for (let start = 0; start < presses; start += PRESSES_OF_ONE) {
  const seed = firstSeed + start / PRESSES_OF_ONE;
  const isKept = seed % 5 === 0;
  test.describe(isKept ? 'with the app kept for offline use' : 'without', () => {
    test.use(isKept ? keepAppOffline : {});
    for (const edition of editions) {
      test(`stranger ${seed} finds no fault in ${edition}`, async ({ page }) => {
        test.setTimeout(900_000);
        await letStrangerWalk(page, edition, seed, Math.min(presses - start, PRESSES_OF_ONE), isKept);
      });
    }
  });
}
