/*
 * Follows a search through its end and into the next one, with a test backend and a clock that the
 * tests move on. Most stories confirm a ride, let a driver be found, then lose that driver by a
 * cancellation or a reallocation, and look at the stage, the toasts or the requests sent. The
 * trouble they look for is what the first search leaves behind: its booking id, its times, its
 * request id or its chosen ride type. What the backend answers must be set before the step that
 * asks for it, since answers stay in force across both searches.
 */
import { bookedTrip } from '@/api/samples/bookings';
import { readPush } from '@/app/push/push-message';
import { setToken } from '@/app/rider/auth-slice';
import { selectBookingId } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { gotoLookingForRides } from '@/app/session/booking-flow-actions';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { watchSearch } from '../lifecycle/driver-search/watch-search';
import { leaveRide } from '../lifecycle/leaving/leave-ride';
import { hearOfRide } from '../lifecycle/news/hear-of-ride';
import { handleShare } from '../lifecycle/sharing/ride-sharing';
import type { PricingItem } from '../search/pricing/pricing-item';
import { selectSelectedPricingItems } from '../search/record/search-selectors';
import { searchActions } from '../search/record/search-slice';
import { cancelSearch } from './cancel/cancel-search';
import { confirmRide } from './confirm/confirm-ride';
import { settleRequest } from './confirm/settle-request';

jest.mock('@/app/routes/navigate', () => ({ navigate: () => {}, isAtTabs: () => true }));

/**
 * One key stands for a route whatever its id, so the answers for one booking or estimate also
 * reach requests about another until they are replaced.
 */
const SELECT = 'POST /estimate/:id/select2';
const RESULTS = 'GET /estimate/:id/results';
const STATUS = 'GET /rideBooking/v2/:id';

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

const stage = () => store.getState().session.bottomSheetStage;
/**
 * The short answer about a booking's state. Its details come from another route, so a test can let
 * the two differ or let one of them fail.
 */
const status = (bookingStatus: string) => ({ id: 'booking-1', bookingStatus });

const driverPush = readPush({
  notification_type: 'DRIVER_ASSIGNMENT',
  entity_data: JSON.stringify({ bookingId: 'booking-1' }),
});

// The rider, the search and the priced estimate are put in the store by hand, because confirmRide
// takes no arguments and needs to find its choice there. The user state is kept under the token,
// hence the same 'rider-1' in both places.
beforeEach(() => {
  freshApp();
  jest.spyOn(console, 'warn').mockImplementation();
  // A general answer for routes that a test doesn't care about; the tests set their own answers
  // for particular routes afterwards.
  backend.answer('*', {});
  dispatch(setToken('rider-1'));
  dispatch(userActions.setSearchId({ id: 'rider-1', payload: 'search-1' }));
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [estimate] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [estimate] }));
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.ChooseRide }));
});

/**
 * Brings a running search to its driver: the results name the booking, its status says assigned
 * and its details can be fetched. Call it after confirmRide. The id comes last in the spread, so
 * the changes can't replace it, and the booking is returned so that later steps can build on the
 * same one.
 */
async function findDriver(changes = {}) {
  const booking = { ...bookedTrip, createdAt: new Date().toISOString(), ...changes, id: 'booking-1' };
  backend.answer(RESULTS, { bookingIdV2: 'booking-1' });
  backend.answer(STATUS, status('TRIP_ASSIGNED'));
  backend.answer('POST /rideBooking/:id', booking);
  watchSearch(settleRequest);
  await pass(2000);
  expect(stage()).toBe('Home');
  return booking;
}

