/*
 * Plays whole trips of a rider with more than one ride, ticket or search at a time against a
 * mocked backend, and looks at the screen, the toasts, the store and the requests that were sent.
 * `begin` sets up a story in the backend, `renderApp` starts the app that finds it there, and
 * `bookSoon` with `findLaterDriver` puts a second ride beside it. What is set before `renderApp`
 * is there at the app's start; what changes later reaches it by a push or by its own asking. At
 * the end, ways to have a ride in front are crossed with what can happen to it.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import { fieldsOf } from '@/api/codec/decoder';
import { changeRider } from '@/app/rider/change-rider';
import {
  selectActiveBookingIds,
  selectBookingId,
  selectSearchId,
  selectSelectedPaymentMethod,
} from '@/app/rider/user-selectors';
import { goBack, navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { line } from '@/devtools/mock-backend/calls/mock-voice';
import { AIRPORT } from '@/devtools/mock-backend/city/mock-places';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { sendPush } from '@/devtools/mock-backend/pushes/send-push';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { type MockTrip, mockTrip, tripPlace } from '@/devtools/mock-backend/ride/mock-trip';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { planJourney } from '@/devtools/mock-backend/transit/planning-stories';
import { choosePaymentMethod } from '@/payments/cards/saved-cards';
import { CASH_PAYMENT_ID } from '@/payments/payment-instrument';
import { startSearch } from '@/places/search/start/start-search';
import { activateSos } from '@/safety/sos/countdown';
import { markSosSafe } from '@/safety/sos/mark-safe';
import { sosRideOf } from '@/safety/sos/sos-ride';
import { backend, refusal } from '@/testing/backend';
import { beginPurchase } from '@/testing/begin-purchase';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { Sign } from '@/testing/ways/way';
import { goToHome, goToTickets, leavePurchase } from '@/transit/live/exits';
import { cancelAssignedRide } from '../../booking/cancel/cancel-assigned-ride';
import { tripInFront } from '../../shown-trip';
import { callDriver } from '../../trip/call/in-app/ride-calls';
import { leaveRide } from '../leaving/leave-ride';
import { openRide } from '../open-ride';
import { handleShare } from '../sharing/ride-sharing';

// A case starts the whole app and plays a trip through, for which Jest's default of five seconds
// is too short.
jest.setTimeout(180_000);
// The `pure` entry of the testing library doesn't unmount by itself. An app that is left over
// would go on following the store during the next test.
afterEach(cleanupAsync);

const MINUTE_MS = 60_000;
const PILL = 'active-ride-pill';

const stage = () => store.getState().session.bottomSheetStage;
/**
 * `rider.sees` answers with true or false, which a test that ignores it would pass over. This one
 * throws, and names what is on the screen instead, so that a long story fails at the step where it
 * went wrong.
 */
const sees = async (sign: Sign, withinMs = 20_000) => {
  if (!(await rider.sees(sign, withinMs))) throw new Error(`No ${sign} among ${await rider.shown()}`);
};
const goHome = () => act(async () => navigate('homeTab_homeScreen'));

/** A ride to the airport, soon enough for its driver to be on the way. */
function bookSoon(minutes = 20, places: Partial<MockTrip> = {}): string {
  // The order of the spreads matters: `places` may replace the airport as the drop, and the trip's
  // own pickup, but not the start, which comes last. It is counted from the mocked clock, so
  // `bookSoon(40)` followed by an advance of 15 minutes leaves 25.
  const { state } = mockBookings.bookForLater({
    ...mockTrip.get(),
    drop: tripPlace('mock-to-loc-later', AIRPORT),
    ...places,
    startTime: mockClock.iso(minutes * MINUTE_MS),
  });
  return state.bookingId ?? '';
}

/** The other ride finds its driver, and a push says so. */
async function findLaterDriver(bookingId: string) {
  // The backend has the driver before the push goes out, so that an app that asks because of the
  // push finds them. The push says that the ride is scheduled: `isSearchedRide` would take an
  // unknown ride for now to be the one that is searched.
  mockBookings.setPhase(bookingId, 'DRIVER_ASSIGNED');
  const rideTime = mockBookings.find(bookingId).trip.startTime;
  const entity = { bookingId, rideTime, isScheduledBooking: true };
  await act(async () => sendPush({ type: 'DRIVER_ASSIGNMENT', entityIds: bookingId, entity }));
}

/** The next trip, up to its fares. */
async function lookUpNextTrip() {
  // Ends at the fares with nothing booked, which leaves the sheet at `ChooseRide`. The tests that
  // follow either slide to book from here or look whether these fares outlast something else.
  await goHome();
  await rider.press('home_where_are_you_going');
  await rider.type('stop-input-0', 'whitef');
  await rider.press(/^Whitefield$/);
  await sees('confirm-pickup');
  await rider.press('confirm-pickup');
  await sees(/^Slide to book \w/);
}

/** Starts a story in the mocked backend alone, as if on another phone. The app learns of it at its start. */
async function begin(story: string) {
  await startStory(story);
  // The tests move the rides on themselves, with `setPhase` and `advanceClock`, so the mocked
  // driver mustn't do so in between.
  turn('setDriving', false);
}

