/*
 * Runs the whole app against the mock backend and presses what a rider would press. Both tests add
 * a ride with an unpaid deposit and then set recallFlowStatus, which makes the app find it. They
 * check that the rider gets to the deposit and back home, and that the ride is cancelled only when
 * they choose so.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';

jest.setTimeout(180_000);
// The pure entry of the library doesn't unmount by itself, and each test renders the app anew.
afterEach(cleanupAsync);

/**
 * PAYABLE is a status that the rider has to act on: depositStep turns it into "pay".
 */
const bookUnpaid = () =>
  mockBookings.bookForLater({
    ...mockTrip.get(),
    startTime: mockClock.iso(20 * 3_600_000),
    settlement: { deposit: { amount: 200, status: 'PAYABLE' } },
  } as never);

test.each(['ticketsTab_homeScreen', 'safetyTab_homeScreen', 'passesTab_homeScreen'] as const)(
  'who presses “Pay deposit” on %s is led there at once',
  async tab => {
    await startStory('driver-on-the-way');
    await renderApp();
    await act(async () => navigate(tab));
    // Booked only once the tab is open, so the app can't have known of the deposit when it
    // started.
    bookUnpaid();
    await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
    await rider.press(/^Pay deposit$/);
    expect(await rider.sees('pay-deposit', 5000)).toBe(true);
    await pass(3000);
    // Going back asks what to do about the deposit, and paying later leads home, not to the tab
    // where the rider began.
    for (const id of ['header-back', 'deposit-later']) await rider.press(id);
    await pass(3000);
    expect(navigationRef.getCurrentRoute()?.name).toBe('homeTab_homeScreen');
  },
);

test('a ride that was booked before isn’t cancelled by a look at its deposit', async () => {
  await startStory('home');
  await renderApp();
  bookUnpaid();
  await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
  expect(await rider.sees('pay-deposit', 20_000)).toBe(true);
  await pass(3000);
  const CANCEL = 'POST /rideBooking/:id/cancel';
  for (const id of ['header-back', 'deposit-later']) await rider.press(id);
  expect(await rider.sees(/• Pay deposit$/, 5000)).toBe(true);
  // It doesn’t open again by itself.
  await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
  await pass(5000);
  // Neither leaving the deposit nor a further refresh has cancelled the ride or moved the rider
  // away from home.
  expect([navigationRef.getCurrentRoute()?.name, backend.sent(CANCEL)]).toEqual(['homeTab_homeScreen', []]);
  const [bookingId = ''] = selectActiveBookingIds(store.getState());
  await rider.press(`schedule_ride_card_press_${bookingId}`);
  expect(await rider.sees('pay-deposit', 20_000)).toBe(true);
  await pass(3000);
  // The same way back, but with the other choice: now the ride is cancelled, with a single call.
  for (const id of ['header-back', 'deposit-cancel-ride']) await rider.press(id);
  await eventually(() => expect(backend.sent(CANCEL)).toHaveLength(1));
});
