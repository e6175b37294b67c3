/*
 * Two ways to book a rental for later, both on top of the steps in `toFares`, which lead from the
 * time to the fares. The first turns the deposit off and goes straight to the ticket. The second
 * passes the summary, the deposit and the payment page, and then asks the mock what it has booked
 * and charged.
 */
import assert from 'node:assert/strict';
import { pressingAny } from './ticket-ways';
import type { Rider, Step, Way } from './way';

const DONE = 'search_intercity_date_picker_done';

/**
 * A picker that is open already isn't opened again. The second look gives it up to five seconds to
 * come, and without one the step goes on to its sign.
 */
async function pickTime(rider: Rider) {
  if (!(await rider.sees(DONE))) await rider.press('rental-time');
  if (await rider.sees(DONE, 5000)) await rider.press(DONE);
}

/**
 * The sign for the time needs two digits on both sides at the end of a text: "09:30" and "09:30
 * AM" match, "9:30" alone doesn't.
 */
const toFares: readonly Step[] = [
  { name: 'time', go: pickTime, seen: /\d\d:\d\d( [AP]M)?$/ },
  { name: 'pickup', go: pressingAny('rentals-continue'), seen: 'confirm-pickup' },
  { name: 'fares', go: pressingAny('confirm-pickup'), seen: /^Slide to book \w/ },
];
const ticket = 'schedule_summary_cancel_booking';

/** A rental that is booked ahead. */
export const rentalWay: Way = {
  name: 'booking ahead',
  story: 'rentals',
  steps: [
    { name: 'no deposit', before: rider => rider.turn('setSwitch', 'deposit', 'none'), seen: 'rental-time' },
    ...toFares,
    // Only some editions show a summary first.
    {
      name: 'ticket',
      go: async rider =>
        (await rider.sees('book-summary')) ? rider.press('book-summary') : rider.slide('slide-to-confirm'),
      seen: ticket,
    },
  ],
};

/** A rental for later with a deposit: it has every call from the confirmation to the ticket. */
export const depositWay: Way = {
  name: 'deposit',
  story: 'deposit',
  steps: [
    ...toFares,
    { name: 'summary', go: rider => rider.slide('slide-to-confirm'), seen: 'book-summary' },
    { name: 'deposit', go: pressingAny('book-summary'), seen: 'pay-deposit' },
    { name: 'payment page', go: pressingAny('pay-deposit'), seen: 'payment_page_pay' },
    { name: 'ways to pay', go: pressingAny('payment_page_pay'), seen: 'stand-in-paid' },
    { name: 'ticket', go: pressingAny('stand-in-paid'), seen: ticket },
  ],
  async atEnd(rider) {
    const counted = async (knob: string) => ((await rider.turn(knob)) as unknown[]).length;
    // Each knob gives a list, of which only the length counts. A press that books or pays twice
    // makes this [2, 1] or [1, 2].
    assert.deepEqual([await counted('bookedAhead'), await counted('charges')], [1, 1]);
  },
};
