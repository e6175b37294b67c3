/*
 * Plays the whole booking flow on the real store, with the backend, the network state and the
 * navigation replaced. `beforeEach` leaves a rider at the fares with one estimate selected. A test
 * then sets the answers for each route, starts a flow, lets time go by with `pass`, and reads the
 * stage, the last toast, the requests sent and the screens opened. Answers have to be set before
 * the request that should get them. Where a test holds a request back, it decides itself when the
 * answer comes, which is how late and outdated answers are played.
 */
import { act } from '@testing-library/react-native';
import { createElement } from 'react';
import type { QuoteAPIEntity } from '@/api/entities/rides/quotes';
import { bookedTrip } from '@/api/samples/bookings';
import { bookingJourney } from '@/app/analytics/telemetry/booking/booking-journey';
import { bookingJourneyLogger } from '@/app/analytics/telemetry/booking/booking-journey-logger';
import { readPush } from '@/app/push/push-message';
import { logOut, setToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { selectRider } from '@/app/rider/user-selectors';
import { holdFront, releaseFront } from '@/app/routes/hold-front';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { addMiddleware, dispatch, store } from '@/app/store/store';
import { recordServerClock } from '@/app/time/server-clock';
import { bookingActions } from '@/booking/store/booking-slice';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { useFreeTime } from '../later/overlap/use-free-time';
import { DriverSearch } from '../lifecycle/driver-search/DriverSearch';
import { lookingForRidesActions } from '../lifecycle/driver-search/looking-for-rides-slice';
import { watchSearch } from '../lifecycle/driver-search/watch-search';
import { askFlowStatus } from '../lifecycle/flow-status/check-flow-status';
import { resumeFlowStatus } from '../lifecycle/flow-status/resume-flow-status';
import { hearOfRide } from '../lifecycle/news/hear-of-ride';
import { learnUnderWay } from '../lifecycle/news/learn-under-way';
import { openFoundRide, openRide } from '../lifecycle/open-ride';
import { resumeSearch } from '../lifecycle/resume-search';
import type { PricingItem } from '../search/pricing/pricing-item';
import { searchActions } from '../search/record/search-slice';
import { cancelSearch } from './cancel/cancel-search';
import { confirmRide } from './confirm/confirm-ride';
import { settleRequest } from './confirm/settle-request';
import { useConfirmRide } from './confirm/use-confirm-ride';
import { confirmOffer } from './quotes/confirm-offer';
import { raiseSearch } from './tip/raise-search';

// Jest moves this call above the imports and lets its factory use outer variables only if their
// names begin with `mock`. `mockOpened` is declared further down, which works because it is read
// only when a screen is opened.
jest.mock('@/app/routes/navigate', () => ({
  navigate: (screen: string, params?: object) => mockOpened.push({ screen, params }),
}));
/**
 * It stays connected throughout. A lost line is played by `noNetwork` answers of the backend
 * instead.
 */
const mockNetwork = { isConnected: true };
jest.mock('@/platform/network/network-info', () => ({
  networkInfo: { get: () => mockNetwork, subscribe: () => () => {} },
}));
const mockOpened: { screen: string; params?: object }[] = [];

const idle = { currentStatus: { status: 'IDLE' } };
/** Another ride, booked ahead. Its driver is on the way by now. */
const aheadRide = {
  ...bookedTrip,
  id: 'ahead',
  status: 'TRIP_ASSIGNED',
  isScheduled: true,
  rideScheduledTime: bookedTrip.createdAt,
};
/**
 * Makes the app aware of the other ride. `besideAheadRide` is the backend's side of the same
 * situation, and a test may use both.
 */
const knowAheadRide = () => changeRider.addActiveBookingIds(aheadRide.id);
const besideAheadRide = { currentStatus: { status: 'ACTIVE_BOOKINGS', list: [aheadRide] } };
/**
 * The routes under which answers are set and requests counted. `calls` brings the sent requests
 * into the same form.
 */
const SELECT = 'POST /estimate/:id/select2';
const RESULTS = 'GET /estimate/:id/results';
const CANCEL = 'POST /estimate/:id/cancel';
const STATUS = 'GET /rideBooking/v2/:id';
const FLOW = 'GET /frontend/flowStatus';

/**
 * A `DynamicOffer` is requested through `SELECT`. For a fare that is booked through its quote,
 * `beginAtFixedFare` changes `tripMode` to `StaticOffer`.
 */
const estimate = {
  id: 'estimate-1',
  tripMode: 'DynamicOffer',
  tripCategory: 'OneWay',
  serviceTierShortDesc: 'Auto',
  cost: 100,
  estimatedFareWithCurrency: { amount: 100, currency: 'INR' },
  fareBreakup: [],
  smartTipSuggestion: {},
} as unknown as PricingItem;

beforeEach(() => {
  freshApp();
  jest.spyOn(console, 'warn').mockImplementation();
  mockOpened.length = 0;
  // The general answer for routes that have none of their own. The lines below and the tests set
  // more specific ones.
  backend.answer('*', {});
  backend.answer(FLOW, idle);
  backend.answer(CANCEL, { result: 'Success' });
  // A different token each time, so a test doesn't run as the rider of the test before.
  dispatch(setToken(`rider-${Math.random()}`));
  changeRider.setSearchId('search-1');
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [estimate] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [estimate] }));
  dispatch(searchActions.setIsAutoAssign({ id: 'search-1', payload: undefined }));
  // Clearing comes before the stop and the stage are set, because both live in the session.
  dispatch(sessionActions.clearSession());
  dispatch(sessionActions.setRecallFlowStatus(false));
  dispatch(sessionActions.addSearchedStop({ title: 'Work' }));
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.ChooseRide }));
  dispatch(lookingForRidesActions.searchReset());
});

