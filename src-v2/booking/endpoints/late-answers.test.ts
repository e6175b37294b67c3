/*
 * Checks that answers about one booking count in the order of asking, not of arrival. The backend
 * is held, so the test picks which request is answered when.
 */
import { bookedTrip } from '@/api/samples/bookings';
import { dispatch, store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { selectBookingDetailsWithId } from '../store/booking-selectors';
import { bookingApi } from './booking-endpoints';

test('an answer that was asked for earlier and comes later takes nothing back', async () => {
  freshApp();
  const asked = backend.hold('POST /rideBooking/:id');
  const ask = () => dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookedTrip.id));
  void ask();
  void ask();
  await pass(100);
  asked[1]?.answer({ ...bookedTrip, status: 'COMPLETED' });
  await pass(100);
  // The first request answers last and must not bring TRIP_ASSIGNED back.
  asked[0]?.answer({ ...bookedTrip, status: 'TRIP_ASSIGNED' });
  await pass(100);
  expect(selectBookingDetailsWithId(store.getState(), bookedTrip.id)?.status).toBe('COMPLETED');

  // A request made after both is the newest, so its answer has to get through.
  void ask();
  await pass(100);
  asked[2]?.answer({ ...bookedTrip, status: 'CANCELLED' });
  await pass(100);
  expect(selectBookingDetailsWithId(store.getState(), bookedTrip.id)?.status).toBe('CANCELLED');
});