test('who says that they are safe in their next cab isn’t asked for the stars of the first there', async () => {
  await begin('riding');
  await renderApp();
  await sees('ride-title');
  await act(async () => activateSos('test', sosRideOf(store.getState())));
  await pass(7000);
  turn('setPhase', 'RIDE_COMPLETED');
  // The second ride begins after the first has ended, while the SOS of the first is still open.
  // That makes the end of the SOS the moment at which the app could wrongly turn back to the first
  // ride.
  const next = bookSoon();
  await findLaterDriver(next);
  mockBookings.setPhase(next, 'RIDE_IN_PROGRESS');
  await pass(10_000);
  await act(async () => openRide(next));
  await settled(markSosSafe());
  await pass(5000);
  expect(navigationRef.getCurrentRoute()?.name).toBe('liveTab_homeScreen');
  // The first ride has left the list although nobody rated it, and the rider is still with the cab
  // that they are in.
  expect(selectActiveBookingIds(store.getState())).toEqual([next]);
});

describe('while drivers are asked', () => {
  beforeEach(async () => {
    await begin('looking-for-driver');
    // Keeps the search open until a test lets drivers answer. It is set before the app starts, so
    // that no driver can be found on the way to the first check.
    turn('setNobodyAnswers', true);
    await renderApp();
    await sees('looking-for-rides');
  });

  test('the driver of another ride is told in passing, and the search finds its own', async () => {
    const later = bookSoon();
    const searchId = selectSearchId(store.getState());
    await findLaterDriver(later);
    await eventually(() => expect(toasts()).toContain('YourRideHasADriver'));
    // The stage alone would also fit a new search that was begun after the push. The same id shows
    // that the first one went on.
    expect([stage(), selectSearchId(store.getState())]).toEqual(['LookingForRides', searchId]);

    turn('setNobodyAnswers', false);
    await rider.turn('advanceClock', 10_000);
    await sees(/Your driver is/);
    // Two rides have a driver now. The one that opens by itself has to be that of the search, not
    // the one that was told in a toast.
    expect(selectBookingId(store.getState())).not.toBe(later);
    await goHome();
    await eventually(() => expect(screen.queryAllByTestId(PILL)).toHaveLength(2));
  });

  test('a purchase that ends leaves the search alone', async () => {
    // Both exits are taken straight from the search, one after the other. They may change the
    // screen, but neither may reset the sheet or drop the id of the search.
    for (const leave of [goToHome, goToTickets]) await act(async () => leavePurchase(leave));
    await goHome();
    expect([stage(), !!selectSearchId(store.getState())]).toEqual(['LookingForRides', true]);
  });

  test('a ticket that is looked up meanwhile leaves the search alone', async () => {
    const searchId = selectSearchId(store.getState());
    // The journey has a start and an end of its own. They mustn't take the place of the stops for
    // which drivers are being asked, so the stops are compared as well as the id.
    const { searchedStops } = store.getState().session;
    await act(async () => planJourney('MGR', 'ELC'));
    await sees('ticket-total');
    await rider.press('journey-back');
    await sees('looking-for-rides');
    expect([stage(), selectSearchId(store.getState())]).toEqual(['LookingForRides', searchId]);
    expect(store.getState().session.searchedStops).toEqual(searchedStops);
  });

  test('a driver who is found while the rider pays for a ticket waits until that is done', async () => {
    await act(async () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }));
    // Gives back the function that ends the purchase. While it is open, the app may tell of the
    // driver but not change the screen.
    const endPurchase = beginPurchase();
    turn('setNobodyAnswers', false);
    await rider.turn('advanceClock', 10_000);
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1));
    // The ride is in the list by now. Two more seconds give the app time to open it, so that the
    // check of the route means something.
    await pass(2000);
    expect(navigationRef.getCurrentRoute()?.name).toBe('metroSubwayBooking');
    expect(toasts()).toContain('YourDriverIsOnTheWay');

    // Two steps, as for a real rider: the payment ends first, and then they leave the ticket
    // screen. After both, the ride that has waited opens.
    await act(async () => endPurchase());
    await act(async () => goBack());
    await sees(/Your driver is/);
  });

  test('a driver who is found during an SOS is told, and their ride opens behind it', async () => {
    await act(async () => activateSos('test', sosRideOf(store.getState())));
    await pass(8000);
    turn('setNobodyAnswers', false);
    await rider.turn('advanceClock', 10_000);
    // The toast is the sign that the ride was found. Without waiting for it, the check of the
    // route could pass simply because nothing had happened yet.
    await eventually(() => expect(toasts()).toContain('YourDriverIsOnTheWay'));
    expect(navigationRef.getCurrentRoute()?.name).toBe('safetyTools');
    // Behind the safety screen lay the search when the SOS began. Going back has to show the ride
    // that has taken its place.
    await act(async () => goBack());
    await sees(/Your driver is/);
  });

  test.each([
    ['', undefined, 'DriverCancelledYourRide'],
    [' for a fee', { cancellationFee: 50 }, 'YourRideWasCancelledForFee'],
  ])('another ride that is cancelled%s is put away, and the search goes on', async (_, settlement, told) => {
    // Both rows are cancelled by the driver and differ in the fee alone. `cancellationNews` looks
    // at the cost first, so a fee of 50 gives the text about the fee, and without one the text
    // names the driver and the way.
    const later = bookSoon();
    await findLaterDriver(later);
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(later));
    // The reason and the fee are set before the phase. The other way round, the app could read a
    // cancelled ride that doesn't say yet by whom or at what cost.
    mockBookings.changeTrip(later, { cancellationReason: { source: 'ByDriver' }, settlement });
    mockBookings.setPhase(later, 'DRIVER_CANCELLED');
    await eventually(() => expect(toasts()).toContain(told));
    // The search has no booking so far. The list therefore held just the other ride, and is empty
    // once that is put away.
    expect([stage(), selectActiveBookingIds(store.getState())]).toEqual(['LookingForRides', []]);
  });

  test('a search that is called off while the rider’s rides are still asked for isn’t brought back', async () => {
    // An app that was asked for news a moment ago doesn't ask again when it comes to the front.
    // After 20 seconds it does, and the test needs that question.
    await pass(20_000);
    act(putAway);
    // Makes the answer older than the rider's decision: the app asks when it is taken up, the
    // search is called off some two seconds later, and the list comes after six. `askUntilItHolds`
    // has to drop what was asked before the change and ask again.
    backend.delay('GET /rideBooking/list', 6000);
    act(takeUp);
    await pass(2000);
    await rider.press('cancel-search');
    await eventually(() => expect(stage()).toBe('ChooseRide'));
    // Far longer than the six seconds of the delay, so the late answer has come by the time of the
    // last check.
    await pass(20_000);
    expect(stage()).toBe('ChooseRide');
  });

  test('a search whose drivers can’t be called off when its time is up doesn’t lead the rider home again and again', async () => {
    const CALL_OFF = 'POST /estimate/:id/cancel';
    backend.answer(CALL_OFF, refusal());
    await act(async () => navigate('profileTab_homeScreen'));
    // Collects each stage that the store goes through, not just the last. A rider who is led home
    // and back would leave a second stage in the set, even if everything looked right at the end.
    const stages = new Set<string>();
    const stopNoting = store.subscribe(() => stages.add(stage()));
    await rider.turn('advanceClock', 4 * MINUTE_MS);
    // The call-off is refused each time. More than four attempts show that the app has tried again
    // repeatedly, so that a loop would have had its chance to move the rider.
    await eventually(() => expect(backend.sent(CALL_OFF).length).toBeGreaterThan(4), 60_000);
    stopNoting();
    expect([navigationRef.getCurrentRoute()?.name, ...stages]).toEqual([
      'profileTab_homeScreen',
      'LookingForRides',
    ]);
  });

  test('the app that starts again when nobody is asked any more is at home', async () => {
    await cleanupAsync();
    // Changed while no app is there to see it. At its next start the app has to go by what the
    // backend says then, not by the search that it had before.
    turn('setPhase', 'ESTIMATES_READY');
    await rider.turn('advanceClock', MINUTE_MS);
    await renderApp();
    await sees('home_where_are_you_going');
  });
});

