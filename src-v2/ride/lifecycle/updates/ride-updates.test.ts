/*
 * Plays rides through from the backend's answers to what the rider meets. Polling or a push brings
 * the booking into the stores, and followRide reacts to them by noting events, asking for the
 * rating or leaving the screen. A test changes what the backend says, lets time pass, and then
 * looks at the stores, the calls sent, the toasts and the screens opened. The setup before each
 * test has to come first, since it names the booking and makes it the rider's active one.
 */
import { act, renderHook } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { bookedTrip } from '@/api/samples/bookings';
import { appMonitor } from '@/app/log/app-monitor';
import { readPush } from '@/app/push/push-message';
import { setToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds, selectAwaitedBookingId } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectBookingDetailsWithId, selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import { backend, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { PricingItem, TripMode } from '../../search/pricing/pricing-item';
import { searchActions } from '../../search/record/search-slice';
import { RideFollower } from '../../trip/RideFollower';
import { followRide } from './follow-ride';
import { takeRidePush } from './ride-pushes';
import { useBookingDetailsOnStatusChange } from './use-booking-details-on-status-change';

// Jest lifts this call above the imports and lets its factory name outer variables only when they
// begin with "mock". The list is read when navigate is called, so it may be declared further down.
jest.mock('@/app/routes/navigate', () => ({
  isAtTabs: () => true,
  navigate: (screen: string) => mockOpened.push(screen),
}));
const mockOpened: string[] = [];

const STATUS = 'GET /rideBooking/v2/:id';
const DETAILS = 'POST /rideBooking/:id';
let bookingId: string;
/**
 * What the backend would say now. Both answers read it anew at each call, so a test moves the ride
 * on by changing it; extra fields such as sosStatus are passed through.
 */
let booking: { status: string; ride: string; cancellationReason?: object; sosStatus?: string };
let failing: string | undefined;
/**
 * Events up to this id were there before the test began and are left out by eventsOf.
 */
let firstEvent = 0;

/** Names of the events so far, without the chatter of the network. */
const eventsOf = (category: string) =>
  appMonitor
    .history()
    .filter(({ id, kind, label }) => id > firstEvent && kind === 'event' && label === category)
    .map(({ text }) => text);
const countOf = (call: string) => backend.sent(call).length;

beforeEach(() => {
  freshApp();
  jest.spyOn(console, 'warn').mockImplementation();
  bookingId = `booking-${Math.random()}`;
  booking = { status: 'TRIP_ASSIGNED', ride: 'NEW' };
  failing = undefined;
  mockOpened.length = 0;
  firstEvent = appMonitor.history().at(-1)?.id ?? 0;
  backend.answer('GET /rideBooking/list', { list: [] });
  backend.answer(STATUS, () => {
    const { status, ride, ...more } = booking;
    return { id: bookingId, bookingStatus: status, rideStatus: ride, ...more };
  });
  backend.answer(DETAILS, () => {
    if (failing === DETAILS) return refusal();
    const { status, ride, ...more } = booking;
    // The ride's id is built from the booking's, and the test with the police report builds the
    // same one to match it.
    const rideList = [{ ...bookedTrip.rideList[0], id: `ride of ${bookingId}`, status: ride }];
    const createdAt = new Date().toISOString();
    return { ...bookedTrip, createdAt, id: bookingId, status, ...more, rideList };
  });
  dispatch(setToken(`rider-${bookingId}`));
  changeRider.setBookingId(bookingId);
  changeRider.addActiveBookingIds(bookingId);
  dispatch(sessionActions.clearSession());
});

const WithStore = ({ children }: PropsWithChildren) => createElement(Provider, { store, children });

/**
 * Runs both halves without a screen: the hook polls and fills the stores, followRide acts on what
 * they hold. The returned function has to be called, as followRide stays subscribed to the store
 * until then.
 */
function rideAlong() {
  const { unmount } = renderHook(() => useBookingDetailsOnStatusChange(bookingId), { wrapper: WithStore });
  const stop = followRide(bookingId);
  return () => {
    unmount();
    stop();
  };
}

test('details are fetched when the status has changed, until they have arrived', async () => {
  const stop = rideAlong();
  await pass(7000);
  // At one look every two seconds the status is asked for at least three times, but only the first
  // look has news that needs the details.
  expect([countOf(STATUS) > 2, countOf(DETAILS)]).toEqual([true, 1]);
  failing = DETAILS;
  booking.ride = 'INPROGRESS';
  await pass(5000);
  // The hook remembers a status only once its details have arrived. So each look finds the same
  // change again: one earlier fetch and at least two refused ones.
  expect(countOf(DETAILS)).toBeGreaterThan(2);
  expect(selectBookingDetailsWithId(store.getState(), bookingId)?.rideList[0]?.status).toBe('NEW');
  failing = undefined;
  await pass(3000);
  expect(selectBookingDetailsWithId(store.getState(), bookingId)?.rideList[0]?.status).toBe('INPROGRESS');
  expect(eventsOf('flow_event')).toEqual(
    expect.arrayContaining(['VR_FS_DRIVER_ASSIGNMENT', 'VR_USER_RIDE_STARTED']),
  );
  stop();
});

test('a status that only newer apps know hides no news of the ride', async () => {
  const stop = rideAlong();
  await pass(3000);
  booking = { status: 'ON_THE_MOVE', ride: 'INPROGRESS' };
  await pass(3000);
  expect(selectBookingDetailsWithId(store.getState(), bookingId)?.rideList[0]?.status).toBe('INPROGRESS');
  expect(selectRidesUnderWay(store.getState())).toEqual([bookingId]);
  stop();
});

test('a completed ride is noted once, asked about no more, and rated', async () => {
  const stop = rideAlong();
  booking = { status: 'COMPLETED', ride: 'COMPLETED' };
  await pass(3000);
  const asked = backend.calls().length;
  await pass(10_000);
  expect(mockOpened).toEqual(['reviewAndFeedback']);
  // With the booking completed and no SOS running, the poll's condition no longer holds, so ten
  // more seconds add no call.
  expect(backend.calls()).toHaveLength(asked);
  // Leaving the ride changes the store and makes followRide look again; isCompletionNoted keeps
  // that from logging a second completion.
  expect(eventsOf('flow_event').filter(name => name === 'VR_RIDER_RIDE_COMPLETED')).toHaveLength(1);
  stop();
});

test('a ride that is over is rated, also where only newer apps know the status of its booking', async () => {
  const stop = rideAlong();
  booking = { status: 'SETTLED', ride: 'COMPLETED' };
  await pass(3000);
  // The rating is asked for only at COMPLETED, so the stored booking has to read that although the
  // backend said SETTLED.
  expect(mockOpened).toEqual(['reviewAndFeedback']);
  stop();
});

test('a rental is followed until it is over, not until it is rated', async () => {
  const bookingDetails = { ...bookedTrip.bookingDetails, fareProductType: 'RENTAL' };
  // The extra field goes into both answers. Once the first details have arrived the booking is
  // known as a rental, and each look fetches the details in place of the short status.
  Object.assign(booking, { bookingDetails });
  const stop = rideAlong();
  await pass(7000);
  const asked = countOf(DETAILS);
  expect(asked).toBeGreaterThan(2);
  // The object is added to, not replaced: without bookingDetails it would no longer be a rental.
  booking = Object.assign(booking, { status: 'COMPLETED', ride: 'COMPLETED' });
  await pass(3000);
  const askedByTheEnd = countOf(DETAILS);
  await pass(10_000);
  // The poll ends by the stored booking's status here. The hook's own memory still holds the first
  // look's status, since later looks at a rental return none.
  expect(countOf(DETAILS)).toBe(askedByTheEnd);
  stop();
});

test('the rating waits for the end of an alarm, also after a restart', async () => {
  const stop = rideAlong();
  booking = { status: 'COMPLETED', ride: 'COMPLETED', sosStatus: 'Pending' };
  await pass(5000);
  // What followRide remembered, such as hasWaited, ends here. That the alarm still runs has to be
  // learned anew.
  stop();
  renderInApp(createElement(RideFollower));
  await pass(5000);
  expect(mockOpened).toEqual([]);
  // The poll goes on after COMPLETED while an SOS runs; otherwise nobody would hear that it has
  // ended.
  booking.sosStatus = 'Resolved';
  await pass(3000);
  expect(mockOpened).toEqual(['reviewAndFeedback']);
});

test('a call to the police that another phone has reported does not hold up the rating', async () => {
  const report = mockAlarms.add({ flow: { tag: 'Police' }, rideId: `ride of ${bookingId}` });
  backend.answer('GET /sos/getDetails/:rideId/', { sos: report });
  backend.answer('GET /sos/getDetailsByPerson/:status', { sos: report });
  const stop = rideAlong();
  await pass(100);
  booking = { status: 'COMPLETED', ride: 'COMPLETED', sosStatus: 'Pending' };
  // The pending SOS would hold the rating back, but noting the completion also has the ride's
  // reports read, and these show a mere call to the police.
  await pass(6000);
  expect(mockOpened).toEqual(['reviewAndFeedback']);
  stop();
});

// The source of the cancellation picks the reason to leave, and with it the sheet that the rider
// finds at home.
test.each([
  ['the rider cancelled', { source: 'ByUser' }, 'Home'],
  ['the driver cancelled: another ride is one press away', { source: 'ByDriver' }, 'SearchErrorStates'],
])('home, once, after %s', async (_, cancellationReason, stage) => {
  const stop = rideAlong();
  await pass(100);
  booking = { status: 'CANCELLED', ride: 'CANCELLED', cancellationReason };
  await pass(10_000);
  // The cancelled booking gives a reason to leave at each later look too; isLeaving lets only the
  // first through.
  expect(mockOpened).toEqual(['homeTab_homeScreen']);
  expect(selectActiveBookingIds(store.getState())).toEqual([]);
  expect(store.getState().session.bottomSheetStage).toBe(stage);
  stop();
});

// The first two rows leave by the status REALLOCATED. The third has no such status: isDriverLost
// finds it, as the booking is still open and already has a ride in its list.
test.each<[string, TripMode, string, boolean]>([
  ['a fixed fare', 'RideOtp', 'REALLOCATED', true],
  ['a driver’s offer', 'DynamicOffer', 'REALLOCATED', false],
  ['a booking that stays open', 'DynamicOffer', 'AWAITING_REASSIGNMENT', true],
])('%s without its driver waits for the next one', async (_, tripMode, status, keepsBooking) => {
  const item = { id: 'option-1', tripMode } as PricingItem;
  changeRider.setActiveSearchId('search-1');
  dispatch(searchActions.setPricingItems({ id: 'search-1', payload: [item] }));
  dispatch(searchActions.setSelectedPricingItems({ id: 'search-1', payload: [item] }));
  dispatch(sessionActions.addSearchedStop({ title: 'Work' }));
  const stop = rideAlong();
  await pass(100);
  booking = { status, ride: 'CANCELLED' };
  await pass(3000);
  expect(store.getState().session.bottomSheetStage).toBe('LookingForRides');
  expect(selectAwaitedBookingId(store.getState())).toBe(keepsBooking ? bookingId : null);
  stop();
});

test.each([
  ['at once', []],
  ['while another one was looked for', ['CANCELLED']],
])('the rider is told who takes over the same booking %s, and to send the new link', async (_, between) => {
  const rides = (...statuses: string[]) => {
    // Ids go by position, so ride-0 stays the first driver and ride-1 is the one who takes over.
    const rideList = statuses.map((status, i) => ({ ...bookedTrip.rideList[0], id: `ride-${i}`, status }));
    backend.answer(DETAILS, { ...bookedTrip, id: bookingId, status: 'TRIP_ASSIGNED', rideList });
    // The short status stays the same throughout and would not lead to a fetch. This flag makes
    // the next look ask for the details.
    dispatch(bookingActions.setIsUpdateRequired({ id: bookingId, payload: true }));
  };
  rides('NEW');
  dispatch(bookingActions.setIsLinkSent({ id: bookingId, payload: true }));
  renderInApp(createElement(RideFollower));
  // An empty first round changes nothing, so the driver is replaced in one step. The check before
  // each change shows that neither the first driver nor the loss of one is announced.
  for (const statuses of [between, ['CANCELLED', 'NEW']]) {
    await pass(5000);
    expect(toasts()).toEqual([]);
    if (statuses.length > 0) rides(...statuses);
  }
  // The name and plate stay until they could be read.
  await pass(20_000);
  expect(toasts()).toEqual(['YourRideHasAnotherDriver']);
  await pass(15_000);
  expect(toasts()).toEqual(['YourRideHasAnotherDriver', 'LinkShowsEarlierDriver']);
});

test('who takes the phone from their pocket reads which driver has taken over, though no push came', async () => {
  const ride = (id: string) => ({ ...bookedTrip.rideList[0], id, status: 'NEW' });
  const answer = (...rideList: object[]) =>
    backend.answer(DETAILS, { ...bookedTrip, id: bookingId, status: 'TRIP_ASSIGNED', rideList });
  answer(ride('ride-1'));
  renderInApp(createElement(RideFollower));
  await pass(5000);
  act(putAway);
  await pass(1000);
  answer({ ...ride('ride-1'), status: 'CANCELLED' }, ride('ride-2'));
  // Android halts an app that is out of sight.
  jest.setSystemTime(Date.now() + 180_000);
  // Setting the clock runs no timers, so no look happens in those three minutes. The short status
  // reads as before; the gap of 180 seconds, above the 10 of LONG_PAUSE_MS, is what makes the next
  // look fetch the details.
  act(takeUp);
  await pass(3000);
  expect(selectRideIdWithBookingId(store.getState(), bookingId)).toBe('ride-2');
  expect(toasts()).toEqual(['YourRideHasAnotherDriver']);
  // Whoever looks only in the morning has been home for long.
  const known = selectBookingDetailsWithId(store.getState(), bookingId);
  const payload = { ...known, status: 'COMPLETED' } as never;
  dispatch(bookingActions.setBookingData({ id: bookingId, payload }));
  // The message about the new driver goes once its ride is over.
  expect(store.getState().session.toastProps.visible).toBe(false);
});

describe('pushes', () => {
  // No hook polls in these tests, so the push itself has to ask for the details.
  const push = (notification_type: string, entity_ids = bookingId, notification_json = '') =>
    takeRidePush(bookingId, readPush({ notification_type, entity_ids, notification_json }));

  test.each([
    ['the backend confirms it', 'CANCELLED', undefined, 'server_confirmed', ['homeTab_homeScreen']],
    ['it comes too late', 'TRIP_ASSIGNED', undefined, 'stale_ignored', []],
    ['the backend can’t be asked', 'CANCELLED', DETAILS, 'confirm_failed', []],
  ])(
    'a cancellation counts only when the backend confirms it: %s',
    async (_, status, broken, event, opened) => {
      // Brings the booking into the stores before followRide starts, and while the backend still
      // answers.
      await push('TRIP_STARTED');
      const stop = followRide(bookingId);
      booking.status = status;
      failing = broken;
      await push('CANCELLED_PRODUCT');
      await pass(200);
      // The push only notes what the backend said. The screen is left by followRide, once the
      // fetched booking reads CANCELLED.
      expect([eventsOf('reallocation'), mockOpened]).toEqual([[event], opened]);
      stop();
    },
  );

  it('leaves alone what is about another ride', async () => {
    await push('REALLOCATE_PRODUCT', 'another-booking');
    await push('CHAT_MESSAGE');
    // The other booking is noticed before anything is fetched, and a chat message is no news of
    // the ride, so no call goes out.
    expect([eventsOf('reallocation'), backend.calls()]).toEqual([['skipped_other_ride'], []]);
  });

  it('tells of another type of car, and passes safety alerts on', async () => {
    await push('TRIP_UPDATED', bookingId, '{"title":"Service tier changed"}');
    // The check expected below is 0, which is why takeRidePush compares with undefined and not for
    // truth.
    await push('SAFETY_ALERT_RIDE_STOPPAGE');
    expect(store.getState().session).toMatchObject({
      toastProps: { messageTextKey: 'CabTypeUpdated', autoDismissAfter: 1500 },
      rideChecksType: 0,
    });
    // The one fetch belongs to TRIP_UPDATED; a safety alert only sets the question for the rider.
    expect(countOf(DETAILS)).toBe(1);
  });
});
