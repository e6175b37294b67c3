/*
 * Runs the booking of a fixed fare against a fake backend, with `LostBooking` mounted as in the
 * app, and checks three things: how many confirm requests went out, which screens were opened, and
 * what the last toast said. The count matters most, since a request whose answer is lost may have
 * booked a ride, and sending it again could book a second. Tests change the backend's answers and
 * move the clock between steps to play a lost line, a late answer or a restless rider.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { createElement } from 'react';
import { bookedTrip } from '@/api/samples/bookings';
import { setToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds, selectAwaitedBookingId } from '@/app/rider/user-selectors';
import { navigationRef } from '@/app/routes/navigation-ref';
import { gotoStage } from '@/app/session/goto-stage';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import type { PricingItem } from '@/ride/search/pricing/pricing-item';
import { searchActions } from '@/ride/search/record/search-slice';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { beginPurchase } from '@/testing/begin-purchase';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { bookQuote } from './book-quote';
import { LostBooking } from './LostBooking';

/**
 * Jest lifts `jest.mock` above the other code and lets its factory refer to outer variables just
 * when their names begin with "mock".
 */
const mockOpened: string[] = [];
/**
 * `beforeEach` doesn't reset this, so a test that sets it to false has to set it back.
 */
let mockIsAtTabs = true;
jest.mock('@/app/routes/navigate', () => {
  const open = (screen: string) => mockOpened.push(screen);
  // Closed screens land in the same list as opened ones, marked with "not", so one assertion
  // covers both and their order.
  const closeScreens = ([screen]: string[]) => open(`not ${screen}`);
  return { navigate: open, replace: open, popTo: open, closeScreens, isAtTabs: () => mockIsAtTabs };
});

const CONFIRM = 'POST /rideSearch/quotes/:id/confirm';
const LIST = 'GET /rideBooking/list';
const DETAILS = 'POST /rideBooking/:id';

const item = {
  id: 'quote-1',
  tripMode: 'StaticOffer',
  tripCategory: 'Rental',
  serviceTierShortDesc: 'Sedan',
  cost: 900,
  estimatedFareWithCurrency: { amount: 900, currency: 'INR' },
  fareBreakup: [],
} as unknown as PricingItem;

/**
 * `createdAt` is the time of the call, so a booking made after a test has moved the clock is that
 * much younger. `change` comes last and overrides the rest.
 */
const booking = (id: string, change = {}) => ({
  ...bookedTrip,
  id,
  isScheduled: true,
  rideList: [],
  createdAt: new Date().toISOString(),
  depositInfo: undefined,
  ...change,
});
const confirmed = { bookingId: 'new-1', confirmTtl: 300 };

// The `pure` entry point of the testing library doesn't clean up by itself. Without this, the
// `LostBooking` of one test would go on looking during the next.
afterEach(cleanupAsync);
beforeEach(() => {
  freshApp();
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  mockOpened.length = 0;
  backend.answer('*', {});
  backend.answer(DETAILS, booking('new-1'));
  dispatch(setToken(`rider-${Math.random()}`));
  dispatch(sessionActions.setRetrySearch(false));
  // This ride is there before any request, so `noteAsked` puts it among the known ids and a look
  // must not take it for the new booking.
  changeRider.addActiveBookingIds('older');
  gotoStage('ChooseRide', 'test');
  renderInApp(createElement(LostBooking));
});

/** A booking without an answer is looked for right after it. */
async function book() {
  await settled(bookQuote(item));
  // Long enough for the first look of `LostBooking`, and far short of the 5000 ms before its
  // second.
  await pass(100);
}
const session = () => store.getState().session;

test('a ride for later leads to its ticket, and one for now to the search for a driver', async () => {
  backend.answer(CONFIRM, confirmed);
  // Not awaited, so the press in `book` comes while this one runs and gets the same promise: two
  // presses, one request.
  void bookQuote(item);
  await book();
  expect(backend.sent(CONFIRM)).toHaveLength(1);
  expect(mockOpened).toEqual(['scheduleRideSummary']);
  expect(session().bottomSheetStage).toBe('Home');

  backend.answer(DETAILS, booking('new-1', { isScheduled: false }));
  await book();
  expect([session().bottomSheetStage, selectAwaitedBookingId(store.getState())]).toEqual([
    'LookingForRides',
    'new-1',
  ]);
});

test('a ticket waits until the rider has closed what they opened while the ride was being booked', async () => {
  backend.answer(CONFIRM, confirmed);
  mockIsAtTabs = false;
  await book();
  expect([toasts().at(-1), mockOpened]).toEqual(['RideIsBooked', []]);
  mockIsAtTabs = true;
  await eventually(() => {
    // The mocked flag lives outside the store. This dispatch leaves the value at false, but it
    // notifies the store's subscribers, so that whatever waits can check again.
    dispatch(sessionActions.setRetrySearch(false));
    expect(mockOpened).toEqual(['scheduleRideSummary']);
  });
});