test('a booking that is called off while it is still looked up isn’t brought back', async () => {
  await begin('home');
  turn('setNobodyAnswers', true);
  startMockRide('BOOKING_REQUESTED', { kind: 'RENTAL', isConfirmed: true });
  await renderApp();
  await sees('looking-for-rides');
  await pass(20_000);
  act(putAway);
  const { getBookingDetails } = bookingApi.endpoints;
  const bookingId = mockBookings.current().state.bookingId ?? '';
  // Fetched while the booking is still alive, and kept to be given later as an answer that has
  // been overtaken.
  const before = await settled(dispatch(getBookingDetails.initiate(bookingId)).unwrap());
  const DETAILS = 'POST /rideBooking/:id';
  const held = backend.hold(DETAILS);
  act(takeUp);
  // The app's question has to be on its way before the rider cancels. If it were sent afterwards,
  // it would be a fresh one, and nothing would be tested.
  await eventually(() => expect(held).toHaveLength(1));
  // Later questions get the usual answer again, and the held one alone stays open.
  backend.answer(DETAILS);
  await rider.press('cancel-search');
  await eventually(() => expect(stage()).toBe('Search'));
  // Now the old answer arrives, in which the booking still looks for a driver. The sheet must stay
  // at `Search`.
  held[0]?.answer(before);
  await pass(5000);
  expect(stage()).toBe('Search');
});

test.each([
  ['another ride', {}, 'okay'],
  ['a cab by the hour', { kind: 'RENTAL', isConfirmed: true }, 'okay'],
  ['another ride, of which a bad connection tells late,', {}, 'broken'],
] as const)(
  'a search that goes on for %s shows on home, and the rider stays with the ride in front',
  async (_, trip, network) => {
    await begin('driver-on-the-way');
    startMockRide('DRIVER_ARRIVED', trip);
    turn('setNobodyAnswers', true);
    await renderApp();
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(2));
    // Puts the backend's current booking first, since `replaceDriver` takes the driver from that
    // one. With just two ids, it is enough for the comparison to look at its first argument.
    const [lost = '', other = ''] = [...selectActiveBookingIds(store.getState())].sort(id =>
      id === mockBookings.current().state.bookingId ? -1 : 1,
    );
    // Brings the ride that keeps its driver to the front. The loss then happens behind it, where
    // it mustn't take over the screen.
    await act(async () => openRide(other));
    await eventually(() => expect(selectBookingId(store.getState())).toBe(other));
    await act(async () => turn('replaceDriver'));
    await eventually(() => expect(selectActiveBookingIds(store.getState())).not.toContain(lost), 30_000);
    // For the first two rows this changes nothing. In the third, the connection breaks after the
    // ride is gone from the list but before the rest is sure to be known, and comes back five
    // seconds later.
    await rider.turn('setSwitch', 'network', network);
    await pass(5000);
    await rider.turn('setSwitch', 'network', 'okay');
    await eventually(() => expect(stage()).toBe('LookingForRides'), 30_000);
    expect(navigationRef.getCurrentRoute()?.name).toBe('liveTab_homeScreen');
  },
);

test('the driver of a ride for now that was booked elsewhere is told without a date', async () => {
  await begin('home');
  await renderApp();
  await sees('home_services');
  // Started once home is on the screen, and thus unknown to the app until the push names it.
  startMockRide('DRIVER_ASSIGNED');
  const { bookingId = '' } = mockBookings.current().state;
  await act(async () => sendPush({ type: 'DRIVER_ASSIGNMENT', entityIds: bookingId, entity: { bookingId } }));
  // `toEqual` allows this one toast and no second. The text for a scheduled ride would have had a
  // date in it, which says nothing to someone whose driver is coming now.
  await eventually(() => expect(toasts()).toEqual(['YourDriverIsOnTheWay']));
});

