import assert from 'node:assert/strict';
import { paidOnce, paying, pressingAny } from './ticket-ways';
import type { Rider, Way } from './way';

/** Only free seats show their number. */
const FREE_SEAT = /^\d[A-D]$/;

const chooseSeat = async (rider: Rider) =>
  (await rider.sees('chosen-seats')) || (await rider.press(FREE_SEAT));

/** From a premium bus's departures to the paid seat. */
export const buySeatWay: Way = {
  name: 'buying a seat',
  story: 'bus-premium',
  steps: [
    { name: 'departures', seen: 'premium-book-button' },
    { name: 'seats', go: pressingAny('premium-book-button'), seen: 'seat-layout' },
    { name: 'a seat', go: chooseSeat, seen: 'chosen-seats' },
    ...paying,
  ],
  atEnd: paidOnce,
};

/**
 * From a ticket by way of other departures back to it. After a failure the rider begins anew at the ticket.
 */
export const moveSeatWay: Way = {
  name: 'moving a seat',
  story: 'premium-ticket',
  steps: [
    { name: 'ticket', seen: 'reschedule-ticket' },
    {
      name: 'moved',
      async go(rider) {
        // The screen asks the rider to wait, and goes on by itself.
        if (await rider.sees('reschedule-loading')) return;
        await pressingAny('reschedule-exit')(rider);
        if (!(await rider.sees('premium-reschedule-footer')))
          await pressingAny('reschedule-ticket', 'premium-book-button')(rider);
        else if (await rider.sees(/^Seats to choose/)) await rider.press(FREE_SEAT);
        else await pressingAny('premium-seat-selection-reschedule')(rider);
      },
      seen: 'reschedule-done',
    },
    { name: 'ticket again', seen: 'tickets-tab' },
  ],
  async atEnd(rider) {
    const [journey] = (await rider.turn('boughtJourneys')) as {
      legs: { tickets: { reschedulesLeft: number } }[];
    }[];
    assert.equal(journey?.legs[0]?.tickets.reschedulesLeft, 1);
  },
};
