/*
 * Declares one test per seed, in which a stranger makes up to 25 presses in one edition and the
 * books are checked. The seeds take turns through the editions, so consecutive evenings spread
 * over them.
 */
import type { AppName } from '../src-v2/app/session/app-names';
import { test } from './kit/kept-page';
import { letStrangerWalk } from './kit/stranger';

/**
 * A longer search: STRANGER_EVENINGS=100 goes that many, from STRANGER_SEED on, in
 * STRANGER_EDITIONS, by default in all.
 */
const evenings = Number(process.env.STRANGER_EVENINGS ?? 3);
const firstSeed = Number(process.env.STRANGER_SEED ?? 1);
/**
 * Only the keys are read. The Record type makes a new AppName join the walk.
 */
const all: Record<AppName, true> = {
  velkaRombu: true,
  pallenRombu: true,
  rombuDuzar: true,
  rombu: true,
  corvane: true,
  vazaveTindel: true,
  rizozRombu: true,
  sarnith: true,
  ulvo: true,
  ruzeduTaxi: true,
  vHarnokRides: true,
  ferrox: true,
};
const editions = process.env.STRANGER_EDITIONS?.split(' ') ?? Object.keys(all);

const PRESSES = 25;
const LONGEST_MS = 900_000;

for (let seed = firstSeed; seed < firstSeed + evenings; seed++) {
  // Of twelve editions, seed 1 takes index 1, pallenRombu, and seed 12 wraps round to velkaRombu.
  const edition = editions[seed % editions.length] ?? 'velkaRombu';
  test(`the books of evening ${seed} balance in ${edition}`, async ({ page }) => {
    test.setTimeout(LONGEST_MS);
    await page.context().grantPermissions(['geolocation']);
    await letStrangerWalk(page, edition, seed, PRESSES, { hasBooks: true });
  });
}
