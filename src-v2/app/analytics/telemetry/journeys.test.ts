/*
 * Drives the search and booking journeys through whole attempts and checks the events that reach
 * the app monitor. Each test builds its own journey, so no attempt leaks from one test to the
 * next; only the list of sent events is shared, and it is emptied before each test. Time is faked
 * and moves only when a test passes some, which makes the expected milliseconds exact.
 */
import { appMonitor } from '../../log/app-monitor';
import '../../session/session-slice';
import { getBookingFunnel, getSearchFunnel, logBookingFunnelEvent } from './booking/booking-funnel';
import { createBookingJourney, DriverAssignedSource } from './booking/booking-journey';
import { DetailsFetchTrigger } from './booking/ride-screen-visits';
import { createSearchJourney, SearchEntrySource, SearchOutcome } from './search/search-journey';
import { SearchStep } from './search/search-steps';

const sent: [string, Record<string, unknown>][] = [];
// Subscribed once for the whole file, so the list must be emptied in place: a new array would no
// longer be the one that this callback fills.
appMonitor.subscribe(({ text, payload }) => sent.push([text, payload]));
const names = () => sent.map(([name]) => name);
/**
 * Takes the latest event of that name, since a test may send several. With none sent it gives an
 * empty object, so a match on properties fails with a readable difference.
 */
const propertiesOf = (name: string) => sent.findLast(([sentName]) => sentName === name)?.[1] ?? {};