const tipped = (tip: number) => ({ itemIds: [estimate.id], tip });
const stage = () => store.getState().session.bottomSheetStage;
const toast = () => toasts().at(-1);
/**
 * Replaces an id such as `/search-1` by `/:id`, so that a list of requests can be compared with
 * the route constants. An id without a hyphen and a number, such as `ahead`, stays as it is.
 */
const calls = () => backend.calls().map(call => call.replace(/\/[a-z]+-\d+/, '/:id'));
const countOf = (call: string) => backend.sent(call).length;

const searching = () => renderInApp(createElement(DriverSearch, { settleRequest }));

/**
 * Presses twice inside one `act`, so the second press comes before the button could render as
 * busy. Five seconds later the hook must no longer be confirming. Tests that use this as a mere
 * first step therefore start with those five seconds already gone.
 */
async function confirm() {
  const { result, unmount } = renderHookInApp(useConfirmRide);
  act(() => {
    void result.current.confirm();
    void result.current.confirm();
  });
  await pass(5000);
  expect(result.current.isConfirming).toBe(false);
  unmount();
}

/**
 * The backend's word that drivers are being asked for this very search. The end lies far ahead, so
 * that it doesn't run out during a test.
 */
const waitingForOffers = {
  currentStatus: {
    status: 'WAITING_FOR_DRIVER_OFFERS',
    estimateId: 'estimate-1',
    searchRequestId: 'search-1',
    validTill: '2030-01-01T00:00:00Z',
  },
};

const depositDue = {
  currentStatus: {
    status: 'WAITING_FOR_BOOKING_FEE_PAYMENT',
    bookingId: 'ahead',
    validTill: '2030-01-01T00:00:00Z',
  },
};

// A row holds its title, the answers by route, the expected stage, the number of booking requests
// and the toast. A list of answers is used up in turn: `[noNetwork, {}]` fails once and then
// succeeds, which makes two requests. If the flow status shows that drivers are being asked
// already, or can't be had either, one request is all that may be sent.
test.each<[string, Record<string, object>, string, number, string | undefined]>([
  ['pressed twice books once', {}, 'LookingForRides', 1, undefined],
  ['the first try got lost', { [SELECT]: [noNetwork, {}] }, 'LookingForRides', 2, undefined],
  [
    'the first try got lost during another ride',
    { [SELECT]: [noNetwork, {}], [FLOW]: besideAheadRide },
    'LookingForRides',
    2,
    undefined,
  ],
  [
    'the first try got lost during a journey',
    { [SELECT]: [noNetwork, {}], [FLOW]: { currentStatus: { status: 'ACTIVE_JOURNEYS', journeys: [] } } },
    'LookingForRides',
    2,
    undefined,
  ],
  [
    'the first try got lost while another ride waits for its deposit',
    { [SELECT]: [noNetwork, {}], [FLOW]: depositDue },
    'LookingForRides',
    2,
    undefined,
  ],
  ['the backend was in trouble', { [SELECT]: [refusal(500), {}] }, 'LookingForRides', 2, undefined],
  [
    'only the answer got lost',
    { [SELECT]: noNetwork, [FLOW]: waitingForOffers },
    'LookingForRides',
    1,
    undefined,
  ],
  ['there is no connection', { [SELECT]: noNetwork, [FLOW]: noNetwork }, 'LookingForRides', 1, undefined],
  [
    'the fares have expired',
    { [SELECT]: refusal(400, 'SEARCH_REQUEST_EXPIRED') },
    'ChooseRide',
    1,
    'Updatingfarestogetyouthelatestprices',
  ],
  [
    'there is a ride already',
    { [SELECT]: refusal(400, 'ACTIVE_BOOKING_EXISTS'), 'GET /rideBooking/list': { list: [bookedTrip] } },
    'Home',
    1,
    undefined,
  ],
])('confirming: %s', async (_, given, expectedStage, asked, message) => {
  // `flat` leaves a list of answers as it is and turns a single answer into a list of one, so both
  // can be spread.
  for (const [call, answers] of Object.entries(given)) backend.answer(call, ...[answers].flat());
  // Compared by identity, so only the row that uses this very object gets the other ride.
  if (given[FLOW] === besideAheadRide) knowAheadRide();
  const { unmount } = searching();
  await confirm();
  expect([stage(), countOf(SELECT), toast()]).toEqual([expectedStage, asked, message]);
  unmount();
});

/**
 * Behind a locked phone no timer runs. The call that was on its way fails when the phone is taken up again.
 */
