import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { detailsTexts } from '../shared/details/details-texts';
import { paymentTextOf } from './payment-text';

test('whoever opens the app long after a ride isn’t asked for its cash again', () => {
  const endedAgo = (minutes: number) => {
    const rideEndTime = new Date(Date.now() - minutes * 60_000).toISOString();
    const booking = { ...bookedTrip, status: 'COMPLETED', paymentInstrument: undefined, rideEndTime };
    return paymentTextOf(booking as unknown as BookingAPIEntity);
  };
  expect([endedAgo(5), endedAgo(720)]).toEqual([detailsTexts.PayviacashorUPI, undefined]);
});