test('a ride for later whose time comes is followed from home, up to its end', async () => {
  await begin('home');
  const later = bookSoon(40);
  await renderApp();
  await sees(`schedule_ride_card_press_${later}`);
  mockBookings.setPhase(later, 'DRIVER_ASSIGNED');
  // The ride was 40 minutes off, and home showed it as a card. With 25 left and a driver, it has a
  // pill like a ride for now.
  await rider.turn('advanceClock', 15 * MINUTE_MS);
  await sees(PILL);
  mockBookings.setPhase(later, 'DRIVER_ARRIVED');
  await eventually(() => expect(toasts()).toContain('YourDriverIsThere'));
  mockBookings.changeTrip(later, { cancellationReason: { source: 'ByDriver' } });
  mockBookings.setPhase(later, 'DRIVER_CANCELLED');
  await sees('search-again');
});

test('who looks at a booked ride whose driver gives it back comes to its ticket, and back with the next driver', async () => {
  await begin('home');
  const later = bookSoon(40);
  await renderApp();
  await sees(`schedule_ride_card_press_${later}`);
  turn('assignLaterDriver');
  await rider.turn('advanceClock', 15 * MINUTE_MS);
  await rider.press(PILL);
  await sees('start-code');
  await act(async () => turn('giveLaterRideBack'));
  // The screen with the code makes no sense without a driver. `lost` leads the rider from there to
  // the ticket of the same booking.
  await sees('driver-comes-later');
  expect(toasts()).toContain('YourRideLostItsDriver');
  expect(await rider.sees('start-code')).toBe(false);
  // Of the 40 minutes, 15 are left now. Still without a driver, the ticket has to offer a cab for
  // right away.
  await rider.turn('advanceClock', 10 * MINUTE_MS);
  await sees('ticket-book-now');
  turn('assignLaterDriver');
  await sees('start-code');
});

test('a ride for tomorrow that its driver cancels is told until the rider has seen it, on any screen', async () => {
  await begin('home');
  const later = bookSoon(24 * 60);
  await renderApp();
  await sees(`schedule_ride_card_press_${later}`);
  await act(async () => navigate('profileTab_homeScreen'));
  mockBookings.changeTrip(later, { cancellationReason: { source: 'ByDriver' } });
  mockBookings.setPhase(later, 'DRIVER_CANCELLED');
  await act(async () => sendPush({ type: 'CANCELLED_PRODUCT', entityIds: later }));
  await eventually(() => expect(toasts()).toContain('DriverCancelledYourRide'));
  // Longer than the six seconds for which an arrival is shown. A cancelled ride has to stay on the
  // screen until the rider reacts, as nobody would come tomorrow.
  await pass(10_000);
  expect(store.getState().session.toastProps.visible).toBe(true);
});

test.each([
  ['is cancelled a day before', 24 * 60],
  ['is cancelled by the driver who was on the way', 10],
])('a paid deposit comes back, and the rider reads it when the ride %s', async (_, minutes) => {
  await begin('home');
  const later = bookSoon(minutes);
  mockBookings.changeTrip(later, { settlement: { deposit: { amount: 200, status: 'COVERED' } } });
  mockBookings.setPhase(later, 'DRIVER_ASSIGNED');
  await renderApp();
  // The app has to know the ride before it is cancelled: the text is made from the booking in the
  // store.
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(later));
  mockBookings.setPhase(later, 'DRIVER_CANCELLED');
  await act(async () => sendPush({ type: 'CANCELLED_PRODUCT', entityIds: later }));
  await eventually(() => expect(toasts()).toContain('YourRideWithDepositWasCancelled'));
  // The arguments follow the gaps of the text: the time of the ride is at 0, the deposit at 1. A
  // deposit of 200 has to appear there with its currency.
  expect(store.getState().session.toastProps.messageArgs?.[1]).toBe('₹200');
});

test('no second ride is booked for the time of another one', async () => {
  await begin('home');
  bookSoon(25);
  await renderApp();
  await sees('home_services');
  await lookUpNextTrip();
  // Forgets what the start and the look-up have sent, so that the check below sees just what the
  // slide causes.
  backend.forgetSent();
  await rider.slide('slide-to-confirm');
  await sees('overlap-notice');
  // The overlap has to be found on the phone: no booking request goes out, and the rider keeps the
  // fares that they had.
  expect([stage(), backend.sent('POST /estimate/:id/select2')]).toEqual(['ChooseRide', []]);
});

async function bookAmbulance() {
  await act(async () => startSearch({ source: 'test', product: 'AMBULANCE' }));
  await rider.type('stop-input-0', 'whitef');
  await rider.press(/^Whitefield$/);
  await rider.press('confirm-pickup');
  await sees(/^Slide to book .*ambulance$/i);
  await rider.slide('slide-to-confirm');
  await rider.press('ambulance-ride-confirm-button');
}

// The counterpart of the test before: the other ride is as near, yet no notice about it may stand
// between the rider and an ambulance.
test('an ambulance is booked also for the time of another ride', async () => {
  await begin('home');
  bookSoon();
  await renderApp();
  await sees('home_services');
  await bookAmbulance();
  await eventually(() => expect(stage()).toBe('LookingForRides'));
  expect(backend.calls('POST /rideSearch/quotes/:id/confirm')).toHaveLength(1);
});

