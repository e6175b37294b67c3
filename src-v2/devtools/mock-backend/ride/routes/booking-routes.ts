/*
 * Serves the booking requests: polls, details, lists and cancelling. The handlers look a booking
 * up in `mockBookings` and read its outward statuses through `statusesOf`, while the scenario
 * engine holds the phase of the current one. Polling is also what moves a waiting booking on: the
 * phase is changed first and the answer read afterwards, so the poll that brings the driver
 * already reports it. The cancelling terms and the cancelling itself take their fee from the same
 * function, which depends on the phase and the clock.
 */
import { waitsForDeposit } from '../../later/deposits';
import { mockClock } from '../../mock-clock';
import { createRoute, type MockRequest, refused } from '../../mock-routes';
import { mockAlarms } from '../../safety/mock-alarms';
import { scenarioEngine } from '../../scenario-engine';
import { bookingRecord, cancellationReasonOf, timeText } from '../booking-record';
import { stopInfoOf } from '../drive';
import { isBookingKnown } from '../driver-search';
import { moneyOf } from '../estimates';
import { isOver, mockBookings, statusesOf } from '../mock-bookings';
import type { MockBooking } from '../mock-trip';
import { replaceDriver } from '../replaced-drivers';
import { nobodyAnswers } from '../ride-switches';
import { isCard } from '../settlement';

/**
 * Compared after the count is raised, so the poll that makes it 3 is the one that advances the
 * phase.
 */
const POLLS_TO_DRIVER = 3;
/** After this long a rider in the queue has reached a cab, and its driver has taken the code. */
const QUEUE_MS = 60_000;

/**
 * Looks the booking up at the moment of the call, so a caller that changes the phase must do so
 * before.
 */
async function statusOf(bookingId: string | undefined) {
  const booking = mockBookings.find(bookingId);
  const statuses = statusesOf(booking);
  return {
    id: bookingId,
    bookingStatus: statuses.booking,
    rideStatus: statuses.ride,
    isBookingUpdated: false,
    isSilentReallocation: booking.replaced === 'silently',
    cancellationReason: cancellationReasonOf(booking.trip, booking.state),
    driverArrivalStatus: statuses.driverArrival,
    driverArrivalTime: timeText(booking.state.phaseTimes.DRIVER_ARRIVED),
    returnStartedAt: booking.trip.returnStartedAt,
    stopInfo: await stopInfoOf(booking),
    sosStatus: mockAlarms.ofRide(booking.state.rideId)?.status,
  };
}

/** Answers the app's polls. A booking gets its driver after a few of them, or in the queue after a minute. */
function pollBooking({ params, state }: MockRequest) {
  // A booking that waits for its deposit isn't moved on, however often it is polled.
  const isWaiting =
    state.currentPhase === 'BOOKING_REQUESTED' &&
    isBookingKnown(state) &&
    !waitsForDeposit(mockBookings.current());
  // The queue goes by the clock alone: its polls aren't counted, and the switch for unanswered
  // requests has no effect on it.
  if (isWaiting && mockBookings.current().trip.isQueued) {
    // Without a noted request time the whole clock reading counts as the wait, so the queue is
    // over at the first poll.
    const waitedMs = mockClock.now() - (state.phaseTimes.BOOKING_REQUESTED ?? 0);
    // Both phases are set in one poll and in this order, so the ride ends up in progress.
    if (waitedMs >= QUEUE_MS)
      for (const phase of ['DRIVER_ASSIGNED', 'RIDE_IN_PROGRESS'] as const) scenarioEngine.setState(phase);
  } else if (isWaiting && params.bookingId === state.bookingId && !nobodyAnswers.get()) {
    // The count is read from the engine after it was raised, not from the `state` that came with
    // the request.
    scenarioEngine.incrementPollCount();
    if (scenarioEngine.getState().pollCount >= POLLS_TO_DRIVER) scenarioEngine.advance();
  }
  return statusOf(params.bookingId);
}

export const currentBooking = () => bookingRecord(mockBookings.current());

const detailsOf = ({ params }: MockRequest) => bookingRecord(mockBookings.find(params.rideBookingId));

async function listBookings({ query, state }: MockRequest) {
  // The current booking is listed only once it is known; until then the list holds just the
  // others.
  const hasCurrent = mockBookings.isCurrent(state.bookingId) && isBookingKnown(state);
  // The filter may come in quotes, as `"NEW"`, and is compared without them. A missing or empty
  // one lets each status through.
  const wanted = query.get('status')?.replaceAll('"', '');
  const found = [...(hasCurrent ? [mockBookings.current()] : []), ...mockBookings.others()]
    .filter(booking => !booking.replaced)
    .filter(booking => !wanted || statusesOf(booking).booking === wanted)
    .filter(booking => query.get('onlyActive') !== 'true' || !isOver(booking));
  // A missing or unreadable offset means 0 and a missing limit 20, as does a limit of 0. Offset 20
  // with limit 10 gives the entries 20 to 29.
  const offset = Number(query.get('offset')) || 0;
  const page = found.slice(offset, offset + (Number(query.get('limit')) || 20));
  return { list: await Promise.all(page.map(bookingRecord)) };
}

