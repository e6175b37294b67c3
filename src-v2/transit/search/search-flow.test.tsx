/*
 * Types and presses in the rendered searches against a fake backend, then checks the session, the
 * toasts and the parameters given to the journey details. A few tests call the place resolver or a
 * hook directly instead. Opening the journey details is mocked, so its recorded calls tell which
 * journeys were started. The shared setup puts the rider at MG Road in Bangalore, and tests that
 * need another position set it themselves. Waits are explicit, because both the arrival of places
 * and the handling of a press take time.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import * as navigation from '@/app/routes/navigate';
import { sessionActions } from '@/app/session/session-slice';
import { setJsonItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { backend, refusal } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { BusOtpFailedSearch } from '../bus-boarding/code/sheets/BusOtpFailedSearch';
import { mapLocationToSearchResultItem, routeResult } from '../network/search/result-items';
import { SingleModeSearch } from '../single-tickets/search/SingleModeSearch';
import { PlanRideScreen } from './plan-ride/PlanRideScreen';
import { resolveServedPlace } from './press-result';
import { UniversalSearchFlow } from './universal/UniversalSearchFlow';
import { useRoutesServedToday } from './use-routes-served-today';

jest.mock('@/app/routes/go-to-journey-details');
// Replaces one hook and keeps the rest of the library real, so that the searches count as focused
// wherever they are rendered.
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));

/**
 * The parameters of each journey opened since the mock was last cleared, oldest first.
 */
const opened = () => jest.mocked(goToJourneyDetails).mock.calls.map(([params]) => params);
const session = () => store.getState().session;
/**
 * The first test relies on the metro station with the code MGR being the nearest one to this
 * point.
 */
const AT_MG_ROAD = { lat: 12.9756, lng: 77.6066, title: 'MG Road', serviceable: true };

/**
 * Types into one field and presses the row that the pattern matches. The last wait gives the place
 * lookup and the journey time to finish before the next step or check.
 */
async function choose(field: 'source' | 'destination', text: string, subtitle: RegExp) {
  await rider.type(`plan_ride_${field}`, text);
  // For a moment after the places have come, a press counts for the row that they have moved.
  await pass(1500);
  await rider.press(subtitle);
  await pass(2000);
}

beforeEach(async () => {
  // Keeps `opened` to the journeys of the test at hand.
  jest.mocked(goToJourneyDetails).mockClear();
  await startStory('transit');
  dispatch(sessionActions.setOperatingCity('bangalore'));
  dispatch(sessionActions.setCurrentLocation(AT_MG_ROAD));
  dispatch(sessionActions.setSearchedSource(AT_MG_ROAD));
});

// Six choices make three journeys. The first starts at the nearest metro station, the second at
// the picked Trinity. Going to Trinity from Trinity gives a toast and no journey. Koramangala is a
// place and not a station, so the last ride carries it as `boardingPlace`.
test('a station is ridden to from the nearest of its kind, or from the picked one', async () => {
  renderInApp(<PlanRideScreen />);
  await choose('destination', 'whitefield', /^Whitefield Metro Station/);
  await choose('source', 'trinity', /^Trinity Metro Station/);
  await choose('destination', 'whitefield', /^Whitefield Metro Station/);
  await choose('destination', 'trinity', /^Trinity Metro Station/);
  await choose('source', 'koramangala', /^Koramangala, Bangalore/);
  await choose('destination', 'whitefield', /^Whitefield Metro Station/);
  expect(opened()).toMatchObject([
    { originStop: { code: 'MGR' }, vehicleType: 'METRO', fromUniversalSearch: true },
    { originStop: { name: 'Trinity' }, destinationStop: { name: 'Whitefield' } },
    { boardingPlace: { title: 'Koramangala' }, destinationStop: { name: 'Whitefield' } },
  ]);
  // Whoever boards at the picked station has no separate place to start from, so `boardingPlace`
  // is undefined there.
  expect(opened()[1]).not.toHaveProperty('boardingPlace.title');
  expect(toasts()).toEqual(['AlreadyAtThatStop']);
});

