/*
 * Checks what the rider is told and where they end up when a ride is left, for combinations of
 * reason, circumstances and backend answer. Nothing is rendered: `lose` fills the store with a
 * ride called `lost`, applies the facts of a row, calls `leaveRide` and lets time pass. The result
 * is then read from the toasts and from `place`, which joins the last call of the mocked
 * `navigate` with the session's stage. Rows may add where the rider goes once a held front is
 * released.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { setToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { holdFront, releaseFront } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { gotoLookingForRides } from '@/app/session/booking-flow-actions';
import { gotoStage } from '@/app/session/goto-stage';
import { rideOpened } from '@/app/session/ride-opened';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { tripWishesOf } from '@/app/session/trip-wishes';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { backend, noNetwork } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { legRideBegan } from '../../journey-leg';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { searchActions } from '../../search/record/search-slice';
import { shownTrip } from '../../shown-trip';
import { leaveRide } from './leave-ride';
import type { LeaveReason } from './ride-ending';

// No screen changes here. The recorded calls are all that `place` has to go by, and the app counts
// as being at its tabs throughout.
jest.mock('@/app/routes/navigate', () => ({ navigate: jest.fn(), isAtTabs: () => true }));

const FLOW = 'GET /frontend/flowStatus';
const [ride] = bookedTrip.rideList;
const auto = {
  id: 'estimate-1',
  tripMode: 'DynamicOffer',
  serviceTierType: 'AUTO',
} as unknown as PricingItem;

/**
 * `changes` override the defaults, but `id` comes last and can't be overridden. The fresh
 * `createdAt` keeps a booking recent unless a fact such as `last night` replaces it.
 */
const bookingOf = (id: string, changes: object = {}) =>
  ({
    ...bookedTrip,
    createdAt: new Date().toISOString(),
    vehicleServiceTierType: 'AUTO',
    status: 'TRIP_ASSIGNED',
    ...changes,
    id,
  }) as unknown as BookingAPIEntity;

/**
 * A ride that was searched for on this phone. The search id is set first, so the ride is opened
 * while `search-1` is the current search, the one that holds the estimates and that the backend's
 * answer names.
 */
function open(id: string, changes?: object) {
  const { session } = store.getState();
  changeRider.setSearchId('search-1');
  dispatch(rideOpened(id, { userToken: 'rider', searchedWith: tripWishesOf(session) }));
  dispatch(bookingActions.setBookingData({ id, payload: bookingOf(id, changes) }));
}

/**
 * A ride that was booked on another phone, or for which the next driver was found
 * while this one lay in a pocket.
 */
function learn(booking: BookingAPIEntity) {
  dispatch(bookingActions.setBookingData({ id: booking.id, payload: booking }));
  // Unlike `open`, this hands over no search or trip wishes. `goOnAsTold` sets aside other active
  // rides only if they have a search here, so a next driver learned this way can still be
  // recognised as the next driver.
  changeRider.addActiveBookingIds(booking.id);
}

const rental = bookingOf('rental', {
  bookingDetails: { ...bookedTrip.bookingDetails, fareProductType: 'RENTAL' },
});

/**
 * Serves both the lost ride and its successor in `its next booking waits`. That one has an empty
 * `rideList`, so `goOnWith` tells of a missing driver instead of opening the ride.
 */
const later = { isScheduled: true, rideScheduledTime: '2026-12-26T14:30:00Z' };

/** What may be so when a ride loses its driver. Each changes the booking, the rest of the app, or both. */
const facts = {
  fee: { booking: { rideList: [{ ...ride, status: 'CANCELLED', cancellationChargesOnCancel: 50 }] } },
  deposit: { booking: { depositInfo: { amount: 40, status: 'REFUND_IN_PROGRESS' } } },
  parcel: {
    booking: {
      bookingDetails: { ...bookedTrip.bookingDetails, fareProductType: 'DELIVERY' },
    },
  },
  'last night': { booking: { createdAt: new Date('2026-12-26T02:00:00Z').toISOString() } },
  'booked ahead': { booking: later },
  'type changed': { booking: { vehicleServiceTierType: 'SUV' } },
  'journey’s leg': {
    // Both ids must match those that `lose` opens the ride with, or the leg would belong to some
    // other booking.
    begin() {
      const multimodalProps = { journeyId: 'journey-1', currentLegOrder: '1', isLastMile: false };
      dispatch(legRideBegan({ multimodalProps, searchId: 'search-1', bookingId: 'lost' }));
      dispatch(sessionActions.setLiveJourneyId('journey-1'));
    },
  },
  'other ride': { begin: () => open('other') },
  'rental from another phone': { begin: () => learn(rental) },
  'next driver known': { begin: () => learn(bookingOf('next')) },
  'other search': {
    begin() {
      changeRider.setSearchId('search-2');
      gotoLookingForRides();
    },
  },
  'next trip chosen': { begin: () => gotoStage(BottomSheetStage.ChooseRide, 'test') },
  SOS: { begin: () => holdFront() },
  'asked for another driver': { begin: () => dispatch(sessionActions.setFindAnotherDriver(true)) },
} satisfies Record<string, { booking?: object; begin?: () => void }>;