/** The driver of the search cancels, and the rider is offered another search for the same trip. */
async function loseDriver(changes = {}) {
  // The cancellation has to be both in the backend's answer and in the store before leaveRide,
  // which is given no more than a reason and an id. RESULTS still names booking-1 afterwards,
  // which later searches in these tests have to cope with.
  const booking = await findDriver(changes);
  backend.answer(STATUS, status('CANCELLED'));
  dispatch(
    bookingActions.setBookingData({ id: 'booking-1', payload: { ...booking, status: 'CANCELLED' } as never }),
  );
  leaveRide('driverCancelled', 'booking-1');
  expect(stage()).toBe('SearchErrorStates');
}

test('after a lost answer, another search for the same ride is a wish of its own', async () => {
  const flow = { status: 'WAITING_FOR_DRIVER_OFFERS', estimateId: 'estimate-1', searchRequestId: 'search-1' };
  backend.answer('GET /frontend/flowStatus', {
    currentStatus: { ...flow, validTill: '2030-01-01T00:00:00Z' },
  });
  // The first request gets no answer and later ones get {}, while the flow status says that the
  // search is running.
  backend.answer(SELECT, noNetwork, {});
  void confirmRide();
  await pass(3000);
  await loseDriver();
  void confirmRide();
  await pass(1000);
  const ids = backend.sent(SELECT).map(({ headers }) => headers.get('x-client-request-id'));
  // A set counts different ids rather than requests. Repeating the lost request under its own id
  // adds nothing to it, so two means that the second confirmRide brought a new id.
  expect(new Set(ids).size).toBe(2);
});

test('who hears late that another driver is looked for doesn’t read it beside that driver', async () => {
  const isTold = () => {
    // The text may outlast its toast in the store, so it counts only while the toast is visible.
    const { visible, messageTextKey } = store.getState().session.toastProps;
    return (
      visible && messageTextKey === 'YourdriverhascancelledPleasewaitwhilewerellocateanotherdriverforyou'
    );
  };
  void confirmRide();
  await pass(1000);
  await findDriver();
  // Without this, the results would still name booking-1 while the next driver is being looked
  // for.
  backend.answer(RESULTS, {});
  leaveRide('reallocated', 'booking-1');
  await pass(1000);
  expect([stage(), isTold()]).toEqual(['LookingForRides', true]);
  await findDriver();
  expect(isTold()).toBe(false);
});

// The first two rows have the same fee of 50 and differ only in its status, so the amount alone
// can't decide the warning.
test.each([
  { fee: 50, status: 'CHARGED', told: 'CancellationFee' },
  { fee: 50, status: 'WAIVED', told: 'None' },
  { fee: undefined, status: undefined, told: 'None' },
])(
  'who is charged $fee ($status) because the driver waited in vain isn’t told otherwise',
  async ({ fee, status, told }) => {
    void confirmRide();
    await pass(1000);
    const [ride] = bookedTrip.rideList;
    // The changed rideList replaces the one of the sample booking, both in the fetched details and
    // in the data that loseDriver puts in the store.
    await loseDriver({
      rideList: [
        { ...ride, status: 'CANCELLED', cancellationChargesOnCancel: fee, cancellationFeeStatus: status },
      ],
    });
    expect(store.getState().session.searchWarning).toBe(told);
  },
);

// findDriver isn't used here: the first look already finds booking-1 cancelled, so the fee can
// come only from the details fetched then. The ride has a fee of 50 but no fee status set here,
// and the rider is warned of it all the same.
test('nor is who hears only afterwards that a driver had come at all', async () => {
  const [ride] = bookedTrip.rideList;
  const charged = { ...ride, status: 'CANCELLED', cancellationChargesOnCancel: 50 };
  backend.answer(RESULTS, { bookingIdV2: 'booking-1' });
  backend.answer(STATUS, { ...status('CANCELLED'), cancellationReason: { source: 'ByDriver' } });
  backend.answer('POST /rideBooking/:id', { ...bookedTrip, id: 'booking-1', rideList: [charged] });
  void confirmRide();
  await pass(1000);
  watchSearch(settleRequest);
  await pass(3000);
  expect([stage(), store.getState().session.searchWarning]).toEqual(['SearchErrorStates', 'CancellationFee']);
});