test.each([
  ['search for a driver', { ...confirmed }, 'homeTab_homeScreen'],
  ['deposit', { ...confirmed, bookingFeePending: true }, 'preBookRideSummary'],
])('a %s that follows late waits until the rider is done with a purchase', async (_, answer, screen) => {
  backend.answer(CONFIRM, answer);
  backend.answer(DETAILS, booking('new-1', { isScheduled: false }));
  mockIsAtTabs = false;
  // Two things hold the rider back here, the purchase and the screen that is open over the tabs.
  // Both are released before a screen is expected.
  const endPurchase = beginPurchase();
  await book();
  expect(mockOpened).toEqual([]);
  endPurchase();
  mockIsAtTabs = true;
  await eventually(() => {
    dispatch(sessionActions.setRetrySearch(false));
    expect(mockOpened).toEqual([screen]);
  });
});

test('a lost answer finds the new booking, not an older one, and books nothing twice', async () => {
  backend.answer(CONFIRM, noNetwork);
  backend.answer(LIST, { list: [booking('older'), booking('new-1')] });
  await book();
  expect(backend.sent(CONFIRM)).toHaveLength(1);
  expect(selectActiveBookingIds(store.getState())).toContain('new-1');
  expect(mockOpened).toEqual(['scheduleRideSummary']);
});

test('a wish that nobody answers is looked up before it is sent again, also at the next press', async () => {
  backend.answer(CONFIRM, noNetwork);
  backend.answer(LIST, noNetwork);
  await book();
  // The second press looks first, and that look fails too, so it ends in the toast without a
  // request.
  await book();
  expect([toasts().at(-1), mockOpened]).toEqual(['RideMayBeBooked', []]);
  backend.answer(LIST, { list: [booking('older'), booking('new-1')] });
  // Passes the 5000 ms between two looks, so the next one gets the list that now answers.
  await pass(6000);
  expect(backend.sent(CONFIRM)).toHaveLength(1);
  expect(mockOpened).toEqual(['scheduleRideSummary']);
});

test('who waits for a booking that never arrived gets it once the line is back, and who doesn’t reads that they have none', async () => {
  backend.answer(CONFIRM, noNetwork);
  backend.answer(LIST, noNetwork);
  // `LostBooking` books again by itself only if the fare is still selected and the summary is the
  // current route, so both are set up here.
  changeRider.setSearchId('search-1');
  const fares = { id: 'search-1', payload: [item] };
  for (const note of [searchActions.setPricingItems, searchActions.setSelectedPricingItems])
    dispatch(note(fares));
  const at = (name: string) =>
    jest.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ name, key: name } as never);
  at('preBookRideSummary');
  await book();
  backend.answer(LIST, { list: [booking('older')] });
  backend.answer(CONFIRM, confirmed);
  await pass(6000);
  // The two requests are the one that was lost and the one that `LostBooking` made. The press
  // below adds the third, and none may follow once the rider is on home.
  expect([backend.sent(CONFIRM).length, mockOpened]).toEqual([2, ['scheduleRideSummary']]);

  backend.answer(CONFIRM, noNetwork);
  await book();
  at('homeTab_homeScreen');
  await pass(20_000);
  expect([backend.sent(CONFIRM).length, toasts().at(-1)]).toEqual([3, 'CouldNotBookRide']);
});

test('a request that fails when a locked phone is taken up again isn’t made once more by itself', async () => {
  const held = backend.hold(CONFIRM);
  backend.answer(LIST, { list: [] });
  const booked = bookQuote(item);
  await eventually(() => expect(held).toHaveLength(1));
  // The request was noted before this jump, so it is 20 minutes old when its failure arrives: too
  // old to be repeated unasked.
  jest.setSystemTime(Date.now() + 20 * 60_000);
  held[0]?.answer(refusal(504));
  await settled(booked);
  await pass(30_000);
  expect([held.length, toasts().at(-1)]).toEqual([1, 'CouldNotBookRide']);
});

test('a booking that can’t be read may be the lost one, so nothing is booked again', async () => {
  backend.answer(CONFIRM, noNetwork);
  // The second entry has nothing but an id. The look has to fail on it rather than skip it, or the
  // ride would count as not booked and be requested again.
  backend.answer(LIST, { list: [booking('older'), { id: 'new-1' }] });
  await book();
  await book();
  expect([backend.sent(CONFIRM).length, toasts().at(-1)]).toEqual([1, 'RideMayBeBooked']);
  // After this wait the request is given up and cleared. The next press then has nothing to look
  // for, so the unreadable entry no longer stands in its way.
  await pass(16 * 60_000);
  expect(toasts().at(-1)).toBe('NotKnownWhetherItWentThrough');
  backend.answer(CONFIRM, confirmed);
  await book();
  expect(mockOpened).toEqual(['scheduleRideSummary']);
});

