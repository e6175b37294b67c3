/*
 * Plays rides for later, their deposits and rentals through the whole app, against a mock backend
 * whose answers, delays and clock the tests steer. Every test begins with a story, started by
 * itself, by a beforeEach or by reach; then the rider or the mock acts, and the route, the
 * session, the toasts or the sent calls show the outcome. Order matters: an answer or a delay has
 * to be set before the press whose call it should meet, and sent calls are forgotten before the
 * stretch in which they are counted.
 */
import { BottomSheetModal } from '@gorhom/bottom-sheet';
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import { selectActiveBookingIds, selectSearchId } from '@/app/rider/user-selectors';
import { goBack, navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { line } from '@/devtools/mock-backend/calls/mock-voice';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { settleMockOrder } from '@/devtools/mock-backend/payments/mock-orders';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { triggerHomeAction } from '@/home/actions/home-actions';
import { startSearch } from '@/places/search/start/start-search';
import { openSosScreen } from '@/safety/sos/sos-screen';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { depositWay } from '@/testing/ways/deposit-way';
import { type Sign, take } from '@/testing/ways/way';
import { selectBookingDeposit } from '../lifecycle/deposit/deposit-slice';
import { learnRides } from '../lifecycle/news/learn-rides';
import { openScheduledRide } from '../lifecycle/open-scheduled-ride';
import { onClickSource } from '../search/map/change-place';

// Single waits below are given up to 90 seconds, far beyond the 5 that Jest grants a whole test by
// default.
jest.setTimeout(180_000);
afterEach(cleanupAsync);

const HOUR_MS = 3_600_000;
const session = () => store.getState().session;
const route = () => navigationRef.getCurrentRoute()?.name;
/**
 * Throws where rider.sees would answer false, so a missing sign ends the test with a list of what
 * was shown instead. Tests that expect something to be absent call rider.sees itself.
 */
const sees = async (sign: Sign, withinMs = 20_000) => {
  if (!(await rider.sees(sign, withinMs))) throw new Error(`No ${sign} among ${await rider.shown()}`);
};
/**
 * Goes one by one, since a button may appear only through the press before it, as 'deposit-later'
 * does after 'header-back'.
 */
const press = async (...ids: string[]) => {
  for (const id of ids) await rider.press(id);
};
/** What the picture beside a cancellation's cost says to those who don't see it. */
const warnings = () => screen.queryAllByLabelText('Cancellation fee warning');
/**
 * The fares count as shown once the slider names a ride. Which one is left open: 'Slide to book
 * Mini' fits.
 */
const FARES = /^Slide to book \w/;

describe('while a driver is looked for', () => {
  beforeEach(async () => {
    await startStory('looking-for-driver');
    // Keeps the search open for as long as a test needs it; otherwise a driver would answer and
    // end it.
    turn('setNobodyAnswers', true);
    await renderApp();
    await sees('looking-for-rides');
  });

  test('a rental doesn’t take the place of that search', async () => {
    const { searchedStops } = session();
    await act(async () => triggerHomeAction('navigateTo', { actionData: 'extendedBookingNavigator' }));
    // Nothing on screen marks that the rental was turned down, so the test gives a wrong
    // navigation time to happen before it looks.
    await pass(1000);
    expect([route(), session().bottomSheetStage]).toEqual(['homeTab_homeScreen', 'LookingForRides']);
    expect(session().searchedStops).toEqual(searchedStops);
    // Drivers answer again, which shows that the search is still alive behind its sheet and not
    // merely drawn.
    turn('setNobodyAnswers', false);
    await rider.turn('advanceClock', 10_000);
    await sees(/Your driver is/);
  });

  // Leaving the deposit ends on home and paying it on the ticket of the booked ride. On both ways
  // the stage and the id of the running search have to stay what they were.
  test.each([
    ['left', ['header-back', 'deposit-later'], 'homeTab_homeScreen'],
    ['paid', ['pay-deposit'], 'scheduleRideSummary'],
  ])('a deposit for another ride is %s, and the search goes on', async (how, buttons, next) => {
    const searchId = selectSearchId(store.getState());
    // With this switch a single press on 'pay-deposit' settles the deposit, with no step at a bank
    // in between.
    if (how === 'paid') turn('setSwitch', 'deposit', 'byBalance');
    // Counted from the mock's clock, which tests can move, so the ride lies 20 hours ahead in the
    // backend's own time.
    const startTime = mockClock.iso(20 * HOUR_MS);
    const deposit = { amount: 200, status: 'PAYABLE' };
    mockBookings.bookForLater({ ...mockTrip.get(), startTime, settlement: { deposit } } as never);
    // The booking was put straight into the mock, so the app hasn't heard of it. This flag makes
    // it look for rides, as after a restart, and find the deposit that is due.
    await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
    await sees('pay-deposit');
    // The sheet first asks how the deposit stands.
    await pass(3000);
    await press(...buttons);
    await eventually(() => expect(route()).toBe(next));
    await pass(2000);
    expect([session().bottomSheetStage, selectSearchId(store.getState())]).toEqual([
      'LookingForRides',
      searchId,
    ]);
  });
});

test('a deposit that the bank declines after a restart can be paid again, and its rider reads why', async () => {
  await startStory('home');
  await renderApp();
  const deposit = { amount: 200, status: 'PAYABLE' };
  const startTime = mockClock.iso(20 * HOUR_MS);
  mockBookings.bookForLater({ ...mockTrip.get(), startTime, settlement: { deposit } } as never);
  const status = { availableBalance: 0, requiredAmount: 200 };
  // Holds for every question about the status until the next answer is set, so the sheet stays at
  // 'processing' however often it asks. Setting FAILED below then plays the bank's decision.
  backend.answer('GET /bookingDeposit/:id/status', { ...status, feeStatus: 'PROCESSING' });
  await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
  await sees('deposit-processing');
  backend.answer('GET /bookingDeposit/:id/status', { ...status, feeStatus: 'FAILED' });
  await sees('pay-deposit');
  // Compares the whole list, so a second toast for the same refusal would fail the test as well.
  expect(toasts()).toEqual(['DepositNotPaid']);
});

/**
 * Takes the steps of the deposit way up to and including the named one: for a step at index 2 it
 * takes slice(0, 3). An unknown name gives index -1 and so slice(0, 0), which takes no step and
 * leaves the rider at the start of the story.
 */
async function reach(last: string) {
  await startStory(depositWay.story);
  await renderApp();
  for (const step of depositWay.steps.slice(0, 1 + depositWay.steps.findIndex(({ name }) => name === last)))
    await take(step, rider);
  // Lets the last screen settle, so that the next press or answer doesn't fall into its opening.
  await pass(3000);
}

test('a deposit that becomes due during an SOS is asked for after it, not over it', async () => {
  await reach('summary');
  const CONFIRM = 'POST /rideSearch/quotes/:id/confirm';
  // Leaves three seconds between the booking and its answer, in which the SOS screen can open.
  // Without the delay the deposit could be asked for first.
  backend.delay(CONFIRM, 3000);
  await press('book-summary');
  await eventually(() => expect(backend.sent(CONFIRM)).toHaveLength(1));
  await act(async () => openSosScreen());
  // From here on the deposit is known to the app, so its absence in the next lines means that it
  // waits, not that it is still unknown.
  await eventually(() => expect(selectBookingDeposit(store.getState()).bookingId).toBeTruthy());
  await pass(3000);
  expect(route()).toBe('safetyTools');
  // Looks among hidden elements too, since a sheet mounted below the SOS screen would otherwise go
  // unnoticed.
  expect(screen.queryByTestId('pay-deposit', { includeHiddenElements: true })).toBeNull();
  await act(async () => goBack());
  await sees('pay-deposit');
});

test('once its deposit is paid after a restart, a ride can’t be chosen a second time', async () => {
  await reach('fares');
  turn('setSwitch', 'deposit', 'byBalance');
  const deposit = { amount: 200, status: 'PAYABLE' };
  // The booking gets the time that the rider has just chosen, so it is the very ride whose fares
  // are still open on the phone.
  const startTime = session().pickupTime;
  mockBookings.bookForLater({ ...mockTrip.get(), startTime, settlement: { deposit } } as never);
  await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
  await sees('pay-deposit');
  await pass(3000);
  await press('pay-deposit');
  await eventually(() => expect(route()).toBe('scheduleRideSummary'));
  // Being on the ticket isn't enough: the stage behind it has to leave the fares, or going back
  // would offer the same ride again.
  await eventually(() => expect(session().bottomSheetStage).toBe('Home'));
});

describe('when something closes its page while the bank has the deposit', () => {
  // Leaves the payment undecided at the bank and the rider on home, so the outcome arrives while
  // no page waits for it. Each test then settles that same order in its own way.
  beforeEach(async () => {
    await reach('ways to pay');
    await press('stand-in-pending');
    await sees('deposit-processing');
    await act(async () => navigate('homeTab_homeScreen'));
    await eventually(() => expect(route()).toBe('homeTab_homeScreen'));
  });

  test('the ride is told and known once it is paid', async () => {
    settleMockOrder('ORD-48201', 'paid');
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1), 20_000);
    await eventually(() => expect(route()).toBe('scheduleRideSummary'));
    // The payment is picked up again without its page, and that must not charge the rider a second
    // time.
    expect(turn('charges')).toHaveLength(1);
  });

  test('the trip that the rider puts together meanwhile stays', async () => {
    await act(async () => startSearch({ source: 'test' }));
    await sees('search-back');
    // Gives the new trip something that could get lost. After a payment that belongs to the trip
    // on screen the stage returns to 'Home'; here the stage and this time both have to survive.
    await act(async () => dispatch(sessionActions.setPickupTime(mockClock.iso(5 * HOUR_MS))));
    const { pickupTime } = session();
    settleMockOrder('ORD-48201', 'paid');
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1), 20_000);
    await pass(2000);
    expect([session().bottomSheetStage, session().pickupTime]).toEqual(['Search', pickupTime]);
  });

  test('a refusal is told, and the ride can still be paid', async () => {
    settleMockOrder('ORD-48201', 'failed');
    await eventually(() => expect(toasts()).toEqual(['DepositNotPaid']), 20_000);
    // A refused payment must not give up the booking, because the toast's button is to lead back
    // to its deposit.
    expect(backend.sent('POST /rideBooking/:id/cancel')).toEqual([]);
    await pass(1000);
    await rider.press('toast-button');
    await sees('pay-deposit');
    // Going back now would be no second thought about a ride just booked.
    expect(selectBookingDeposit(store.getState()).isBookedBefore).toBe(true);
  });
});

