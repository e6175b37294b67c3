/*
 * Walks one shuttle ticket through its states by mixing the rider's presses with turns of the mock
 * world. Each step builds on what the one before left: live data is held back, then allowed, then
 * the shuttle moves near and at last to the drop.
 */
import assert from 'node:assert/strict';
import { pressingAny } from './ticket-ways';
import type { Way } from './way';

interface BoughtJourney {
  legs: { bookingStatus: { contents: string } }[];
}

/** From a booked seat to the end of the ride. */
export const shuttleTicketWay: Way = {
  name: 'riding a shuttle',
  story: 'shuttle-ticket',
  steps: [
    {
      name: 'booked',
      before: rider => rider.turn('setSwitch', 'noLiveData', true),
      // Another ticket may be on top.
      go: async rider => (await rider.sees('shuttle-ticket-scheduled')) || pressingAny(/^SH-1$/)(rider),
      seen: 'shuttle-ticket-scheduled',
    },
    {
      name: 'arriving',
      // These turns are in `before`, which runs once a step, so trying again doesn't repeat them.
      async before(rider) {
        await rider.turn('setSwitch', 'noLiveData', false);
        await rider.turn('moveShuttle', 'near');
      },
      seen: 'shuttle-ticket-arriving',
    },
    {
      name: 'checked in',
      async go(rider) {
        // A try may find the check-in open already, or failed, so it presses what fits.
        if (!(await rider.sees('shuttle-check-in'))) await rider.press('shuttle-ticket-check-in');
        const hasFailed = await rider.sees('shuttle-check-in-retry');
        await rider.press(hasFailed ? 'shuttle-check-in-retry' : 'shuttle-check-in-confirm');
      },
      seen: 'shuttle-ticket-checked-in',
    },
    {
      name: 'completed',
      before: rider => rider.turn('moveShuttle', 'atDrop'),
      seen: 'shuttle-ticket-completed',
    },
  ],
  async atEnd(rider) {
    const [journey] = (await rider.turn('boughtJourneys')) as BoughtJourney[];
    assert.equal(journey?.legs[0]?.bookingStatus.contents, 'USED');
  },
};
