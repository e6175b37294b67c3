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
    { name: 'booked', seen: 'shuttle-ticket-scheduled' },
    {
      name: 'arriving',
      go: rider => rider.turn('moveShuttle', 'near').then(() => {}),
      seen: 'shuttle-ticket-arriving',
    },
    {
      name: 'checked in',
      go: pressingAny('shuttle-ticket-check-in', 'shuttle-check-in-retry', 'shuttle-check-in-confirm'),
      seen: 'shuttle-ticket-checked-in',
    },
    {
      name: 'completed',
      go: rider => rider.turn('moveShuttle', 'atDrop').then(() => {}),
      seen: 'shuttle-ticket-completed',
    },
  ],
  async atEnd(rider) {
    const [journey] = (await rider.turn('boughtJourneys')) as BoughtJourney[];
    assert.equal(journey?.legs[0]?.bookingStatus.contents, 'USED');
  },
};