test('a deposit can’t be paid for a booking that has ended: its page closes and says why', async () => {
  await reach('deposit');
  // Ends the booking in the backend alone. The app has to find that out by itself while the
  // deposit's page is open.
  mockBookings.setPhase(selectBookingDeposit(store.getState()).bookingId, 'DRIVER_CANCELLED');
  await eventually(() => expect(route()).toBe('homeTab_homeScreen'), 20_000);
  expect(toasts().at(-1)).toBe('DepositLeftUnpaid');
  expect(await rider.sees('pay-deposit')).toBe(false);
});

test('who gives up the search for a rental reads before and after what becomes of its deposit', async () => {
  await startStory('home');
  turn('setNobodyAnswers', true);
  const settlement = { deposit: { amount: 200, status: 'COVERED' } };
  startMockRide('BOOKING_REQUESTED', { kind: 'RENTAL', isConfirmed: true, settlement } as never);
  await renderApp();
  await press('cancel-search');
  await sees(/^Your deposit of ₹200 may not come back in full/);
  // The first press merely asks. Nothing may be cancelled until the rider has read about the
  // deposit and confirms.
  expect(backend.sent('POST /rideBooking/:id/cancel')).toEqual([]);
  await press('delete-confirm-button');
  await sees(/^Ride cancelled. My rides shows what comes back of your deposit of ₹200/);
});

