import type { Rider } from './way';

/** What the first screens have to lead to. The mock backend knows it. */
type UnderWay = ReturnType<typeof import('@/devtools/unbalanced').underWay>;

const SHOWS_MS = 20_000;
const ANSWER_MS = 5000;
const ROUND_MS = 500;

const JOURNEY_ON_HOME = ['live-journey-pill', 'drusk_live_tracking_card'];
const JOURNEY = ['live-journey-overview', 'bus-tracking'];

/** A rider who gets to a tab from wherever they are. */
export interface Seeker extends Rider {
  openTab(tab: 'HomeTab' | 'LiveTab'): Promise<unknown>;
}

/**
 * Looks for all that is under way, as a rider does who has just opened the app, and calls a search for a
 * driver off. Tells what they don't find.
 */
export async function missedUnderWay(rider: Seeker): Promise<string[]> {
  // An SOS lies over all else until the rider leaves it, and then stays at hand.
  const { sos } = (await rider.turn('underWay')) as UnderWay;
  if (sos && !(await rider.sees(`sos-${sos}`, SHOWS_MS))) return [`the ${sos} SOS`];
  if (sos) await rider.openTab('HomeTab');
  if (sos && !(await rider.sees('at-hand-sos', SHOWS_MS))) return ['the way back to the SOS'];
  const missed = await look(rider);
  // A rating that was due may have covered the rest.
  return missed.length > 0 ? look(rider) : missed;
}

async function look(rider: Seeker): Promise<string[]> {
  const underWay = async () => (await rider.turn('underWay')) as UnderWay;
  const missed: string[] = [];

  /** Whether one of these test ids shows, now or in a moment. */
  async function finds(...testIds: string[]) {
    for (let waited = 0; ; waited += ROUND_MS) {
      const shown = await rider.shown();
      if (testIds.some(id => shown.includes(id))) return true;
      if (waited >= SHOWS_MS) return false;
      // Lets time pass, be it faked or not.
      await rider.sees('nothing of that kind', ROUND_MS);
    }
  }

  async function callOffSearch() {
    // The search has no tabs below it, so a rider who stands there stays.
    if (!(await rider.sees('cancel-search', ANSWER_MS))) await rider.openTab('HomeTab');
    const isShown = await rider.sees('cancel-search', SHOWS_MS);
    // The search may end by itself before the press.
    if (isShown) await rider.press('cancel-search').catch(() => {});
    for (let waited = 0; (await underWay()).isAsking; waited += ROUND_MS) {
      if (!isShown) return missed.push('the search for a driver');
      if (waited >= SHOWS_MS) return missed.push('a way to call the search off');
      await rider.sees('nothing of that kind', ROUND_MS);
    }
  }

  if ((await underWay()).isAsking) await callOffSearch();
  // A driver may have been found meanwhile.
  const { rides, isTravelling } = await underWay();
  if (rides.length === 0 && !isTravelling) return missed;
  await rider.openTab('HomeTab');
  // The trips tab shows one ride. Home has a pill for each.
  for (const id of rides) if (!(await finds(`pill-of-${id}`))) missed.push(`the ride ${id}`);
  const isTransitHome = (await rider.shown()).includes('transit_home_place');
  // The transit home leads to the ride alone. The journey's ticket leads to the journey.
  if (!isTravelling || (rides.length > 0 && isTransitHome)) return missed;
  if (rides.length === 0 && (await rider.sees('tab-LiveTab'))) {
    await rider.openTab('LiveTab');
    if (await finds(...JOURNEY)) return missed;
    // During an SOS, a ride that is over stays there.
    await rider.openTab('HomeTab');
  }
  if (!(await finds(...JOURNEY_ON_HOME))) missed.push('the journey');
  return missed;
}
