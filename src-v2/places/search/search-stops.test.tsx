/*
 * Runs the whole search screen against a held backend, to check which stop a place ends up in when
 * the rider does something else before its look-up is answered. Most tests follow one path:
 * `search` sets up the trip and types into the first stop, `pressWhitefield` starts a look-up, and
 * `answer` lets it finish. The outcome is read from the session in the store. Others cover
 * reordering, empty stops, trips to another city and rows that change just before a press.
 */
import { fireEvent, screen } from '@testing-library/react-native/pure';
import { servedPoint } from '@/api/samples/places';
import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { doWithoutFinger, rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { openSlot } from './inputs/use-search-inputs';
import { SearchModalFlow } from './SearchModalFlow';
import { startSearch } from './start/start-search';
import { checkCityAndGoOn } from './steps/next-stage';

/**
 * The places differ in latitude only, which is enough to keep them apart.
 */
const at = (title: string, lat: number): LocationObject => ({
  title,
  lat,
  lng: 77,
  serviceable: true,
  addressComponents: {},
});

const session = () => store.getState().session;
/**
 * A stop that is still empty appears as null, so the expectations show its position too.
 */
const stops = () => session().searchedStops.map(stop => stop?.title ?? null);

/**
 * Filled anew before each test with the place look-ups that wait for an answer.
 */
let lookUps: ReturnType<typeof backend.hold>;
/**
 * Leaves the look-up open: exactly one has been sent, and the test can now change the trip before
 * calling `answer`.
 */
async function pressWhitefield() {
  await rider.press(/^Whitefield$/);
  await pass(100);
  expect(lookUps).toHaveLength(1);
}
/**
 * Answers the first look-up and leaves time for the steps that follow it.
 */
async function answer() {
  lookUps[0]?.answer([{ addressComponents: [], formattedAddress: 'W', location: { lat: 12.97, lon: 77.7 } }]);
  await pass(200);
}

/**
 * The places are the stops only, with null for an empty one. The source is always "Home". Typing
 * "whitef" into the first stop brings up the rows that the tests press.
 */
async function search(...places: (LocationObject | null)[]) {
  dispatch(sessionActions.setSearchedSource(at('Home', 12.9)));
  startSearch({ source: 'test' });
  dispatch(sessionActions.reorderAllSearchedStops(places));
  openSlot(0);
  renderInApp(<SearchModalFlow TripSettings={() => null} TripNotes={() => null} />);
  await rider.type('stop-input-0', 'whitef');
}

beforeEach(() => {
  freshApp();
  backend.answer('POST /serviceability/destination', servedPoint);
  lookUps = backend.hold('POST /maps/getPlaceName');
});

describe('a place that is still being looked up', () => {
  test('goes with its stop when that is removed', async () => {
    await search(null, at('Airport', 13.2));
    await pressWhitefield();
    // The stop goes while its look-up is still under way, so the late answer has no place to go to
    // and mustn't land on the airport.
    await rider.press('remove-stop-0');
    await answer();
    expect([stops(), session().bottomSheetStage]).toEqual([['Airport'], 'Search']);
  });

  test('stays the destination when a stop is added before it', async () => {
    await search(null);
    await pressWhitefield();
    await rider.press('add-stop');
    await answer();
    // The look-up began in row 0, but the new stop has pushed its field to row 1. The answer has
    // to follow the field and not the number.
    expect([stops(), session().bottomSheetStage]).toEqual([[null, 'Whitefield'], 'Search']);
    // With the destination known, the empty stop before it is the next to fill.
    expect(session().selectedStopIndex).toBe(0);
  });

  test('is dropped when the rider types something else in its place', async () => {
    await search(null);
    await pressWhitefield();
    await rider.type('stop-input-0', 'hebb');
    await answer();
    expect([stops(), session().bottomSheetStage]).toEqual([[null], 'Search']);
  });
});

test('what is typed for the destination isn’t taken for the stop that is added before it', async () => {
  await search(null);
  await rider.press('add-stop');
  expect(await rider.sees(/^Whitefield$/)).toBe(false);
});

test('the focus passes a field on its way to the places that are found for another one', async () => {
  await search(null);
  await rider.type('pickup-input', 'whitef');
  await pass(500);
  // A focus event alone, without typing, mustn't turn the pickup's places into places for the
  // stop.
  fireEvent(screen.getByTestId('stop-input-0'), 'focus');
  await pressWhitefield();
  await answer();
  expect([session().searchedSource?.title, stops()]).toEqual(['Whitefield', [null]]);

  await rider.type('pickup-input', 'maj');
  await rider.type('stop-input-0', 'whitef');
  // Typing, unlike a passing focus, does move the search to the other input.
  expect(session()).toMatchObject({ activeInput: 'Destination', selectedStopIndex: 0 });
});

test('stops change places without being dragged', async () => {
  await search(at('Airport', 13.2), at('Market', 12.8), at('Museum', 12.7));
  await doWithoutFinger('drag-stop-2', 'up');
  expect(stops()).toEqual(['Airport', 'Museum', 'Market']);
  await doWithoutFinger('drag-stop-0', 'down');
  expect(stops()).toEqual(['Museum', 'Airport', 'Market']);
  // The last one has no way but up.
  await doWithoutFinger('drag-stop-2');
  expect(stops()).toEqual(['Museum', 'Market', 'Airport']);
});

test('after a stop was set on the map, the next place is the destination', async () => {
  await search(null, null);
  // These three dispatches put the session where setting a stop on the map would leave it, with
  // the second stop still empty.
  dispatch(sessionActions.setIsPickup(false));
  dispatch(sessionActions.updateSelectedSearchedStop(at('Market', 12.8)));
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.ConfirmPickup }));
  await settled(checkCityAndGoOn('drop'));
  expect(session()).toMatchObject({ bottomSheetStage: 'Search', selectedStopIndex: 1 });
});

