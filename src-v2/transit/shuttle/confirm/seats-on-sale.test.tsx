/*
 * Plays whole bookings through the rendered app against a mock backend, from the search for a
 * destination to the payment page and back. Each test starts with `tripsTo`, which builds a fresh
 * app and leads to the list of trips. After that the tests press what a rider would press, move
 * the clock with `pass`, take seats behind the app's back, and compare the confirm calls that
 * reached the backend. Those calls show whether a booking was reused or made anew.
 */
import { cleanupAsync, fireEvent, screen } from '@testing-library/react-native';
import { navigationRef } from '@/app/routes/navigation-ref';
import type { ScreenProps } from '@/app/routes/screen-params';
import { freeSeats, takeSeats } from '@/devtools/mock-backend/tickets/trip-seats';
import { backend } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { closePaymentPage } from '@/testing/payment-page';
import { renderApp } from '@/testing/render';
import { pressWithin, rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { pressingAny } from '@/testing/ways/ticket-ways';
import type { Sign } from '@/testing/ways/way';
import { stepperIds } from '../../legs/passengers/Stepper';

// Each test walks through several screens and waits up to 30 seconds for a sign, far beyond Jest's
// default limit of 5 seconds.
jest.setTimeout(180_000);

const CONFIRM = 'POST /frfs/quote/v2/:id/confirm';
const TRIP = /^shuttle-trip-.*::/;

/**
 * Compares the sign together with the result, so a failure names the sign that did not appear
 * instead of only saying that false is not true.
 */
const sees = async (sign: Sign, withinMs = 30_000) =>
  expect([sign, await rider.sees(sign, withinMs)]).toEqual([sign, true]);
/**
 * Reads the current route at the moment of the call. Call it again after moving to another trip,
 * since an earlier result keeps the old params.
 */
const chosen = () => navigationRef.getCurrentRoute()?.params as ScreenProps<'shuttleConfirm'>;

/**
 * Ends on the list of trips and returns the test ids of its cards, so that a test can press them
 * one by one.
 */
async function tripsTo(destination: string) {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'shuttle')));
  await sees('shuttle-destination');
  // The phone has yet to find its rider.
  await pass(5000);
  await rider.type('shuttle-destination', destination);
  await pressingAny('place-result-0')(rider);
  await sees('shuttle-trips');
  return screen.getAllByTestId(TRIP).map(({ props }) => String(props.testID));
}

beforeEach(() => {
  // Silences warnings and errors of the console, so they do not fail or explain a test; only the
  // expectations do.
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
});
afterEach(cleanupAsync);

test('a party keeps its number while others take seats, until there are too few', async () => {
  await tripsTo('Bellandur');
  await rider.press(/^P[124]$/);
  await sees('journey-info-pay-button');
  await rider.press('ticket-passengers');
  await sees('ticket-selector');
  // The party starts at one, so two presses make the three tickets that the confirm call must
  // carry.
  for (const _ of [2, 3]) await pressWithin('category-0-ADULT', stepperIds.increase);
  await rider.press('ticket-selector-close');
  const { tripId = '' } = chosen().dayTrips[0] ?? {};
  // One seat goes to somebody else while the rider is still on the screen. The wait that follows
  // gives the app time to ask for the trips again before paying.
  takeSeats(tripId, freeSeats(tripId).slice(0, 1));
  await pass(15_000);
  await rider.press('journey-info-pay-button');
  await sees('payment_page_pay');
  expect(backend.bodies(CONFIRM)).toMatchObject([{ ticketQuantity: 3 }]);
  await closePaymentPage();
});

test('the last seat of a shuttle can still be paid by its rider after a look at the payment page', async () => {
  await tripsTo('Bellandur');
  await rider.press(/^P[124]$/);
  await sees('journey-info-pay-button');
  await rider.press('journey-info-pay-button');
  await sees('payment_page_pay');
  const { tripId = '' } = chosen().dayTrips[0] ?? {};
  // Now no seat is free, yet one of the taken ones is the rider's own unpaid booking. The
  // selection counts it through `maxTotalTickets`, so the pay button must still work.
  takeSeats(tripId, freeSeats(tripId));
  await closePaymentPage();
  await pass(15_000);
  await rider.press('journey-info-pay-button');
  await sees('payment_page_pay');
  // A single confirm call for two visits to the payment page means that the second visit went on
  // with the first booking.
  expect(backend.calls(CONFIRM)).toHaveLength(1);
  await closePaymentPage();
});