test('the booking that was cancelled doesn’t end the next search of its estimate', async () => {
  void confirmRide();
  await pass(1000);
  await loseDriver();
  void confirmRide();
  await pass(1000);
  expect(stage()).toBe('LookingForRides');
  // RESULTS still names booking-1 and STATUS still says CANCELLED, so five seconds of watching
  // give the old booking several chances to end the new search.
  const stop = watchSearch(settleRequest);
  await pass(5000);
  expect(stage()).toBe('LookingForRides');
  stop();
});

test('a booking whose card was refused doesn’t end the next search of its estimate', async () => {
  backend.answer(RESULTS, { bookingIdV2: 'booking-1' });
  // The reason code is what sends the rider back to choosing a ride here, rather than to the error
  // stage that other cancellations lead to.
  backend.answer(STATUS, {
    ...status('CANCELLED'),
    cancellationReason: { reasonCode: 'STRIPE_CARD_ERROR', source: 'ByApplication' },
  });
  void confirmRide();
  await pass(1000);
  const stop = watchSearch(settleRequest);
  await pass(3000);
  expect(stage()).toBe('ChooseRide');
  // The first watch ends before the second search starts, so the stage below is the work of one
  // watch. The answers about the refused booking are left as they were.
  stop();

  void confirmRide();
  await pass(1000);
  const stopAgain = watchSearch(settleRequest);
  await pass(5000);
  expect(stage()).toBe('LookingForRides');
  stopAgain();
});

test('when a driver gives the ride back, the times of the first search don’t end the next one', async () => {
  const now = Date.now();
  // Times are counted from one fixed moment, not from the moving clock. When the ride is given
  // back, about 63 seconds have passed: the batches that expire at 30 have run out, while the flow
  // status at 600 is still good.
  const at = (seconds: number) => new Date(now + seconds * 1000).toISOString();
  const batchConfig = { batchTime: 10, totalBatches: 3, batchingStartedAt: at(0), batchingExpireAt: at(30) };
  void confirmRide();
  await pass(1000);
  await findDriver();
  await pass(60_000);
  const flow = { status: 'WAITING_FOR_DRIVER_OFFERS', estimateId: 'estimate-1', searchRequestId: 'search-1' };
  backend.answer('GET /frontend/flowStatus', { currentStatus: { ...flow, validTill: at(600) } });
  // The results bring back the old booking together with the old batch times, and neither may stop
  // the search that follows.
  backend.answer(RESULTS, { bookingIdV2: 'booking-1', batchConfig });
  backend.answer(STATUS, status('REALLOCATED'));
  dispatch(
    bookingActions.setBookingData({
      id: 'booking-1',
      payload: { ...bookedTrip, id: 'booking-1', status: 'REALLOCATED' } as never,
    }),
  );
  leaveRide('reallocated', 'booking-1');
  await pass(1000);
  const stop = watchSearch(settleRequest);
  await pass(10_000);
  // The stage alone wouldn't show a cancellation sent in the background, so the requests are
  // looked at, too.
  expect([stage(), backend.calls('POST /estimate/:id/cancel')]).toEqual(['LookingForRides', []]);
  stop();
});

const tomorrow = { id: 'next', status: 'CONFIRMED', isScheduled: true, rideList: [] };

