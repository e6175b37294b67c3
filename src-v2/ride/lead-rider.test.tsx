/*
 * Runs the whole app against the mock backend and checks when news that had to wait for the rider
 * may open its screen. The tests bring the app to a screen, hand `leadRider` a wish, then change
 * what holds it back and look at the route in front. Waiting wishes live in `lead-rider.ts` and
 * are tried again when the store or the navigation changes, so the tests let time pass before they
 * expect that nothing has opened.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { goBack, navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { beginPurchase } from '@/testing/begin-purchase';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { leadRider } from './lead-rider';
import { leadToBooking } from './lifecycle/booked/lead-to-booking';
import { resetCall, selectVoiceCall } from './trip/call/in-app/call-slice';

// The `pure` entry of the library doesn't unmount by itself after a test.
afterEach(cleanupAsync);

const front = () => navigationRef.getCurrentRoute()?.name;
test('two screens that wait for the end of a payment come one after the other, unless they are out of date', async () => {
  await startStory('home');
  await renderApp();
  await eventually(() => expect(front()).toBe('homeTab_homeScreen'));
  // While the purchase lasts, `isFrontTaken` is true on any screen, so all three wishes below have
  // to wait.
  const endPurchase = beginPurchase();
  let isWanted = true;
  const isAlways = () => true;
  const led = [
    leadRider('rideCancelled', {
      bookingId: 'first',
      isWanted: isAlways,
      to: () => navigate('liveTab_homeScreen'),
    }),
    leadRider('rideCancelled', {
      bookingId: 'second',
      isWanted: isAlways,
      to: () => navigate('profileTab_homeScreen'),
    }),
    leadRider('rideCancelled', {
      bookingId: 'third',
      isWanted: () => isWanted,
      to: () => navigate('myRidesScreen'),
    }),
  ];
  await pass(2000);
  expect([led, front()]).toEqual([[false, false, false], 'homeTab_homeScreen']);

  // The first wish is led at once. The others are then put behind the screen that it opened, and
  // wait until the rider leaves it.
  await act(async () => endPurchase());
  await eventually(() => expect(front()).toBe('liveTab_homeScreen'));
  // Far longer than the half second after which waiting wishes are tried again, so the second one
  // is held back by the screen and not by the delay.
  await pass(5000);
  expect(front()).toBe('liveTab_homeScreen');
  // The third wish goes out of date while it still waits. It is dropped at the next try, so going
  // back below doesn't bring it up.
  isWanted = false;
  await act(async () => navigate('homeTab_homeScreen'));
  await eventually(() => expect(front()).toBe('profileTab_homeScreen'));
  await act(async () => goBack());
  await pass(5000);
  expect(front()).not.toBe('myRidesScreen');
});

test('a rating that waits for the end of a payment waits for its result too, also over the trips tab', async () => {
  await startStory('home');
  await renderApp();
  await eventually(() => expect(front()).toBe('homeTab_homeScreen'));
  await act(async () => navigate('liveTab_homeScreen'));
  await act(async () => navigate('metroSubwayBooking', { vehicleType: 'METRO' }));
  const endPurchase = beginPurchase();
  const to = jest.fn();
  leadRider('rideCancelled', { bookingId: 'first', isWanted: () => true, to });
  await pass(5000);
  // Both happen in one step. If the purchase ended before its result was in front, the wish could
  // be granted in between.
  await act(async () => {
    navigate('paymentStatus', { orderId: 'order-1' });
    endPurchase();
  });
  await pass(5000);
  expect([front(), to.mock.calls.length]).toEqual(['paymentStatus', 0]);
  // The trips tab is one of the two tabs that `calmly` still lets news lead away from after a
  // wait.
  await act(async () => navigate('liveTab_homeScreen'));
  await eventually(() => expect(to).toHaveBeenCalledTimes(1));
});

test('what waits for the end of a search comes after the ride that was found, not over it', async () => {
  await startStory('looking-for-driver');
  turn('setDriving', false);
  turn('setNobodyAnswers', true);
  await renderApp();
  expect(await rider.sees('looking-for-rides', 20_000)).toBe(true);
  // `ratingDue` needs idle tabs, and during a search the bottom sheet isn't at its home stage, so
  // the wish waits.
  leadRider('ratingDue', {
    bookingId: 'earlier',
    isWanted: () => true,
    to: () => navigate('myRidesScreen'),
  });
  turn('setNobodyAnswers', false);
  await rider.turn('advanceClock', 10_000);
  await eventually(() => expect(front()).toBe('liveTab_homeScreen'));
  await pass(5000);
  expect(front()).toBe('liveTab_homeScreen');
  // Leaving the ride that was found is what frees the rating.
  await act(async () => navigate('homeTab_homeScreen'));
  await eventually(() => expect(front()).toBe('myRidesScreen'));
});

test('the ticket of a ride for later doesn’t open over a search that the rider has begun meanwhile', async () => {
  await startStory('home');
  await renderApp();
  await eventually(() => expect(front()).toBe('homeTab_homeScreen'));
  await act(async () => navigate('recentTrips'));
  // The start a day ahead makes this a booking for later, which leads to a ticket and not to the
  // search for a driver.
  const startTime = mockClock.iso(24 * 3_600_000);
  const { state } = mockBookings.bookForLater({ ...mockTrip.get(), startTime });
  // `act` doesn't wait for the booking to be led on, as its promise is dropped. The two seconds
  // below leave time for the details to be fetched.
  await act(async () => void leadToBooking({ bookingId: state.bookingId ?? '' }));
  await pass(2000);
  await rider.press('recent_trip_row_0');
  expect(await rider.sees('confirm-pickup', 20_000)).toBe(true);
  // `bookedForLater` doesn't ask whether a ride is being put together, so home alone wouldn't stop
  // the ticket. Its `isWanted` does, since the new search makes the earlier one no longer the
  // newest.
  await pass(5000);
  expect(front()).toBe('homeTab_homeScreen');
});

test('a rating that waits doesn’t open over a search that begins from the recent trips', async () => {
  await startStory('home');
  await renderApp();
  await eventually(() => expect(front()).toBe('homeTab_homeScreen'));
  await act(async () => navigate('recentTrips'));
  const to = jest.fn();
  // This wish stays wanted throughout, so only `idleTabs` can hold it back once the search has
  // begun.
  leadRider('ratingDue', { bookingId: 'earlier', isWanted: () => true, to });
  await pass(2000);
  await rider.press('recent_trip_row_0');
  expect(await rider.sees('confirm-pickup', 20_000)).toBe(true);
  await pass(5000);
  expect(to).not.toHaveBeenCalled();
});

test('a driver who is found is seen by a rider who is in a call, and the call goes on', async () => {
  await startStory('looking-for-driver');
  turn('setDriving', false);
  turn('setNobodyAnswers', true);
  await renderApp();
  expect(await rider.sees('looking-for-rides', 20_000)).toBe(true);
  // Calmer news would spare this tab after a wait, but `driverFound` may lead away from any screen
  // that isn't taken.
  await act(async () => navigate('profileTab_homeScreen'));
  await act(async () => resetCall({ callState: 'connected' }));
  turn('setNobodyAnswers', false);
  await rider.turn('setPhase', 'DRIVER_ASSIGNED');
  await eventually(() => expect(front()).toBe('liveTab_homeScreen'));
  // The call has to survive the change of screen and make room for the ride, so it is still
  // connected but minimised.
  expect(selectVoiceCall(store.getState())).toMatchObject({ callState: 'connected', isMinimised: true });
  // The call was only written into the store, so it has to be taken out by hand.
  await act(async () => resetCall());
});
