import { test } from '@playwright/test';
import { letStrangerWalk } from './kit/stranger';

/** A longer search: STRANGER_PRESSES=2000, and STRANGER_SEED to begin elsewhere or to walk a way again. */
const presses = Number(process.env.STRANGER_PRESSES ?? 30);
const firstSeed = Number(process.env.STRANGER_SEED ?? 1);
const PRESSES_OF_ONE = 100;

for (const edition of ['velkaRombu', 'ulvo', 'corvane']) {
  for (let start = 0; start < presses; start += PRESSES_OF_ONE) {
    const seed = firstSeed + start / PRESSES_OF_ONE;
    test(`stranger ${seed} finds no fault in ${edition}`, async ({ page }) => {
      test.setTimeout(300_000);
      await letStrangerWalk(page, edition, seed, Math.min(presses - start, PRESSES_OF_ONE));
    });
  }
}