// The answers are functions so that they are made inside the test, after its clock has moved. A
// time worked out in the table would be measured from when the tests were collected.
test.each([
  ['without another one', () => ({ status: 'IDLE' })],
  [
    'beside one for tomorrow',
    () => {
      const rideScheduledTime = new Date(Date.now() + 24 * 3_600_000).toISOString();
      return { status: 'ACTIVE_BOOKINGS', list: [{ ...bookedTrip, ...tomorrow, rideScheduledTime }] };
    },
  ],
])(
  'a ride that was given back hours ago, behind a locked phone, isn’t looked for again, %s',
  async (_, flow) => {
    void confirmRide();
    await pass(1000);
    // Taken before the clock jumps, so that the booking is ten hours old when the news of it is
    // handled.
    const createdAt = new Date().toISOString();
    const booking = await findDriver({ createdAt });
    // Only the clock jumps; timers that are waiting don't fire, much as on a phone that was
    // asleep.
    jest.setSystemTime(Date.now() + 10 * 3_600_000);
    backend.answer(STATUS, status('REALLOCATED'));
    backend.answer('GET /frontend/flowStatus', { currentStatus: flow() });
    const payload = { ...booking, status: 'REALLOCATED' } as never;
    dispatch(bookingActions.setBookingData({ id: 'booking-1', payload }));
    leaveRide('reallocated', 'booking-1');
    await pass(5000);
    expect([stage(), toasts().at(-1)]).toEqual(['Home', 'YourRideWasCancelled']);
  },
);

test('who has another ride in front reads that a driver is looked for again', async () => {
  void confirmRide();
  await pass(1000);
  const booking = await findDriver();
  // booking-2 is put in front, so the news about booking-1 concerns a ride that the rider isn't
  // looking at. It has to name that ride's loss instead of asking the rider to wait.
  dispatch(userActions.setBookingId({ id: 'rider-1', payload: 'booking-2' }));
  const payload = { ...booking, status: 'REALLOCATED', rideList: [] } as never;
  dispatch(bookingActions.setBookingData({ id: 'booking-1', payload }));
  leaveRide('reallocated', 'booking-1');
  await pass(1000);
  const { visible, messageTextKey } = store.getState().session.toastProps;
  expect([visible, messageTextKey]).toEqual([true, 'YourRideLostItsDriver']);
});

test('a late push about the driver who cancelled doesn’t end the search for the next one', async () => {
  void confirmRide();
  await pass(1000);
  await loseDriver();
  void confirmRide();
  await pass(1000);
  // The push names booking-1, which the store already holds as cancelled, so it must not count as
  // the arrival of a driver for the new search.
  hearOfRide(driverPush);
  expect(stage()).toBe('LookingForRides');
});

test('nor does one about a driver who cancelled before the phone knew more than that', async () => {
  backend.answer(RESULTS, { bookingIdV2: 'booking-1' });
  backend.answer(STATUS, status('CANCELLED'));
  // The details can't be fetched, so the cancelled status is all that the app can learn about the
  // booking before the push comes.
  backend.answer('POST /rideBooking/:id', noNetwork);
  void confirmRide();
  await pass(1000);
  watchSearch(settleRequest);
  await pass(5000);
  expect(stage()).toBe('SearchErrorStates');
  hearOfRide(driverPush);
  expect(stage()).toBe('SearchErrorStates');
});

// The booking and the priced rides name the type in different fields: vehicleServiceTierType on
// the one, serviceTierType on the others. The selection starts as auto and has to follow the
// booking to the SUV.
test('after a change of the ride type, another search is for the type that was booked last', async () => {
  const auto = { ...estimate, serviceTierType: 'AUTO_RICKSHAW' } as PricingItem;
  const suv = { ...estimate, id: 'estimate-2', serviceTierType: 'SUV' } as PricingItem;
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [auto, suv] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [auto] }));
  void confirmRide();
  await pass(1000);
  await loseDriver({ vehicleServiceTierType: 'SUV' });
  expect(selectSelectedPricingItems(store.getState(), 'search-1')).toEqual([suv]);
});

