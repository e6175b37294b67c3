/*
 * Checks the location memory through the real store: actions go in, and selectors or the raw
 * memory are read back. The older stored lists are tested beside it, as they follow similar rules
 * on repeats and length. The helpers build places whose id equals their title or tag, so that
 * expectations can be read as plain names.
 */
import { setToken } from '@/app/rider/auth-slice';
import type { LocationObject } from '@/app/session/places';
import { dispatch, purge, store } from '@/app/store/store';
import { buildSavedPlacesForTimeOfDay } from './favourites';
import { fetchRecents, fetchSaved, setRecentSearches, setSavedLocations } from './legacy-lists';
import {
  selectFavouriteByTag,
  selectFavouriteSavedLocations,
  selectFavourites,
  selectHasSavedPlaces,
  selectLocationMemory,
  selectRecentSearches,
} from './memory-selectors';
import { locationMemoryActions } from './memory-slice';
import { locationToPlaceInput, type PlaceInput, placeKey } from './place-record';
import { type CompletedTrip, endOfTrip, type Routes, usableRoutes } from './trip-routes';

const id = 'rider';
const now = '2026-03-02T10:00:00.000Z';
/**
 * The point is the same by default, so places differ by title or id unless a test moves them.
 */
const place = (title: string, more: Partial<PlaceInput> = {}): PlaceInput => ({
  lat: 12,
  lng: 77,
  title,
  ...more,
});
const searchFor = (found: PlaceInput) =>
  dispatch(locationMemoryActions.recordRecentSearch({ id, payload: { place: found, now } }));
const search = (...titles: string[]) => {
  for (const title of titles) searchFor(place(title, { placeId: title }));
};
/**
 * The tag doubles as the place id: favour('home') and search('home') meet in one record, pid:home.
 */
const saved = (tag: string) => ({ tag, lat: 12, lon: 77, placeId: tag, area: tag });
const favour = (...tags: string[]) =>
  dispatch(locationMemoryActions.syncFavouriteList({ id, payload: { favourites: tags.map(saved), now } }));
const ride = (title: string, completedAt: string, more: Partial<CompletedTrip> = {}): CompletedTrip => ({
  source: place('start'),
  destination: place(title, { placeId: title }),
  ...endOfTrip(completedAt),
  ...more,
});
const memory = () => selectLocationMemory(store.getState());
const recents = () => selectRecentSearches(store.getState()).map(({ title }) => title);
const owners = () =>
  Object.fromEntries(Object.values(memory().records).map(({ title, ownedBy }) => [title, ownedBy]));

// The tests share one store, so it is emptied first. The token comes after that, since the
// selectors read the memory of the signed-in rider.
beforeEach(() => {
  dispatch(purge());
  dispatch(setToken(id));
});

// An id wins over the rest. Without one, the key joins a geohash to the title in simplified form,
// and without a title it is the point rounded to five decimals.
it.each<[LocationObject, string]>([
  [{ placeId: 'abc', lat: 1, lng: 2 }, 'pid:abc'],
  [{ lat: 57.64911, lng: 10.40744, title: 'M.G. Road,  Metro' }, 'gh:u4pruydq:mg road metro'],
  [{ lat: 1, lng: 2.1234567 }, 'll:1.00000,2.12346'],
  [{ title: 'nowhere' }, ''],
])('remembers %j under a name of its own', (location, key) => {
  expect(placeKey(location)).toBe(key);
});

it('keeps ten recent searches, and of the others only what is used otherwise', () => {
  favour('p0');
  dispatch(locationMemoryActions.recordTrips({ id, payload: { trips: [ride('p1', now)], now } }));
  // The second p5 moves to the front without pushing anything out. Then p10, p11 and p12 push out
  // p0, p1 and p2 in turn, of which p2 alone has no other use.
  search('p0', 'p1', 'p2', 'p3', 'p4', 'p5', 'p6', 'p7', 'p8', 'p9', 'p5', 'p10', 'p11', 'p12');
  expect(recents()).toEqual(['p12', 'p11', 'p10', 'p5', 'p9', 'p8', 'p7', 'p6', 'p4', 'p3']);
  expect(owners()).toMatchObject({ p0: 'favourite', p1: 'trip', p3: 'search' });
  expect(owners()).not.toHaveProperty('p2');
});

it('tells places without an id apart by where they are and what they are called', () => {
  search('lake');
  // The third is the first one again and moves forward. The fourth has the same title but lies
  // elsewhere, so it is a place of its own and two entries read "Gate A".
  for (const pinned of [place('Gate A'), place('Gate B'), place('Gate A'), place('Gate A', { lat: 12.1 })]) {
    searchFor(pinned);
    setRecentSearches(pinned);
  }
  expect(recents()).toEqual(['Gate A', 'Gate A', 'Gate B', 'lake']);
  expect(fetchRecents()?.map(({ title }) => title)).toEqual(['Gate A', 'Gate A', 'Gate B']);
});

it('follows the list of favourites', () => {
  // Null means that no list has come yet. After the empty sync below, the same selector gives an
  // empty list instead.
  expect(selectFavouriteSavedLocations(store.getState())).toBeNull();
  expect(selectHasSavedPlaces(store.getState())).toBeUndefined();
  search('home');
  favour('gym', 'Work', 'home');
  searchFor(place('Some street', { placeId: 'home', addressComponents: { street: 'Some street' } }));
  expect(selectRecentSearches(store.getState())[0]?.tag).toEqual({ tag: 'FAVOURITES', name: 'home' });
  // A search for a favourite leaves the address that was saved.
  expect(selectFavouriteSavedLocations(store.getState())).toMatchObject(['home', 'Work', 'gym'].map(saved));
  // The tag is found whatever its case, but the key keeps the id as it was written.
  expect(selectFavouriteByTag(store.getState(), 'work')?.key).toBe('pid:Work');
  favour();
  // The gym and Work had no use but as favourites and are gone; home was searched for as well.
  expect(owners()).toEqual({ home: 'search' });
  expect(selectRecentSearches(store.getState())[0]?.tag).toBe('RECENTS');
  expect(selectFavouriteSavedLocations(store.getState())).toEqual([]);
  expect(selectHasSavedPlaces(store.getState())).toBe(false);
});

