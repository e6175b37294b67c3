/*
 * Checks what learnRides leaves among the active booking ids, with the mock backend in control of
 * the ride list. One test delays an outdated list until the ride has been left, the other books
 * more rides than a list of ten can hold.
 */
import { bookingListApi } from '@/app/endpoints/booking-list';
import { answerOf } from '@/app/http/answer-of';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { resetIds } from '@/app/session/booking-flow-actions';
import { dispatch, store } from '@/app/store/store';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { backend } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { learnRides } from './learn-rides';

const LIST = 'GET /rideBooking/list';

test('a ride that ends while the rider’s rides are asked for isn’t brought back', async () => {
  await startStory('driver-on-the-way');
  await settled(learnRides());
  const { rideBookingListGet } = bookingListApi.endpoints;
  // Fetched while the ride is still active, so that it can serve below as the outdated answer.
  const before = await settled(
    answerOf(dispatch(rideBookingListGet.initiate({ limit: 10, onlyActive: true }))),
  );
  const held = backend.hold(LIST);
  void learnRides();
  await pass(100);
  backend.answer(LIST);
  turn('setPhase', 'RIDER_CANCELLED');
  const ids = selectActiveBookingIds(store.getState());
  // Without a ride here the loop would reset nothing, and the empty list at the end would prove
  // nothing.
  expect(ids).toHaveLength(1);
  for (const id of ids) resetIds(id);
  // Has to come after the reset, since only then could the old list bring the ride back.
  held[0]?.answer(before);
  await pass(2000);
  expect(selectActiveBookingIds(store.getState())).toEqual([]);
});

test('a phone that knows none of a commuter’s rides learns of the one that comes first, booked before ten others', async () => {
  await startStory('home');
  // Starts lie 12 hours apart, from 12 hours ahead at index 0 to 132 at index 10, so ids[0] is
  // both booked first and due first.
  const ids = Array.from({ length: 11 }, (_, day) => {
    const trip = { ...mockTrip.get(), startTime: mockClock.iso((day + 1) * 12 * 3_600_000) };
    return mockBookings.bookForLater(trip).state.bookingId;
  });
  await settled(learnRides());
  expect(selectActiveBookingIds(store.getState())).toContain(ids[0]);
});
