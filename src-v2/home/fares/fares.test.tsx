/*
 * Checks the lists of fares, the decoder, the fetching hook and the geometry of the clock. The
 * fetching test renders the hook in the app against a test backend and tells from the recorded
 * requests when it asked. Its steps depend on each other, because what an earlier one left in the
 * cache decides whether a later one sends anything. The other tests call pure functions with small
 * literals.
 */
import { act } from '@testing-library/react-native/pure';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { backend, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { eventually, pass } from '@/testing/time';
import { arcPath, hourHandAngle, hourNumbers, minuteHandAngle } from './clock-face';
import { decodeFareCacheResp } from './fare-cache-endpoint';
import { hourlyRentalsOf, intercityTripsOf } from './fare-items';
import { useFetchFareCache } from './use-fetch-fare-cache';

/**
 * The fare comes before the picture, so a rental with a picture but no fare needs an explicit
 * undefined.
 */
const rental = (rentalDuration: number, minimumFare?: number, rentalImageUrl?: string) => ({
  minimumFare,
  rentalElement: { rentalDistance: 10_000, rentalDuration, rentalImageUrl, rentalPriority: 1 },
});

it('lists the rentals that have a picture and a fare, also one that costs nothing', () => {
  // Just the first one qualifies: its 5400 seconds become 1.5 hours, and its fare of 0 is still a
  // fare. The second lacks a picture, the third a fare.
  const answer = {
    rentalsMininumFareResp: [rental(5400, 0, 'a'), rental(3600, 99), rental(3600, undefined, 'a')],
  };
  expect(hourlyRentalsOf(answer)).toEqual([{ image: 'a', duration: 1.5, fare: 0 }]);
});

it('recommends trips where the backend has no fares for any', () => {
  const rideData = { title: 'Coorg', fullAddress: 'Coorg, India', lat: 1, lon: 2 };
  const recommended = {
    title: 'To Coorg',
    image: 'c',
    description: '',
    fare: 3200,
    buttonImage: '',
    rideData,
  };
  // The backend's one item has a fare but no destination, so it is dropped. That leaves the priced
  // list empty, and the recommendations take its place.
  expect(intercityTripsOf({ interCityMinimumFareResp: [{ minimumFare: 5 }] }, [recommended])).toMatchObject([
    { title: 'To Coorg', fare: 3200, lat: 1, lon: 2 },
  ]);
});

it('one bad rental spoils the answer, no rentals at all don’t', () => {
  const bad = decodeFareCacheResp({ rentalsMininumFareResp: [{}] });
  // Checking ok first narrows the result to a failure, which is what carries a reason.
  expect(!bad.ok && bad.reason).toBe('rentalsMininumFareResp is coming as undefined');
  expect(decodeFareCacheResp({ rentalsMininumFareResp: null }).ok).toBe(true);
});

it('asks for a city’s fares once, and after a failure again from another place', async () => {
  await signedInRider();
  const goTo = (city: string, lat: number) =>
    act(async () => {
      dispatch(sessionActions.setOperatingCity(city));
      dispatch(sessionActions.setCurrentLocation({ lat, lng: 77 }));
    });
  // The cities of all requests so far, in the order they were sent. The list grows through the
  // whole test, so each expectation includes the earlier requests.
  const asked = () =>
    backend.bodies('POST /fetchFareCache').map(body => (body as { currentCity: string }).currentCity);
  // The hook takes this city for an unknown one and skips the query, although the position is
  // known.
  await goTo('default', 12);
  const { result } = renderHookInApp(useFetchFareCache);
  await pass(1000);
  expect(asked()).toEqual([]);

  backend.answer('POST /fetchFareCache', refusal(500));
  // Both latitudes read 12.00000 at the five decimals that the hook compares, so the second counts
  // as the same place and the failed request isn't repeated.
  for (const lat of [12, 12.000001]) {
    await goTo('bangalore', lat);
    await pass(1000);
  }
  expect(asked()).toEqual(['Bangalore']);

  backend.answer('POST /fetchFareCache');
  const journey = [
    ['bangalore', 12.1, 'Mysore'],
    ['bangalore', 12.5, 'Mysore'],
    ['chennai', 13, 'Pondicherry'],
    ['bangalore', 12, 'Mysore'],
  ] as const;
  for (const [city, lat, trip] of journey) {
    await goTo(city, lat);
    await eventually(() =>
      expect(result.current?.interCityMinimumFareResp?.[0]?.destinationItem?.destinationCity).toBe(trip),
    );
  }
  // The move to 12.1 retries Bangalore after its failure. The step to 12.5 and the later return
  // from Chennai are served from the cache, so three requests remain.
  expect(asked()).toEqual(['Bangalore', 'Bangalore', 'Chennai']);
});

it('marks the coming hours on the clock from the full hour on', () => {
  // At 22:40 the hour hand stands at 10 × 30 + 40 × 0.5 = 320 degrees and the minute hand at 40 ×
  // 6 - 90 = 150. The numbers 10, 11, 12 and 1 lie 0, 30, 60 and 90 degrees ahead of the full
  // hour, and the last still counts as marked.
  const time = new Date(2026, 7, 1, 22, 40);
  const marked = hourNumbers(time).flatMap(({ hour, isMarked }) => (isMarked ? hour : []));
  expect([marked, hourHandAngle(time), minuteHandAngle(time)]).toEqual([[1, 10, 11, 12], 320, 150]);
  // Neither the minutes nor the half of the day changes the arc, so 22:40 and 10:00 give the same
  // path.
  expect(arcPath(time)).toBe(arcPath(new Date(2026, 7, 1, 10, 0)));
});
