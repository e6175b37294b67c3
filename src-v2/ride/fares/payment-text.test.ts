/*
 * Checks that the request to pay by cash or UPI goes away once the ride's end lies more than an
 * hour back, first in paymentTextOf itself and then on the rendered screen.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { detailsTexts } from '../shared/details/details-texts';
import { paymentTextOf } from './payment-text';

test('whoever opens the app long after a ride isn’t asked for its cash again', () => {
  const endedAgo = (minutes: number) => {
    const rideEndTime = new Date(Date.now() - minutes * 60_000).toISOString();
    const booking = { ...bookedTrip, status: 'COMPLETED', paymentInstrument: undefined, rideEndTime };
    return paymentTextOf(booking as unknown as BookingAPIEntity);
  };
  // Five minutes are within the limit of 3,600,000 ms, 720 minutes are far beyond it.
  expect([endedAgo(5), endedAgo(720)]).toEqual([detailsTexts.PayviacashorUPI, undefined]);
});

test('nor whoever leaves the ride on the screen', async () => {
  await startStory('rate-ride');
  await renderApp();
  expect(await rider.sees(/^Pay by cash or UPI$/, 10_000)).toBe(true);
  await rider.turn('advanceClock', 2 * 3_600_000);
  // The text is worked out anew each second, so the moved clock shows after a moment.
  await pass(2000);
  expect(await rider.sees(/^Pay by cash or UPI$/)).toBe(false);
});