describe('without a network at the deposit', () => {
  const CANCEL = 'POST /rideBooking/:id/cancel';

  test('a rider who leaves without paying is told, and the booking ends once it is back', async () => {
    await reach('deposit');
    // The '*' makes every call fail. Calling answer with '*' and nothing else later hands all
    // calls back to the mock, which is how the network returns.
    backend.answer('*', noNetwork);
    await press('header-back');
    await eventually(() => expect(route()).toBe('homeTab_homeScreen'));
    expect(toasts().at(-1)).toBe('DepositUnknown');
    backend.answer('*');
    // Nobody presses anything after the network is back, so this cancellation must have been kept
    // and sent by the app itself.
    await eventually(() => expect(backend.sent(CANCEL)).toHaveLength(1), 20_000);
  });

  test('a rider who has paid isn’t asked again, and finds their ride on home once it is back', async () => {
    await reach('ways to pay');
    backend.answer('*', noNetwork);
    await press('stand-in-paid');
    await sees('deposit-processing');
    // More than a minute without any answer about the payment. The page may not take that silence
    // for an unpaid deposit and offer to pay again.
    await pass(70_000);
    expect(await rider.sees('pay-deposit')).toBe(false);
    await press('header-back');
    await eventually(() => expect(route()).toBe('homeTab_homeScreen'));
    expect(toasts().at(-1)).toBe('DepositStillOpen');
    backend.answer('*');
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1), 20_000);
    await pass(2000);
    // The list with one expect.anything() fits exactly one charge, and the empty list says that no
    // cancellation was sent for the paid ride.
    expect([turn('charges'), backend.sent(CANCEL)]).toEqual([[expect.anything()], []]);
  });

  test('a deposit stays paid once the backend has said so', async () => {
    await reach('ways to pay');
    const { bookingId } = selectBookingDeposit(store.getState());
    backend.answer('*', noNetwork);
    const status = { availableBalance: 0, requiredAmount: 200, feeStatus: 'COVERED' };
    // Answers this one call while the others go on failing, so the status is all that the app
    // learns about the payment.
    backend.answer('GET /bookingDeposit/:id/status', status);
    await press('stand-in-paid');
    await eventually(() => expect(route()).toBe('homeTab_homeScreen'));
    expect(await rider.sees(/Pay deposit/)).toBe(false);
    await press(`schedule_ride_card_press_${bookingId}`);
    await eventually(() => expect(route()).toBe('scheduleRideSummary'));
  });

  test('a ride that comes back since its cancellation isn’t heard stays, once its rider has paid for it', async () => {
    await startStory('home');
    await renderApp();
    turn('setSwitch', 'deposit', 'byBalance');
    const settlement = { deposit: { amount: 200, status: 'PAYABLE' } };
    const startTime = mockClock.iso(20 * HOUR_MS);
    mockBookings.bookForLater({ ...mockTrip.get(), startTime, settlement } as never);
    await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
    await sees('pay-deposit');
    await pass(3000);
    // The refusal leaves a cancellation that the backend hasn't accepted. The ride is therefore
    // still there and comes back when the app looks for rides again.
    backend.answer(CANCEL, refusal(503));
    await press('header-back', 'deposit-cancel-ride');
    await eventually(() => expect(route()).toBe('homeTab_homeScreen'));
    await pass(3000);
    await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
    await sees('pay-deposit');
    await pass(3000);
    await press('pay-deposit');
    await eventually(() => expect(route()).toBe('scheduleRideSummary'));
    // Forgets the attempts from before the payment, so that the check at the end counts what is
    // sent after it.
    backend.forgetSent();
    backend.answer(CANCEL);
    // Gives a cancellation that is still waiting a full minute to go out, now that the backend
    // would accept it. It has to be gone since the rider paid.
    await pass(60_000);
    expect(backend.sent(CANCEL)).toEqual([]);
  });

  test('a ride that is cancelled there is cancelled once the phone is back, and doesn’t return', async () => {
    await startStory('home');
    await renderApp();
    const settlement = { deposit: { amount: 200, status: 'PAYABLE' } };
    const startTime = mockClock.iso(20 * HOUR_MS);
    mockBookings.bookForLater({ ...mockTrip.get(), startTime, settlement } as never);
    await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
    await sees('pay-deposit');
    await pass(3000);
    backend.answer('*', noNetwork);
    await press('header-back', 'deposit-cancel-ride');
    await eventually(() => expect(route()).toBe('homeTab_homeScreen'));
    await pass(3000);
    backend.forgetSent();
    backend.answer('*');
    // Makes the app look for rides while the backend may still list this one. The waiting
    // cancellation must win over what that look finds, and the deposit may not open again.
    await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
    await eventually(() => expect(backend.sent(CANCEL)).toHaveLength(1));
    await pass(30_000);
    expect([route(), selectActiveBookingIds(store.getState()), backend.sent(CANCEL).length]).toEqual([
      'homeTab_homeScreen',
      [],
      1,
    ]);
  });
});