test('a ride for later that was booked elsewhere is named when the backend refuses another one', async () => {
  await begin('home');
  await renderApp();
  await sees('home_services');
  await lookUpNextTrip();
  // Booked after the fares have come, and without a push. The phone has no reason to stop the
  // slide, so it is the backend's refusal that brings the ride to light.
  const later = bookSoon(120);
  backend.answer('POST /estimate/:id/select2', refusal(400, 'ACTIVE_BOOKING_EXISTS'));
  await rider.slide('slide-to-confirm');
  await sees('overlap-notice');
  // The refusal itself carries no time. To say when the ride starts, the app has to have asked for
  // the rider's rides, and the last check finds that ride in the store.
  await sees(/^It starts on/);
  expect([stage(), selectActiveBookingIds(store.getState())]).toEqual(['ChooseRide', [later]]);
});

describe('during a ride', () => {
  beforeEach(async () => {
    await begin('driver-on-the-way');
    await renderApp();
    await sees(/Your driver is/);
  });

  test('a rider who gets no ambulance is told so, and the cab isn’t shown in its place', async () => {
    await goHome();
    backend.answer('POST /rideSearch/quotes/:id/confirm', refusal(400, 'ACTIVE_BOOKING_EXISTS'));
    await bookAmbulance();
    await eventually(() => expect(toasts()).toContain('NoAmbulanceWasBooked'));
    // `ACTIVE_BOOKING_EXISTS` is true here because of the cab. To open the cab as if it were what
    // was booked would leave the rider waiting for an ambulance that isn't coming.
    expect([stage(), navigationRef.getCurrentRoute()?.name]).toEqual(['ChooseRide', 'homeTab_homeScreen']);
  });

  test('a rider whose request for an ambulance isn’t answered is told that they have none', async () => {
    await goHome();
    backend.answer('POST /rideSearch/quotes/:id/confirm', refusal(503));
    await bookAmbulance();
    await eventually(() => expect(toasts()).toContain('CouldNotBookRide'), 30_000);
  });

  test('the question whether the rider is safe waits for them also when they give up a search meanwhile', async () => {
    await rider.turn('setPhase', 'RIDE_IN_PROGRESS');
    await goHome();
    await rider.press('home_where_are_you_going');
    await sees('search-back');
    await act(async () => sendPush({ type: 'SAFETY_ALERT_RIDE_STOPPAGE', entityIds: front() }));
    await eventually(() => expect(toasts()).toContain('IsYourRideSafe'));
    await rider.press('search-back');
    await eventually(() => expect(stage()).toBe('Home'));
    // Leaving the search resets the sheet to `Home`. The question about the rider's safety mustn't
    // go with it, and the pill has to lead to it.
    expect(store.getState().session.toastProps.visible).toBe(true);
    await rider.press(PILL);
    await sees(/^Your ride has stopped/);
  });

  test('the fares of the next trip, and how it is paid, are there still when the ride has been rated', async () => {
    await lookUpNextTrip();
    // Kept to tell the old fares from a new search for the same place, which would look alike.
    const searchId = selectSearchId(store.getState());
    choosePaymentMethod(CASH_PAYMENT_ID);
    await rider.turn('setPhase', 'RIDE_COMPLETED');
    await sees(/How was your ride\?/);
    for (const id of ['rating-star-5', 'send-rating']) await rider.press(id);
    await sees(/^Slide to book \w/);
    expect([stage(), selectSearchId(store.getState())]).toEqual(['ChooseRide', searchId]);
    // The choice of cash was made for the next trip. The end of the first ride clears what belongs
    // to that ride, and this isn't part of it.
    expect(selectSelectedPaymentMethod(store.getState())).toBe('Cash');
  });

  test('the rating waits until the rider is done with buying a ticket', async () => {
    const rideId = selectBookingId(store.getState()) ?? '';
    await goHome();
    await act(async () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }));
    await rider.turn('setPhase', 'RIDE_COMPLETED');
    // Waits until the app itself knows that the ride is over. Before that, the rating would be
    // missing for the wrong reason.
    await eventually(() =>
      expect(selectBookingDetailsWithId(store.getState(), rideId)?.status).toBe('COMPLETED'),
    );
    await pass(2000);
    expect(navigationRef.getCurrentRoute()?.name).toBe('metroSubwayBooking');
    await act(async () => goBack());
    await sees(/How was your ride\?/);
  });

  test.each([
    ['', undefined, 'YourDriverCancelled'],
    [', after waiting in vain,', { cancellationFee: 50 }, 'YourDriverCancelledForFee'],
  ])(
    'a driver who cancels%s while the rider pays for a ticket doesn’t lead them away from it',
    async (_, settlement, told) => {
      await goHome();
      await act(async () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }));
      const endPurchase = beginPurchase();
      mockTrip.update({ cancellationReason: { source: 'ByDriver' }, settlement });
      await rider.turn('setPhase', 'DRIVER_CANCELLED');
      await eventually(() => expect(toasts()).toContain(told));
      expect(navigationRef.getCurrentRoute()?.name).toBe('metroSubwayBooking');

      // As long as the purchase is open, the toast is all that the rider gets. The offer to search
      // again comes when they have ended it and gone back.
      await act(async () => endPurchase());
      await act(async () => goBack());
      await sees('search-again');
    },
  );

  test('a ride that the rider has cancelled elsewhere doesn’t lead them away from buying a ticket', async () => {
    await goHome();
    await act(async () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }));
    mockTrip.update({ cancellationReason: { source: 'ByUser' } });
    await rider.turn('setPhase', 'RIDER_CANCELLED');
    // No visible sign marks the moment at which the app learns of it, so ten seconds go by in
    // which it could wrongly change the screen.
    await pass(10_000);
    expect(navigationRef.getCurrentRoute()?.name).toBe('metroSubwayBooking');
    await act(async () => goBack());
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toEqual([]));
  });

  test('another driver is looked for where the cancelled trip goes, not the next one', async () => {
    await lookUpNextTrip();
    // Taken from the ride before it ends. The last place that the rider typed is Whitefield, and a
    // search that went by that would lead to the wrong end.
    const { drop } = mockTrip.get();
    turn('setNobodyAnswers', true);
    mockTrip.update({ cancellationReason: { source: 'ByDriver' } });
    await rider.turn('setPhase', 'DRIVER_CANCELLED');
    await rider.press('search-again');
    await sees(/^Slide to book \w/);
    // The search for Whitefield is among the bodies too, so the last one is read.
    const { destination: asked } = backend.bodies('POST /rideSearch').at(-1).contents;
    expect(asked.gps).toMatchObject({ lat: drop?.lat, lon: drop?.lon });
  });

  test('a tap on a message opens the chat with the driver who wrote it', async () => {
    const later = bookSoon();
    await findLaterDriver(later);
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(2));
    await goHome();
    await eventually(() => expect(screen.queryAllByTestId(PILL)).toHaveLength(2));
    await rider.turn('tapPush', { type: 'CHAT_MESSAGE', entityIds: later, entity: { channelId: later } });
    await sees('chat-card');
    expect(front()).toBe(later);
  });

  test('a ride that ends while this one is being rated waits for its turn', async () => {
    const later = bookSoon();
    await findLaterDriver(later);
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(2));
    await rider.turn('setPhase', 'RIDE_COMPLETED');
    await sees(/How was your ride\?/);
    await rider.press('rating-star-2');
    // The second ride begins and ends while two stars are chosen but not sent. The app has to hear
    // of both steps, hence the pause in between.
    mockBookings.setPhase(later, 'RIDE_IN_PROGRESS');
    await pass(5000);
    mockBookings.setPhase(later, 'RIDE_COMPLETED');
    await pass(10_000);
    // The screen for the rating names its ride in the parameters of its route. On the screen
    // itself, two ratings would look the same.
    const rated = () => fieldsOf(navigationRef.getCurrentRoute()?.params).bookingId;
    expect(selectBookingDetailsWithId(store.getState(), later)?.status).toBe('COMPLETED');
    expect(rated()).not.toBe(later);
    await rider.press('send-rating');
    await eventually(() => expect(rated()).toBe(later));
    // One rating with two stars has gone out: the choice has outlived the end of the other ride,
    // and the second ride has got none of it.
    expect(backend.bodies('POST /feedback/rateRide')).toMatchObject([{ rating: 2 }]);
  });

  test('a call with the driver goes on when the other ride comes to the front', async () => {
    const later = bookSoon();
    await findLaterDriver(later);
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(2));
    for (const id of ['floating_menu_call', 'call_driver_in_app']) await rider.press(id);
    await eventually(() => expect(line.call?.state).toBe('connected'));
    // The call goes on without its screen from here. What follows could end it just because the
    // ride to which it belongs is no longer in front.
    await rider.press('call_minimise');
    await rider.turn('tapPush', { type: 'CHAT_MESSAGE', entityIds: later, entity: { channelId: later } });
    await eventually(() => expect(front()).toBe(later));
    await pass(1000);
    expect(line.call?.state).toBe('connected');
  });

  test('a call with the driver of the next ride goes on when this one is over', async () => {
    const later = bookSoon();
    await findLaterDriver(later);
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(2));
    // `void` keeps `act` from waiting for the call itself. The state of the line is awaited below
    // instead.
    await act(async () => void callDriver(mockBookings.find(later).state.rideId ?? ''));
    await eventually(() => expect(line.call?.state).toBe('connected'));
    await rider.turn('setPhase', 'RIDE_COMPLETED');
    await sees(/How was your ride\?/);
    expect(line.call?.state).toBe('connected');
  });

  test('while this one waits for its rating, the trips tab shows the next, whose driver can ring', async () => {
    const later = bookSoon();
    await findLaterDriver(later);
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(2));
    await rider.turn('setPhase', 'RIDE_COMPLETED');
    await sees(/How was your ride\?/);
    mockBookings.setPhase(later, 'DRIVER_ARRIVED');
    const token = `voice-token-${mockBookings.find(later).state.rideId}`;
    // Compares the whole list of keys: the line has to be registered for the second ride, and the
    // one for the finished ride has to be gone.
    await eventually(() => expect(Object.keys(line.registrations)).toEqual([token]));
    await act(async () => navigate('liveTab_homeScreen'));
    await sees('start-code');
  });

  test('while it waits for its rating, the trips tab has room for tickets', async () => {
    await rider.turn('setPhase', 'RIDE_COMPLETED');
    await sees(/How was your ride\?/);
    await act(async () => navigate('liveTab_homeScreen'));
    await sees('book-a-ride');
  });

  test('who shows the start code of another ride isn’t asked for the stars of this one before they leave it', async () => {
    const later = bookSoon();
    await findLaterDriver(later);
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(2));
    await act(async () => openRide(later));
    await sees('start-code');
    await rider.turn('setPhase', 'RIDE_COMPLETED');
    await eventually(() => expect(toasts()).toContain('OtherRideIsOver'));
    await pass(5000);
    // The code is what the rider is holding out to their driver. The toast may tell of the other
    // ride's end, but the stars wait until the rider goes home of their own accord.
    await sees('start-code');
    await goHome();
    await sees(/How was your ride\?/);
  });

  test('the next ride comes to the front when this one is over', async () => {
    const later = bookSoon();
    await findLaterDriver(later);
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(2));
    await goHome();
    await eventually(() => expect(screen.queryAllByTestId(PILL)).toHaveLength(2));
    await rider.turn('setPhase', 'RIDE_COMPLETED');
    await sees(/How was your ride\?/);
    for (const id of ['rating-star-5', 'send-rating']) await rider.press(id);
    await eventually(() => expect(selectBookingId(store.getState())).toBe(later));
    // An SOS has to name the cab in which the rider sits. It moves on together with the ride in
    // front.
    expect(sosRideOf(store.getState()).bookingId).toBe(later);
  });
});