beforeEach(() => {
  sent.length = 0;
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());
const pass = (ms: number) => jest.advanceTimersByTime(ms);

const search = { stopCount: 1, fareProductType: 'ONEWAY', syncSearch: true };

test('a search is timed step by step, and its steps add up to the whole', () => {
  const journey = createSearchJourney();
  journey.markSearchEntry(SearchEntrySource.Shortcut, 'shortcut');
  expect(journey.hasPendingSearchEntry()).toBe(true);
  pass(500);
  const id = journey.markSearchRequested(search);
  expect(propertiesOf('VR_RIDE_SEARCH_REQUESTED')).toMatchObject({
    attempt_id: id,
    entry_source: 'shortcut',
    ms_since_entry: 500,
  });
  // The values come in the order of the table of steps, which is the order the durations need.
  // FetchStarted is marked again in each round to show that only its first time, 10 ms after the
  // request, counts.
  for (const step of Object.values(SearchStep)) {
    pass(10);
    journey.markSearchStep(step);
    journey.markSearchStep(SearchStep.FetchStarted);
  }
  pass(5);
  journey.markSearchCreated('search-1');
  journey.markEstimatesRendered({ estimateCount: 7 });
  // A second drawing of the same fares is ignored, so the count stays 7.
  journey.markEstimatesRendered({ estimateCount: 9 });

  const rendered = propertiesOf('VR_ESTIMATES_RENDERED');
  expect(rendered).toMatchObject({ search_id: 'search-1', estimate_count: 7, ms_since_request: 95 });
  const parts = Object.entries(rendered).filter(
    ([name]) => name.startsWith('ms_') && !name.includes('since'),
  );
  // Nine steps of 10 ms and the last 5 ms after drawing make ten parts, and 9 × 10 + 5 = 95. The
  // names with "since" are left out because they are totals, not parts.
  expect(parts).toHaveLength(10);
  expect(parts.reduce((sum, [, ms]) => sum + Number(ms), 0)).toBe(95);
  expect(names()).toEqual([
    'VR_SEARCH_ENTRY',
    'VR_RIDE_SEARCH_REQUESTED',
    'VR_ESTIMATES_RENDERED',
    'VR_SEARCH_OUTCOME',
  ]);
});

test('a new search abandons the open one, and late marks of the old one change nothing', () => {
  const journey = createSearchJourney();
  journey.markSearchEntry();
  const first = journey.currentSearchAttemptId();
  journey.markSearchEntry(SearchEntrySource.RecentTrip);
  expect(names()).toEqual(['VR_SEARCH_ENTRY', 'VR_SEARCH_OUTCOME', 'VR_SEARCH_ENTRY']);
  // The second entry closes the first attempt before it opens its own, so the outcome stands
  // between the two entries and bears the old id.
  expect(sent[1]?.[1]).toMatchObject({ attempt_id: first, outcome: 'abandoned', reached_request: false });

  journey.markSearchRequested(search);
  // This outcome names the attempt that was already replaced, so the open one must stay open and
  // the count of events stays at four.
  journey.markSearchOutcome(SearchOutcome.Failed, first);
  expect(names()).toHaveLength(4);
  journey.markSearchOutcome(SearchOutcome.Failed);
  // Fares may still be drawn after a failure: the drawing is reported, but no second outcome
  // follows. No step was marked, so no step length is told at all.
  journey.markEstimatesRendered({ estimateCount: 0 });
  expect(names().slice(4)).toEqual(['VR_SEARCH_OUTCOME', 'VR_ESTIMATES_RENDERED']);
  expect(propertiesOf('VR_ESTIMATES_RENDERED')).not.toHaveProperty('ms_after_drawing');

  // The last attempt has ended, so this request opens one without an entry: its source is "other"
  // and there is no entry to count from.
  journey.markSearchRequested(search);
  expect(propertiesOf('VR_RIDE_SEARCH_REQUESTED')).toMatchObject({ entry_source: 'other' });
  expect(propertiesOf('VR_RIDE_SEARCH_REQUESTED')).not.toHaveProperty('ms_since_entry');
});

const confirmed = { searchId: 's', estimateId: 'e', tripMode: 'dynamic_offer' };

test('a booking is followed from the confirmed fare to the driver on screen', () => {
  const journey = createBookingJourney();
  const id = journey.markConfirmed(confirmed);
  pass(100);
  journey.markSelectResult(id, true, 'booking-1');
  pass(1000);
  journey.markRideScreenMounted('booking-1');
  // No one announced the driver before the ride screen opened, so the screen itself is the source.
  // The times are 100 + 1000 ms since the confirmation and 1000 ms since the booking id came. The
  // notification that follows must not report the driver again.
  expect(propertiesOf('VR_DRIVER_ASSIGNED')).toMatchObject({
    source: 'ride_screen',
    ms_since_confirm: 1100,
    ms_booking_id_to_assigned: 1000,
  });
  journey.markDriverAssigned(DriverAssignedSource.Notification, 'booking-1');

  // Two answers without a ride and one with it: three fetches, two of them empty.
  for (const [request, hasRide] of [
    ['r1', false],
    ['r2', false],
    ['r3', true],
  ] as const) {
    journey.noteDetailsRequested('booking-1', DetailsFetchTrigger.FirstPoll, request);
    journey.noteDetailsResponse('booking-1', request, hasRide);
  }
  journey.markDriverProfileLoaded(true, 5);
  pass(40);
  journey.markRideScreenReady('booking-1', false);
  expect(propertiesOf('VR_RIDE_SCREEN_READY')).toMatchObject({
    entry: 'assigned',
    ready_trigger: 'first_poll',
    ms_since_mount: 40,
    details_fetches: 3,
    empty_ride_responses: 2,
  });
  journey.markDriverProfileLoaded(true, 5.4);
  journey.markDriverProfileLoaded(false);
  expect(propertiesOf('VR_BOOKING_OUTCOME')).toMatchObject({ outcome: 'driver_shown', reached_ready: true });
  // The driver's profile is marked three times, once before the screen is ready, yet a single
  // event is expected, after the ready one.
  expect(names()).toEqual([
    'VR_BOOKING_CONFIRMED',
    'VR_BOOKING_SELECT_RESULT',
    'VR_DRIVER_ASSIGNED',
    'VR_RIDE_SCREEN_READY',
    'VR_BOOKING_OUTCOME',
    'VR_DRIVER_PROFILE_LOADED',
  ]);

  // The attempt is over by now, so opening the same ride again counts as resumed: it starts with
  // no fetches and belongs to no attempt.
  journey.markRideScreenMounted('booking-1');
  journey.markRideScreenReady('booking-1', false);
  expect(propertiesOf('VR_RIDE_SCREEN_READY')).toMatchObject({ entry: 'resumed', details_fetches: 0 });
  expect(propertiesOf('VR_RIDE_SCREEN_READY')).not.toHaveProperty('booking_attempt_id');
});

test.each([
  ['superseded', (journey: Journey) => void journey.markConfirmed(confirmed)],
  ['select_failed', (journey: Journey, id: string) => journey.markSelectResult(id, false)],
  ['cancelled', (journey: Journey) => journey.markCancelled('booking-1')],
  ['searching_left', (journey: Journey) => journey.markSearchingLeft()],
  ['booked_for_later', (journey: Journey) => journey.markBookedForLater('booking-1')],
] as const)('an attempt ends once, here as %s', (outcome, end) => {
  const journey = createBookingJourney();
  const id = journey.markConfirmed(confirmed);
  journey.markBookingIdReceived('booking-1');
  // Cancelling some other booking must not end this attempt; otherwise the cases below would find
  // the wrong outcome.
  journey.markCancelled('another booking');
  end(journey, id);
  expect(propertiesOf('VR_BOOKING_OUTCOME')).toMatchObject({ booking_attempt_id: id, outcome });
  const count = names().length;
  // A late result for an attempt that has ended must send nothing, neither a result nor another
  // outcome.
  journey.markSelectResult(id, true, 'booking-1');
  expect(names()).toHaveLength(count);
});
type Journey = ReturnType<typeof createBookingJourney>;

test('a rider whose driver is on the way has not given up the search', () => {
  const journey = createBookingJourney();
  journey.markConfirmed(confirmed);
  // The booking id was never received before the driver was, so there is no time to count from it.
  journey.markDriverAssigned(DriverAssignedSource.Notification, 'booking-1');
  expect(propertiesOf('VR_DRIVER_ASSIGNED')).not.toHaveProperty('ms_booking_id_to_assigned');
  journey.markSearchingLeft();
  expect(names()).not.toContain('VR_BOOKING_OUTCOME');
});

test('only intercity, rental and scheduled bookings have a funnel', () => {
  expect(getSearchFunnel('INTERCITY', true)).toBe('INTERCITY');
  expect(getSearchFunnel(null, true)).toBe('SCHEDULED_ONE_WAY');
  expect(getSearchFunnel(null, false)).toBeNull();
  // A product type without a funnel wins over the scheduled flag, whereas a missing type falls
  // back on it.
  expect(getSearchFunnel('AMBULANCE', true)).toBeNull();
  const crossCity = { tripCategory: { tag: 'CrossCity', contents: 'OneWayRideOtp' } as const };
  expect(getBookingFunnel({ ...crossCity, isScheduled: true })).toBe('SCHEDULED_ONE_WAY');
  expect(getBookingFunnel(crossCity)).toBeNull();
  expect(getBookingFunnel(undefined)).toBeNull();

  // Without a funnel nothing is sent, so only the rental event shows up below.
  logBookingFunnelEvent(null, 'cancelled');
  logBookingFunnelEvent('RENTAL', 'cancelled', { cancel_stage: 'driver_assigned' });
  expect(names()).toEqual(['USER_CANCELLED_RENTAL_BOOKING']);
});
