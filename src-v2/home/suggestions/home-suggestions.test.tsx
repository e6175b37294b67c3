/*
 * Renders home's suggestions within their provider and checks which places show, and in what
 * order, as the rider moves or time passes. `ride` seeds past trips into one of two stores, and
 * `standAt` sets both the raw coordinates and the place found there. The history is seeded before
 * the render; the tests then change the place or the clock, or press a suggestion, and read the
 * outcome.
 */
import { act, screen } from '@testing-library/react-native/pure';
import type { ReactNode } from 'react';
import { servedPoint } from '@/api/samples/places';
import { changeRider } from '@/app/rider/change-rider';
import type { LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { locationMemoryActions } from '@/places/memory/memory-slice';
import { endOfTrip } from '@/places/memory/trip-routes';
import { backend } from '@/testing/backend';
import { riderId, signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { FrequentPlacesCard } from '../quick-ride/FrequentPlacesCard';
import { applyRiderPlace } from '../use-where-rider-stands';
import { HomeSuggestions } from './HomeSuggestions';
import { SuggestionsOfHome } from './home-suggestions';

const place = (title: string, lat: number): LocationObject => ({
  title,
  subtitle: 'Bangalore',
  lat,
  lng: 77.6,
  serviceable: true,
  serviceabilityCity: 'std:080',
  addressComponents: { area: title },
});
/**
 * All on one meridian, so latitude alone sets the distances: 0.04 degrees, about 4.4 km, from flat
 * to office, with the gym halfway.
 */
const [flat, office, gym] = [place('Flat', 12.97), place('Office', 12.93), place('Gym', 12.95)];

/**
 * Children join inside the same provider, so that a test can add another card beside the
 * suggestions.
 */
const Suggestions = ({ children }: { children?: ReactNode }) => (
  <SuggestionsOfHome>
    <HomeSuggestions />
    {children}
  </SuggestionsOfHome>
);

/** The phone finds the rider so many metres north of a place. */
const standAt = ({ lat = 0, lng = 0, ...found }: LocationObject, metresOff = 0) =>
  act(async () => {
    // A degree of latitude is about 111,000 metres, so 80 metres add some 0.0007 degrees.
    const latitude = lat + metresOff / 111_000;
    dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: lng } }));
    // The title and address stay those of the place given, while the latitude moves with the
    // rider.
    applyRiderPlace({ location: { ...found, lat: latitude, lng } });
  });

/**
 * Two trips begin at the flat and one at the office, so each start has destinations of its own.
 */
const trips = [
  [flat, office],
  [flat, gym],
  [office, flat],
] as const;

const HOUR_MS = 3_600_000;

/** These trips ended a week ago, at the test's hour or so many hours later. */
function ride(isRemembered: boolean, hoursLater: readonly number[] = []) {
  // Going back exactly seven days keeps the weekday and the hour. An offset of 2 means a trip that
  // ended a week ago, two hours later in the day than now; a missing offset counts as 0.
  const endOf = (index: number) =>
    new Date(Date.now() - 7 * 24 * HOUR_MS + (hoursLater[index] ?? 0) * HOUR_MS).toISOString();
  const suggestions = { flowConfig: { locationMemoryConfig: { enabled: isRemembered, suggestions: true } } };
  setRemoteValue('app_system_config', JSON.stringify({ velkaRombu: { default: suggestions } }));
  // Trips for the location memory are dispatched to its slice; the others go below into the cached
  // list of recent trips. Only one of the two is filled.
  if (isRemembered) {
    const counted = trips.map(([source, destination], index) => ({
      source,
      destination,
      ...endOfTrip(endOf(index)),
    }));
    const now = new Date().toISOString();
    dispatch(locationMemoryActions.recordTrips({ id: riderId(), payload: { trips: counted as never, now } }));
    return;
  }
  // The source is stored as a geohash, while the destination's title serves as `destGeohash`,
  // which is enough to tell the destinations apart.
  const visits = trips.map(([source, destination], index) => ({
    srcGeoHash: encodeGeoHash(source.lat ?? 0, source.lng ?? 0, 8),
    entry: { source, destination, recencyDate: endOf(index), destGeohash: destination.title },
  }));
  changeRider.cacheVisits({ list: 'recentTrips', visits, now: Date.now() });
}