// The rows start 20, 1 and 3 hours before the ride. In the last one the sheet stays open for 2
// hours, so 1 hour is left and the text has to be that of the second row: it follows the clock
// while the rider reads, not the moment of opening.
test.each([
  [20, 0, /^Your deposit of ₹200 comes back/, /^Ride cancelled. Your deposit of ₹200 comes back/],
  [1, 0, /may not come back in full/, /^Ride cancelled. My rides shows/],
  [3, 2, /may not come back in full/, /^Ride cancelled. My rides shows/],
])(
  'who asks to cancel a ride in %d hours, and does so %d hours later, reads what becomes of its deposit, before and after',
  async (hours, hoursOpen, before, after) => {
    await startStory('home');
    await renderApp();
    const settlement = { deposit: { amount: 200, status: 'COVERED' } };
    const startTime = mockClock.iso(hours * HOUR_MS);
    const { state } = mockBookings.bookForLater({ ...mockTrip.get(), startTime, settlement } as never);
    await act(async () => navigate('scheduleRideSummary', { bookingId: state.bookingId ?? '' }));
    await press('schedule_summary_cancel_booking');
    await sees('cancellation-deposit');
    await rider.turn('advanceClock', hoursOpen * HOUR_MS);
    await sees(before);
    await press('schedule_summary_cancel-cancel-ride');
    await eventually(() => expect(route()).toBe('homeTab_homeScreen'));
    await sees(after);
  },
);