test('the next trip is booked at a quote of its own after a look at the payment page', async () => {
  await tripsTo('Bellandur');
  await rider.press(/^P[124]$/);
  await sees('journey-info-pay-button');
  await rider.press('journey-info-pay-button');
  await sees('payment_page_pay');
  await closePaymentPage();
  const carousel = screen.getByTestId('shuttle-carousel');
  fireEvent(carousel, 'scrollBeginDrag');
  // Scrolling by exactly one snap interval lands on the next card, as a swipe would. The drag
  // event comes first, as it does under a finger.
  fireEvent.scroll(carousel, { nativeEvent: { contentOffset: { x: carousel.props.snapToInterval, y: 0 } } });
  await pass(2000);
  await rider.press('journey-info-pay-button');
  await sees('payment_page_pay');
  // The quote's id is part of the called path, so two different calls mean two quotes. The bodies
  // then show that the trips differ as well.
  const [first, next] = backend.sent(CONFIRM);
  expect(next?.call).not.toBe(first?.call);
  const [one, other] = backend.bodies(CONFIRM);
  expect(other.tripId).not.toBe(one.tripId);
  await closePaymentPage();
});

test('of two lines between the same stops, the ticket is for the chosen trip', async () => {
  const trips = await tripsTo('Residency Road');
  // Collects route codes, not trips, because several trips may run on one line. The loop leaves
  // the confirm screen open on the trip that brought the second code, and that one is paid.
  const lines = new Set<string>();
  for (const trip of trips) {
    await rider.press(trip);
    await sees('shuttle-confirm');
    lines.add(chosen().routeCode);
    if (lines.size === 2) break;
    navigationRef.goBack();
    await sees('shuttle-trips');
  }
  expect(lines.size).toBe(2);
  await rider.press('journey-info-pay-button');
  await sees('payment_page_pay');
  expect(toasts()).toEqual([]);
  await closePaymentPage();
});

test('from the stops of its line, a shuttle is booked without choosing a seat, since those have no numbers', async () => {
  await tripsTo('Bellandur');
  const fromStops = { fromScreenType: 'premiumBusSourceDestPicker' };
  await settled(Promise.resolve(turn('trackBuses', 'SH-1-UP', 'MG Road Metro', 'Bellandur', fromStops)));
  await sees('premium-book-button');
  await rider.press('premium-book-button');
  await sees('journey-info-pay-button');
  await rider.press('journey-info-pay-button');
  await sees('payment_page_pay');
  const [booking] = backend.bodies(CONFIRM);
  expect(booking).toMatchObject({ tripId: chosen().dayTrips[0]?.tripId, ticketQuantity: 1 });
  // Seat ids of the mock backend would contain this text, so its absence shows that no seat was
  // sent along.
  expect(JSON.stringify(booking)).not.toContain('mock-seat');
  await closePaymentPage();
});

test('who looks at tomorrow’s shuttles in the evening finds the same day in the morning, now called today', async () => {
  await tripsTo('Bellandur');
  const chosenDay = () => {
    const days = screen.getAllByTestId(/^shuttle-date-/);
    return days.find(({ props }) => props['aria-pressed'])?.props.accessibilityLabel;
  };
  const sleep = async (hours: number) => {
    // Setting the system time moves the clock without running the timers in between. The 15
    // seconds after it let the app notice the new time.
    jest.setSystemTime(Date.now() + hours * 3_600_000);
    await pass(15_000);
  };
  const status = () => screen.getByTestId('shuttle-trip-status');
  await rider.press('shuttle-date-Tomorrow');
  expect(chosenDay()).toBe('DEC 27 SUN');
  // Nine hours cross midnight. The pressed day is still the 27th and only its label has changed.
  await sleep(9);
  expect(chosenDay()).toBe('DEC 27 Today');

  // Tomorrow is by now the day after the one chosen above.
  await rider.press('shuttle-date-Tomorrow');
  await rider.press(/^P[124]$/);
  await sees('shuttle-confirm');
  await eventually(() => expect(status()).toHaveTextContent(/Tomorrow/));
  // A day later the label has to follow the clock although the rider has touched nothing.
  await sleep(24);
  expect(status()).not.toHaveTextContent(/Tomorrow/);
});