test('a ride whose type was changed and whose driver gave it back can be called off', async () => {
  const auto = { ...estimate, serviceTierType: 'AUTO_RICKSHAW' } as PricingItem;
  const suv = { ...estimate, id: 'estimate-2', serviceTierType: 'SUV' } as PricingItem;
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [auto, suv] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [auto] }));
  void confirmRide();
  await pass(1000);
  await findDriver({ vehicleServiceTierType: 'SUV' });
  // The estimate 'changed' isn't among the priced rides. The search must therefore take the SUV's
  // entry, known from the booking's type, and give it the id that the backend names.
  const flow = { status: 'WAITING_FOR_DRIVER_OFFERS', estimateId: 'changed', searchRequestId: 'search-1' };
  backend.answer('GET /frontend/flowStatus', {
    currentStatus: { ...flow, validTill: '2030-01-01T00:00:00Z' },
  });
  leaveRide('reallocated', 'booking-1');
  await pass(1000);
  expect([stage(), selectSelectedPricingItems(store.getState(), 'search-1')]).toEqual([
    'LookingForRides',
    [{ ...suv, id: 'changed' }],
  ]);
  void cancelSearch();
  await pass(1000);
  // Here call holds the path with its id filled in, which shows that the cancellation went to the
  // new id and not to estimate-1 or estimate-2.
  expect(backend.sent('POST /estimate/:id/cancel').map(({ call }) => call)).toEqual([
    'POST /estimate/changed/cancel',
  ]);
});

test('a search of which nobody knows yet what drivers are asked for isn’t said to be called off', async () => {
  const flow = { status: 'WAITING_FOR_DRIVER_OFFERS', estimateId: 'estimate-2', searchRequestId: 'search-1' };
  backend.answer('GET /frontend/flowStatus', {
    currentStatus: { ...flow, validTill: '2030-01-01T00:00:00Z' },
  });
  // A cancellation would be answered with success, so the toast below can't be blamed on a
  // refusal.
  backend.answer('POST /estimate/:id/cancel', { result: 'Success' });
  // The stage is entered without confirmRide, so no request of this phone tells what drivers are
  // asked for.
  gotoLookingForRides();
  await settled(cancelSearch());
  expect([stage(), store.getState().session.isSearchRunning]).toEqual(['LookingForRides', true]);
  expect(store.getState().session.toastProps.messageTextKey).toBe('UnabletoperformtheactionPleasetryagain');
});

const unknown = refusal(400, 'INVALID_REQUEST');
/**
 * Batches that began long ago and end far ahead, so they are running wherever the test clock
 * stands.
 */
const asking = { batchTime: 27, totalBatches: 6, batchingStartedAt: '2020-01-01T00:00:00Z' };
// After the name come the answer to the cancellation, the answer to the results and the stage
// expected. The search ends only when the first says that the request is unknown and the second
// shows no drivers being asked; a busy or failing backend proves neither.
test.each([
  ['ends once the backend knows of no such request', unknown, unknown, 'ChooseRide'],
  ['ends once the backend names nobody for it', unknown, {}, 'ChooseRide'],
  ['goes on while the backend has too much to do to call it off', refusal(429), unknown, 'LookingForRides'],
  ['goes on while the backend can’t say what became of it', unknown, refusal(500), 'LookingForRides'],
  [
    'goes on while drivers are asked all the same',
    unknown,
    { batchConfig: { ...asking, batchingExpireAt: '2100-01-01T00:00:00Z' } },
    'LookingForRides',
  ],
])('beside a ride that runs late, the search of a lost request %s', async (_, answer, results, expected) => {
  const FLOW = 'GET /frontend/flowStatus';
  backend.answer(SELECT, noNetwork);
  // With the flow status out of reach as well, the app can't find out for three minutes whether
  // its request arrived.
  backend.answer(FLOW, noNetwork);
  void confirmRide();
  await pass(1000);
  const stop = watchSearch(settleRequest);
  await pass(3 * 60_000);
  // Once the network is back, the flow status lists only the late ride and says nothing of a
  // search, which leaves open what became of the request.
  const late = { ...bookedTrip, id: 'late', status: 'TRIP_ASSIGNED' };
  backend.answer(FLOW, { currentStatus: { status: 'ACTIVE_BOOKINGS', list: [late] } });
  backend.answer(RESULTS, results);
  backend.answer('POST /estimate/:id/cancel', answer);
  await pass(30_000);
  stop();
  expect(stage()).toBe(expected);
  // The rider is told of a failed booking exactly when the search has ended, and not while it may
  // still bring a driver.
  expect(toasts().includes('CouldNotBookRide')).toBe(expected === 'ChooseRide');
});