describe('the ticket of a ride for tomorrow', () => {
  beforeEach(async () => {
    await startStory('scheduled-ride');
    await renderApp();
    await sees('schedule_summary_cancel_booking');
    // The tests take the booking's id from the store, so it isn't enough that the ticket is on
    // screen.
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1));
  });

  test('a cancellation that is answered late doesn’t lead the rider away from what they do by then', async () => {
    const [bookingId = ''] = selectActiveBookingIds(store.getState());
    // Five seconds in which the rider can close the sheet and go elsewhere, though the
    // cancellation is already on its way.
    backend.delay('POST /rideBooking/:id/cancel', 5000);
    await press('schedule_summary_cancel_booking', 'schedule_summary_cancel-cancel-ride');
    await eventually(() => expect(backend.sent('POST /rideBooking/:id/cancel')).toHaveLength(1));
    await press('schedule_summary_cancel-keep-ride');
    await act(async () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }));
    await eventually(() => expect(selectActiveBookingIds(store.getState())).not.toContain(bookingId));
    await pass(2000);
    expect(route()).toBe('metroSubwayBooking');
    // On another screen the rider is told by toast and stays there. On the ticket itself the same
    // late answer leads to home, as a test further down shows.
    expect(toasts()).toContain('BookedRideWasCancelled');
  });

  test('lets its driver be called in the app, and the call be ended', async () => {
    await rider.turn('assignLaterDriver');
    await press('scheduled-call-driver', 'call_driver_in_app');
    await eventually(() => expect(line.call?.state).toBe('connected'));
    await sees('call-screen');
    await press('call_hangup');
    expect(line.call?.state).toBe('disconnected');
  });

  test('a call with its driver goes on when that ride is cancelled, until the rider hangs up', async () => {
    await rider.turn('assignLaterDriver');
    await press('scheduled-call-driver', 'call_driver_in_app');
    await eventually(() => expect(line.call?.state).toBe('connected'));
    const [bookingId = ''] = selectActiveBookingIds(store.getState());
    // The reason is stored before the phase changes, so the app can't read a cancelled booking
    // that doesn't yet say who cancelled it.
    mockBookings.changeTrip(bookingId, { cancellationReason: { source: 'ByDriver' } });
    mockBookings.setPhase(bookingId, 'DRIVER_CANCELLED');
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toEqual([]), 90_000);
    await pass(2000);
    // The booking has left the store by now, so the call may not depend on it. Hanging up has to
    // work without it, too.
    expect(line.call?.state).toBe('connected');
    await press('call_hangup');
    expect(line.call?.state).toBe('disconnected');
  });

  test('gives way to the ride screen only once the rider is back from what they do meanwhile', async () => {
    await act(async () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }));
    await rider.turn('assignLaterDriver');
    await rider.turn('bringPickupNear');
    // Long enough for the app to learn of the driver and the near pickup. The route must still be
    // unchanged after it, and the ride screen opens on the way back.
    await pass(90_000);
    expect(route()).toBe('metroSubwayBooking');
    await act(async () => goBack());
    await eventually(() => expect(route()).toBe('liveTab_homeScreen'));
  });

  test('goes over to the next driver’s booking, and doesn’t say meanwhile that the ride was cancelled', async () => {
    const [bookingId = ''] = selectActiveBookingIds(store.getState());
    const booking = mockBookings.find(bookingId);
    // Marks the old booking as handed over before a new one exists. In that gap the ticket has to
    // speak of another driver instead of a cancellation.
    mockBookings.keep({ ...booking, replaced: 'openly' });
    await sees(/finding another driver/);
    const next = mockBookings.bookForLater(booking.trip).state.bookingId;
    // The ticket takes over the new id in its params, so the rider stays on the same page while
    // the booking behind it changes.
    await eventually(() => expect(navigationRef.getCurrentRoute()?.params).toEqual({ bookingId: next }));
    expect(selectActiveBookingIds(store.getState())).toEqual([next]);
    await sees(/^Ride scheduled for/);
  });

  test('the next driver’s ticket stands where the old one stood, also below what the rider has opened since', async () => {
    const [bookingId = ''] = selectActiveBookingIds(store.getState());
    const booking = mockBookings.find(bookingId);
    mockBookings.keep({ ...booking, replaced: 'openly' });
    await sees(/finding another driver/);
    const next = mockBookings.bookForLater(booking.trip).state.bookingId;
    // Names the new booking's own id, so no other booking is slowed down. The five seconds let the
    // rider open another screen before the ticket can change over.
    backend.delay(`POST /rideBooking/${next}`, 5000);
    await eventually(() => expect(backend.sent(`POST /rideBooking/${next}`)).toHaveLength(1));
    await act(async () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }));
    await pass(6000);
    expect(route()).toBe('metroSubwayBooking');
    await act(async () => goBack());
    // The params are read after going back, which shows that the ticket was replaced below the
    // other screen and not put on top of it.
    expect(navigationRef.getCurrentRoute()?.params).toEqual({ bookingId: next });
    await sees(/^Ride scheduled for/);
  });

  test('isn’t cancelled with the driver who gives it back in that moment: the next one would come for nobody', async () => {
    const [bookingId = ''] = selectActiveBookingIds(store.getState());
    const booking = mockBookings.find(bookingId);
    await press('schedule_summary_cancel_booking');
    await pass(2000);
    mockBookings.keep({ ...booking, replaced: 'openly' });
    // The booking ends with its driver just as the rider cancels, so the backend refuses. The app
    // has to report a failure and keep the ticket, which then goes over to the next driver.
    backend.answer('POST /rideBooking/:id/cancel', refusal(400, 'BOOKING_INVALID_STATUS'));
    await press('schedule_summary_cancel-cancel-ride');
    await eventually(() => expect(toasts()).toContain('RidecancellationfailednPleaseretry'));
    expect(route()).toBe('scheduleRideSummary');
    const next = mockBookings.bookForLater(booking.trip).state.bookingId;
    await eventually(() => expect(navigationRef.getCurrentRoute()?.params).toEqual({ bookingId: next }));
  });

  test('doesn’t ask about one ride while it shows another', async () => {
    const [bookingId = ''] = selectActiveBookingIds(store.getState());
    const { trip } = mockBookings.find(bookingId);
    const other = mockBookings.bookForLater(trip).state.bookingId ?? '';
    await press('schedule_summary_cancel_booking');
    await sees('cancel-booked-ride');
    await pass(2000);
    // The fee could be looked up here, so the warning picture must be absent. This is the
    // counterpart of the test in which nobody knows the cost.
    expect(warnings()).toHaveLength(0);
    await act(async () => openScheduledRide(other));
    await eventually(() =>
      expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ bookingId: other }),
    );
    await sees('schedule_summary_cancel_booking');
    // The question belonged to the first ride. Left open over the second ticket, it would invite
    // the rider to cancel the wrong one.
    expect(await rider.sees('cancel-booked-ride')).toBe(false);
  });

  test('closes to the list that it was opened from', async () => {
    const [bookingId = ''] = selectActiveBookingIds(store.getState());
    await act(async () => navigate('homeTab_homeScreen'));
    // The list lies between home and the ticket, so closing to home instead of to the list would
    // be noticed.
    await act(async () => navigate('myRidesScreen'));
    await act(async () => openScheduledRide(bookingId));
    await press('header-back');
    await eventually(() => expect(route()).toBe('myRidesScreen'));
  });

  // One row fails at once and the other answers after 25 seconds. The text has to appear within
  // 10, so the app must stop waiting well before that answer.
  test.each([
    ['knows', () => backend.answer('POST /rideBooking/:id/softCancel', refusal(500))],
    ['tells in time', () => backend.delay('POST /rideBooking/:id/softCancel', 25_000)],
  ])('says so when nobody %s what cancelling costs', async (_, prepare) => {
    prepare();
    await press('schedule_summary_cancel_booking');
    await sees(/can’t check the cancellation fee/, 10_000);
    expect(warnings()).toHaveLength(1);
  });

  test('stays when the rider keeps the ride while its fee is looked at again', async () => {
    await press('schedule_summary_cancel_booking');
    await pass(2000);
    // Confirming asks for the fee once more before it cancels. The delay holds that second
    // question open while the rider chooses to keep the ride.
    backend.delay('POST /rideBooking/:id/softCancel', 2000);
    await press('schedule_summary_cancel-cancel-ride', 'schedule_summary_cancel-keep-ride');
    await pass(10_000);
    expect(backend.sent('POST /rideBooking/:id/cancel')).toHaveLength(0);
  });

  test('stays when the rider keeps the ride after a cancellation that didn’t get through', async () => {
    await press('schedule_summary_cancel_booking');
    await pass(2000);
    backend.answer('POST /rideBooking/:id/cancel', noNetwork);
    await press('schedule_summary_cancel-cancel-ride');
    await eventually(() => expect(backend.sent('POST /rideBooking/:id/cancel')).toHaveLength(1));
    await press('schedule_summary_cancel-keep-ride');
    // A minute for a repeated attempt that must not come: unlike a rider who leaves a deposit,
    // this one has taken the cancellation back. The count stays at the one call that failed.
    await pass(60_000);
    expect(backend.sent('POST /rideBooking/:id/cancel')).toHaveLength(1);
  });

  test('says so when the rider keeps the ride too late', async () => {
    // The call is already out when the rider decides to keep the ride, so it can't be stopped.
    // They have to be told that the ride is gone.
    backend.delay('POST /rideBooking/:id/cancel', 5000);
    await press('schedule_summary_cancel_booking', 'schedule_summary_cancel-cancel-ride');
    await eventually(() => expect(backend.sent('POST /rideBooking/:id/cancel')).toHaveLength(1));
    await press('schedule_summary_cancel-keep-ride');
    await eventually(() => expect(route()).toBe('homeTab_homeScreen'));
    expect(toasts()).toContain('RideWasCancelled');
  });

  // Sets the fee that the backend names from now on. A second call with another amount plays a fee
  // that changes while the sheet is open.
  const costs = (amount: number) => {
    const cancellationFee = { amount, currency: 'INR' };
    const answer = { result: 'Success', cancellationReasons: [], cancellationFee };
    backend.answer('POST /rideBooking/:id/softCancel', answer);
  };

  // The rider has read ₹30 in both rows. If the fee is still 30, one cancellation goes out
  // although the sheet is closed; if it has become 80, none does, and a toast says so.
  test.each([
    ['is cancelled', 30, 1, 'RideWasCancelled'],
    ['goes on if the fee has risen', 80, 0, 'RidecancellationfailednPleaseretry'],
  ])(
    '%s when the rider closes the sheet before the answer, and they read so',
    async (_, fee, calls, told) => {
      costs(30);
      await press('schedule_summary_cancel_booking');
      await sees(/₹30\./);
      costs(fee);
      backend.delay('POST /rideBooking/:id/softCancel', 2000);
      await press('schedule_summary_cancel-cancel-ride');
      // Calls onDismiss of every sheet directly, which stands for a rider who swipes the sheet
      // away during the two seconds of the delay.
      for (const { props } of screen.UNSAFE_getAllByType(BottomSheetModal)) act(() => props.onDismiss?.());
      await pass(5000);
      expect([backend.sent('POST /rideBooking/:id/cancel').length, toasts().at(-1)]).toEqual([calls, told]);
    },
  );

  test('isn’t cancelled for more than the rider has read', async () => {
    costs(30);
    await press('schedule_summary_cancel_booking');
    await sees(/₹30\./);
    // The first press finds 80 instead of the 30 on screen, so it shows the new fee and sends
    // nothing. The second press finds the amount that was read, and the ride is cancelled.
    costs(80);
    await press('schedule_summary_cancel-cancel-ride');
    await sees(/₹80\./);
    expect(backend.sent('POST /rideBooking/:id/cancel')).toHaveLength(0);
    await press('schedule_summary_cancel-cancel-ride');
    await eventually(() => expect(backend.sent('POST /rideBooking/:id/cancel')).toHaveLength(1));
  });
});

