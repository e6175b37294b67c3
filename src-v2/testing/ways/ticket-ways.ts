import assert from 'node:assert/strict';
import type { Rider, Sign, Step, Way } from './way';

const PAY = 'journey-info-pay-button';
const PAID = 'payment-status-FulfillmentSucceeded';

/** Presses what shows of these: a step that is tried again may be half done. */
const pressingAny =
  (...signs: Sign[]) =>
  async (rider: Rider) => {
    for (const sign of signs) if (await rider.sees(sign)) await rider.press(sign);
  };

const paying: Step[] = [
  { name: 'fare', seen: 'ticket-total' },
  { name: 'payment page', go: pressingAny(PAY, PAY), seen: 'payment_page_pay' },
  { name: 'ways to pay', go: pressingAny('payment_page_pay'), seen: 'stand-in-paid' },
  { name: 'paid', go: pressingAny('stand-in-paid'), seen: PAID },
];

async function paidOnce(rider: Rider) {
  const counted = async (knob: string) => ((await rider.turn(knob)) as unknown[]).length;
  assert.deepEqual([await counted('charges'), await counted('boughtJourneys')], [1, 1]);
}

/** Both go by train, which has the most calls. */
export const oneRideWay: Way = { name: 'one ride', story: 'buy-train', steps: paying, atEnd: paidOnce };
export const journeyTicketWay: Way = {
  name: 'journey tickets',
  story: 'buy-journey',
  steps: paying,
  atEnd: paidOnce,
};