test('while a friend’s ride is on the screen, the rider’s own driver is told with their plate, and the trips tab opens that ride', async () => {
  await begin('driver-on-the-way');
  await renderApp();
  const own = mockBookings.current().state.bookingId ?? '';
  // The pickup at the airport is far from the rider, who is at that of their own ride. By this
  // difference the trips tab can tell whose ride is whose.
  const ofFriend = bookSoon(20, { pickup: tripPlace('friend', AIRPORT), drop: mockTrip.get().drop });
  await findLaterDriver(ofFriend);
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(2));
  const shown = () => tripInFront()?.ride;
  await act(async () => openRide(ofFriend));
  await eventually(() => expect(shown()).toBe(ofFriend));
  await rider.turn('setPhase', 'DRIVER_ARRIVED');
  // The arrival is told because a different ride is on the screen. `tellRideNews` would keep
  // silent if it were this one.
  await sees(/^Your driver has arrived: KA/);
  await rider.press(/^See ride$/);
  await eventually(() => expect(shown()).toBe(own));

  // The tab is tried from the friend's ride itself and from home. Both times it has to pass over
  // the ride that was opened last.
  for (const leave of [() => {}, goHome]) {
    await act(async () => openRide(ofFriend));
    await eventually(() => expect(shown()).toBe(ofFriend));
    await leave();
    // Both go to the same place.
    if (leave === goHome) await sees(/^Kempegowda.* → Koramangala/);
    await rider.press('tab-LiveTab');
    await eventually(() => expect(shown()).toBe(own));
  }

  // Nobody knows then at which pickup they are.
  await act(async () => openRide(ofFriend));
  await eventually(() => expect(shown()).toBe(ofFriend));
  act(() => void dispatch(sessionActions.riderPlaceForgotten()));
  await rider.press('tab-LiveTab');
  // Without a place there is nothing to choose by, and the tab stays with the ride that was opened
  // last.
  expect(shown()).toBe(ofFriend);
});

