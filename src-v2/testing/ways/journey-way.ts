/*
 * Goes on from the transit search to a planned journey and changes its legs one after the other:
 * vehicle, walk, station, class, via and bus. Each step opens a sheet if need be, chooses and
 * confirms, and its sign is the new text of the leg. The steps build on each other, except where
 * `planning` puts another journey in place for the changes that follow.
 */
import { transitSearchWay } from './transit-search-way';
import type { Rider, Sign, Step, Way } from './way';

type Go = (rider: Rider) => Promise<unknown>;

const pressing = (sign: Sign) => (rider: Rider) => rider.press(sign);

/**
 * Presses one of the options for a ride leg, and opens their sheet first unless it is there.
 */
const rideOption = (testId: string) => async (rider: Rider) => {
  if (!(await rider.sees('ride-options'))) await rider.press('leg-ride-options');
  await rider.press(testId);
};

/**
 * Makes a step of three parts: open the sheet, press the choice, confirm it. `open` is left out
 * when `sheet` shows already, so `sheet` must be a sign that no other open sheet has. For the
 * sedan, `open` is itself a `rideOption`, so the options come first, then the vehicles, then
 * "Sedan" and the confirmation.
 */
const choosing =
  (open: Go, choice: Sign, sheet: Sign = 'leg-choices') =>
  async (rider: Rider) => {
    if (!(await rider.sees(sheet))) await open(rider);
    await rider.press(choice);
    await rider.press('leg-choice-confirm');
  };

/**
 * Moves the destination back by one station, so the leg no longer ends at Whitefield.
 */
async function getOffEarlier(rider: Rider) {
  await rider.press('metro-change-via-button');
  await rider.press('metro-destination-prev');
  await rider.press('metro-stations-confirm');
}

/**
 * The journey is set through the mock before the look, with nothing for the rider to press.
 */
const planning = (from: string, to: string, seen: Sign): Step => ({
  name: `from ${from} to ${to}`,
  before: rider => rider.turn('planJourney', from, to),
  seen,
});

/** Rows that have just moved take a press for those before them, as long as no rider could have read them. */
const havingRead = (go: Go) => async (rider: Rider) => {
  // Serves only as a wait: nothing is expected to show, and the answer isn't used.
  await rider.sees('nothing-else', 600);
  await go(rider);
};

/** From Teravin's search through every change of a leg. */
export const journeyWay: Way = {
  name: 'journey',
  story: transitSearchWay.story,
  steps: [
    ...transitSearchWay.steps,
    {
      name: 'journey by metro',
      before: rider => rider.turn('setSwitch', 'oneRideFlow', false),
      go: havingRead(pressing(/^Whitefield Metro Station$/)),
      seen: /^Metro to Whitefield$/,
    },
    { name: 'auto in place of the walk', go: pressing('leg-take-auto'), seen: /^Auto to / },
    {
      name: 'another vehicle',
      go: choosing(rideOption('ride-change-vehicle'), /^Sedan$/),
      seen: /^Sedan to /,
    },
    { name: 'walk again', go: rideOption('ride-switch-to-walk'), seen: /^Walk to / },
    { name: 'another station', go: getOffEarlier, seen: /^Metro to (?!Whitefield$)/ },
    planning('BNC', 'HEB', /min · Second Class$/),
    {
      name: 'first class',
      go: choosing(pressing('leg-change-class'), /^First Class$/),
      seen: /min · First Class$/,
    },
    {
      name: 'another via',
      // In flow tests the sheet of the classes is still there.
      go: choosing(pressing('leg-change-via'), /^Via Baiyappanahalli$/, /^Choose your route$/),
      seen: /^Baiyappanahalli$/,
    },
    planning('MG Road Metro', 'Koramangala', /^Bus to Koramangala$/),
    { name: 'another bus', go: choosing(pressing('leg-change-bus'), /^V-201 · AC$/), seen: /^V-201$/ },
  ],
};
