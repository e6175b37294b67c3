/*
 * Holds the steps that lead from a fare to a finished payment, and the ways that buy train
 * tickets, cancel one or buy a pass. Ways spread the shared steps whole or from a later one on,
 * then add the step that shows what was bought. The end checks read the mock backend through
 * `turn`, so they judge what was booked and not what the screen says.
 */
import assert from 'node:assert/strict';
import type { Rider, Sign, Step, Way } from './way';

const PAY = 'journey-info-pay-button';
const PAID = 'payment-status-FulfillmentSucceeded';

/** Presses what shows of these: a step that is tried again may be half done. */
export const pressingAny =
  (...signs: Sign[]) =>
  async (rider: Rider) => {
    // Each sign is looked for only after the earlier ones were pressed, so one press can bring up
    // the next. A sign given twice is pressed a second time only if it still shows.
    for (const sign of signs) if (await rider.sees(sign)) await rider.press(sign);
  };

/**
 * Other ways cut this list by position: `slice(1)` leaves out the fare, `slice(2)` also the
 * payment page. A step added or moved here shifts those cuts.
 */
export const paying: Step[] = [
  { name: 'fare', seen: 'ticket-total' },
  { name: 'payment page', go: pressingAny(PAY, PAY), seen: 'payment_page_pay' },
  { name: 'ways to pay', go: pressingAny('payment_page_pay'), seen: 'stand-in-paid' },
  { name: 'paid', go: pressingAny('stand-in-paid'), seen: PAID },
];

const ticket: Step = { name: 'ticket', seen: 'show-railway-ticket' };

/**
 * A retry that pays or books again makes a count 2 and fails the check; a payment without its
 * booking gives [1, 0].
 */
export async function paidOnce(rider: Rider) {
  const counted = async (knob: string) => ((await rider.turn(knob)) as unknown[]).length;
  assert.deepEqual([await counted('charges'), await counted('boughtJourneys')], [1, 1]);
}

/** Both go by train, which has the most calls. */
export const oneRideWay: Way = {
  name: 'one ride',
  story: 'buy-train',
  steps: [...paying, ticket],
  atEnd: paidOnce,
};
export const journeyTicketWay: Way = {
  name: 'journey tickets',
  story: 'buy-journey',
  steps: [...paying, ticket],
  atEnd: paidOnce,
};

export const cancelTicketWay: Way = {
  name: 'cancelling a ticket',
  story: 'cancel-ticket',
  steps: [
    { name: 'ticket', seen: 'cancel-ticket' },
    {
      name: 'charges',
      // A cancellation that is being checked already isn't asked for again.
      go: async rider => (await rider.sees('cancel-ticket-checking')) || rider.press('cancel-ticket'),
      seen: 'cancel-ticket-charges',
    },
    { name: 'cancelled', go: pressingAny('confirm-cancel-ticket'), seen: 'ticket-cancelled' },
  ],
  async atEnd(rider) {
    const journeys = (await rider.turn('boughtJourneys')) as { status: string }[];
    // Comparing the whole list also fails when a second journey turns up.
    assert.deepEqual(
      journeys.map(({ status }) => status),
      ['CANCELLED'],
    );
  },
};

export const buyPassWay: Way = {
  name: 'buying a pass',
  story: 'buy-pass',
  steps: [
    { name: 'passes on sale', seen: /^Buy (a|another) pass$/ },
    {
      name: 'start day',
      go: pressingAny('pass-buy-now', 'pass-buy-another', 'pass-confirm'),
      seen: 'pass-confirm-validity',
    },
    { name: 'camera', go: pressingAny('pass-confirm-validity'), seen: 'pass-capture-photo' },
    { name: 'photo', go: pressingAny('pass-capture-photo'), seen: 'pass-confirm-and-pay' },
    {
      name: 'payment page',
      go: pressingAny('pass-confirm-and-pay', 'pass-confirm-and-pay'),
      seen: 'payment_page_pay',
    },
    ...paying.slice(2),
    { name: 'pass', seen: 'pass-qr' },
  ],
  async atEnd(rider) {
    const counted = async (knob: string) => ((await rider.turn(knob)) as unknown[]).length;
    assert.deepEqual([await counted('charges'), await counted('paidPassPeriods')], [1, 1]);
  },
};
