import { store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import {
  incrementPreferenceRideCountByPickup as beginRideAt,
  getRiderPreferenceForLocation,
  rememberPickup,
} from './rider-preferences';

const source = { lat: 12.9754, lon: 77.6066 };
const north = (metres: number) => ({ ...source, lat: source.lat + metres / 111_200 });
const place = ({ lat, lon }: typeof source) => ({ lat, lng: lon });
async function learnt() {
  await pass(100);
  const usual = getRiderPreferenceForLocation(store.getState(), source)?.pickupLat;
  return [usual, ...backend.bodies('POST /riderPreference').map(({ pickupLat }) => pickupLat)];
}

test('a pickup is the usual one once two rides have begun there, and the backend hears of it then', async () => {
  await signedInRider();
  rememberPickup(place(source), place(north(15)));
  beginRideAt(north(15));
  beginRideAt(north(15));

  rememberPickup(place(source), place(north(60)));
  beginRideAt(north(60));
  expect(await learnt()).toEqual([undefined]);
  beginRideAt(north(65));
  expect(await learnt()).toEqual([north(60).lat, north(60).lat]);

  // The rider only looks at the fares from there, or notices their mistake and cancels.
  rememberPickup(place(source), place(north(800)));
  beginRideAt(north(60));
  expect(await learnt()).toEqual([north(60).lat, north(60).lat]);
});
