/*
 * Plays whole rides against the real store and a test backend, then compares the preference kept
 * for one source with the pickups that were posted. The helpers follow the order of the app: note
 * the pickup, book, clear the search, begin the ride.
 */
import { changeRider } from '@/app/rider/change-rider';
import { clearSearch } from '@/app/session/clear-search';
import { store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import {
  getRiderPreferenceForLocation,
  incrementPreferenceRideCountByPickup,
  rememberPickup,
} from './rider-preferences';

const source = { lat: 12.9754, lon: 77.6066 };
/**
 * A degree of latitude is about 111,200 metres, so 60 metres adds roughly 0.00054 degrees.
 */
const north = (metres: number) => ({ ...source, lat: source.lat + metres / 111_200 });
const place = ({ lat, lon }: typeof source) => ({ lat, lng: lon });

let rides = 0;
/** Searches from `from`, moves the pickup, and takes the ride from there. */
function ride(from: typeof source, pickup: typeof source) {
  const bookingId = `b${++rides}`;
  rememberPickup(place(from), place(pickup));
  const { confirmedPickup } = store.getState().session;
  // There is no confirmed pickup when the rider stayed near the source or near the known pickup,
  // and the booking then carries none.
  if (confirmedPickup) changeRider.bookedFrom({ bookingId, pickup: confirmedPickup });
  // Cleared before the ride begins, so the chosen pickup has to be found through the booking.
  clearSearch();
  incrementPreferenceRideCountByPickup(pickup, bookingId);
}
async function learnt() {
  await pass(100);
  const { pickupLat, rideCount } = getRiderPreferenceForLocation(store.getState(), source) ?? {};
  return [pickupLat, rideCount, ...backend.bodies('POST /riderPreference').map(body => body.pickupLat)];
}

test('the usual pickup is the newest one where a ride has begun, and the backend hears of it then', async () => {
  await signedInRider();
  // 15 metres is below the 20 that count as a move, so nothing is kept or posted.
  ride(source, north(15));
  expect(await learnt()).toEqual([undefined, undefined]);
  const [first, second] = [north(60), north(120)];
  ride(source, first);
  // Only 5 metres from the pickup at 60, so it counts as a second ride there and is not posted
  // again.
  ride(source, north(65));
  expect(await learnt()).toEqual([first.lat, 2, first.lat]);
  // 60 metres from the known pickup, so it takes over and its count starts afresh.
  ride(source, second);
  expect(await learnt()).toEqual([second.lat, 1, first.lat, second.lat]);

  // The rider only looks at the fares from there, and rides from there another time.
  rememberPickup(place(source), place(north(800)));
  clearSearch();
  // Source and pickup are the same point, so no choice is noted, and the kept pickup is 680 metres
  // away, so its count stays at 1.
  ride(north(800), north(800));
  expect(await learnt()).toEqual([second.lat, 1, first.lat, second.lat]);
});