/** How the rider comes to have a ride in front. */
const rides = {
  // The search ends with a driver when the clock moves on. The other three already have theirs
  // when the app starts.
  async 'a ride that was booked here'() {
    await begin('looking-for-driver');
    await renderApp();
    await sees('looking-for-rides');
    await rider.turn('advanceClock', 20_000);
  },
  async 'a ride from another phone'() {
    await begin('driver-on-the-way');
    await renderApp();
  },
  async 'a rental'() {
    await begin('home');
    startMockRide('DRIVER_ASSIGNED', { kind: 'RENTAL', drop: undefined, isConfirmed: true });
    await renderApp();
  },
  async 'a ride for later whose time has come'() {
    await begin('home');
    const id = bookSoon();
    mockBookings.setPhase(id, 'DRIVER_ASSIGNED');
    // Makes `setPhase` and `replaceDriver` act on this booking. Without it, they would mean the
    // trip that the story began with.
    mockBookings.makeCurrent(id);
    await renderApp();
  },
};

/**
 * The tests further up use it too. That works because their bodies run after the whole module has
 * been evaluated.
 */
const front = () => selectBookingId(store.getState());

/** What happens to the ride in front. Each gives the ride that is there afterwards. */
const events = {
  async 'its driver gives it back'(before: string) {
    const mother = { name: 'Meera', mobileNumber: '9000000001', contactPersonId: 'mother' };
    changeRider.setEmergencyContacts([mother]);
    // The ride is shared before the driver is lost, so that there is a follower to take along to
    // the next one.
    await settled(handleShare(mother));
    turn('setNobodyAnswers', true);
    await act(async () => turn('replaceDriver'));
    await sees('looking-for-rides');
    // Clears two things at once: the looks that were made before the loss, and the first share.
    // What is counted below belongs to the time after.
    backend.forgetSent();
    await pass(5000);
    const looks = [...backend.sent('GET /estimate/:id/results'), ...backend.sent('GET /rideBooking/v2/:id')];
    // The rider hasn't begun this search, so the app has to start looking by itself. More than two
    // looks within five seconds show that it keeps on; which of the two requests it uses doesn't
    // matter.
    expect(looks.length).toBeGreaterThan(2);
    turn('setNobodyAnswers', false);
    await rider.turn('advanceClock', 10_000);
    await sees(/Your driver is/);
    expect(front()).not.toBe(before);
    await pass(2000);
    // One request, to the contact from before: the new ride is shared without the rider's doing,
    // and not twice.
    expect(backend.bodies('POST /share/ride')).toEqual([{ emergencyContactNumbers: [mother.mobileNumber] }]);
  },
  async 'the rider asks for another driver'(before: string) {
    turn('setNobodyAnswers', true);
    for (const id of ['classic_cancel_trip_btn', 'find-another-driver']) await rider.press(id);
    await sees('looking-for-rides');
    expect(selectActiveBookingIds(store.getState())).not.toContain(before);
  },
  async 'another driver takes it in silence'(before: string) {
    await act(async () => turn('replaceDriver', true));
    // Nobody touches the phone here, and no search is shown. The next ride has to take the place
    // of the first by itself.
    await eventually(() => expect(front()).not.toBe(before));
    await sees(/Your driver is/);
    await eventually(() => expect(toasts()).toContain('YourRideHasAnotherDriver'));
  },
  async 'a better driver takes it'(before: string) {
    await rider.press('better-driver-search');
    await goHome();
    await eventually(() => expect(selectActiveBookingIds(store.getState())).not.toContain(before), 30_000);
    const [next] = selectActiveBookingIds(store.getState());
    await eventually(() => expect(toasts()).toContain('YourRideHasAnotherDriver'));
    // The ride beside it is in the list as well. It mustn't move up into the gap that the first
    // ride leaves.
    expect(front()).toBe(next);
    await act(async () => navigate('liveTab_homeScreen'));
    await sees(/Your driver is/);
    const { vehicleNumber = '' } = selectBookingDetailsWithId(store.getState(), next)?.rideList[0] ?? {};
    // The name of a driver could still be that of the old ride. The plate has to be that of the
    // new car.
    expect(screen.getByText(vehicleNumber)).toBeOnTheScreen();
  },
  async 'the rider raises an SOS'(before: string) {
    await act(async () => activateSos('test', sosRideOf(store.getState())));
    await pass(8000);
    const rideId = mockBookings.find(before).state.rideId;
    // Two rides have a driver, and help has to be sent to the one in front.
    expect(backend.bodies('POST /sos/create')).toMatchObject([{ rideId }]);
  },
  async 'the rider cancels it'(before: string) {
    expect(await settled(cancelAssignedRide(before))).toBe(true);
    await act(async () => leaveRide('cancelled', before));
    expect(selectActiveBookingIds(store.getState())).not.toContain(before);
  },
  async 'it is rated'() {
    await rider.turn('setPhase', 'RIDE_COMPLETED');
    await sees(/How was your ride\?/);
    for (const id of ['rating-star-5', 'send-rating']) await rider.press(id);
  },
  async 'the app starts again'(before: string) {
    await cleanupAsync();
    await renderApp();
    await sees(/Your driver is/);
    expect(front()).toBe(before);
  },
};

