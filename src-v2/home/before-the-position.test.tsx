/*
 * Drives the rendered app while the phone has no position, and checks that searches ask for a
 * start meanwhile. The helper openUnplaced starts a story, makes position lookups fail and then
 * forgets the rider's place, and find later puts coordinates into the store. The cases go through
 * the home search, metro, bus and shuttle, and also check that a found position doesn't disturb a
 * rider who is already typing.
 */
import { act, cleanupAsync, fireEvent, screen } from '@testing-library/react-native/pure';
import { navigate } from '@/app/routes/navigate';
import { SearchInput } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { busCodes } from '@/devtools/mock-backend/bus-boarding/bus-codes';
import * as currentPosition from '@/places/location/current-position';
import * as permission from '@/places/location/location-permission';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { selectShuttleActiveField } from '@/transit/shuttle/shuttle-slice';

// Three minutes for a test or hook, to leave room for rendering the app and for the waits that
// follow.
jest.setTimeout(180_000);
// The pure entry of the testing library doesn't clean up by itself. Unmounting comes before
// restoring the mocks, so the app doesn't meet the real location functions while it is still up.
afterEach(async () => {
  await cleanupAsync();
  jest.restoreAllMocks();
});

const MG_ROAD = { coords: { latitude: 12.9754, longitude: 77.6066, accuracy: 10 } };
const ASKED = /^Finding where you are… or choose your start$/;
/**
 * Writes to the store directly, as the mocked lookup goes on failing.
 */
const find = (coords = MG_ROAD) => act(async () => dispatch(sessionActions.setCurrentLocationCoords(coords)));

/** The app is open, and the phone has yet to find out where it is. */
async function openUnplaced(story: string) {
  // Location counts as switched on, so the app is in the state of still looking for the rider.
  jest.spyOn(permission, 'isLocationOff').mockResolvedValue(false);
  await startStory(story);
  await renderApp();
  await pass(3000);
  // Has to be in place before the position is forgotten, or a lookup started by that could find
  // the rider again at once.
  jest.spyOn(currentPosition, 'getBestPossibleLocation').mockRejectedValue(new Error('Not found'));
  await act(async () => dispatch(sessionActions.riderPlaceForgotten()));
}

/**
 * An element without an expanded state counts as closed.
 */
const isOpen = (testId: string) => screen.getByTestId(testId).props.accessibilityState?.expanded === true;

describe('“Where are you going?” before the phone knows where the rider is', () => {
  beforeEach(async () => {
    await openUnplaced('home');
    await rider.press('home_where_are_you_going');
    expect(await rider.sees(ASKED, 5000)).toBe(true);
  });
  // Reads the store at each call, since the active field changes during a test.
  const open = () => store.getState().session.activeInput;

  test('asks for the start, and goes on to the destination once they are found', async () => {
    expect(open()).toBe(SearchInput.Source);
    await find();
    await eventually(() => expect(open()).toBe(SearchInput.Destination));
    expect(await rider.sees(ASKED)).toBe(false);
  });

  // Typing marks the start as the rider's own choice, so the position must not move the search on
  // to the destination.
  test('stays at the start for a rider who types it', async () => {
    await rider.type('pickup-input', 'Indira');
    await find();
    // A jump that should not happen can't be waited for, so time passes first and the field is
    // checked afterwards.
    await pass(2000);
    expect(open()).toBe(SearchInput.Source);
  });
});

// A row gives the case's name, the test id of its start field and the way to open its screen.
test.each([
  ['a metro', 'source-card', () => navigate('metroSubwayBooking', { vehicleType: 'METRO' })],
  [
    'a bus by its code',
    'selected-source',
    () => navigate('busOTPViaTicketBookingFlow', { otp: busCodes.ordinary.code }),
  ],
])('for %s too, the start is asked for until the rider is found', async (_, start, open) => {
  await openUnplaced('transit');
  await act(async () => open());
  expect(await rider.sees(ASKED, 10_000)).toBe(true);
  expect(isOpen(start)).toBe(true);
  // The start is still being asked for after a long wait, and only the position found next closes
  // it.
  await pass(20_000);
  await find();
  await eventually(() => expect(isOpen(start)).toBe(false));
  expect(await rider.sees(ASKED)).toBe(false);
});

test('a station that is being looked for keeps its list when the rider is found', async () => {
  await openUnplaced('transit');
  await act(async () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }));
  expect(await rider.sees(ASKED, 10_000)).toBe(true);
  await rider.type('destination-search', 'Maj');
  await find();
  await pass(1000);
  // Checks both together: the start's list is still open, and the typed text hasn't been cleared.
  expect([isOpen('source-card'), screen.getByTestId('destination-search').props.value]).toEqual([
    true,
    'Maj',
  ]);
});

// Goes from no position, through a chosen destination that still lacks a start, to a position that
// supplies it.
test('a shuttle asks for its start, and no longer once it has one', async () => {
  await openUnplaced('transit');
  await act(async () => navigate('shuttleDestinationSearch', {}));
  expect(await rider.sees(ASKED, 10_000)).toBe(true);
  // Nobody knows yet which stops are near.
  expect(await rider.sees(/^Stops on shuttle lines$/, 5000)).toBe(true);
  await act(async () => fireEvent(screen.getByTestId('shuttle-destination'), 'focus'));
  // Whichever of these stops is offered will do, as the test only needs a destination.
  await rider.press(/^(Koramangala|Domlur|HSR Layout)$/);
  expect(await rider.sees(/^Choose your start first\.$/, 5000)).toBe(true);
  await find();
  await eventually(() => expect(screen.queryByText('Choose your start first.')).toBeNull());
  // Finding the rider fills in the start without taking the focus from the destination.
  expect(selectShuttleActiveField(store.getState())).toBe('destination');
  // Back at the start, the list is now headed by nearness, which it couldn't be before the
  // position was known.
  await act(async () => fireEvent(screen.getByTestId('shuttle-source'), 'focus'));
  expect(await rider.sees(/^Stops near you$/, 5000)).toBe(true);
});
