/*
 * Plays situations in which a rider has more than one thing going on: a search beside a booked
 * ride, a ride beside the search for the next trip, or a ride that changes its driver. Each test
 * sets up a story at the mock backend, renders the whole app, and then moves the backend on
 * through phases, pushes and the clock. The main ride is steered with `turn` and mockTrip, the
 * other one with mockBookings and its booking id. Results are read from the screen, the toasts,
 * the store and the requests sent.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import { selectActiveBookingIds, selectBookingId, selectSearchId } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { AIRPORT } from '@/devtools/mock-backend/city/mock-places';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { sendPush } from '@/devtools/mock-backend/pushes/send-push';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip, tripPlace } from '@/devtools/mock-backend/ride/mock-trip';
import { sosRideOf } from '@/safety/sos/sos-screen';
import { backend } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { Sign } from '@/testing/ways/way';
import { goToHome, goToTickets } from '@/transit/booking/result/exits';

jest.setTimeout(180_000);
// The `pure` entry of the testing library doesn't unmount by itself, so without this an app would
// live on into the next test.
afterEach(cleanupAsync);

const MINUTE_MS = 60_000;
const PILL = 'active-ride-pill';

const stage = () => store.getState().session.bottomSheetStage;
/**
 * Fails with a list of what is on the screen, which says more than a bare false would.
 */
const sees = async (sign: Sign, withinMs = 20_000) => {
  if (!(await rider.sees(sign, withinMs))) throw new Error(`No ${sign} among ${await rider.shown()}`);
};
/**
 * Runs inside `act`, so that the updates caused by the navigation are applied before the test goes
 * on.
 */
const goHome = () => act(async () => navigate('homeTab_homeScreen'));

/** A ride to the airport, soon enough for its driver to be on the way. */
function bookSoon(minutes = 20): string {
  // Copies the main trip and replaces only its drop and its start. The default of 20 minutes comes
  // to 20 * 60,000 = 1,200,000 ms on the mock clock.
  const { state } = mockBookings.bookForLater({
    ...mockTrip.get(),
    drop: tripPlace('mock-to-loc-later', AIRPORT),
    startTime: mockClock.iso(minutes * MINUTE_MS),
  });
  return state.bookingId ?? '';
}

/** The other ride finds its driver, and a push says so. */
async function findLaterDriver(bookingId: string) {
  // The backend has to know the driver before the push goes out, because the app may ask about the
  // ride as soon as it hears of it.
  mockBookings.setPhase(bookingId, 'DRIVER_ASSIGNED');
  const rideTime = mockBookings.find(bookingId).trip.startTime;
  const entity = { bookingId, rideTime, isScheduledBooking: true };
  await act(async () => sendPush({ type: 'DRIVER_ASSIGNMENT', entityIds: bookingId, entity }));
}

/** The story runs on the backend alone, as on another phone: the app learns of it when it starts. */
async function begin(story: string) {
  await startStory(story);
  turn('setDriving', false);
}

describe('while drivers are asked', () => {
  beforeEach(async () => {
    await begin('looking-for-driver');
    // Set before the app is rendered, so that no driver can end the search before a test has begun
    // its own steps.
    turn('setNobodyAnswers', true);
    await renderApp();
    await sees('looking-for-rides');
  });

  test('the driver of another ride is told in passing, and the search finds its own', async () => {
    const later = bookSoon();
    // Kept from before the push: comparing it afterwards shows that the same search goes on, not a
    // new one that looks alike.
    const searchId = selectSearchId(store.getState());
    await findLaterDriver(later);
    await eventually(() => expect(toasts()).toContain('YourRideHasADriver'));
    expect([stage(), selectSearchId(store.getState())]).toEqual(['LookingForRides', searchId]);

    // Now drivers may answer. The search must end in a booking of its own, so the id is checked
    // against the other ride's, and home then shows two pills, one for each ride.
    turn('setNobodyAnswers', false);
    await rider.turn('advanceClock', 10_000);
    await sees(/Your driver is/);
    expect(selectBookingId(store.getState())).not.toBe(later);
    await goHome();
    await eventually(() => expect(screen.getAllByTestId(PILL)).toHaveLength(2));
  });

  test('a purchase that ends leaves the search alone', async () => {
    // Leaves a ticket purchase by both of its exits, one after the other. Neither may clear the
    // search id or move the stage away from 'LookingForRides'.
    for (const leave of [goToHome, goToTickets]) await act(async () => leave());
    await goHome();
    expect([stage(), !!selectSearchId(store.getState())]).toEqual(['LookingForRides', true]);
  });

  test('another ride that is cancelled is put away, and the search goes on', async () => {
    const later = bookSoon();
    await findLaterDriver(later);
    // The app must know the ride before it is cancelled; otherwise there would be nothing to put
    // away, and the empty list at the end would prove nothing.
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(later));
    // The reason is stored before the phase changes, so that an app that sees the cancelled phase
    // finds the reason with it.
    mockBookings.changeTrip(later, { cancellationReason: { source: 'ByDriver' } });
    mockBookings.setPhase(later, 'DRIVER_CANCELLED');
    await eventually(() => expect(toasts()).toContain('YourRideWasCancelled'));
    // The list is empty because the search that still runs has no booking yet.
    expect([stage(), selectActiveBookingIds(store.getState())]).toEqual(['LookingForRides', []]);
  });

  test('the app that starts again when nobody is asked any more is at home', async () => {
    // The first app is unmounted before the backend moves on, so the change happens while no app
    // is there to notice it. Only the start of the second one can find out.
    await cleanupAsync();
    turn('setPhase', 'ESTIMATES_READY');
    await rider.turn('advanceClock', MINUTE_MS);
    await renderApp();
    await sees('home_where_are_you_going');
  });
});

