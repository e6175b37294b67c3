import { store } from '@/app/store/store';
import { signedInRider } from '@/testing/fresh-app';
import {
  getRiderPreferenceForLocation,
  incrementPreferenceRideCountByPickup,
  rememberPickup,
} from './rider-preferences';

const source = { lat: 12.9754, lon: 77.6066 };
const north = (metres: number) => ({ ...source, lat: source.lat + metres / 111_200 });
const place = ({ lat, lon }: typeof source) => ({ lat, lng: lon });
const usual = () => getRiderPreferenceForLocation(store.getState(), source);

test('a pickup moved 20 metres or more becomes the usual one, and counts the rides that begin there', async () => {
  await signedInRider();
  rememberPickup(place(source), place(north(15)));
  expect(usual()).toBeUndefined();

  rememberPickup(place(source), place(north(60)));
  const id = usual()?.id;
  for (const metres of [60, 65, 0]) incrementPreferenceRideCountByPickup(north(metres));
  expect(usual()?.rideCount).toBe(2);

  rememberPickup(place(source), place(north(90)));
  expect(usual()).toMatchObject({ id, pickupLat: north(90).lat, rideCount: 0 });
});
