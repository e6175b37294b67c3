/*
 * Runs the silent swap hook against prepared backend answers and checks which booking takes the
 * place of the one that lost its driver. The store is first filled with a search, its chosen
 * option and two open rides, as the hook reads from there how the ride was booked. The two cases
 * go through the two ways of finding the next booking: by the estimate, or in the list of active
 * bookings.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { rideOpened } from '@/app/session/ride-opened';
import { tripWishesOf } from '@/app/session/trip-wishes';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { backend } from '@/testing/backend';
import { riderId, signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { searchActions } from '../../search/record/search-slice';
import { useSilentReallocationSwap } from './use-silent-reallocation-swap';

afterEach(cleanupAsync);

const auto = { id: 'estimate-1', tripMode: 'DynamicOffer', serviceTierType: 'AUTO_RICKSHAW' } as PricingItem;
const bookingOf = (id: string, vehicleServiceTierType: string) =>
  ({ ...bookedTrip, id, vehicleServiceTierType }) as BookingAPIEntity;

test.each([
  ['as searched', 'AUTO_RICKSHAW', 'named'],
  ['of another type than searched', 'SUV', 'listed'],
])('the booking of the next driver is found for a ride %s', async (_, tier, next) => {
  await signedInRider();
  const id = riderId();
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [auto] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [auto] }));
  const searchedWith = tripWishesOf(store.getState().session);
  // Opened on this phone like the other ride, so it must stay active and not be taken for the next
  // booking, though it comes first in the list below.
  dispatch(rideOpened('beside', { userToken: id, searchedWith }));
  changeRider.setSearchId('search-1');
  dispatch(rideOpened('first', { userToken: id, searchedWith }));
  dispatch(bookingActions.setBookingData({ id: 'first', payload: bookingOf('first', tier) }));
  dispatch(bookingActions.setIsSilentReallocation({ id: 'first', payload: true }));
  // Both answers are ready in both cases, so the id that ends up active shows which way was taken:
  // an SUV booking doesn't match the chosen auto, which rules the estimate out.
  backend.answer('GET /estimate/:id/results', { bookingIdV2: 'named' });
  backend.answer('GET /rideBooking/list', {
    list: [bookingOf('beside', 'AMBULANCE'), bookingOf('listed', tier)],
  });

  renderHookInApp(() => useSilentReallocationSwap({ bookingId: 'first' }));
  // Less than the 1000 ms between two looks, so the first look can't wait for an interval to pass.
  await pass(500);
  expect(selectActiveBookingIds(store.getState())).toEqual(['beside', next]);
});
