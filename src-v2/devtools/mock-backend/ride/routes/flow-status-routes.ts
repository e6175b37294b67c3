/*
 * Tells the app on request what the rider is in the middle of, so that it can open the right
 * screen. The first match wins: an unpaid deposit, the search for a driver, a due rating, active
 * or coming bookings, a journey by transit, and last the plain status of the phase. The event
 * route works the other way and closes a rating that the rider skips.
 */
import { unpaidDepositStatus } from '../../later/deposits';
import { mockClock } from '../../mock-clock';
import { createRoute } from '../../mock-routes';
import { phaseStatuses } from '../../phase-statuses';
import { type ScenarioState, scenarioEngine } from '../../scenario-engine';
import { activeJourneysStatus } from '../../transit/live/active-journeys';
import { bookingRecord } from '../booking-record';
import { isBookingKnown } from '../driver-search';
import { estimateIdsOf, later } from '../estimates';
import { isOver, mockBookings, statusesOf } from '../mock-bookings';
import { type MockBooking, mockTrip } from '../mock-trip';
import { currentBooking } from './booking-routes';

const VALID_MS = 10 * 60_000;

function waitingStatus(state: ScenarioState) {
  // Worked out at each request, not kept with the booking.
  const validTill = later(VALID_MS);
  // Once the booking is known its id is enough; before that the app gets the estimates it is
  // waiting on.
  if (isBookingKnown(state)) {
    return { status: 'WAITING_FOR_DRIVER_ASSIGNMENT', bookingId: state.bookingId, validTill };
  }
  // The first estimate is given on its own and the rest as a list, which is null rather than empty
  // when only one was selected.
  const [estimateId = 'mock-estimate', ...others] = estimateIdsOf(
    state.estimateId ?? 'mock-estimate',
    mockTrip.get().tierTypes,
  );
  return {
    status: 'WAITING_FOR_DRIVER_OFFERS',
    estimateId,
    validTill,
    otherSelectedEstimates: others.length > 0 ? others : null,
    searchRequestId: state.searchId,
  };
}

/** Until its pickup, a ride for later counts as booked also without a driver. */
const isAhead = (booking: MockBooking) =>
  !!booking.isForLater && !isOver(booking) && Date.parse(booking.trip.startTime ?? '') > mockClock.now();

/** What the rider is in the middle of. */
async function flowStatusOf(state: ScenarioState) {
  const status = phaseStatuses[state.currentPhase].flow;
  // Comes before the phase is looked at, so an unpaid deposit hides even a running ride.
  const unpaid = unpaidDepositStatus();
  if (unpaid) return unpaid;
  if (status === 'WAITING_FOR_DRIVER') return waitingStatus(state);
  if (status === 'FEEDBACK_PENDING') return { status, info: await currentBooking() };
  // A running ride and one for later can both be in the list; bookings whose driver was replaced
  // are left out.
  const active = [mockBookings.current(), ...mockBookings.others()].filter(
    booking => !booking.replaced && (statusesOf(booking).flow === 'ACTIVE_BOOKINGS' || isAhead(booking)),
  );
  if (active.length === 0) return activeJourneysStatus() ?? { status };
  return { status: 'ACTIVE_BOOKINGS', list: await Promise.all(active.map(bookingRecord)) };
}

export const getFlowStatusRoutes = () => [
  createRoute('GET', '/frontend/flowStatus', async ({ state }) => ({
    currentStatus: await flowStatusOf(state),
    oldStatus: null,
    isValueAddNP: true,
  })),
  createRoute('POST', '/frontend/notifyEvent', ({ body, state }) => {
    // Without this check a late event would end a ride that is still running.
    const isRatingDue = phaseStatuses[state.currentPhase].flow === 'FEEDBACK_PENDING';
    if (body.event === 'RATE_DRIVER_SKIPPED' && isRatingDue) scenarioEngine.setState('DONE');
    return { result: 'Success' };
  }),
];
