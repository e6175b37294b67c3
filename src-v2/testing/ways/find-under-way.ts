import type { Rider } from './way';

/** What the first screens have to lead to. The mock backend knows it. */
type UnderWay = ReturnType<typeof import('@/devtools/unbalanced').underWay>;

const SHOWS_MS = 20_000;
const ANSWER_MS = 5000;
const ROUND_MS = 500;

const RIDES_ON_HOME = /^(active-ride-pill|schedule_ride_card_press_)/;
const JOURNEY_ON_HOME = /^(live-journey-pill|drusk_live_tracking_card)$/;
const JOURNEY = /^(live-journey-overview|bus-tracking)$/;

/** A rider who gets to a tab from wherever they are. */
export interface Seeker extends Rider {
  openTab(tab: 'HomeTab' | 'LiveTab'): Promise<unknown>;
}

/**
 * Looks for all that is under way, as a rider does who has just opened the app, and calls a search for a driver off. Tells
 * what they don't find.
 */
export async function missedUnderWay(rider: Seeker): Promise<string[]> {
  // It lies over all else, and only until the rider leaves it.
  const { sos } = (await rider.turn('underWay')) as UnderWay;
  if (sos && !(await rider.sees(`sos-${sos}`, SHOWS_MS))) return [`the ${sos} SOS`];
  const missed = await look(rider);
  // A rating that was due may have covered the rest.
  return missed.length > 0 ? look(rider) : missed;
}

async function look(rider: Seeker): Promise<string[]> {
  const underWay = async () => (await rider.turn('underWay')) as UnderWay;
  const missed: string[] = [];

  /** How many test ids of this kind show, once there are enough or nothing more can be expected. */
  async function count(kind: RegExp, enough: number) {
    for (let waited = 0; ; waited += ROUND_MS) {
      const found = (await rider.shown()).filter(id => kind.test(id)).length;
      if (found >= enough || waited >= SHOWS_MS) return found;
      // Lets time pass, be it faked or not.
      await rider.sees('nothing of that kind', ROUND_MS);
    }
  }

  async function callOffSearch() {
    // The search has no tabs below it, so a rider who stands there stays.
    if (!(await rider.sees('cancel-search', ANSWER_MS))) await rider.openTab('HomeTab');
    const isShown = await rider.sees('cancel-search', SHOWS_MS);
    if (isShown) await rider.press('cancel-search');
    for (let waited = 0; (await underWay()).isAsking; waited += ROUND_MS) {
      if (!isShown) return missed.push('the search for a driver');
      if (waited >= SHOWS_MS) return missed.push('a way to call the search off');
      await rider.sees('nothing of that kind', ROUND_MS);
    }
  }

  if ((await underWay()).isAsking) await callOffSearch();
  // A driver may have been found meanwhile.
  const { rides, isTravelling } = await underWay();
  if (rides === 0 && !isTravelling) return missed;
  await rider.openTab('HomeTab');
  const hasTripsTab = await rider.sees('tab-LiveTab');
  const isTransitHome = (await rider.shown()).includes('transit_home_place');
  const onHome = await count(RIDES_ON_HOME, rides);
  const isJourneyOnHome =
    isTravelling && (!hasTripsTab || rides > 0) && (await count(JOURNEY_ON_HOME, 1)) > 0;
  if (hasTripsTab) await rider.openTab('LiveTab');
  const inTab = hasTripsTab && rides > onHome ? await count(/^ride-screen$/, 1) : 0;
  if (onHome + inTab < rides) missed.push(`${rides - onHome - inTab} of ${rides} rides`);
  // The transit home leads to the ride alone. The journey's ticket leads to the journey.
  const isLedByTicket = rides > 0 && isTransitHome;
  if (isTravelling && !isLedByTicket && !isJourneyOnHome && !(hasTripsTab && (await count(JOURNEY, 1)) > 0))
    missed.push('the journey');
  return missed;
}
