/*
 * Follows a demo journey from the pop-up at its start to its completion. The traveller moves only
 * when `travelNextStep` is turned, so the steps decide how far the journey gets, and the screen
 * has to keep up. At the end the journey is completed by hand and the status of each leg is
 * compared.
 */
import assert from 'node:assert';
import type { Rider, Way } from './way';

const MOST_STEPS = 6;

/** Lets the demo's traveller go on until the rider sees something. */
export const travelUntil = (sign: RegExp | string) => async (rider: Rider) => {
  // Looks for half a second before each move, so a sign that shows already costs no move. After
  // the sixth move it returns without another look and doesn't throw; the step's own `seen` then
  // decides.
  for (let step = 0; step < MOST_STEPS && !(await rider.sees(sign, 500)); step++)
    await rider.turn('travelNextStep');
};

/**
 * The same sign ends the travelling and is what the step has to show.
 */
const reaching = (name: string, seen: RegExp | string) => ({ name, before: travelUntil(seen), seen });

/** Walk, two metro lines with a tunnel, a bus and a walk. */
export const liveJourneyWay: Way = {
  name: 'live',
  story: 'live-metro',
  steps: [
    { name: 'setting off', seen: 'popup-StartJourney' },
    {
      name: 'walking',
      go: rider => rider.press('start-journey-button'),
      seen: /^Walk \d+ min to Indiranagar$/,
    },
    {
      name: 'on the platform',
      async before(rider) {
        // Has to come before the move, while the traveller is still on the walk that the pop-up
        // began.
        assert(!(await rider.sees('popup-StartJourney', 1000)), 'A dismissed pop-up has come back');
        await rider.turn('travelNextStep');
      },
      seen: /^Wait at Indiranagar for the metro$/,
    },
    reaching('on the first line', /^Get off at Majestic in/),
    reaching('at the exit gate', /^Exit by Gate/),
    reaching('on the bus', /^Get off at .* in .* min\.$/),
    { ...reaching('there', 'complete-journey'), isEnd: true },
  ],
  async atEnd(rider) {
    await rider.press('complete-journey');
    await rider.press('journey-confirm-button');
    assert(await rider.sees('home_where_are_you_going', 10_000));
    // One entry for each leg in order. The metro has two states because the leg runs over two
    // lines.
    assert.deepEqual(await rider.turn('trackingStatuses', 'mock-journey-1'), [
      'Walk: Finished',
      'Metro: Finished, Finished',
      'Walk: Finished',
      'Bus: Finished',
      'Walk: Finished',
    ]);
  },
};