beforeEach(async () => {
  // Has to come before the trips are seeded, because `ride` records them under `riderId()`.
  await signedInRider();
  backend.answer('POST /serviceability/origin', servedPoint);
});

// Runs the same expectations on both stores, so the rider sees no difference between them in these
// cases.
describe.each([
  ['the location memory', true],
  ['the trips that an edition without it keeps', false],
])('the suggestions of %s', (_, isRemembered) => {
  test('are those from where the rider is now, and so is the ride to one of them', async () => {
    ride(isRemembered);
    await standAt(flat);
    renderInApp(<Suggestions />);
    expect(await rider.sees(/^Office$/)).toBe(true);
    await standAt(office);
    // The only trip from the office went to the flat, so the office is no longer suggested once
    // the rider stands there.
    expect(await rider.sees(/^Office$/)).toBe(false);
    await rider.press(/^Flat$/);
    await pass(1000);
    const { searchedSource, searchedStops } = store.getState().session;
    // The ride starts at the office, where the rider stands at the press, and not at the flat,
    // where the suggestions were first drawn.
    expect([searchedSource?.title, searchedStops[0]?.title]).toEqual(['Office', 'Flat']);
  });

  test('stay as they are while the rider takes a few steps', async () => {
    ride(isRemembered);
    await standAt(flat);
    renderInApp(<Suggestions />);
    // Both the title and the coordinates change here, so the suggestions can't depend on an exact
    // match with the start of the trips.
    await standAt({ ...flat, title: 'Next door' }, 80);
    expect(await rider.sees(/^Office$/)).toBe(true);
  });
});

test('with home in sight, another hour brings its own suggestions', async () => {
  // To the office later in the evening, to the gym about now.
  ride(true, [2, 0]);
  await standAt(flat);
  renderInApp(<Suggestions />);
  // Matches come in the order of the rendered tree, so this compares the ranking and not just
  // which places are there.
  const shown = () => screen.getAllByText(/^(Office|Gym)$/).map(({ props }) => props.children);
  // The gym trip ended at this very hour a week ago, the office trip two hours later in the day.
  expect(shown()).toEqual(['Gym', 'Office']);
  // The phone sleeps, and its timers with it.
  jest.setSystemTime(Date.now() + HOUR_MS);
  // Setting the clock fires no timers; only this second lets those that are due run and notice the
  // new hour.
  await pass(1000);
  // Both trips are now about an hour away, the office's ahead and the gym's behind, and the one
  // ahead comes first.
  expect(shown()).toEqual(['Office', 'Gym']);
});

test('the places visited often are others than those above them, though their card comes later', async () => {
  const [mall, lake] = [place('Mall', 12.91), place('Lake', 12.99)];
  const now = Date.now();
  // Each number is how many hours after the present time of day the trip ended a week ago, so mall
  // and lake fit the moment best.
  const ends = [
    [office, 2],
    [gym, 3],
    [mall, 0],
    [lake, 0],
  ] as const;
  const counted = ends.map(([destination, hoursLater]) => ({
    source: flat,
    destination,
    ...endOfTrip(new Date(now - 7 * 24 * HOUR_MS + hoursLater * HOUR_MS).toISOString()),
  }));
  const design = {
    uiConfig: { homeScreenVariants: { recentSearchesV2: 'ferrox' } },
    flowConfig: { locationMemoryConfig: { enabled: true, suggestions: true } },
  };
  setRemoteValue('app_system_config', JSON.stringify({ velkaRombu: { default: design } }));
  const trips = { trips: counted as never, now: new Date(now).toISOString() };
  dispatch(locationMemoryActions.recordTrips({ id: riderId(), payload: trips }));
  // Nobody knows yet where the rider is.
  dispatch(sessionActions.setCurrentLocation(null));
  const { rerender } = renderInApp(<Suggestions />);
  await standAt(flat);
  // A rerender keeps the provider mounted, so the card joins suggestions that are already on show.
  rerender(
    <Suggestions>
      <FrequentPlacesCard />
    </Suggestions>,
  );
  const timesShown = ends.map(([{ title = '' }]) => [title, screen.queryAllByText(title).length]);
  // One appearance each means that no place is in both lists and that none of the four is lost
  // between them.
  expect(timesShown).toEqual(ends.map(([{ title }]) => [title, 1]));
});
