/*
 * Checks that the phone travels with the car of a running ride and stays there when another search
 * begins. It opens a story, moves the mock clock and compares the phone's position with the
 * driver's.
 */
import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { standInPosition } from '@/places/location/mock-position';
import { freshApp } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { openStory } from '../../stories/open-story';
import { allStories } from '../feature-table';
import { mockBaseQuery } from '../mock-base-query';
import { mockClock } from '../mock-clock';
import { mockTrip } from '../ride/mock-trip';
import { scenarioEngine } from '../scenario-engine';

test('the phone of who sits in a ride stays in its car, in their own city, while they search for another', async () => {
  freshApp();
  await settled(openStory('ride-two-stops', 'pallenRombu'));
  const { pickup } = mockTrip.get();
  const url = `/ride/${scenarioEngine.getState().rideId}/driver/location`;
  // A minute on, the car has left the pickup. Asking for its location is what takes the phone
  // along.
  mockClock.advance(60_000);
  const answer = await settled(Promise.resolve(mockBaseQuery({ method: 'POST', url })));
  const { lat, lon } = Reflect.get(answer, 'data') as LatLong;
  expect(standInPosition()).toEqual({ lat, lon });
  // The phone follows only when the car is over 400 metres away, so this distance shows that it
  // really moved.
  expect(distanceMetres(pickup, { lat, lon })).toBeGreaterThan(400);
  expect(distanceMetres(pickup, { lat, lon })).toBeLessThan(10_000);

  allStories.get('no-drivers')?.prepare?.();
  scenarioEngine.setState('SEARCHING');
  // The new search must not send the phone back to the pickup.
  expect(standInPosition()).toEqual({ lat, lon });
});