test('a trip to another city has no stops on its way, however it is put together', async () => {
  backend.answer('POST /serviceability/isInterCity', { isInterCity: true, isCrossCity: false });
  await search(at('Market', 12.8), null);
  // The market already fills the first stop, so the search has to be for the second.
  openSlot(1);
  await rider.type('stop-input-1', 'whitef');
  await pressWhitefield();
  await answer();
  // Both places are kept, but the search doesn't go on. The toast tells the rider why.
  expect([stops(), session().bottomSheetStage]).toEqual([['Market', 'Whitefield'], 'Search']);
  expect(toasts()).toEqual(['IntercityRideDetectedBetweenStops']);
});

test('after one of two new stops is removed, the next place goes into the other one', async () => {
  await search(null, null, at('Airport', 13.2));
  // The remaining empty stop moves from row 1 to row 0, which is why the next line types into that
  // one.
  await rider.press('remove-stop-0');
  await rider.type('stop-input-0', 'whitef');
  await pressWhitefield();
  await answer();
  expect(stops()).toEqual(['Whitefield', 'Airport']);
});

test('a trip goes on without the stop that was left empty, and each of its places can be set on the map', async () => {
  await search(null, at('Airport', 13.2));
  await rider.type('stop-input-0', '');
  openSlot(1);
  await pass(100);
  expect(await rider.sees('set-on-map')).toBe(true);
  await rider.press('searchContinueButton');
  await pass(1000);
  // The empty stop is dropped on continuing, and the airport alone goes on to the pickup.
  expect([stops(), session().bottomSheetStage]).toEqual([['Airport'], 'ConfirmPickup']);
});

test('nobody goes on to a place whose name they have just deleted', async () => {
  await search(at('Airport', 13.2));
  await rider.type('stop-input-0', '');
  // Setting the place on the map remains possible, as that needs no name.
  expect([await rider.sees('searchContinueButton'), await rider.sees('set-on-map')]).toEqual([false, true]);
});

// Directly after the rows change, a press still means the old one. 600 ms later the rider has had
// time to see the new row, and the press means that.
test.each([
  ['the place that stood there', 0, 'Whitefield Park'],
  ['the one that has taken its row', 600, 'White Town'],
])('a press on a row counts for %s %d ms after a late answer', async (_, ms, chosen) => {
  await search(null);
  await rider.sees(/^Whitefield$/, 5000);
  await pass(1000);
  // Held back so that the rows found before are still listed when the answer arrives.
  const late = backend.hold('POST /maps/autoComplete');
  await rider.type('stop-input-0', 'white');
  await pass(3000);
  late[0]?.answer({ predictions: [{ description: 'White Town, Puducherry', placeId: 'town', types: [] }] });
  await pass(ms);
  fireEvent(screen.getByTestId('place-result-0'), 'pressIn');
  await rider.press('place-result-0');
  await pass(100);
  await answer();
  expect(stops()).toEqual([chosen]);
});

test('a screen reader, which presses without a finger, gets its row and not the one by which a finger has scrolled', async () => {
  await search(null);
  await rider.sees(/^Whitefield$/, 5000);
  await pass(1000);
  // A finger touches the first row but no press follows, as when scrolling. The later press on
  // another row mustn't be taken for this one.
  fireEvent(screen.getByTestId('place-result-0'), 'pressIn');
  await pressWhitefield();
  await answer();
  expect(stops()).toEqual(['Whitefield']);
});