async function lockPhone([call]: ReturnType<typeof backend.hold>) {
  // Moving the system time fires no timers, unlike `pass`. The twenty minutes are over at once for
  // code that reads the clock, and only then does the held call fail. The ten seconds after that
  // leave time for a second request, if one were made.
  jest.setSystemTime(Date.now() + 20 * 60_000);
  call?.answer(refusal(504));
  await pass(10_000);
}

test('a request that fails when a locked phone is taken up again isn’t made once more by itself', async () => {
  const held = backend.hold(SELECT);
  const { unmount } = searching();
  void confirmRide();
  await pass(1000);
  await lockPhone(held);
  // In the table above a refusal with 500 is followed by a second request. After twenty minutes
  // the rider may have other plans, so the count stays at one and the fares are back with a
  // message.
  expect([held.length, stage(), toast()]).toEqual([1, 'ChooseRide', 'CouldNotBookRide']);
  unmount();
});

test('while a rider has another ride, a phone that was locked during the look at it books nothing', async () => {
  const now = new Date().toISOString();
  // Both times are now, so the other ride competes with a booking made at this moment.
  const ride = { ...aheadRide, rideScheduledTime: now, rideStartTime: now } as never;
  dispatch(bookingActions.setBookingData({ id: aheadRide.id, payload: ride }));
  knowAheadRide();
  const held = backend.hold('POST /rideBooking/:id');
  backend.answer('GET /rideBooking/v2/:id', {});
  const { result } = renderHookInApp(useFreeTime);
  // Not awaited yet, because the look at the other ride is held back and the promise can't settle
  // before it is answered.
  const isFree = result.current.isFreeToBook();
  await pass(1000);
  jest.setSystemTime(Date.now() + 20 * 60_000);
  held[0]?.answer({ ...bookedTrip, id: aheadRide.id, status: 'COMPLETED' });
  await pass(5000);
  // The answer calls the other ride completed, which alone would leave the rider free. It came
  // only after the phone had been locked, so the result is still `false`.
  expect([held.length, await isFree]).toEqual([1, false]);
});

test('a rider isn’t kept waiting for a backend that says nothing', async () => {
  backend.answer(SELECT, noNetwork);
  // The status takes 25 seconds and the test looks after one. By then the sheet has to show the
  // search, and the request has to count as finished.
  backend.delay(FLOW, 25_000);
  void confirmRide();
  await pass(1000);
  expect(stage()).toBe('LookingForRides');
  expect(store.getState().search['search-1']?.estimatesStarted).toBe(false);
});

// The push about the driver comes while the request is still held back. The late answer names the
// same booking and must not lead the sheet from `Home` back to the search.
test.each([
  ['request', SELECT, () => void confirmRide()],
  [
    'choice of an offer',
    'POST /rideSearch/quotes/:id/confirm',
    () => void confirmOffer({ id: 'offer-1' } as QuoteAPIEntity),
  ],
])('a driver who comes before the answer to the %s isn’t looked for again', async (_, call, ask) => {
  const held = backend.hold(call);
  ask();
  await pass(100);
  const entity_data = JSON.stringify({ bookingId: 'early' });
  hearOfRide(readPush({ notification_type: 'DRIVER_ASSIGNMENT', entity_data }));
  held[0]?.answer({ bookingId: 'early', confirmTtl: 60 });
  await pass(1000);
  expect([held.length, stage()]).toEqual([1, 'Home']);
});

test('a ride keeps the special assistance with which it was booked', async () => {
  const assist = (payload?: { id: string }) => changeRider.setSpecialAssistance(payload);
  assist({ id: 'wheelchair' });
  await confirm();
  // The profile loses the assistance after the booking and before the ride is opened. The value
  // found with the ride can therefore only be the one kept when it was booked.
  assist();
  act(() => openFoundRide('booking-7', 'booking_status'));
  expect(store.getState().booking['booking-7']?.specialAssistance).toEqual({ id: 'wheelchair' });
});

test('a rider who wants another ride is brought back to the one under way, and told that there is no other', async () => {
  changeRider.setSearchId('earlier');
  openFoundRide(bookedTrip.id, 'booking_status');
  await pass(100);
  // Forgets the first opening of the ride, so that the one screen counted at the end is the return
  // to it.
  mockOpened.length = 0;
  changeRider.setSearchId('search-1');
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.ChooseRide }));
  backend.answer(SELECT, refusal(400, 'ACTIVE_BOOKING_EXISTS'));
  backend.answer('GET /rideBooking/list', { list: [bookedTrip] });
  await confirm();
  expect([mockOpened.length, stage(), toast()]).toEqual([1, 'Home', 'ActiveBookingAlreadyPresent']);
});

// The logger watches the store as middleware. Leaving the search for `Home` could look like giving
// up, so the attempt has to be still open after the ride was found.
test('a search whose driver was found while the rider was away didn’t fail', () => {
  addMiddleware(bookingJourneyLogger);
  bookingJourney.markConfirmed({ tripMode: 'dynamic_offer' });
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.LookingForRides }));
  openFoundRide('booking-8', 'flow_status');
  expect(stage()).toBe('Home');
  expect(bookingJourney.openAttemptId()).toBeDefined();
});

