/*
 * Checks whether `checkInterCity` takes a trip to be out of town, which stops it asks the backend
 * about, and what it leaves in the session. The fake backend goes by the latitude of the drop
 * alone, so the numbers in the cases pick the answer: 12 is in town, 21 out of town, and 13 and
 * 10.1 are refused.
 */
import type { LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { checkInterCity } from './check-intercity';

const at = (lat: number): LocationObject => ({ lat, lng: 77 });
/**
 * The city code is what lets two places count as being in the same city.
 */
const served = (lat: number): LocationObject => ({ ...at(lat), serviceabilityCity: 'std:080' });

/** Places beyond this latitude are out of town; those beyond the next belong to it all the same. */
const [TOWN, OUTSKIRTS] = [20, 30];

beforeEach(() => {
  freshApp();
  jest.spyOn(console, 'log').mockImplementation();
  backend.answer('*', ({ body }) => {
    const { lat } = body.mbDropLatLong;
    // A latitude of 31 sets both flags, and the case of the outskirts expects that to count as no
    // intercity trip.
    return lat === 13 || lat === 10.1 ? refusal() : { isInterCity: lat > TOWN, isCrossCity: lat > OUTSKIRTS };
  });
});

// The last column lists the stops asked about, in order. [11, 21] shows that the asking ends at
// the first stop out of town, and the empty list that one stop without a position prevents any
// call.
test.each([
  ['within town', [at(11), at(12)], false, [11, 12]],
  ['out of town at its second stop', [at(11), at(21), at(12)], true, [11, 21]],
  ['to the outskirts', [at(31)], false, [31]],
  ['with a stop that has no position', [at(0), at(21)], false, []],
  ['with a call that fails', [at(13), at(21)], true, [13, 21]],
  ['with a failed call between places of one city', [served(13)], false, [13]],
  ['with a failed call for a short way', [at(10.1)], false, [10.1]],
])('a trip %s', async (_, stops, isInterCity, calls) => {
  dispatch(sessionActions.setFareProductType('INTERCITY'));
  const [there, back] = ['2099-01-01T00:00:00Z', '2099-01-02T00:00:00Z'];
  dispatch(sessionActions.setPickupTime(there));
  dispatch(sessionActions.setDropTime(back));
  expect(await checkInterCity(served(10), stops)).toBe(isInterCity);
  expect(backend.bodies().map(body => body.mbDropLatLong.lat)).toEqual(calls);
  // A trip that stays in town loses its product type and its return time but keeps its pickup
  // time.
  const { fareProductType, pickupTime, dropTime } = store.getState().session;
  expect([fareProductType, pickupTime, dropTime]).toEqual(
    isInterCity ? ['INTERCITY', there, back] : [null, there, null],
  );
});

test('a trip between places of one city doesn’t wait long for the backend’s word', async () => {
  // The answer is held back, so the result has to come without it.
  backend.hold('*');
  expect(await settled(checkInterCity(served(10), [served(11)]))).toBe(false);
});