test('a ride for later whose time comes is followed from home, up to its end', async () => {
  await begin('home');
  const later = bookSoon(40);
  await renderApp();
  await sees(`schedule_ride_card_press_${later}`);
  mockBookings.setPhase(later, 'DRIVER_ASSIGNED');
  // Of the 40 minutes, 40 - 15 = 25 are left. The ride has now moved from its card for later to
  // the pill, and its arrival and cancellation must reach the rider without another push from this
  // test.
  await rider.turn('advanceClock', 15 * MINUTE_MS);
  await sees(PILL);
  mockBookings.setPhase(later, 'DRIVER_ARRIVED');
  await eventually(() => expect(toasts()).toContain('YourDriverIsThere'));
  mockBookings.changeTrip(later, { cancellationReason: { source: 'ByDriver' } });
  mockBookings.setPhase(later, 'DRIVER_CANCELLED');
  await sees('search-again');
});

describe('during a ride', () => {
  beforeEach(async () => {
    await begin('driver-on-the-way');
    await renderApp();
    await sees(/Your driver is/);
  });

  /** The next trip, up to its fares. */
  async function lookUpNextTrip() {
    // Stops at the slider without booking, which leaves a finished search with its fares open
    // beside the ride.
    await goHome();
    await rider.press('home_where_are_you_going');
    await rider.type('stop-input-0', 'whitef');
    await rider.press(/^Whitefield$/);
    await rider.press('confirm-pickup');
    await sees(/^Slide to book \w/);
  }

  test('the fares of the next trip are there still when the ride has been rated', async () => {
    await lookUpNextTrip();
    const searchId = selectSearchId(store.getState());
    await rider.turn('setPhase', 'RIDE_COMPLETED');
    await sees(/How was your ride\?/);
    // Sending the rating closes the ride that is over. The fares must then come back under the
    // same search id, not from a second search.
    for (const id of ['rating-star-5', 'send-rating']) await rider.press(id);
    await sees(/^Slide to book \w/);
    expect([stage(), selectSearchId(store.getState())]).toEqual(['ChooseRide', searchId]);
  });

  test('another driver is looked for where the cancelled trip goes, not the next one', async () => {
    await lookUpNextTrip();
    // The ride's own drop is noted here, to be compared with the search that follows the
    // cancellation.
    const { drop } = mockTrip.get();
    turn('setNobodyAnswers', true);
    mockTrip.update({ cancellationReason: { source: 'ByDriver' } });
    await rider.turn('setPhase', 'DRIVER_CANCELLED');
    await rider.press('search-again');
    await sees(/^Slide to book \w/);
    // The last body is the one that counts, since looking up the next trip has already sent a
    // search to another place.
    const { destination: asked } = backend.bodies('POST /rideSearch').at(-1).contents;
    expect(asked.gps).toMatchObject({ lat: drop?.lat, lon: drop?.lon });
  });

  test('the next ride comes to the front when this one is over', async () => {
    const later = bookSoon();
    await findLaterDriver(later);
    // Both rides must be active before the first one ends, or there would be none to take its
    // place.
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(2));
    await goHome();
    await eventually(() => expect(screen.getAllByTestId(PILL)).toHaveLength(2));
    await rider.turn('setPhase', 'RIDE_COMPLETED');
    await sees(/How was your ride\?/);
    for (const id of ['rating-star-5', 'send-rating']) await rider.press(id);
    // Once the rating is sent, the later ride becomes the current booking, and the SOS screen has
    // to point to it as well.
    await eventually(() => expect(selectBookingId(store.getState())).toBe(later));
    expect(sosRideOf(store.getState()).bookingId).toBe(later);
  });
});

describe('a ride that was booked on another phone', () => {
  beforeEach(async () => {
    await begin('driver-on-the-way');
    await renderApp();
    await sees(/Your driver is/);
  });

  test('waits for its next driver when this one gives it back', async () => {
    // With nobody answering, the ride stays without a driver long enough for the search to be
    // seen.
    turn('setNobodyAnswers', true);
    await act(async () => turn('replaceDriver'));
    await sees('looking-for-rides');
    // Forgets the earlier requests, so that the count covers only the next 5 seconds. At least 3
    // requests for results show that the app keeps asking.
    backend.forgetSent();
    await pass(5000);
    expect(backend.sent('GET /estimate/:id/results').length).toBeGreaterThan(2);
    turn('setNobodyAnswers', false);
    await rider.turn('advanceClock', 10_000);
    await sees(/Your driver is/);
  });

  test('goes over to a driver who takes it in silence', async () => {
    // A new driver comes with a new booking id, so the old id is kept to tell when the app has
    // gone over to the other booking.
    const before = selectBookingId(store.getState());
    await act(async () => turn('replaceDriver', true));
    await eventually(() => expect(selectBookingId(store.getState())).not.toBe(before));
    await sees(/Your driver is/);
  });
});