test('the next driver who has taken a ride of another type is there at once', async () => {
  const auto = { ...estimate, serviceTierType: 'AUTO_RICKSHAW' } as PricingItem;
  // Only the auto is priced, so the SUV that was booked has no entry from which another search
  // could be built.
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [auto] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [auto] }));
  void confirmRide();
  await pass(1000);
  await findDriver({ vehicleServiceTierType: 'SUV' });
  const next = { ...bookedTrip, id: 'booking-2', status: 'TRIP_ASSIGNED' };
  // RESULTS keeps naming booking-1, so booking-2 can become known only through the flow status.
  backend.answer('GET /frontend/flowStatus', { currentStatus: { status: 'ACTIVE_BOOKINGS', list: [next] } });
  leaveRide('reallocated', 'booking-1');
  await pass(3000);
  expect([stage(), selectBookingId(store.getState())]).toEqual(['Home', 'booking-2']);
});

test('a contact whom the rider has picked to follow the ride follows that of the next driver, too', async () => {
  const mother = { name: 'Meera', mobileNumber: '9000000001', contactPersonId: 'mother' };
  dispatch(userActions.setEmergencyContacts({ id: 'rider-1', payload: [mother] }));
  void confirmRide();
  await pass(1000);
  await findDriver();
  backend.answer('POST /share/ride', { result: 'Success' });
  // The first share is for booking-1 and is awaited, so the contact is known as a follower before
  // the driver is lost.
  await settled(handleShare(mother));
  leaveRide('reallocated', 'booking-1');
  await pass(1000);
  // Now another booking has the driver, with an id of its own. Sharing is tied to a ride, so the
  // contact needs a second request.
  backend.answer(RESULTS, { bookingIdV2: 'booking-2' });
  backend.answer(STATUS, { id: 'booking-2', bookingStatus: 'TRIP_ASSIGNED' });
  backend.answer('POST /rideBooking/:id', { ...bookedTrip, id: 'booking-2' });
  watchSearch(settleRequest);
  await pass(3000);
  expect(selectBookingId(store.getState())).toBe('booking-2');
  // One request came from the rider and one from the app; the contact must also still be marked as
  // following.
  expect(backend.calls('POST /share/ride')).toHaveLength(2);
  expect(store.getState().session.liveSharingEmergencyContacts).toMatchObject([{ isRideShared: true }]);
});

test('a fixed fare is booked once: another search begins with new fares', async () => {
  const CONFIRM = 'POST /rideSearch/quotes/:id/confirm';
  // A StaticOffer goes through the confirm route of quotes and brings its booking id in the
  // answer, where the estimates above wait for the results to name one.
  const quote = { ...estimate, id: 'quote-1', tripMode: 'StaticOffer' } as PricingItem;
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [quote] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [quote] }));
  backend.answer(CONFIRM, { bookingId: 'booking-1', confirmTtl: 60 });
  backend.answer(STATUS, { ...status('CANCELLED'), cancellationReason: { source: 'ByApplication' } });
  void confirmRide();
  await pass(1000);
  watchSearch(settleRequest);
  await pass(3000);
  expect(stage()).toBe('SearchErrorStates');
  // The same call from the error stage leads back to choosing a ride, with retrySearch set. The
  // count stays at one: the used quote isn't sent again.
  void confirmRide();
  await pass(1000);
  expect([stage(), store.getState().session.retrySearch, backend.sent(CONFIRM).length]).toEqual([
    'ChooseRide',
    true,
    1,
  ]);
});
