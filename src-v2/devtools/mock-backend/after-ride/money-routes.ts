import { fieldsOf } from '@/api/codec/decoder';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockBookings } from '../ride/mock-bookings';
import type { MockBooking, Settlement } from '../ride/mock-trip';
import { refusesNext } from './refusal-switch';

const settle = ({ trip, state }: MockBooking, changes: Settlement) =>
  mockBookings.changeTrip(state.bookingId, { settlement: { ...trip.settlement, ...changes } });

/**
 * A second tip is charged like the first: it is the app that must not send one. A contribution
 * takes the place of the one before.
 */
function addTip({ params, body }: MockRequest) {
  if (refusesNext.take()) return refused(400, 'PAYMENT_FAILED', 'The card was declined');
  const booking = mockBookings.ofRide(params.rideId);
  const amount = Number(fieldsOf(body.amount).amount);
  if (body.purpose === 'INSURANCE_CONTRIBUTION') {
    settle(booking, { contribution: amount });
    return { result: 'Success' };
  }
  settle(booking, { tips: [...(booking.trip.settlement?.tips ?? []), amount] });
  return { result: 'Success' };
}

function waiveFee({ params }: MockRequest) {
  const booking = mockBookings.find(params.bookingId);
  const waivedOffSuccess = !refusesNext.take() && !!booking.trip.settlement?.cancellationFee;
  if (waivedOffSuccess) {
    settle(booking, { isFeeWaived: true });
    mockBookings.changeTrip(params.bookingId, { owedFee: undefined });
  }
  return { waivedOffSuccess };
}

/** The tips of a booking; of the current one unless another is named. */
export const tipsOf = (bookingId?: string) =>
  (bookingId ? mockBookings.find(bookingId) : mockBookings.current()).trip.settlement?.tips ?? [];

export const moneyRoutes = [
  createRoute('POST', '/payment/:rideId/addTip', addTip),
  createRoute('POST', '/rideBooking/:bookingId/cancellationChargesWaiveOff', waiveFee),
];