describe('a rental', () => {
  beforeEach(async () => {
    await startStory('rentals');
    await renderApp();
    await sees('rentals-continue');
    // The page of the hours is visible before the pickup is known, and the steps that follow need
    // that place.
    await eventually(() => expect(session().searchedSource).not.toBe(null));
  });

  // Both rows go back just once. From the fares that single step has to skip the pickup page and
  // land on the hours as well.
  test.each([
    ['pickup', []],
    ['fares', ['confirm-pickup']],
  ])(
    'Back from its %s leads to its hours, not to a search for places that would end in a rental',
    async (_, steps) => {
      await press('rentals-continue', ...steps);
      await sees(steps.length > 0 ? FARES : 'confirm-pickup');
      await press('stage-back');
      await sees('rentals-continue');
    },
  );

  test('whose time has passed meanwhile asks for another one', async () => {
    await press('rental-time', 'search_intercity_date_picker_done');
    // The time picked a moment ago is now in the past. Continuing has to open the choice of a time
    // and may not start a search, so the stage stays 'Home'.
    await rider.turn('advanceClock', HOUR_MS);
    await press('rentals-continue');
    await sees('pickup-time-sheet');
    expect(session().bottomSheetStage).toBe('Home');
  });

  test.each([
    ['on, where the rider waits', 'confirm-pickup', async () => {}],
    [
      'nobody away from what they have opened since',
      'emergency-helplines',
      async () => act(async () => navigate('emergencyHelplines')),
    ],
  ])('leads %s, once the ride in its way turns out to be over', async (_, sign, meanwhile) => {
    await press('rental-time', 'search_intercity_date_picker_done');
    await pass(2000);
    const { state } = mockBookings.bookForLater({ ...mockTrip.get(), startTime: mockClock.iso(HOUR_MS) });
    const id = state.bookingId ?? '';
    // The app must know the ride before it ends in the backend. It then still believes in a
    // conflict and has to ask.
    await settled(learnRides());
    mockBookings.setPhase(id, 'DRIVER_CANCELLED');
    // Holds the answer back for 2.5 seconds, in which the second row opens another screen. The 4
    // seconds waited below outlast it, so the app has decided by the time the sign is looked for.
    backend.delay(`POST /rideBooking/${id}`, 2500);
    await press('rentals-continue');
    await meanwhile();
    await pass(4000);
    await sees(sign);
  });

  test('begins at the chosen pickup, though the rider moves about meanwhile', async () => {
    await press('rental-pickup');
    await rider.type('place-choice-input', 'Mysore Pal');
    await rider.press(/^Mysore Palace$/);
    const { latitude = 0, longitude = 0 } = session().currentLocationCoords?.coords ?? {};
    const before = session().currentLocation;
    // A thousandth of a degree of latitude is about 110 metres, enough to give the rider a new
    // current location.
    const coords = { latitude: latitude + 0.001, longitude };
    await act(async () => dispatch(sessionActions.setCurrentLocationCoords({ coords })));
    // Waits until the new location has arrived in the session. Before that, the chosen pickup
    // would not have been put to the test.
    await eventually(() => expect(session().currentLocation).not.toEqual(before));
    await press('rentals-continue');
    await sees('confirm-pickup');
    expect(session().searchedSource?.title).toBe('Mysore Palace');
  });

  test('doesn’t begin where the rider was before they read its summary', async () => {
    const lookAtSummary = async () => {
      await press('confirm-pickup');
      await sees(FARES);
      await rider.slide('slide-to-confirm');
      await sees('book-summary');
      await pass(3000);
    };
    await press('rentals-continue');
    await lookAtSummary();
    // The rider moves after the summary was read, so its pickup no longer holds. The booking must
    // lead back to the pickup with no request sent, and goes through once the summary is read
    // anew.
    await rider.turn('leaveForElsewhere');
    await press('book-summary');
    await sees('confirm-pickup');
    expect(backend.sent('POST /rideSearch/quotes/:id/confirm')).toEqual([]);

    await lookAtSummary();
    await press('book-summary');
    await sees('number-plate');
  });

  test('whose first request got lost isn’t booked where the rider was then', async () => {
    const CONFIRM = 'POST /rideSearch/quotes/:id/confirm';
    await press('rentals-continue', 'confirm-pickup');
    await sees(FARES);
    await rider.slide('slide-to-confirm');
    await sees('book-summary');
    await pass(3000);
    // The request fails on its way, and the app can't tell whether the ride was booked. The next
    // press is a second attempt at the same booking, now from another place.
    backend.answer(CONFIRM, noNetwork);
    await press('book-summary');
    await eventually(() => expect(toasts()).toContain('RideMayBeBooked'), 60_000);
    backend.answer(CONFIRM);
    backend.forgetSent();
    await rider.turn('leaveForElsewhere');
    await press('book-summary');
    await sees('confirm-pickup');
    expect(backend.sent(CONFIRM)).toEqual([]);
  });

  test('for now that was booked though no answer came has its search on home once the line is back', async () => {
    const LIST = 'GET /rideBooking/list';
    turn('setNobodyAnswers', true);
    await press('rentals-continue', 'confirm-pickup');
    await sees(FARES);
    await rider.slide('slide-to-confirm');
    await sees('book-summary');
    // Here the request arrives and just its answer is lost, so the ride exists though the app
    // doesn't know it. The list of bookings fails as well, or the app could find out too early.
    turn('failNext', 'POST /rideSearch/quotes/:quoteId/confirm', 'answerLost');
    backend.answer(LIST, noNetwork);
    await press('book-summary');
    await eventually(() => expect(toasts()).toContain('RideMayBeBooked'), 60_000);
    backend.answer(LIST);
    await sees('looking-for-rides');
  });

  test('for now that is booked while the line drops has its search on home once the line is back', async () => {
    turn('setNobodyAnswers', true);
    await press('rentals-continue', 'confirm-pickup');
    await sees(FARES);
    await rider.slide('slide-to-confirm');
    await sees('book-summary');
    const DETAILS = 'POST /rideBooking/:id';
    // The booking itself is answered this time and only its details fail. The rider therefore
    // reads that the ride is booked, not that it may be.
    backend.answer(DETAILS, noNetwork);
    await press('book-summary');
    await eventually(() => expect(toasts()).toContain('RideIsBooked'), 60_000);
    backend.answer(DETAILS);
    await sees('looking-for-rides');
  });

  test('for now can be had beside another ride where the backend allows it', async () => {
    // Half an hour ahead, so the two rides lie close together. The app has to learn of the other
    // one before the rental goes on, or there would be nothing to overlap.
    const startTime = mockClock.iso(HOUR_MS / 2);
    const id = mockBookings.bookForLater({ ...mockTrip.get(), startTime }).state.bookingId;
    await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(id));
    await press('rentals-continue', 'confirm-pickup');
    await sees(FARES);
    expect(await rider.sees('when-free')).toBe(false);
    await rider.slide('slide-to-confirm');
    await press('book-summary');
    await sees('number-plate');
  });

  test('for now is shown its driver once the balance has paid its deposit, though no answer says so', async () => {
    turn('setSwitch', 'deposit', 'byBalance');
    await press('rentals-continue', 'confirm-pickup');
    await sees(FARES);
    await rider.slide('slide-to-confirm');
    await press('book-summary');
    await sees('pay-deposit');
    await pass(3000);
    // The answer is a function, so the deposit is covered at the moment of the call and the
    // network fails right after. The app has to discover the payment from the booking instead of
    // reporting an error.
    backend.answer('POST /bookingDeposit/:id/paymentIntent', () => {
      const deposit = { amount: 200, status: 'COVERED' };
      mockBookings.changeTrip(selectBookingDeposit(store.getState()).bookingId, { settlement: { deposit } });
      return noNetwork();
    });
    await press('pay-deposit');
    await sees('number-plate');
    expect(toasts()).not.toContain('DepositNotOpened');
  });

  test('may end where it begins, and begin elsewhere without a drop', async () => {
    const { searchedSource: location } = session();
    // Makes the drop the same place as the pickup, which a rental has to accept.
    await act(async () => dispatch(sessionActions.updateSearchedStop({ index: 0, location })));
    await press('rentals-continue', 'confirm-pickup');
    await sees(FARES);

    // Takes the drop away again before another pickup is chosen, so the second half runs with no
    // destination at all.
    await act(async () => dispatch(sessionActions.updateSearchedStop({ index: 0, location: null })));
    await act(async () => onClickSource());
    await press('saved-place-Work');
    await sees('confirm-pickup');
  });
});

test('a rental with a destination is one also after the rider has looked up a journey', async () => {
  await startStory('home');
  await renderApp();
  await eventually(() => expect(session().currentLocation).not.toBe(null));
  // So the screen of a journey leaves the search, also when the app is closed there.
  dispatch(sessionActions.setSearchType('PUBLIC_TRANSPORT'));
  await act(async () => triggerHomeAction('navigateTo', { actionData: 'extendedBookingNavigator' }));
  await press('rental-drop');
  await rider.type('place-choice-input', 'Koramang');
  await rider.press(/^Koramangala$/);
  // The destination has to be checked before the rental goes on. An earlier press would test a
  // stop that isn't yet known to be served.
  await eventually(() => expect(session().searchedStops[0]?.serviceable).toBe(true));
  await press('rentals-continue', 'confirm-pickup');
  await sees(FARES);
});