async function loseBehindAnother() {
  const beside = bookSoon(25);
  await findLaterDriver(beside);
  // Opened before the driver is lost, so that the loss concerns a ride that isn't on the screen.
  await act(async () => openRide(beside));
  await act(async () => turn('replaceDriver'));
}

/** How a ride loses its driver while the phone learns only from elsewhere that drivers are asked again. */
const losses: [string, () => Promise<void>][] = [
  [
    'on a bad line',
    async () => {
      // So soon after the last time, the app that comes to the front wouldn’t ask what is under way.
      await pass(15_000);
      // The app can't read the booking when it comes to the front, and has to keep at it until the
      // answers are back.
      backend.answer('GET /rideBooking/v2/:id', refusal(500));
      await act(async () => turn('replaceDriver'));
      for (const step of [putAway, takeUp]) await act(async () => step());
      await pass(8000);
      backend.answer('GET /rideBooking/v2/:id');
      await sees('looking-for-rides');
    },
  ],
  ['behind another ride', loseBehindAnother],
  [
    'where nobody says how long drivers are asked',
    () => {
      backend.answer('GET /estimate/:id/results', {});
      // The promise is handed on, so that the test waits for the loss. Otherwise its checks would
      // begin too early.
      return loseBehindAnother();
    },
  ],
];

test.each(losses)('a driver who is lost long after the booking, %s, is looked for anew', async (_, lose) => {
  await rides['a ride that was booked here']();
  await sees(/Your driver is/);
  const before = front() ?? '';
  turn('setNobodyAnswers', true);
  // Four minutes are enough for a search to run out, as seen above. If the new one were timed from
  // the booking, it would be over before it began.
  await rider.turn('advanceClock', 12 * MINUTE_MS);
  await lose();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).not.toContain(before), 20_000);
  await pass(10_000);
  expect(stage()).toBe('LookingForRides');
  // The sheet could show a search that nobody is making, so the backend is asked as well.
  expect(turn('askedFor')).toMatchObject({ isAsking: true });
});

const all = Object.keys(rides) as (keyof typeof rides)[];
const pairs: [keyof typeof events, (keyof typeof rides)[]][] = [
  ['its driver gives it back', all],
  ['the rider asks for another driver', ['a ride that was booked here', 'a ride from another phone']],
  // At a fixed fare the next driver takes over the same booking, so a rental has no other one to go over to.
  ['another driver takes it in silence', all.filter(ride => ride !== 'a rental')],
  ['a better driver takes it', ['a ride from another phone']],
  ['the rider raises an SOS', ['a ride from another phone', 'a ride for later whose time has come']],
  ['the rider cancels it', all],
  ['it is rated', ['a ride from another phone', 'a rental']],
  ['the app starts again', all],
];

describe.each(pairs)('beside another ride, %s:', (event, of) => {
  test.each(of)('%s', async ride => {
    await rides[ride]();
    await sees(/Your driver is/);
    const before = front() ?? '';
    const beside = bookSoon(25);
    await findLaterDriver(beside);
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(beside));
    // The driver of the second ride has been found in the meantime. The first ride must still be
    // in front, or the event would hit the wrong one.
    expect(front()).toBe(before);

    await events[event](before);
    expect(selectActiveBookingIds(store.getState())).toContain(beside);
    // Both end without a ride to return to in the usual way: the one in an open SOS, the other in
    // a search that nobody answers. That the second ride is still there has been checked.
    if (event === 'the rider raises an SOS' || event === 'the rider asks for another driver') return;
    await goHome();
    await sees(PILL);
  });
});
