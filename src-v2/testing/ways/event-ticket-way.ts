/*
 * Leads from the catalogue of events through place, tickets and payment to the QR code of a
 * ticket. Each step presses what shows and names the sign that has to follow, and at the end the
 * mock's payments and charges are counted.
 */
import assert from 'node:assert/strict';
import type { Rider, Sign, Way } from './way';

export const PAY_NOW = '901ead7d-af8c-4a17-8e6a-0b0d2c328387';
export const ONE_MORE = '09d3561a-ddcb-4a1c-ae02-c6727282e702';
const PAY = 'choose-payment-method-button';

/**
 * Presses the signs in the order given and passes over one that doesn't show. Naming `PAY` twice
 * thus presses again only if the button is still there after the first press.
 */
const pressing =
  (...signs: Sign[]) =>
  async (rider: Rider) => {
    for (const sign of signs) if (await rider.sees(sign)) await rider.press(sign);
  };

/** The concert lies days ahead, so the way is the same at any hour. */
export const eventTicketWay: Way = {
  name: 'event ticket',
  story: 'events',
  steps: [
    { name: 'catalogue', seen: 'place-concert' },
    { name: 'place', go: pressing('place-concert'), seen: 'book-event-tickets' },
    { name: 'services', go: pressing('book-event-tickets'), seen: 'category-lawn' },
    { name: 'tickets', go: pressing('category-lawn', ONE_MORE), seen: PAY_NOW },
    { name: 'review', go: pressing(PAY_NOW), seen: PAY },
    { name: 'payment page', go: pressing(PAY, PAY), seen: 'payment_page_pay' },
    { name: 'ways to pay', go: pressing('payment_page_pay'), seen: 'stand-in-paid' },
    { name: 'ticket', go: pressing('stand-in-paid'), seen: 'event-qr' },
  ],
  async atEnd(rider) {
    const payments = (await rider.turn('eventPayments')) as string[];
    // Payments that stayed "new" don't count: ["new", "paid"] passes, ["paid", "paid"] fails.
    assert.deepEqual(
      payments.filter(state => state !== 'new'),
      ['paid'],
    );
    assert.equal(((await rider.turn('charges')) as unknown[]).length, 1);
  },
};