/**
 * `satisfies` keeps the keys literal, so a misspelt fact in a row doesn't compile.
 */
type Fact = keyof typeof facts;

/** What the backend says is under way. */
const flows = {
  'drivers are asked': {
    status: 'WAITING_FOR_DRIVER_OFFERS',
    estimateId: 'estimate-2',
    searchRequestId: 'search-1',
    validTill: '2030-01-01T00:00:00Z',
  },
  'nobody is asked': { status: 'IDLE' },
  'the next driver comes': { status: 'ACTIVE_BOOKINGS', list: [bookingOf('next')] },
  'its next booking waits': {
    status: 'ACTIVE_BOOKINGS',
    list: [bookingOf('next', { ...later, status: 'CONFIRMED', rideList: [] })],
  },
  'only the rental goes on': { status: 'ACTIVE_BOOKINGS', list: [rental] },
  'no answer': undefined,
};

/**
 * What the rider reads when the search goes on without their having asked for another driver. With
 * that wish set, the same answer gives `LookingForAnotherDriver`.
 */
const LOST = 'YourdriverhascancelledPleasewaitwhilewerellocateanotherdriverforyou';

/** Where the rider is now. */
function place() {
  // The last call counts, not the first. When the next driver comes, `goOnAsTold` goes home before
  // it asks the backend, then the ride is opened, and the result is `ride`. Without a call the
  // rider stays, whatever the stage says. The stage matters only for destinations other than the
  // ride and the journey.
  const { bottomSheetStage: stage, searchWarning } = store.getState().session;
  const to = jest.mocked(navigate).mock.lastCall?.[0];
  if (!to) return 'stays';
  if (to === 'taxiRideTracking') return 'ride';
  if (to === 'liveTab_homeScreen') return 'journey';
  if (stage === 'SearchErrorStates')
    return searchWarning === 'CancellationFee' ? 'search again, fee' : 'search again';
  return stage === 'LookingForRides' ? 'search' : 'home';
}

async function lose(reason: LeaveReason, so: readonly Fact[], flow: keyof typeof flows) {
  freshApp();
  releaseFront();
  // The mock outlives a test, so an earlier row's last call would otherwise be read as this row's
  // destination.
  jest.mocked(navigate).mockClear();
  jest.spyOn(console, 'warn').mockImplementation();
  backend.answer('*', {});
  // A flow of `undefined` stands for a lost connection, not for an empty answer.
  backend.answer(FLOW, flows[flow] ? { currentStatus: flows[flow] } : noNetwork);
  dispatch(setToken('rider'));
  // `searchOn` needs this option. When drivers are asked for `search-1` again, the backend names
  // `estimate-2`, and `takeAskedEstimate` puts that id in place of `estimate-1` if the booked type
  // is still AUTO. With `type changed` the booking is an SUV, while this one option remains AUTO.
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [auto] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [auto] }));
  const known: { booking?: object; begin?(): void }[] = so.map(fact => facts[fact]);
  const status = reason === 'reallocated' ? 'REALLOCATED' : 'CANCELLED';
  // Facts are merged key by key at the top level: `parcel` replaces `bookingDetails` and `fee`
  // replaces `rideList`, so the two combine. Two facts that set the same key wouldn't, as the
  // later one wins. Facts without a booking add nothing.
  open('lost', Object.assign({ status }, ...known.map(({ booking }) => booking)));
  // Must follow `open`, which sets the search id to `search-1` and would undo the `search-2` of
  // `other search`.
  for (const { begin } of known) begin?.();
  leaveRide(reason, 'lost');
  // Outlasts the 3000 ms that `goOnAsTold` waits before it asks a second time when nobody is
  // asked. A shorter time would end before the outcome is known.
  await pass(5000);
}

/**
 * The last entry is needed only where releasing the front changes the place. It defaults to
 * `leadsTo`, which then checks that the release moves nobody.
 */
type Row = [so: Fact[], said: string[], leadsTo: string, onceFrontIsFree?: string];

describe('the rider has cancelled', () => {
  // The rider knows of their own cancellation, so it needs a toast only in the row where they are
  // choosing the next trip of a journey. Beside another ride or search it is silent, as in
  // `leaveAside`.
  test.each<Row>([
    [[], [], 'home'],
    [['journey’s leg', 'next trip chosen'], ['RideWasCancelled'], 'stays'],
    [['other ride'], [], 'stays'],
    [['other search'], [], 'stays'],
  ])('%j', async (so, said, leadsTo) => {
    await lose('cancelled', so, 'nobody is asked');
    expect([toasts(), place()]).toEqual([said, leadsTo]);
  });
});