/**
 * Two hours, 7,200,000 ms.
 */
const FREE_UNTIL_MS = 2 * 3_600_000;

/**
 * The fee for cancelling, in rupees: once the driver has arrived, or shortly before
 * a ride for later that has one.
 */
function feeIn({ state, trip, isForLater }: MockBooking) {
  // A start in 90 minutes is 5,400,000 ms away, so it is soon; one in the past is too. Without a
  // start time the difference is NaN, and the comparison gives false.
  const isSoon = Date.parse(trip.startTime ?? '') - mockClock.now() < FREE_UNTIL_MS;
  if (isForLater) return isSoon && state.currentPhase !== 'BOOKING_REQUESTED' ? 120 : undefined;
  return state.currentPhase === 'DRIVER_ARRIVED' ? 30 : undefined;
}

/**
 * Ends the booking for good, or with `reallocate` gives it back to the search for a driver.
 */
function cancelBooking({ params, body }: MockRequest) {
  const found = mockBookings.find(params.rideBookingId);
  // Where a driver was replaced, the rider may know only the old booking's id.
  const isSameRide = found.replaced && found.state.searchId === scenarioEngine.getState().searchId;
  // A replaced booking of another search stays as found and is refused by the next check.
  const booking = isSameRide ? mockBookings.current() : found;
  if (isOver(booking) || booking.replaced)
    return refused(400, 'BOOKING_INVALID_STATUS', 'This ride is over already');
  const { bookingId } = booking.state;
  // Only a literal `true` asks for another driver; a missing value or the text "true" cancels.
  if (body.reallocate !== true) {
    const { reasonCode, reasonStage, additionalInfo } = body;
    const cancellationReason = { source: 'ByUser', reasonCode, reasonStage, additionalInfo };
    const { settlement } = booking.trip;
    const { deposit } = settlement ?? {};
    // Only a deposit that was covered goes back; one in another state is kept as it is.
    const isBack = deposit?.status === 'COVERED';
    // Must be worked out before the phase turns to RIDER_CANCELLED, as a ride for now has a fee
    // only in DRIVER_ARRIVED.
    const fee = feeIn(booking);
    // Without a fee this stays undefined. The settlement holds the bare amount, whereas the terms
    // give the whole price.
    const cancellationFee = fee && moneyOf(booking.trip).price(fee).amount;
    mockBookings.changeTrip(bookingId, {
      cancellationReason,
      // A card is charged at once.
      owedFee: isCard(booking.trip.paymentInstrument) ? undefined : fee,
      settlement: {
        ...settlement,
        cancellationFee,
        ...(isBack && { deposit: { ...deposit, status: 'REFUND_IN_PROGRESS' } }),
      },
    });
    mockBookings.setPhase(bookingId, 'RIDER_CANCELLED');
  } else if (booking.isForLater) {
    // A ride for later keeps its booking id and trip, and just loses its ride and driver.
    const state = { ...booking.state, rideId: null, driverId: null };
    mockBookings.keep({ ...booking, state: { ...state, currentPhase: 'BOOKING_REQUESTED' } });
  } else {
    replaceDriver();
  }
  return { result: 'Success' };
}

const cancellationReasons = [
  ['CHANGE_OF_PLANS', 'My plans changed'],
  ['WAIT_TIME_TOO_LONG', 'The driver takes too long'],
  ['DRIVER_NOT_MOVING', 'The driver isn’t moving'],
  ['WRONG_PICKUP', 'The pickup is wrong'],
  ['DRIVER_DEMANDED_EXTRA', 'The driver asked for more money'],
  ['OTHER', 'Something else'],
].map(([code, text]) => ({ code, text, iconUrl: '' }));

/**
 * Tells the fee without changing the booking. It can differ from the one charged later if the
 * driver arrives in between.
 */
function cancellationTermsOf({ params }: MockRequest) {
  const booking = mockBookings.find(params.rideBookingId);
  const fee = feeIn(booking);
  const cancellationFee = fee && moneyOf(booking.trip).price(fee);
  return { result: 'Success', cancellationReasons, cancellationFee };
}

export const getBookingRoutes = () => [
  createRoute('GET', '/rideBooking/v2/:bookingId', pollBooking),
  createRoute('POST', '/rideBooking/:rideBookingId', detailsOf),
  createRoute('GET', '/rideBooking/list', listBookings),
  createRoute('POST', '/rideBooking/:rideBookingId/cancel', cancelBooking),
  createRoute('GET', '/rideBooking/:rideBookingId/cancellationReasons', cancellationReasons),
  createRoute('POST', '/rideBooking/:rideBookingId/softCancel', cancellationTermsOf),
];