// The hours sit on the edges: 5 already counts as work first, and 14 no longer does.
it.each([
  ['a Monday morning', new Date('2026-03-02T05:00+05:30'), ['work', 'home', 'gym']],
  ['a Monday evening', new Date('2026-03-02T14:00+05:30'), ['home', 'work', 'gym']],
  ['a Sunday', new Date('2026-03-01T09:00+05:30'), ['home', 'gym', 'work']],
])('puts first where the rider is likely to go on %s', (_, time, order) => {
  favour('gym', 'home', 'work');
  const shown = buildSavedPlacesForTimeOfDay(selectFavourites(store.getState()), time);
  expect(shown.map(({ facets }) => facets.favourite?.tag)).toEqual(order);
});

it('counts trips by where they ended and when', () => {
  // In UTC the first time is still Sunday at 18:35. Finding it under hour 0 of the working days
  // shows that the city's clock is used.
  const [monday, saturday] = [new Date('2026-03-02T00:05+05:30'), new Date('2026-03-07T18:40+05:30')];
  const trips = [
    ride('work', monday.toISOString()),
    ride('work', saturday.toISOString(), { vehicleVariant: 'SEDAN' }),
    ride('work', monday.toISOString(), { dayTypes: [] }),
    ride('lake', 'never'),
  ];
  dispatch(locationMemoryActions.importRideHistory({ id, payload: { trips, now } }));
  // The second import must change nothing, or the count below would be 6 and not 3.
  dispatch(locationMemoryActions.importRideHistory({ id, payload: { trips, now } }));
  const [stats] = Object.values(memory().routes).flatMap(Object.values);
  expect(stats).toMatchObject({
    trips: 3,
    vehicleVariants: { UNKNOWN: 2, SEDAN: 1 },
    firstAt: monday.toISOString(),
    lastAt: saturday.toISOString(),
  });
  const used = stats?.activity.map((hours: number[]) =>
    [...hours.entries()].filter(([, count]) => count > 0),
  );
  // Three trips but two marks: the ride with no day types adds to the count and leaves the hours
  // alone. The first row holds the Monday, the second the Saturday.
  expect(used).toEqual([[[0, 1]], [[18, 1]]]);
});

it('passes over routes that a damaged copy left behind', () => {
  const good = { trips: 1, lastAt: now, firstAt: now, vehicleVariants: {}, activity: [[], []] };
  const sound = { cell: { 'pid:a': good } } as unknown as Routes;
  // The same object must come back, not an equal one, so that selectors built on the routes keep
  // their cached results.
  expect(usableRoutes(sound)).toBe(sound);
  const damaged = { ...sound, other: { 'pid:b': { trips: 1 } }, last: null } as unknown as Routes;
  expect(usableRoutes(damaged)).toEqual(sound);
});

it('takes old recents in behind the new ones, once', () => {
  // "new" is held already, so the import skips it and puts "old" and "older" behind it. "late"
  // comes after the import was stamped and is ignored.
  search('new');
  const places = ['old', 'new', 'older'].map(title => place(title, { placeId: title }));
  dispatch(locationMemoryActions.importLegacyRecents({ id, payload: { places, now } }));
  dispatch(locationMemoryActions.importLegacyRecents({ id, payload: { places: [place('late')], now } }));
  expect(recents()).toEqual(['new', 'old', 'older']);
});

it('starts again when the edition asks for it, and keeps riders apart', () => {
  search('a');
  // Even an empty sync sets its time, which gives the reset below something to clear.
  favour();
  dispatch(setToken('another'));
  expect(recents()).toEqual([]);
  dispatch(setToken(id));
  dispatch(locationMemoryActions.resetLocationMemory({ id, payload: { key: 'v2' } }));
  expect(memory()).toMatchObject({ records: {}, recentSearchKeys: [], lastResetKey: 'v2' });
  expect(memory().favouritesSyncedAt).toBeUndefined();
});

it('can’t remember a place without a point', () => {
  expect(locationToPlaceInput({ title: 'somewhere', placeId: 'x' })).toBeUndefined();
});

it('keeps ten entries in the older lists, and nothing twice', () => {
  // Entries without an id or a point count as one place, so the second undefined replaces the
  // first. Of the twelve that remain, c and b fall off the end. The one without an id joins as
  // nothing, so ten entries read as nine letters.
  for (const placeId of ['a', 'b', undefined, 'c', 'a', undefined, ...'defghijk'])
    setRecentSearches({ placeId });
  expect(
    fetchRecents()
      ?.map(({ placeId }) => placeId)
      .join(''),
  ).toBe('kjihgfeda');
  const trip = (from: string, to: string) => ({ source: { placeId: from }, destination: { placeId: to } });
  // Here "ed" replaces "cd" for its destination, and "af" replaces "ab" for its start, which
  // leaves two of the four.
  for (const [from, to] of ['ab', 'cd', 'ed', 'af'] as const)
    setSavedLocations(trip(from as string, to as string));
  expect(fetchSaved()).toEqual([trip('a', 'f'), trip('e', 'd')]);
});
