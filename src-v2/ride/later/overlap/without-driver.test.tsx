/*
 * Plays through what happens to a ride for later that no driver has taken when its pickup draws
 * near, mainly when the rider wants another ride instead. The app runs against a mock backend
 * whose clock, bookings and network the tests change under it, so that the phone and the backend
 * can know different things. Whether the old ride was given up is read from the cancel calls the
 * backend got. Most tests start from booked, and the app is taken down after each one.
 */
import { BottomSheetModal } from '@gorhom/bottom-sheet';
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { pushDataOf } from '@/devtools/mock-backend/pushes/send-push';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { backend, noNetwork } from '@/testing/backend';
import { phonePushes } from '@/testing/fake-notifications';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { ReplaceRideSheet } from './ReplaceRideSheet';

jest.setTimeout(180_000);
// The pure entry of the testing library doesn't clean up by itself.
afterEach(cleanupAsync);

const MINUTE_MS = 60_000;
const CANCEL = 'POST /rideBooking/:id/cancel';
const session = () => store.getState().session;
const sees = async (sign: string | RegExp, withinMs = 20_000) => {
  if (!(await rider.sees(sign, withinMs))) throw new Error(`No ${sign} among ${await rider.shown()}`);
};

/**
 * Starts the app with one ride booked `minutes` ahead that no driver answers. The booking is made
 * at the backend before the app renders, so the app has to learn of it from there; the id is
 * handed out only once the store has it, as the tests go on to use it at once.
 */
async function booked(minutes: number) {
  await startStory('home');
  turn('setNobodyAnswers', true);
  const startTime = mockClock.iso(minutes * MINUTE_MS);
  const settlement = { deposit: { amount: 200, status: 'COVERED' } };
  const { state } = mockBookings.bookForLater({ ...mockTrip.get(), startTime, settlement });
  const id = state.bookingId ?? '';
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(id));
  return id;
}

test('a ride that nobody has taken shortly before its pickup gives way to one for now, in one press and to the same place', async () => {
  const id = await booked(30);
  await sees(`schedule_ride_card_press_${id}`);
  expect(await rider.sees(/^No driver has taken your ride yet$/)).toBe(false);
  // Leaves 19 minutes to the pickup. At 30 the ride still has time to find a driver, at 19 it
  // counts as overdue.
  await rider.turn('advanceClock', 11 * MINUTE_MS);
  await sees(/^No driver has taken your ride yet$/);

  await rider.press(`schedule_ride_card_press_${id}`);
  await sees('ticket-book-now');
  expect(await rider.sees(/^Guaranteed/)).toBe(false);
  await rider.press('ticket-book-now');
  await sees(/^Slide to book \w/);
  // Kept from before the booking, to show at the end that the new ride goes to the same stops.
  const { searchedStops } = session();
  await rider.slide('slide-to-confirm');
  await sees('replace-ride');
  expect(await rider.sees('cancellation-fee')).toBe(false);
  await sees(/^Your deposit of ₹200 comes back/);
  // The slide only raises the question; nothing may be cancelled before the rider answers it.
  expect(backend.sent(CANCEL)).toEqual([]);
  await rider.press('replace-ride');
  await eventually(() => expect(session().bottomSheetStage).toBe('LookingForRides'));
  expect([backend.sent(CANCEL).length, session().searchedStops]).toEqual([1, searchedStops]);
  expect(mockBookings.find(id).state.currentPhase).toBe('RIDER_CANCELLED');
});

test('while the backend is silent, a ride isn’t said to have no driver; the one who took it comes with the line', async () => {
  const id = await booked(30);
  await sees(`schedule_ride_card_press_${id}`);
  // The line goes down before the driver is assigned, so the phone can't have heard of them.
  backend.answer('*', noNetwork);
  mockBookings.setPhase(id, 'DRIVER_ASSIGNED');
  await rider.turn('advanceClock', 14 * MINUTE_MS);
  const claims = /^No driver has taken|^Book a ride now|^We’ll notify you/;
  // A claim that comes up late would slip past a look taken at once.
  await pass(MINUTE_MS);
  expect(await rider.sees(claims)).toBe(false);
  await rider.press(`schedule_ride_card_press_${id}`);
  await sees(/^A driver may have accepted\. We’re checking/);
  await pass(MINUTE_MS);
  expect(await rider.sees(claims)).toBe(false);
  backend.answer('*');
  await sees('number-plate');
});

