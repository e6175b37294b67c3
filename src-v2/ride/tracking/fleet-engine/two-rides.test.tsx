/*
 * Plays a rider with a ride of their own who opens the ride of a friend, and checks whose car
 * Fleet Engine places at each step. Since one trip at a time is subscribed, the subscription has
 * to pass to the friend's ride, then to the rider's new ride when the driver is replaced, and stay
 * there after going back.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { goBack, navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { AIRPORT } from '@/devtools/mock-backend/city/mock-places';
import { driverPositionNow } from '@/devtools/mock-backend/ride/drive';
import { followedBookings, mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip, tripPlace } from '@/devtools/mock-backend/ride/mock-trip';
import { friend } from '@/devtools/mock-backend/safety/mock-friend';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { ifFresh, selectFleetEngineVehicleWithId } from './fleet-engine-slice';

jest.setTimeout(120_000);
afterEach(cleanupAsync);

const NEAR_METRES = 2000;

/** Whose car Fleet Engine places on the map of a ride now. Where it places none, the backend is asked. */
async function carOn(rideId: string) {
  const told = ifFresh(selectFleetEngineVehicleWithId(store.getState(), rideId));
  const { point } = await settled(driverPositionNow(mockBookings.ofRide(rideId)));
  // Also the result for a record that is in the store but has grown too old.
  if (!told) return 'none';
  return distanceMetres({ lat: told.lat, lon: told.lng }, point) < NEAR_METRES ? 'its own' : 'another';
}

test('who follows a friend sees the friend’s car there, also when their own driver changes meanwhile', async () => {
  await startStory('driver-on-the-way');
  mockTrip.update({ form: 'fleetEngine' });
  friend.sharesRide();
  const [friends] = followedBookings.get().list;
  const { bookingId, rideId } = friends?.state ?? {};
  if (!friends || !bookingId || !rideId) throw new Error('The friend shares no ride');
  // `carOn` tells two cars apart only when they are at least `NEAR_METRES` from each other, so the
  // friend's ride gets a pickup elsewhere.
  const trip = { ...friends.trip, pickup: tripPlace('friends-pickup', AIRPORT) };
  followedBookings.set({ list: [{ ...friends, trip }] });
  await renderApp();
  expect(await rider.sees('ride-title', 20_000)).toBe(true);
  await pass(5000);

  const defaultFollower = { bookingId, name: 'Nila Menon', personId: 'nila', mobileNumber: '1' };
  await act(async () => navigate('followRide', { mode: 'RIDE', defaultFollower }));
  expect(await rider.sees('follow-ride', 20_000)).toBe(true);
  await pass(15_000);
  // The rider's own ride comes first, the friend's second. The own id is read anew at each call,
  // because the ride changes with the driver.
  const cars = async () => [await carOn(mockBookings.current().state.rideId ?? ''), await carOn(rideId)];
  expect(await cars()).toEqual(['none', 'its own']);

  const [before] = selectActiveBookingIds(store.getState());
  await act(async () => turn('replaceDriver', true));
  await eventually(() => expect(selectActiveBookingIds(store.getState())).not.toContain(before), 60_000);
  await pass(40_000);
  // The new ride subscribed last and so took over. Events no longer reach the friend's record,
  // which ages past the limit of `ifFresh` during the wait.
  expect(await cars()).toEqual(['its own', 'none']);
  // The backend tells where the friend is.
  expect(await rider.sees('position-age')).toBe(false);

  await act(async () => goBack());
  await pass(40_000);
  // Leaving the friend's ride must not end a subscription that now belongs to another: the
  // clean-up in `followEta` unsubscribes only while `subscribedId` is still its own ride.
  expect((await cars())[0]).toBe('its own');
});