describe('the driver or the backend cancels', () => {
  test.each<Row>([
    [[], [], 'search again'],
    [['fee'], [], 'search again, fee'],
    [['deposit'], ['YourRideWithDepositWasCancelled'], 'search again'],
    [['parcel'], ['YourDriverCancelled'], 'home'],
    [['parcel', 'fee'], ['YourDriverCancelledForFee'], 'home'],
    [['journey’s leg'], ['YourDriverCancelled'], 'journey'],
    [['last night'], ['YourRideWasCancelled'], 'home'],
    [['last night', 'journey’s leg'], ['YourRideWasCancelled'], 'journey'],
    [['other ride'], ['YourRideWasCancelled'], 'stays'],
    [['other search', 'fee'], ['YourRideWasCancelledForFee'], 'stays'],
    [['SOS'], ['YourDriverCancelled'], 'stays', 'search again'],
    [['SOS', 'other ride'], ['YourRideWasCancelled'], 'stays', 'stays'],
  ])('%j', async (so, said, leadsTo, onceFrontIsFree = leadsTo) => {
    await lose('driverCancelled', so, 'nobody is asked');
    expect([toasts(), place()]).toEqual([said, leadsTo]);
    // With `SOS` the way to `search again` is held back until now. Beside another ride there is
    // nothing to catch up on, so the rider still stays.
    releaseFront();
    await pass(1000);
    expect(place()).toBe(onceFrontIsFree);
  });
});

describe('the driver gives the ride back', () => {
  // The order of toasts counts. Beside another ride the loss is told before the backend is asked,
  // so `YourRideLostItsDriver` comes first and the answer adds the second toast. Otherwise the
  // answer usually decides the only one, and the loss is told at once only if the backend stays
  // silent.
  test.each<[keyof typeof flows, ...Row]>([
    ['drivers are asked', [], [LOST], 'search'],
    ['drivers are asked', ['asked for another driver'], ['LookingForAnotherDriver'], 'search'],
    ['drivers are asked', ['SOS'], [LOST], 'stays', 'search'],
    ['drivers are asked', ['type changed'], [LOST], 'search'],
    ['drivers are asked', ['last night'], [LOST], 'search'],
    ['the next driver comes', ['type changed'], ['YourRideHasAnotherDriver'], 'ride'],
    ['the next driver comes', ['type changed', 'SOS'], ['YourRideHasAnotherDriver'], 'stays', 'ride'],
    ['the next driver comes', ['type changed', 'next driver known'], ['YourRideHasAnotherDriver'], 'ride'],
    [
      'only the rental goes on',
      ['type changed', 'rental from another phone'],
      ['YourRideLostItsDriver'],
      'home',
    ],
    ['nobody is asked', ['type changed'], [], 'search again'],
    ['nobody is asked', ['type changed', 'fee'], [], 'search again, fee'],
    ['nobody is asked', ['type changed', 'journey’s leg'], ['YourDriverCancelled'], 'journey'],
    ['nobody is asked', ['type changed', 'next trip chosen'], ['YourRideWasCancelled'], 'home'],
    ['nobody is asked', ['last night'], ['YourRideWasCancelled'], 'home'],
    ['its next booking waits', ['type changed', 'booked ahead'], ['YourRideLostItsDriver'], 'home'],
    ['no answer', ['type changed'], ['YourRideLostItsDriver'], 'home'],
    ['drivers are asked', ['other ride'], ['YourRideLostItsDriver'], 'stays'],
    ['nobody is asked', ['other ride'], ['YourRideLostItsDriver', 'YourRideWasCancelled'], 'stays'],
    ['the next driver comes', ['other ride'], ['YourRideLostItsDriver', 'YourRideHasAnotherDriver'], 'stays'],
  ])('%s, %j', async (flow, so, said, leadsTo, onceFrontIsFree = leadsTo) => {
    await lose('reallocated', so, flow);
    expect([toasts(), place()]).toEqual([said, leadsTo]);
    releaseFront();
    await pass(1000);
    expect(place()).toBe(onceFrontIsFree);
  });

  test('who got the other driver that they asked for reads that this one has cancelled', async () => {
    await lose('reallocated', ['type changed', 'asked for another driver'], 'the next driver comes');
    backend.answer(FLOW, { currentStatus: flows['drivers are asked'] });
    // The wish for another driver was met by `next`. If it were still set, this second loss would
    // read as `LookingForAnotherDriver`.
    leaveRide('reallocated', 'next');
    await pass(5000);
    expect([toasts().at(-1), place()]).toEqual([LOST, 'search']);
  });

  test('without a connection, what follows is told once there is one', async () => {
    await lose('reallocated', ['type changed', 'fee'], 'no answer');
    // It would name the driver who doesn't come.
    expect(shownTrip(store.getState())).toBeUndefined();
    backend.answer(FLOW, { currentStatus: flows['nobody is asked'] });
    // Leaves room for the next attempt to get through, and for the second question that follows an
    // answer of nobody being asked.
    await pass(30_000);
    // The fee can still be named because the lost ride isn't given up while the answer is
    // outstanding.
    expect(place()).toBe('search again, fee');
  });
});
