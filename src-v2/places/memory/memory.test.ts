import { logOut, setToken } from '@/app/rider/auth-slice';
import type { LocationObject } from '@/app/session/places';
import { dispatch, store } from '@/app/store/store';
import { selectLocationMemory, selectRecentSearches, selectTripDestinations } from './memory-selectors';
import { locationMemoryActions } from './memory-slice';
import { locationToPlaceInput, type PlaceInput, placeKey } from './place-record';

const id = 'rider';
const now = '2026-03-02T10:00:00.000Z';
const place = (title: string, more: Partial<PlaceInput> = {}): PlaceInput => ({
  lat: 12,
  lng: 77,
  title,
  ...more,
});
const search = (...titles: string[]) => {
  for (const title of titles) {
    const payload = { place: place(title, { placeId: title }), now };
    dispatch(locationMemoryActions.recordRecentSearch({ id, payload }));
  }
};
const saved = (tag: string) => ({ tag, lat: 12, lon: 77, placeId: tag, area: tag });
const favour = (...tags: string[]) =>
  dispatch(locationMemoryActions.syncFavouriteList({ id, payload: { favourites: tags.map(saved), now } }));
const ride = (title: string, completedAt: string) => ({
  source: place('start'),
  destination: place(title, { placeId: title }),
  completedAt,
});
const memory = () => selectLocationMemory(store.getState());
const recents = () => selectRecentSearches(store.getState()).map(({ title }) => title);

beforeEach(() => {
  dispatch(logOut());
  dispatch(setToken(id));
});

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
  search('p0', 'p1', 'p2', 'p3', 'p4', 'p5', 'p6', 'p7', 'p8', 'p9', 'p5', 'p10', 'p11');
  expect(recents()).toEqual(['p11', 'p10', 'p5', 'p9', 'p8', 'p7', 'p6', 'p4', 'p3', 'p2']);
  expect(Object.keys(memory().records)).toContain('pid:p0');
  expect(Object.keys(memory().records)).not.toContain('pid:p1');
});

it('keeps places apart that have no id', () => {
  for (const title of ['Gate A', 'Gate B']) {
    dispatch(locationMemoryActions.recordRecentSearch({ id, payload: { place: place(title), now } }));
  }
  expect(recents()).toEqual(['Gate B', 'Gate A']);
});

it('follows the list of favourites', () => {
  search('home');
  favour('home', 'gym');
  expect(selectRecentSearches(store.getState())[0]?.tag).toEqual({ tag: 'FAVOURITES', name: 'home' });
  favour();
  expect(Object.keys(memory().records)).toEqual(['pid:home']);
  expect(selectRecentSearches(store.getState())[0]?.tag).toBe('RECENTS');
});

it('counts trips by where they ended and when', () => {
  const [monday, saturday] = [new Date(2026, 2, 2, 0, 5), new Date(2026, 2, 7, 18, 40)];
  const trips = [
    ride('work', monday.toISOString()),
    ride('work', saturday.toISOString()),
    ride('lake', 'never'),
  ];
  dispatch(locationMemoryActions.importRideHistory({ id, payload: { trips, now } }));
  dispatch(locationMemoryActions.importRideHistory({ id, payload: { trips, now } }));
  const [stats] = Object.values(memory().routes).flatMap(Object.values);
  expect(stats).toMatchObject({ trips: 2, vehicleVariants: { UNKNOWN: 2 }, lastAt: saturday.toISOString() });
  expect([stats?.activity[0][0], stats?.activity[1][18]]).toEqual([1, 1]);
  expect(selectTripDestinations(store.getState()).map(({ title }) => title)).toEqual(['work']);
});

it('takes old recents in behind the new ones, once', () => {
  search('new');
  const places = ['old', 'new', 'older'].map(title => place(title, { placeId: title }));
  dispatch(locationMemoryActions.importLegacyRecents({ id, payload: { places, now } }));
  dispatch(locationMemoryActions.importLegacyRecents({ id, payload: { places: [place('late')], now } }));
  expect(recents()).toEqual(['new', 'old', 'older']);
});

it('starts again when the edition asks for it, and keeps riders apart', () => {
  search('a');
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
