/*
 * Checks the order, the distance texts and the measuring of found places. Most tests call the pure
 * functions directly. The last one goes through findPlaces with a fresh store and a prepared
 * backend answer, since that is where distances are dropped when the rider's point isn't known.
 */
import type { LocationObject } from '@/app/session/places';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { modifyLocationArrayDistance } from './distance-text';
import { findPlaces } from './find-places';
import { getLocationsFromPredictions, prioritise } from './predicted-places';

const place = (placeId: string, title = placeId): LocationObject => ({ placeId, title });

it('puts what the rider knows before the rest, and nothing twice', () => {
  const found = ['a', 'b', 'c', 'd'].map(id => place(id));
  const recents = [place('d'), place('r', 'Cafe by the lake'), place('x', 'Elsewhere')];
  // The space and the capitals check that the text is trimmed and that case doesn't matter. Only r
  // matches by its title, while d moves up because its id is among the recents.
  const shown = prioritise(found, ' CAFE', { savedPlaceIds: new Set(['a', 'c']), recents });
  expect(shown.map(({ placeId, tag }) => [placeId, tag])).toEqual([
    ['r', 'PRIORITIZE_RECENT'],
    ['d', 'PRIORITIZE_RECENT'],
    ['c', 'PRIORITIZE_FAVOURITE'],
    ['a', 'PRIORITIZE_FAVOURITE'],
    ['b', undefined],
  ]);
});

// The format changes at 1 km: 999 m keeps three decimals and 1000 m only one. A distance of 0 is
// treated like none at all.
it.each([
  [999, '0.999 km'],
  [1000, '1.0 km'],
  [2440, '2.4 km'],
  [0, undefined],
  [undefined, undefined],
])('tells a distance of %p m as %p', (distance, text) => {
  const [found] = getLocationsFromPredictions([{ description: 'MG Road, Bengaluru', types: [], distance }]);
  expect(found).toMatchObject({ title: 'MG Road', subtitle: 'Bengaluru', placeId: '' });
  expect(found?.distanceFromCurrentLocation).toBe(text);
});

it('measures only places that have a point', () => {
  const places = [{ title: 'here', lat: 12, lng: 77 }, { title: 'somewhere' }];
  // 0.001 degrees of latitude are about 111 m.
  const measured = modifyLocationArrayDistance(places, { latitude: 12.001, longitude: 77 });
  expect(measured.map(({ distanceFromCurrentLocation }) => distanceFromCurrentLocation)).toEqual([
    '0.111 km',
    undefined,
  ]);
  // Without a point to measure from, even a place with coordinates stays as it is.
  expect(modifyLocationArrayDistance(places)).toEqual(places);
});

it.each([
  [12.97, '2.0 km'],
  // Then the backend measures from the middle of the city.
  [undefined, undefined],
])('tells how far a place is only from a known point: latitude %p', async (lat, text) => {
  freshApp();
  const found = { description: 'MG Road', types: [], distance: 2000 };
  backend.answer('POST /maps/autoComplete', { predictions: [found] });
  // With lat undefined, lng is undefined too, so a row has either a whole point or none.
  const search = { input: 'mg', isPickup: true, lat, lng: lat && 77.6 };
  const [place] = await settled(findPlaces(search, { kind: 'text', query: 'mg' }));
  expect([place?.title, place?.distanceFromCurrentLocation]).toEqual(['MG Road', text]);
});
