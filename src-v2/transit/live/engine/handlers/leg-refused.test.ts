/*
 * Runs the ride handlers against the app's real store with hand-made contexts, and reads the
 * outcome from store and toasts. `book` has the fare selection rejected, so that `bookLegRide`
 * ends in `goOnWithout`; the last test calls `navigateToLookingForRides` directly. Each test
 * starts a story before it touches the store.
 */
import { bookedTrip } from '@/api/samples/bookings';
import { changeRider } from '@/app/rider/change-rider';
import { selectBookingId, selectSearchId } from '@/app/rider/user-selectors';
import { gotoLookingForRides } from '@/app/session/booking-flow-actions';
import { store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { LiveJourneyLeg } from '../../../journey/live-leg';
import type { JourneyHandlerContext } from './handler-context';
import { bookLegRide, navigateToLookingForRides } from './ride-handlers';

function book(errorCode: string, errorMessage?: string) {
  const data = { errorCode, errorMessage };
  const selectPricingId = () => Promise.reject({ status: 400, data });
  // The rider is on leg 0 and books leg 1. As the orders differ, `findRiderOn` gives no position
  // and doesn't ask the phone, so no question about the pickup comes before the request.
  const [currentLeg, leg] = ['0', '1'].map(legOrder => ({ staticInfo: { legOrder } }) as LiveJourneyLeg);
  const context = { actions: { selectPricingId }, currentLeg } as unknown as JourneyHandlerContext;
  return settled(bookLegRide(context, leg as LiveJourneyLeg, 'estimate-1'));
}

test('a rider whose next ride is refused for dues can pay them in the middle of the journey', async () => {
  await startStory('payment-fails');
  await book('INVALID_REQUEST', 'Please clear your dues before booking');
  expect(store.getState().dues.isPromptWanted).toBe(true);
  expect(toasts()).toEqual([]);
});

test('a ride that is still under way, and so in the way of the next, is shown', async () => {
  await startStory('home');
  // `goOnWithout` looks for the ride under way after this refusal; with none found it would call
  // `tellOutcome` instead of `returnToRide`.
  backend.answer('GET /rideBooking/list', { list: [{ ...bookedTrip, status: 'TRIP_ASSIGNED' }] });
  await book('ACTIVE_BOOKING_EXISTS');
  expect(selectBookingId(store.getState())).toBe(bookedTrip.id);
  expect(toasts()).not.toContain('CouldNotBookRide');
});

test('the search of a leg, which may be over by now, doesn’t take the place of the one for another ride', async () => {
  await startStory('home');
  // This id differs from the leg's `of the leg`, and the running search doesn't belong to journey
  // `j`. So the handler leads home before `handOver` and `resumeSearch`.
  changeRider.setSearchId('direct-ride');
  gotoLookingForRides();
  const [origin, destination] = [{ stationName: 'Home' }, { stationName: 'Metro' }];
  const leg = { staticInfo: { legOrder: '0', searchId: 'of the leg', origin, destination } };
  const context = { journeyId: 'j', allLegs: [leg] } as unknown as JourneyHandlerContext;
  await settled(navigateToLookingForRides(context, leg as LiveJourneyLeg));
  expect(selectSearchId(store.getState())).toBe('direct-ride');
});
