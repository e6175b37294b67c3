/*
 * Walks a rider through the search for a ride out of town and checks that the chosen times outlast
 * a failed call, a look at the fares and a cancelled driver. The app is rendered in full against a
 * mock backend, and outcomes are read from the session in the store and from the texts on screen.
 * Every test starts a story, renders the app and waits for the call about the origin before it
 * opens the search.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { backend, refusal } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';

jest.setTimeout(120_000);
// The pure entry of the testing library doesn't unmount by itself, so an app left standing would
// run on into the next test.
afterEach(cleanupAsync);

const session = () => store.getState().session;

/**
 * Needs the search to be open, and returns once the details of the trip have taken its place.
 */
async function goToMysore() {
  await rider.type('stop-input-0', 'Mysore Pal');
  await rider.press(/^Mysore Palace$/);
  await eventually(() => expect(session().bottomSheetStage).toBe('IntercitySearchDetails'), 20_000);
}

test('a pickup time that is chosen before the driving time is known counts', async () => {
  await startStory('home');
  await renderApp();
  await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
  // Keeps the driving time unknown, so the pickup has to be chosen while 'Try again' is on screen.
  backend.answer('POST /pickup/route', refusal(400));
  await rider.press('home_where_are_you_going');
  await rider.type('stop-input-0', 'Mysore Pal');
  await rider.press(/^Mysore Palace$/);
  expect(await rider.sees(/^Try again$/, 10_000)).toBe(true);
  await rider.press('intercity-pickup-time');
  await rider.press('search_intercity_date_picker_done');
  backend.answer('POST /pickup/route');
  // With the driving time still missing, this press asks for it again; the same button leads to
  // the fares on the second press below.
  await rider.press('intercity-view-fares');
  expect(await rider.sees(/^About .* one way$/, 10_000)).toBe(true);
  await rider.press('intercity-view-fares');
  await rider.sees(/^Slide to book Mini$/, 10_000);
  await rider.slide('slide-to-confirm');
  expect(await rider.sees(/^Pickup on /, 10_000)).toBe(true);
});

test('a pickup time that was chosen in the search stays, also after a look at the fares', async () => {
  await startStory('home');
  await renderApp();
  await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
  const stage = (name: string) => eventually(() => expect(session().bottomSheetStage).toBe(name), 20_000);
  const goTo = async (typed: string, place: RegExp) => {
    await rider.type('stop-input-0', typed);
    await rider.press(place);
  };
  await rider.press('home_where_are_you_going');
  await rider.press('schedule-pill');
  await rider.press('search_intercity_date_picker_done');
  // Must not be null, or the comparison after the fares could pass with null on both sides.
  const inTown = session().pickupTime;
  expect(inTown).not.toBe(null);

  await goTo('Mysore Pal', /^Mysore Palace$/);
  await stage('IntercitySearchDetails');
  await rider.press('intercity-view-fares');
  await stage('ChooseRide');
  const { pickupTime } = session();
  expect(pickupTime).toBe(inTown);

  // Back from the fares leads to the search and not to the trip's details, so the destination is
  // typed once more.
  await rider.press('stage-back');
  await stage('Search');
  await goTo('Mysore Pal', /^Mysore Palace$/);
  await stage('IntercitySearchDetails');
  await rider.press('intercity-view-fares');
  await stage('ChooseRide');
  expect(session().pickupTime).toBe(pickupTime);
});

test('a round trip asks for its way back before it shows fares, begins now, and is still one after a look at them', async () => {
  await startStory('home');
  await renderApp();
  await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
  const isAsked = () => rider.sees(/^When do you want to be back/, 3000);
  await rider.press('home_where_are_you_going');
  await goToMysore();
  await rider.press('search_intercity_round_trip');
  await rider.press('intercity-view-fares');
  expect([await isAsked(), session().bottomSheetStage]).toEqual([true, 'IntercitySearchDetails']);
  await rider.press('search_intercity_date_picker_done');
  // A pickup for now moves along with the clock. The return chosen a minute ago must still count
  // as possible.
  await pass(60_000);
  await rider.press('intercity-view-fares');
  await eventually(() => expect(session().bottomSheetStage).toBe('ChooseRide'));
  const { dropTime } = session();
  // A pickup time of null means now, while the return is stored as a string.
  expect([session().pickupTime, typeof dropTime]).toEqual([null, 'string']);
  expect(await rider.sees(/^Round trip, back by /, 10_000)).toBe(true);

  await rider.press('stage-back');
  await goToMysore();
  await rider.press('intercity-view-fares');
  await eventually(() => expect(session().bottomSheetStage).toBe('ChooseRide'));
  expect(session().dropTime).toBe(dropTime);
});

test.each([
  ['the driver', true],
  ['the next driver, of whose trip this phone knows less,', false],
])(
  'who searches again after %s of a round trip has cancelled is offered the way back, too',
  async (_, isRoundTrip) => {
    await startStory('home');
    await renderApp();
    await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
    await rider.press('home_where_are_you_going');
    await goToMysore();
    await rider.press('search_intercity_round_trip');
    await rider.press('intercity-view-fares');
    await rider.press('search_intercity_date_picker_done');
    await pass(60_000);
    await rider.press('intercity-view-fares');
    await rider.sees(/^Slide to book Mini$/, 20_000);
    await rider.turn('setDriving', true);
    await rider.slide('slide-to-confirm');
    await rider.press(/^Book for /);
    expect(await rider.sees('ride_confirmed_safety', 60_000)).toBe(true);
    const [id = ''] = Object.keys(store.getState().booking);
    // Overwrites what the store knows about the booking. In the row with false this flag can't be
    // what brings the way back into the new search.
    await act(async () => dispatch(bookingActions.setIsRoundTrip({ id, payload: isRoundTrip })));
    await rider.turn('setPhase', 'DRIVER_CANCELLED');
    await rider.sees('search-again', 20_000);
    await rider.press('search-again');
    expect(await rider.sees(/^Round trip, back by /, 20_000)).toBe(true);
  },
);