test('a bus stop is travelled to; among bus stops alone, it shows the buses that leave from it', async () => {
  const navigate = jest.spyOn(navigation, 'navigate');
  renderInApp(<PlanRideScreen />);
  await choose('destination', 'general hospital', /^General Hospital/);
  // No origin or destination stop is passed for a bus stop; both ends of the journey are read from
  // the session.
  expect(opened()).toEqual([{ fromUniversalSearch: true }]);
  expect([session().searchedSource?.title, session().searchedStops[0]?.title]).toEqual([
    'MG Road',
    'General Hospital',
  ]);

  // The text is still in the field, so the filter alone changes what a press on the same stop
  // does.
  await rider.press('plan_ride_filter_bus-stops');
  await rider.press(/^General Hospital/);
  await pass(2000);
  // Still the one journey from before: the second press went to the bus tracking.
  expect(opened()).toHaveLength(1);
  expect(navigate).toHaveBeenLastCalledWith(
    'busTracking',
    expect.objectContaining({ sourceStop: expect.objectContaining({ name: 'General Hospital' }) }),
  );
});

test('a place that comes late doesn’t take the press that was meant for the row it has moved', async () => {
  // Stops come from the loaded data at once and places three seconds later, so a stop holds the
  // first row until a place moves it down.
  backend.delay('POST /maps/autoComplete', 3000);
  renderInApp(<PlanRideScreen />);
  await rider.type('plan_ride_destination', 'koramangala');
  // Looked up anew on each call, because the row at this position changes during the test.
  const first = () => screen.getByTestId('plan_ride_result_0');
  const stop = first().props.accessibilityLabel;
  await eventually(() => expect(first().props.accessibilityLabel).not.toBe(stop));
  const place = first().props.accessibilityLabel;
  // The finger goes down right after the place has taken the row, and that moment counts, even
  // though the press ends 600 ms later.
  fireEvent(first(), 'pressIn');
  await pass(600);
  fireEvent.press(first());
  await pass(2000);
  // A label holds more than the title, so the title is looked for inside it.
  expect(stop).toContain(session().searchedStops[0]?.title);
  expect(place).not.toContain(stop);

  fireEvent(first(), 'pressIn');
  fireEvent.press(first());
  await pass(2000);
  // 'RECENTS' is the tag that a resolved place gets, so this press reached the place and not the
  // stop.
  expect(session().searchedStops[0]).toMatchObject({ tag: 'RECENTS' });
  expect(opened()).toHaveLength(2);
});

test('a place that didn’t load opens nothing; pressed again, it is travelled to from the picked stop', async () => {
  renderInApp(<PlanRideScreen />);
  await choose('source', 'trinity', /^Trinity Metro Station/);
  // The refusal makes the place lookup throw, which is told as 'PlaceNotLoaded' and not as a place
  // that isn't served.
  backend.answer('POST /serviceability/destination', refusal(400));
  await choose('destination', 'koramangala', /^Koramangala, Bangalore/);
  expect([opened(), toasts()]).toEqual([[], ['PlaceNotLoaded']]);

  backend.answer('POST /serviceability/destination');
  await choose('destination', 'koramangala', /^Koramangala, Bangalore/);
  // Trinity is a metro station, but the destination is a plain place, so no ride between stations
  // is passed and Trinity goes into the session as the source.
  expect(opened()).toEqual([{ fromUniversalSearch: true }]);
  expect([session().searchedSource?.title, session().searchedStops[0]?.title]).toEqual([
    'Trinity',
    'Koramangala',
  ]);
});

test('a rider who has moved on since the search was opened travels from where they are', async () => {
  renderInApp(<PlanRideScreen />);
  // The position changes after the screen is drawn and nothing has been picked, so both the source
  // field and the journey have to follow the session.
  const atHebbal = { ...AT_MG_ROAD, lat: 13.0358, lng: 77.597, title: 'Hebbal' };
  act(() => void dispatch(sessionActions.setCurrentLocation(atHebbal)));
  expect(screen.getByTestId('plan_ride_source')).toHaveDisplayValue('Hebbal');
  await choose('destination', 'koramangala', /^Koramangala, Bangalore/);
  expect(session().searchedSource?.title).toBe('Hebbal');
});

test('a pasted point is travelled to itself, not to the address nearby', async () => {
  // The id leads to an address with a position of its own, while the listed latitude and longitude
  // must come back unchanged.
  const location = { title: 'Here', placeId: 'mock_place_koramangala', lat: 12.936, lng: 77.625 };
  const pressed = mapLocationToSearchResultItem(location);
  expect(await settled(resolveServedPlace(pressed, 'destination'))).toMatchObject({
    lat: 12.936,
    lng: 77.625,
  });
});