test('a rider who takes another fare after a lost answer is led to the ride that was booked', async () => {
  const other = { ...item, id: 'quote-2' };
  backend.answer(CONFIRM, noNetwork);
  backend.answer(LIST, noNetwork);
  await book();
  backend.answer(CONFIRM, confirmed);
  backend.answer(LIST, { list: [booking('older'), booking('new-1')] });
  await settled(bookQuote(other));
  expect([backend.sent(CONFIRM).length, mockOpened]).toEqual([1, ['scheduleRideSummary']]);

  // The rider knows of that booking by now, so choosing the same fare again books another ride.
  await settled(bookQuote(other));
  expect(backend.sent(CONFIRM)).toHaveLength(2);
});

const HOUR_MS = 3_600_000;
/**
 * Called while the table below is built, so it counts from the time the file loads, before a test
 * moves the clock.
 */
const tomorrow = () => new Date(Date.now() + 24 * HOUR_MS).toISOString();

test.each([
  ['for another time', { rideScheduledTime: tomorrow() }],
  ['of another kind', { bookingDetails: { fareProductType: 'RENTAL', contents: {} } }],
  ['a day later', {}],
])(
  'a ride that was booked on another phone %s isn’t taken for a wish that came to nothing',
  async (when, ride) => {
    const soon = new Date(Date.now() + HOUR_MS).toISOString();
    dispatch(sessionActions.setPickupTime(soon));
    backend.answer(CONFIRM, noNetwork);
    backend.answer(LIST, noNetwork);
    await book();
    // Has to come before `booking()` is called, which stamps the ride with the moved clock. The
    // ride then differs from the wish by its creation time alone.
    if (when === 'a day later') jest.setSystemTime(Date.now() + 24 * HOUR_MS);
    backend.answer(LIST, { list: [booking('elsewhere', ride)] });
    backend.answer(CONFIRM, confirmed);
    await settled(bookQuote({ ...item, id: 'quote-2' }));
    // Two requests: the lost one, and the one for quote-2 after the look has turned down the ride
    // from elsewhere.
    expect([backend.sent(CONFIRM).length, mockOpened]).toEqual([2, ['scheduleRideSummary']]);
    expect(selectActiveBookingIds(store.getState())).toContain('new-1');
  },
);

test.each([
  [
    'fares that have expired',
    refusal(400, 'SEARCH_REQUEST_EXPIRED'),
    'Updatingfarestogetyouthelatestprices',
    true,
  ],
  ['a ride under way', refusal(400, 'ACTIVE_BOOKING_EXISTS'), 'ActiveBookingAlreadyPresent', false],
])('%s refuse the booking', async (_, answer, toast, isSearchedAnew) => {
  // Expired fares lead back to the choice of ride, with `retrySearch` set and the summary closed.
  // A ride under way gets a toast and leaves the rider where they are.
  backend.answer(CONFIRM, answer);
  await book();
  expect([toasts().at(-1), session().retrySearch, mockOpened]).toEqual([
    toast,
    isSearchedAnew,
    isSearchedAnew ? ['not preBookRideSummary'] : [],
  ]);
});

test('a booking without details is home among the rider’s rides, and that is said', async () => {
  backend.answer(CONFIRM, confirmed);
  // The confirmation stands although its details can't be had, so the ride must still be listed
  // and must not be reported as failed.
  backend.answer(DETAILS, refusal(400, 'NOT_FOUND'));
  await book();
  expect([toasts().at(-1), session().bottomSheetStage]).toEqual(['RideIsBooked', 'Home']);
  expect(selectActiveBookingIds(store.getState())).toContain('new-1');
});

test('a deposit comes first', async () => {
  backend.answer(CONFIRM, { ...confirmed, bookingFeePending: true });
  await book();
  // `confirmed` names no amount, hence null. A booking found in the list brings its own, 40 in the
  // test below.
  expect(store.getState().bookingDeposit).toMatchObject({ bookingId: 'new-1', requiredAmount: null });
  expect(mockOpened).toEqual(['preBookRideSummary']);
});

// Neither form of refunds may make the booking unreadable, or the look would fail and the rider
// would never be asked for the deposit.
test.each([
  ['no refunds', null],
  ['a refund of a new kind', [{ id: 'refund', status: 'OF_NEXT_YEAR' }]],
])('a deposit with %s comes first after a lost answer, too', async (_, refunds) => {
  backend.answer(CONFIRM, noNetwork);
  const depositInfo = { amount: 40, refunds, status: 'PAYABLE' };
  backend.answer(LIST, { list: [booking('new-1', { depositInfo })] });
  await book();
  expect(store.getState().bookingDeposit).toMatchObject({ bookingId: 'new-1', requiredAmount: 40 });
  expect(mockOpened).toEqual(['preBookRideSummary']);
});