test('a ride is opened again for a rider who has signed in again', () => {
  openFoundRide('booking-7', 'booking_status');
  dispatch(logOut());
  dispatch(setToken('rider'));
  // The ride was opened once before the logout. The list is emptied so that only the opening after
  // the new sign-in counts.
  mockOpened.length = 0;
  openRide('booking-7');
  expect(mockOpened).toHaveLength(1);
});

test('the booking is over when the fares come back', async () => {
  const seen: unknown[] = [];
  // Starts from another stage than `ChooseRide`, so the listener below records nothing until the
  // flow itself goes back to the fares.
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.RetryBoostedSearch }));
  const stop = store.subscribe(() => {
    if (stage() === 'ChooseRide') seen.push(store.getState().search['search-1']?.estimatesStarted);
  });
  backend.answer(SELECT, refusal(400, 'SEARCH_REQUEST_EXPIRED'));
  await confirm();
  stop();
  // The first state with the fares on screen counts, not the last one. If the stage changed before
  // the request was marked as finished, the end result would look the same, but this value would
  // be `true`.
  expect(seen[0]).toBe(false);
});

describe('the search on the home screen', () => {
  const price = { amount: 90, currency: 'INR' };
  const quote = {
    id: 'quote-1',
    agencyName: 'Velka',
    tripTerms: [],
    createdAt: '2026-01-01T00:00:00Z',
    estimatedFare: 90,
    estimatedFareWithCurrency: price,
    estimatedTotalFare: 90,
    estimatedTotalFareWithCurrency: price,
    quoteDetails: { fareProductType: 'OneWaySpecialZoneAPIDetails', contents: { quoteId: 'quote-1' } },
  } as unknown as QuoteAPIEntity;

  it('shows the offers that can be read, and waits for the driver whose offer was taken', async () => {
    // Without auto-assign the rider chooses, which is why an offer leads to `SelectQuote` and not
    // straight on.
    dispatch(searchActions.setIsAutoAssign({ id: 'search-1', payload: false }));
    const CONFIRM = 'POST /rideSearch/quotes/:id/confirm';
    // The first offer has nothing but an id and can't be shown. It must not keep the readable one
    // beside it from the rider.
    backend.answer(RESULTS, { selectedQuotes: { selectedQuotes: [{ id: 'of a new kind' }, quote] } });
    backend.answer(CONFIRM, { bookingId: 'booking-9', confirmTtl: 60 });
    backend.answer(STATUS, { id: 'booking-9', bookingStatus: 'CONFIRMED' });
    backend.answer('POST /rideBooking/:id', { ...bookedTrip, id: 'booking-9' });
    // The answer takes 300 ms, so the first wait of 100 ms ends while the choice is still on its
    // way. The booking is `CONFIRMED` but has no driver yet, so the sheet goes back to looking.
    backend.delay(CONFIRM, 300);
    const { unmount } = searching();
    await confirm();
    expect(stage()).toBe('SelectQuote');
    act(() => void confirmOffer(quote));
    await pass(100);
    await pass(3000);
    expect(stage()).toBe('LookingForRides');
    unmount();
  });

  // Both searches end at the same stage, and only the warning tells them apart.
  it.each([
    ['were still to choose from', false, 'OffersRanOut'],
    ['never came', true, 'None'],
  ])('says why it has ended when offers %s', async (_, isAutoAssign, warning) => {
    dispatch(searchActions.setIsAutoAssign({ id: 'search-1', payload: isAutoAssign }));
    // The offer holds for 60 seconds from now, so it has run out well before the 150 seconds below
    // are over.
    const validTill = new Date(Date.now() + 60_000).toISOString();
    backend.answer(RESULTS, {
      selectedQuotes: { selectedQuotes: isAutoAssign ? [] : [{ ...quote, validTill }] },
    });
    const { unmount } = searching();
    await confirm();
    expect(stage()).toBe(isAutoAssign ? 'LookingForRides' : 'SelectQuote');
    await pass(150_000);
    expect([stage(), store.getState().session.searchWarning]).toEqual(['RetryBoostedSearch', warning]);
    unmount();
  });

  it('goes on after a restart in the middle of a booking', async () => {
    await confirm();
    // Leaves the mark of a request under way, although none is, as after an app that was closed in
    // the middle. The search rests while that mark is set, so it has to be cleared for the polls
    // to begin.
    dispatch(searchActions.setEstimatesStarted({ id: 'search-1', payload: true }));
    backend.forgetSent();
    const { unmount } = searching();
    await pass(1500);
    expect(calls()).toContain(RESULTS);
    unmount();
  });

  // The server's clock is ten minutes behind the phone's. The batches, 6 of 27 seconds, end 162
  // seconds after the server's present, which by the phone's clock was 438 seconds ago. Measured
  // by the phone, the search would be over before it began.
  it('lasts as long on a phone whose clock is fast', async () => {
    const now = Date.now() - 600_000;
    recordServerClock(new Date(now).toUTCString());
    const [batchingStartedAt, batchingExpireAt] = [now, now + 162_000].map(time =>
      new Date(time).toISOString(),
    );
    backend.answer(RESULTS, {
      batchConfig: { batchTime: 27, totalBatches: 6, batchingStartedAt, batchingExpireAt },
    });
    const { unmount } = searching();
    await confirm();
    await pass(20_000);
    expect(stage()).toBe('LookingForRides');
    unmount();
    // Brings both clocks together again, so that the difference doesn't reach later tests.
    recordServerClock(new Date().toUTCString());
  });
});