test('a pasted maps link is travelled to, from a pasted point, and another link is said to be unreadable', async () => {
  renderInApp(<PlanRideScreen />);
  await rider.type('plan_ride_destination', 'https://example.com/menu');
  await eventually(() => screen.getByText('This link can’t be read'));
  // Bare coordinates are searched like text; the row is named after the area, yet the session
  // keeps the exact point.
  await choose('source', '12.9352, 77.6245', /^Koramangala/);
  // The link holds two positions. The one after !3d and !4d, 12.9763 and 77.5929, wins over the
  // pair after the @, and the plus sign in the name is read as a space.
  await choose(
    'destination',
    'https://www.google.com/maps/place/My+café/@12.9,77.5,17z!3d12.9763!4d77.5929',
    /^My café/,
  );
  expect([session().searchedSource, session().searchedStops[0]]).toMatchObject([
    { lat: 12.9352, lng: 77.6245 },
    { lat: 12.9763, lng: 77.5929, title: 'My café' },
  ]);
});

/**
 * Each entry gives the element to render and the test id of its input, so that one test covers all
 * four searches.
 */
const searches = {
  'for any ride': { field: 'plan_ride_destination', search: <PlanRideScreen /> },
  'in the home sheet': { field: 'universal-search-input', search: <UniversalSearchFlow /> },
  'for a bus': { field: 'plan_ride_destination', search: <SingleModeSearch bookingType="Bus" /> },
  'beside the bus code': {
    field: 'bus-otp-search-field',
    search: (
      <BusOtpFailedSearch
        hasFailed={false}
        initialText=""
        onChangeText={() => {}}
        onRecentSearchPress={() => {}}
        onClose={() => {}}
      />
    ),
  },
};
test.each(Object.entries(searches))(
  'the search %s tells of a line whether its last bus has left today, not when it was last chosen',
  async (_, { field, search }) => {
    const line = { code: '335E-UP', shortName: '335E', longName: 'Majestic To Kadugodi', vehicleType: 'BUS' };
    const chosenLately = { ...routeResult(line, 1, new Set()), frequency: 1, lastUsed: 1 };
    setJsonItem('PUBLIC_TRANSPORT_RECENT_SEARCHES_V3', { bangalore: [chosenLately] });
    // Today's answer lists `335E-UP` alone. The stored line therefore shows no note, while the
    // 335E from Kadugodi, found by typing, is missing from the answer and is marked as finished.
    backend.answer('GET /frfs/activeRoutes', [{ routeId: line.code, lastScheduleTime: '23:59' }]);
    renderInApp(search);
    await eventually(() => screen.getByLabelText(/^335E, Majestic/));
    await rider.type(field, '335E');
    await eventually(() => screen.getByLabelText(/^335E, No more buses today, Kadugodi/));
  },
);

test('without a position, the rider sets on the map where to begin', async () => {
  // Each of these could serve as a starting point, so all three must be empty before the rider is
  // asked for one.
  act(() => {
    dispatch(sessionActions.setCurrentLocationCoords({}));
    dispatch(sessionActions.setCurrentLocation(null));
    dispatch(sessionActions.setSearchedSource(null));
  });
  renderInApp(<PlanRideScreen />);
  await choose('destination', 'whitefield', /^Whitefield Metro Station/);
  expect(opened()).toEqual([]);
  expect(session()).toMatchObject({ bottomSheetStage: 'ConfirmPickup', isPickup: true });
});

test('routes drop out after their last departure, also past midnight', async () => {
  jest.setSystemTime(new Date('2026-03-19T23:58:00+05:30'));
  // '24:30' means half past midnight at the end of the same service day. '7' can't be read as a
  // time, and its route appears in none of the expected lists.
  const times = { early: '18:00', late: '23:59', night: '24:30', garbled: '7' };
  const routes = Object.entries(times).map(([routeId, lastScheduleTime]) => ({ routeId, lastScheduleTime }));
  backend.answer('GET /frfs/activeRoutes', routes);
  const { result } = renderHookInApp(() => useRoutesServedToday(true, 'BUS'));
  const served = () => [...(result.current.activeRouteIds ?? [])];
  await eventually(() => expect(served()).toEqual(['late', 'night']));
  // Takes the clock from 23:58 to just past 23:59, so `late` drops out and `night` stays.
  await pass(62_000);
  expect(served()).toEqual(['night']);
  // The phone sleeps, and its timers with it.
  jest.setSystemTime(Date.now() + 31 * 60_000);
  // Setting the clock runs no timers, so a little time has to pass before the hook can notice the
  // jump beyond 00:30.
  await pass(1000);
  expect(served()).toEqual([]);
  // At about half past four the next service day has begun, and the routes with a readable time
  // are back.
  await pass(4 * 3_600_000);
  expect(served()).toEqual(['early', 'late', 'night']);
});