test('a ride that a driver takes at the last moment isn’t cancelled for another one', async () => {
  const id = await booked(18);
  await act(async () => navigate('scheduleRideSummary', { bookingId: id }));
  await rider.press('ticket-book-now');
  await sees(/^Slide to book \w/);
  await rider.slide('slide-to-confirm');
  await sees('replace-ride');
  // The driver comes between the question and its answer, so what the phone knew when it asked no
  // longer holds.
  mockBookings.setPhase(id, 'DRIVER_ASSIGNED');
  await rider.press('replace-ride');
  await pass(5000);
  expect([backend.sent(CANCEL), session().bottomSheetStage]).toEqual([[], 'ChooseRide']);
});

test('who is asked for another ride’s place isn’t told that it has no driver: one may accept meanwhile', async () => {
  const id = await booked(18);
  await act(async () => navigate('scheduleRideSummary', { bookingId: id }));
  await rider.press('ticket-book-now');
  await sees(/^Slide to book \w/);
  // Cut only once the ride can be booked; the question has to come up without the backend.
  backend.answer('*', noNetwork);
  await rider.slide('slide-to-confirm');
  await sees('replace-ride');
  mockBookings.setPhase(id, 'DRIVER_ASSIGNED');
  const claims = /^No driver has taken|^Your ride on .* without a driver/;
  expect(await rider.sees(claims)).toBe(false);
  backend.answer('*');
  await rider.press('replace-ride');
  await pass(5000);
  expect(backend.sent(CANCEL)).toEqual([]);
});

describe('who goes elsewhere while the question is open keeps that ride', () => {
  beforeEach(async () => {
    await booked(18);
    await rider.press('home_where_are_you_going');
    await rider.press('saved-place-Work');
    await rider.press('confirm-pickup');
    await sees(/^Slide to book \w/);
    await rider.slide('slide-to-confirm');
    await sees('replace-ride');
    await rider.turn('leaveForElsewhere');
  });
  // Runs after each test in this group, so both prove that the old ride is kept, whatever the
  // rider sees.
  afterEach(() => expect(backend.sent(CANCEL)).toEqual([]));

  test('and confirms their pickup anew', async () => {
    await rider.press('replace-ride');
    await sees('confirm-pickup');
  });

  test('and reads on another screen that the new one wasn’t booked', async () => {
    // Answers take long enough for the rider to be on another screen when they arrive.
    backend.delay('*', 2500);
    await rider.press('replace-ride');
    act(() => navigate('profileTab_homeScreen'));
    await eventually(() => expect(toasts()).toEqual(['CouldNotBookRide']));
  });
});

test('who closes the question while the backend is silent keeps that ride, and nothing waits for an answer', async () => {
  const id = await booked(18);
  const ride = selectBookingDetailsWithId(store.getState(), id);
  // The whole app goes, so that the sheet can stand alone with a settle that records its calls.
  // The ride is read from the store before that.
  await cleanupAsync();
  const settle = jest.fn();
  if (!ride) throw new Error('No ride');
  renderInApp(<ReplaceRideSheet ride={ride} settle={settle} />);
  await sees('replace-ride');
  backend.hold('*');
  await pass(31_000);
  await rider.press('replace-ride');
  // As when the rider taps beside the sheet.
  act(() => screen.UNSAFE_getByType(BottomSheetModal).props.onDismiss?.());
  // Time for a press that still waits to settle a second time. Closing must give exactly one
  // answer, false, or the booking that awaits it would go on.
  await pass(10_000);
  expect(settle.mock.calls).toEqual([[false]]);
});

test('the phone asks in time after a driver that it doesn’t know of, unless a push says that there is one', async () => {
  const id = await booked(120);
  await eventually(() => expect(phonePushes.planned[id]).toBeDefined());
  const { content, trigger } = phonePushes.planned[id] ?? {};
  expect(content?.title).toMatch(/^Your pickup is at \d/);
  // With the pickup 120 minutes away, this is 70 minutes before it.
  expect(Math.round((Number(trigger?.date) - Date.now()) / MINUTE_MS)).toBe(50);
  // The push alone has to take the planned reminder back; nobody opens the app for it.
  phonePushes.receive(pushDataOf({ type: 'DRIVER_ASSIGNMENT', entityIds: id, entity: { bookingId: id } }));
  await eventually(() => expect(phonePushes.planned).toEqual({}));
});