describe('looking for a driver', () => {
  // Confirms, then starts the watcher directly instead of through `DriverSearch`, and returns the
  // function that stops it. Tests that stop it at once want to see only what the rider's own
  // action or a push does, without polls in between.
  const begin = async () => {
    await confirm();
    const stop = watchSearch(settleRequest);
    await pass(10);
    return stop;
  };
  const named = (bookingIdV2: string) => ({ bookingIdV2 });
  const status = (id: string, bookingStatus: string) => ({ id, bookingStatus });
  const rideOf = (bookingId: string) => ({
    screen: 'taxiRideTracking',
    params: { bookingId },
  });

  it('brings the rider to the ride once, and keeps the search that it came from', async () => {
    // The answers are used in turn: the first poll knows no booking and the next names it. Its
    // status is `CONFIRMED` at first, and the ride may open only once a driver is assigned.
    backend.answer(RESULTS, {}, named('booking-1'));
    backend.answer(STATUS, status('booking-1', 'CONFIRMED'), status('booking-1', 'TRIP_ASSIGNED'));
    backend.answer('POST /rideBooking/:id', { ...bookedTrip, id: 'booking-1' });
    await begin();
    await pass(5000);
    expect(mockOpened).toEqual([rideOf('booking-1')]);
    // The search moves from `searchId` to the entry of its ride, so the rider is free for a new
    // search while the ride still knows where it came from.
    expect(selectRider(store.getState())).toMatchObject({
      activeBookingIds: ['booking-1'],
      rideSearches: { 'booking-1': { searchId: 'search-1' } },
      searchId: null,
    });
    // Once the ride is found the watching has to stop. Another five seconds may bring no further
    // request.
    const seen = calls().length;
    await pass(5000);
    expect(calls()).toHaveLength(seen);
  });

  it('has nothing to do with the ride before, which ended on another device', async () => {
    // The earlier booking is still noted on this phone, while the backend has completed it. Its
    // end must not be taken for the end of the resumed search.
    changeRider.setBookingId('booking-0');
    backend.answer(STATUS, status('booking-0', 'COMPLETED'));
    await resumeSearch({ source: 'test', searchId: 'search-1', estimateIds: ['estimate-1'] });
    const stop = watchSearch(settleRequest);
    await pass(3000);
    stop();
    expect([mockOpened.map(({ screen }) => screen), stage()]).toEqual([
      ['homeTab_homeScreen'],
      'LookingForRides',
    ]);
  });

  it('ends when nobody answers, calls the drivers off, and then wants to know whether one came all the same', async () => {
    await begin();
    // With the five seconds in `confirm`, about 119 seconds have gone by after this step and 123
    // after the next. The end has to fall between them.
    await pass(114_000);
    expect(stage()).toBe('LookingForRides');
    await pass(4000);
    expect([stage(), countOf(CANCEL)]).toEqual(['RetryBoostedSearch', 1]);
    // Asks for another look at the flow status, since a driver may have been assigned while the
    // drivers were called off.
    expect(store.getState().session.recallFlowStatus).toBe(true);
  });

  // A row without a reason has no booking at all, and the polls simply stay empty. In the others
  // the search became a booking that was cancelled, and its reason decides the message.
  it.each([
    ['found nobody', undefined, 'NobodyTookLastRide'],
    ['found nobody in time for the backend', { source: 'ByApplication' }, 'NobodyTookLastRide'],
    ['had its card refused', { reasonCode: 'STRIPE_CARD_ERROR', source: 'ByApplication' }, 'CardWasRefused'],
    ['was called off', { source: 'ByMerchant' }, 'RideWasCancelled'],
  ])('that %s hours ago, with the phone in a pocket, leads home', async (_, cancellationReason, message) => {
    await begin();
    dispatch(sessionActions.setAppState('background'));
    if (cancellationReason) {
      backend.answer(RESULTS, named('booking-1'));
      backend.answer(STATUS, { ...status('booking-1', 'CANCELLED'), cancellationReason });
    }
    // Eleven hours pass by the clock alone, and no timer runs meanwhile, as with a phone in a
    // pocket.
    jest.setSystemTime(Date.now() + 11 * 3_600_000);
    dispatch(sessionActions.setAppState('active'));
    await pass(4000);
    expect([stage(), toast()]).toEqual(['Home', message]);
  });

  // Ten minutes are far beyond the usual end. A lost line and a 503 tell nothing about drivers, so
  // the search stays. A refusal with 400 is an answer, and the search may end on it.
  it.each([
    ['no connection', noNetwork, 'LookingForRides'],
    ['a backend in trouble', refusal(503), 'LookingForRides'],
    ['polls that are refused', refusal(400), 'RetryBoostedSearch'],
  ])('is not ended by silence, which says nothing about drivers: %s', async (_, failure, expectedStage) => {
    await begin();
    for (const call of [RESULTS, CANCEL, FLOW]) backend.answer(call, failure);
    await pass(10 * 60_000);
    expect(stage()).toBe(expectedStage);
  });

  it('ends when the line is back', async () => {
    await begin();
    backend.answer(RESULTS, noNetwork);
    // The usual end passes without a connection, and the search is kept. The first empty answer
    // after that shows that still nobody came, and ends it.
    await pass(150_000);
    backend.answer(RESULTS, {});
    await pass(5000);
    expect(stage()).toBe('RetryBoostedSearch');
  });

  it.each([
    ['ends when it was called off elsewhere', idle, 'Home'],
    ['goes on where another ride may hide it from the status', besideAheadRide, 'LookingForRides'],
    [
      'goes on while drivers are asked, whatever was asked before it began',
      waitingForOffers,
      'LookingForRides',
    ],
  ])('after the rider was away, %s', async (_, flow, expectedStage) => {
    knowAheadRide();
    // Holds the status that is asked for before the search begins, so that its answer can arrive
    // long after the beginning.
    const held = backend.hold(FLOW);
    void askFlowStatus();
    await begin();
    for (const list of ['list', 'listV2']) backend.answer(`GET /rideBooking/${list}`, { list: [] });
    await pass(16_000);
    void learnUnderWay();
    await pass(2000);
    backend.answer(FLOW, flow);
    // This is the outdated answer, which says that nothing is under way. Where the newer status
    // reports drivers being asked, it must not end the search.
    held[0]?.answer(idle);
    await pass(3000);
    expect(stage()).toBe(expectedStage);
  });

  // Three answers overlap here. The status is asked for while the booking request is still out,
  // the request then succeeds, and the list of rides comes twenty seconds later.
  it('goes on when the status is from before it began, and the rides beside it took long', async () => {
    const LIST = 'GET /rideBooking/list';
    const request = backend.hold(SELECT);
    const rides = backend.hold(LIST);
    void confirmRide();
    await pass(1000);
    void learnUnderWay();
    await pass(1000);
    // A status read before this point was `idle`, from a time when the request hadn't arrived.
    // When the list comes in at last, that old `idle` must not end the search that has begun
    // meanwhile.
    backend.answer(FLOW, waitingForOffers);
    request[0]?.answer({});
    await pass(20_000);
    backend.answer(LIST, { list: [] });
    rides[0]?.answer({ list: [] });
    await pass(3000);
    expect(stage()).toBe('LookingForRides');
  });

  it('finds the driver who was assigned in the last moment', async () => {
    // The attempt to call the drivers off is itself answered with the news that a booking exists.
    backend.answer(CANCEL, { result: 'BookingAlreadyCreated' });
    backend.answer('POST /rideBooking/:id', { ...bookedTrip, id: 'booking-2' });
    await begin();
    await pass(112_000);
    // The search is about 117 seconds old here, close to its end. Three more polls find nothing
    // and the fourth names the booking, so it has to be looked for even after the drivers were
    // called off.
    backend.answer(RESULTS, {}, {}, {}, named('booking-2'));
    backend.answer(STATUS, status('booking-2', 'TRIP_ASSIGNED'));
    await pass(8000);
    expect(mockOpened).toEqual([rideOf('booking-2')]);
  });

  it('tells the rider who gave up, and is at the ride by now, that a driver came first', async () => {
    // Keeps the answer to the cancellation back until the polls have found the ride and opened it.
    // The message has to appear even then, since the rider had asked for the opposite.
    const cancel = backend.hold(CANCEL);
    backend.answer('POST /rideBooking/:id', { ...bookedTrip, id: 'booking-2' });
    await begin();
    void cancelSearch();
    backend.answer(RESULTS, named('booking-2'));
    backend.answer(STATUS, status('booking-2', 'TRIP_ASSIGNED'));
    await pass(8000);
    expect(mockOpened).toEqual([rideOf('booking-2')]);
    cancel[0]?.answer({ result: 'BookingAlreadyCreated' });
    await pass(1000);
    expect(toast()).toBe('FailedToCancelDriverAssignmentInProgress');
  });

  // When the answer to the cancellation gets lost, the flow status decides. If it is `idle`, the
  // search is given up. If it can't be had either, the search stays and the rider reads that it is
  // being checked. Rows without a fifth value get `idle`.
  it.each([
    ['gives the search up', { result: 'Success' }, 'ChooseRide', undefined],
    [
      'can’t when a driver is being assigned',
      { result: 'FailedToCancel' },
      'LookingForRides',
      'FailedToCancelDriverAssignmentInProgress',
    ],
    [
      'reads that it is being checked, without a connection',
      noNetwork,
      'LookingForRides',
      'CheckingWhetherItWentThrough',
      noNetwork,
    ],
    ['gives it up though the answer gets lost', noNetwork, 'ChooseRide', undefined],
    [
      'gives it up during another ride though the answer gets lost',
      noNetwork,
      'ChooseRide',
      undefined,
      besideAheadRide,
    ],
  ] as const)('the rider %s', async (_, answer, expectedStage, message, flow: object = idle) => {
    backend.answer(CANCEL, answer);
    backend.answer(FLOW, flow);
    // During another ride, that one isn't taken for the ride whose driver is being assigned.
    backend.answer('GET /rideBooking/list', { list: [aheadRide] });
    knowAheadRide();
    const stop = await begin();
    stop();
    void cancelSearch();
    await pass(4000);
    expect([stage(), toast()]).toEqual([expectedStage, message]);
  });

  it('called off after a boost, it leads back to the vehicle that the rider had chosen', async () => {
    const id = 'search-1';
    const sedan = { ...estimate, id: 'estimate-2', serviceTierType: 'SEDAN' } as PricingItem;
    dispatch(searchActions.setPricingItems({ id, payload: [sedan, estimate] }));
    const stop = await begin();
    stop();
    // The boost asks for two vehicles at once, and the store then has both as selected. Calling it
    // off has to bring back the single one chosen before.
    void confirmRide({ itemIds: [sedan.id, estimate.id], tip: undefined });
    await pass(2000);
    const chosen = () => store.getState().search[id]?.selectedItemIds;
    expect(chosen()).toEqual([sedan.id, estimate.id]);
    void cancelSearch();
    await pass(4000);
    expect([stage(), chosen()]).toEqual(['ChooseRide', [estimate.id]]);
  });

  // Here a booking exists as soon as the quote is confirmed, and it waits as `CONFIRMED` for a
  // driver. Ending such a search means cancelling a booking, not an estimate.
  function beginAtFixedFare() {
    const quote = { ...estimate, id: 'quote-1', tripMode: 'StaticOffer' } as PricingItem;
    dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [quote] }));
    dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [quote] }));
    backend.answer('POST /rideSearch/quotes/:id/confirm', { bookingId: 'booking-3', confirmTtl: 60 });
    backend.answer(STATUS, status('booking-3', 'CONFIRMED'));
    return begin();
  }

  async function cancelFixedFare() {
    const stop = await beginAtFixedFare();
    stop();
    backend.forgetSent();
    // Called twice on purpose: a second press while the first is on its way may send nothing more.
    void cancelSearch();
    void cancelSearch();
    await pass(1000);
    expect(calls()).toEqual(['POST /rideBooking/:id/cancel']);
  }

  it('a ride at a fixed fare is looked for until the backend gives it up', async () => {
    await beginAtFixedFare();
    // Five minutes are more than twice the time after which the search for an estimate ends. The
    // app sets no such limit here and waits for the backend to cancel the booking.
    await pass(300_000);
    expect(stage()).toBe('LookingForRides');
    const cancellationReason = { source: 'ByApplication' };
    backend.answer(STATUS, { ...status('booking-3', 'CANCELLED'), cancellationReason });
    await pass(3000);
    expect([stage(), store.getState().session.searchWarning]).toEqual([
      'SearchErrorStates',
      'DriversNotAvailable',
    ]);
    // The backend has ended the booking already, so the app must not send a cancellation of its
    // own.
    expect(calls()).not.toContain('POST /rideBooking/:id/cancel');
  });

  // The second row is the harder one: the search on this phone has an estimate that could be
  // cancelled instead. The single request expected at the end has to go to the booking.
  it.each([
    ['whose search this phone doesn’t know', null],
    ['that is heard of while the fares of another trip are on screen', 'search-1'],
  ])('a booking %s is the one that the rider cancels', async (_, searchId) => {
    changeRider.setSearchId(searchId);
    // A booking without a ride in its list still waits for its driver, so the sheet has to show
    // the search.
    const waiting = { ...bookedTrip, id: 'booking-4', status: 'CONFIRMED', rideList: [] };
    backend.answer('POST /rideBooking/:id', waiting);
    const validTill = '2030-01-01T00:00:00Z';
    void resumeFlowStatus({ status: 'WAITING_FOR_DRIVER_ASSIGNMENT', bookingId: waiting.id, validTill });
    await pass(1000);
    expect(stage()).toBe('LookingForRides');
    backend.forgetSent();
    void cancelSearch();
    await pass(1000);
    expect(calls()).toEqual(['POST /rideBooking/:id/cancel']);
  });

  it('a ride at a fixed fare is cancelled like any booking, and its fares are gone', async () => {
    dispatch(sessionActions.setIsTransitEnabled(true));
    await cancelFixedFare();
    expect(stage()).toBe('Search');
    // The quote has been used for the booking, so its fare can't be offered again, and the rider
    // starts over at `Search`.
    expect(store.getState().search['search-1']?.pricingItems).toEqual([]);
    // With it, no pickup time could be chosen for the next ride.
    expect(store.getState().session.isTransitEnabled).toBe(false);
  });

  it('a rental whose search is given up can be changed where it was put together', async () => {
    dispatch(sessionActions.setGoBackToRental(true));
    dispatch(sessionActions.setRentalPackage({ duration: 14_400, distance: 40_000 }));
    await cancelFixedFare();
    expect(mockOpened.at(-1)?.screen).toBe('rentalsScreen');
    // The length of the rental comes back from its package, and the stop from `beforeEach` is
    // still there, so nothing has to be entered again.
    const { rentalDuration, searchedStops } = store.getState().session;
    expect([rentalDuration, searchedStops[0]?.title]).toEqual([14_400, 'Work']);
  });

  it('a rental whose search is given up during an SOS doesn’t lead away from that', async () => {
    dispatch(sessionActions.setGoBackToRental(true));
    // Holds the front of the app, so that the way back to the rental screen is not taken. It is
    // released right afterwards, so that later tests can open screens again.
    holdFront();
    await cancelFixedFare();
    releaseFront();
    expect(mockOpened.map(({ screen }) => screen)).not.toContain('rentalsScreen');
  });

  // Only a ride for now is opened. A scheduled one is left alone, whether its time lies far ahead
  // or isn't given.
  it.each([
    ['a driver', {}, true],
    ['a driver for tomorrow', { isScheduledBooking: true, rideTime: '2099-01-01T00:00:00Z' }, false],
    ['a driver for some time', { isScheduledBooking: true }, false],
  ])('a push tells of %s', async (_, told, isOpened) => {
    backend.answer('POST /rideBooking/:id', bookedTrip);
    const stop = await begin();
    stop();
    void cancelSearch();
    // A new id each time, so that a booking heard of before can't influence the result.
    const entity_data = JSON.stringify({ bookingId: `pushed-${Math.floor(1e9 * Math.random())}`, ...told });
    hearOfRide(readPush({ notification_type: 'DRIVER_ASSIGNMENT', entity_data }));
    // A push whose data can't be parsed must neither throw nor change the outcome of the one
    // before it.
    hearOfRide(readPush({ notification_type: 'DRIVER_ASSIGNMENT', entity_data: 'no JSON' }));
    await pass(1000);
    // The search was being cancelled when the push came. A ride that the push has opened stays open.
    expect([mockOpened.length, stage()]).toEqual(isOpened ? [1, 'Home'] : [0, 'ChooseRide']);
    expect(selectRider(store.getState()).activeBookingIds).toHaveLength(isOpened ? 1 : 0);
  });

  it('a push about the searched ride itself leaves tomorrow’s ride to its ticket', async () => {
    const stop = await begin();
    stop();
    // The search on screen waits for this very booking. Even so, its being scheduled for later
    // decides, and no screen opens.
    changeRider.setAwaitedBookingId('tomorrow');
    const told = { bookingId: 'tomorrow', isScheduledBooking: true, rideTime: '2099-01-01T00:00:00Z' };
    hearOfRide(readPush({ notification_type: 'DRIVER_ASSIGNMENT', entity_data: JSON.stringify(told) }));
    await pass(1000);
    expect([mockOpened.length, stage()]).toEqual([0, 'LookingForRides']);
  });

  it('asks anew with a tip only after the drivers asked before were called off', async () => {
    const stop = await begin();
    stop();
    backend.forgetSent();
    void raiseSearch(tipped(20));
    await pass(1000);
    // The order counts as much as the content: the request with the tip may leave only after the
    // earlier one was called off.
    expect(calls()).toEqual([CANCEL, SELECT]);
    expect([stage(), store.getState().search['search-1']?.customerTip]).toEqual(['LookingForRides', 20]);
  });

  it('offers the tip again when the phone was locked before the drivers were called off', async () => {
    const stop = await begin();
    stop();
    backend.forgetSent();
    const held = backend.hold(CANCEL);
    const raised = raiseSearch(tipped(20));
    await pass(1000);
    await lockPhone(held);
    // The cancellation failed after the long pause, so no request with the tip may follow.
    // `raiseSearch` reports `false`, and the stage is the one where a tip can be offered again.
    expect([await raised, countOf(SELECT), stage()]).toEqual([false, 0, 'RetryBoostedSearch']);
    expect(store.getState().search['search-1']?.estimatesStarted).toBe(false);
  });

  it('a wish can be called off only once it has arrived', async () => {
    const stop = await begin();
    stop();
    backend.forgetSent();
    // Both requests take 500 ms. The two cancellations below come at 0 and 100 ms, while the raise
    // is still calling the earlier drivers off, and neither may send anything. The last wait lets
    // the new request arrive.
    for (const call of [SELECT, CANCEL]) backend.delay(call, 500);
    void raiseSearch(tipped(20));
    for (const ms of [100, 500, 2000]) {
      if (ms < 2000) void cancelSearch();
      await pass(ms);
    }
    expect([calls(), stage()]).toEqual([[CANCEL, SELECT], 'LookingForRides']);
    void cancelSearch();
    // Now the order is reversed: the cancellation is under way when another tip is wanted. Only
    // one more `CANCEL` goes out, no request follows it, and the rider ends at the fares.
    void raiseSearch(tipped(30));
    await pass(2000);
    expect([calls(), stage()]).toEqual([[CANCEL, SELECT, CANCEL], 'ChooseRide']);
  });
});
