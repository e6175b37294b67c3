import { createRoute, type MockRequest, refused } from '../../mock-routes';
import { type PhaseStatuses, phaseStatuses } from '../../phase-statuses';
import { type ScenarioState, scenarioEngine } from '../../scenario-engine';
import { bookingRecord, cancellationReasonOf, timeText } from '../booking-record';
import { isBookingKnown } from '../driver-search';
import { moneyOf } from '../estimates';
import { mockTrip } from '../mock-trip';
import { pastRides } from '../past-rides';
import { replaceDriver, replacementOf } from '../replaced-drivers';
import { nobodyAnswers } from '../ride-switches';

const POLLS_TO_DRIVER = 3;

/** What the booking's status says, in the scenario of a ride for later too. */
export function statusesOf({ name, currentPhase }: ScenarioState): PhaseStatuses {
  const statuses = phaseStatuses[currentPhase];
  const isAhead = name === 'scheduledRide' && currentPhase === 'DRIVER_ASSIGNED';
  return isAhead ? { ...statuses, ride: 'UPCOMING' } : statuses;
}

const findBooking = async (bookingId: string | undefined) =>
  (await pastRides()).find(({ id }) => id === bookingId);

async function statusOf(bookingId: string | undefined, state: ScenarioState) {
  const replacement = replacementOf(bookingId);
  const past = bookingId === state.bookingId || replacement ? undefined : await findBooking(bookingId);
  const { booking, ride, driverArrival } = replacement?.statuses ?? statusesOf(state);
  return {
    id: bookingId,
    bookingStatus: past?.status ?? booking,
    rideStatus: past?.rideList[0]?.status ?? ride,
    isBookingUpdated: false,
    isSilentReallocation: replacement?.isSilent ?? false,
    cancellationReason: past ? past.cancellationReason : cancellationReasonOf(mockTrip.get(), state),
    driverArrivalStatus: driverArrival,
    driverArrivalTime: timeText(state.phaseTimes.DRIVER_ARRIVED),
    stopInfo: [],
  };
}

/** Each question for a booking without a driver brings the driver nearer. */
function pollBooking({ params, state }: MockRequest) {
  const isWaiting = state.currentPhase === 'BOOKING_REQUESTED' && isBookingKnown(state);
  if (isWaiting && params.bookingId === state.bookingId && !nobodyAnswers.get()) {
    scenarioEngine.incrementPollCount();
    if (scenarioEngine.getState().pollCount >= POLLS_TO_DRIVER) scenarioEngine.advance();
  }
  return statusOf(params.bookingId, scenarioEngine.getState());
}

export const currentBooking = (state = scenarioEngine.getState()) =>
  bookingRecord(mockTrip.get(), state, statusesOf(state));

async function detailsOf({ params, state }: MockRequest) {
  const { rideBookingId = '' } = params;
  const replacement = replacementOf(rideBookingId);
  if (replacement) {
    const { rideId, statuses } = replacement;
    return bookingRecord(mockTrip.get(), { ...state, bookingId: rideBookingId, rideId }, statuses);
  }
  return (await findBooking(rideBookingId)) ?? currentBooking(state);
}

async function listBookings({ query, state }: MockRequest) {
  const { flow, booking: status } = phaseStatuses[state.currentPhase];
  const hasCurrent = (flow !== 'IDLE' || status !== 'NEW') && isBookingKnown(state);
  const past = await pastRides();
  const isKept = past.some(({ id }) => id === state.bookingId);
  const all = hasCurrent && !isKept ? [await currentBooking(state), ...past] : past;
  const wanted = query.get('status')?.replaceAll('"', '');
  const isActive = ({ status }: { status: string }) => ['NEW', 'CONFIRMED', 'TRIP_ASSIGNED'].includes(status);
  const found = all.filter(
    booking =>
      (!wanted || booking.status === wanted) && (query.get('onlyActive') !== 'true' || isActive(booking)),
  );
  const offset = Number(query.get('offset')) || 0;
  return { list: found.slice(offset, offset + (Number(query.get('limit')) || 20)) };
}

function cancelBooking({ body, state }: MockRequest) {
  const { booking } = phaseStatuses[state.currentPhase];
  if (booking === 'COMPLETED' || booking === 'CANCELLED') {
    return refused(400, 'BOOKING_INVALID_STATUS', 'This ride is over already');
  }
  if (body.reallocate === true) {
    replaceDriver();
  } else {
    const { reasonCode, reasonStage, additionalInfo } = body;
    mockTrip.update({ cancellationReason: { source: 'ByUser', reasonCode, reasonStage, additionalInfo } });
    scenarioEngine.setState('RIDER_CANCELLED');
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

export const getBookingRoutes = () => [
  createRoute('GET', '/rideBooking/v2/:bookingId', pollBooking),
  createRoute('POST', '/rideBooking/:rideBookingId', detailsOf),
  createRoute('GET', '/rideBooking/list', listBookings),
  createRoute('POST', '/rideBooking/:rideBookingId/cancel', cancelBooking),
  createRoute('GET', '/rideBooking/:rideBookingId/cancellationReasons', cancellationReasons),
  createRoute('POST', '/rideBooking/:rideBookingId/softCancel', ({ state }) => ({
    result: 'Success',
    cancellationReasons,
    // The driver has come in vain.
    cancellationFee: state.currentPhase === 'DRIVER_ARRIVED' ? moneyOf(mockTrip.get()).price(30) : undefined,
  })),
];
