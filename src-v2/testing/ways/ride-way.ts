/*
 * Takes a rider from the home screen through booking, search and trip to the rating and home
 * again. The rider's presses do the booking and the rating, while in between the mock backend is
 * moved on by its phases and its clock. Other ways borrow these steps: the coupon way takes the
 * first two by position, and the transit home replaces the one named "pickup", so order and name
 * matter.
 */
import type { Rider, Way } from './way';

/**
 * The button differs with the home screen, the rest doesn't. "whitef" is only the start of the
 * name, so the exact "Whitefield" can't match the typed text itself.
 */
const choosePlacesFrom = (homeButton: string) => async (rider: Rider) => {
  if (!(await rider.sees('stop-input-0'))) await rider.press(homeButton);
  await rider.type('stop-input-0', 'whitef');
  await rider.press(/^Whitefield$/);
};

const phase = (name: string) => (rider: Rider) => rider.turn('setPhase', name);

/** From "Where are you going?" to the stars. */
export const rideWay: Way = {
  name: 'ride',
  story: 'home',
  steps: [
    { name: 'pickup', go: choosePlacesFrom('home_where_are_you_going'), seen: 'confirm-pickup' },
    { name: 'fares', go: rider => rider.press('confirm-pickup'), seen: /^Slide to book \w/ },
    {
      name: 'looking for a driver',
      // Set before the slide, so that no driver can answer before the search has been seen.
      before: rider => rider.turn('setNobodyAnswers', true),
      go: rider => rider.slide('slide-to-confirm'),
      seen: 'looking-for-rides',
    },
    {
      name: 'driver on the way',
      async before(rider) {
        await rider.turn('setCalm', true);
        // Drivers have to answer again before the clock moves, or the ten seconds would pass
        // without one.
        await rider.turn('setNobodyAnswers', false);
        await rider.turn('advanceClock', 10_000);
      },
      seen: /Your driver is (on the way|almost there)/,
    },
    { name: 'driver at the pickup', before: phase('DRIVER_ARRIVED'), seen: /Your driver has arrived/ },
    { name: 'on the road', before: phase('RIDE_IN_PROGRESS'), seen: /You’re on your way/ },
    { name: 'rating', before: rider => rider.turn('advanceClock', 180_000), seen: /How was your ride\?/ },
    {
      name: 'home again',
      async go(rider) {
        // The button to send shows once stars are chosen, so a rating that is already given isn't
        // pressed again.
        if (!(await rider.sees('send-rating'))) await rider.press('rating-star-5');
        await rider.press('send-rating');
      },
      seen: 'home_where_are_you_going',
    },
  ],
};

/** The same ride, begun at the home for public transport. */
export const rideFromTransitHome: Way = {
  ...rideWay,
  name: 'transit-home ride',
  story: 'transit',
  steps: rideWay.steps.map(step =>
    step.name === 'pickup' ? { ...step, go: choosePlacesFrom('drusk_service_tile_Auto') } : step,
  ),
};
