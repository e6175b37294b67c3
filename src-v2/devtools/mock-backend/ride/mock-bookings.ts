import { mockClock } from '../mock-clock';
import { Unknown } from '../mock-routes';
import { type PhaseStatuses, phaseStatuses } from '../phase-statuses';
import { type ScenarioState, scenarioEngine, stateIn } from '../scenario-engine';
import type { MockPhase } from '../scenarios';
import { storedRecord } from '../stored-record';
import type { MockSearch } from './mock-searches';
import { type MockBooking, type MockTrip, mockTrip } from './mock-trip';
import { pastRides } from './past-rides';
import { rideHistory } from './ride-history';

const KEPT_BOOKINGS = 60;
/** A pickup that is sooner makes a ride for now. */
export const LATER_MS = 15 * 60_000;
/** Until then only home's card tells of a ride that is booked for later. */
const NEAR_MS = 25 * 60_000;

/**
 * All bookings but the current one, the newest first: those for later, those
 * that are over, and replaced ones.
 */
const stored = storedRecord<{ list: MockBooking[] }>('bookings', { list: [] });

/**
 * Other people's bookings that the rider follows. They can be asked for, but stand in no list of the rider's.
 */
export const followedBookings = storedRecord<{ list: MockBooking[] }>('followedBookings', { list: [] });

const reallocated: PhaseStatuses = { flow: 'IDLE', booking: 'REALLOCATED', ride: 'CANCELLED' };

/** What the backend says of a booking. */
export function statusesOf({
  state: { name, currentPhase },
  trip,
  isForLater,
  replaced,
  supersededBy,
}: MockBooking): PhaseStatuses {
  if (supersededBy) return phaseStatuses.DRIVER_CANCELLED;
  if (replaced) return replaced === 'silently' ? phaseStatuses.DRIVER_ASSIGNED : reallocated;
  const statuses = phaseStatuses[currentPhase];
  // In a pickup zone the driver is whoever starts the ride with the rider's code.
  if (trip.form === 'zone' && statuses.ride === 'NEW') return { flow: statuses.flow, booking: 'CONFIRMED' };
  if ((isForLater || trip.isQueued) && currentPhase === 'BOOKING_REQUESTED')
    return { ...statuses, booking: 'CONFIRMED' };
  const isAhead = (isForLater || name === 'scheduledRide') && currentPhase === 'DRIVER_ASSIGNED';
  return isAhead ? { ...statuses, ride: 'UPCOMING' } : statuses;
}

export const isOver = (booking: MockBooking) =>
  ['COMPLETED', 'CANCELLED'].includes(statusesOf(booking).booking);

export const startsLater = ({ startTime }: MockTrip) =>
  Date.parse(startTime ?? '') > mockClock.now() + LATER_MS;

const current = (): MockBooking => ({ trip: mockTrip.get(), state: scenarioEngine.getState() });

/** The id alone doesn't tell: during the next search the engine still holds the last booking's. */
function isCurrent(bookingId: string | null | undefined) {
  const { flow, booking } = phaseStatuses[scenarioEngine.getState().currentPhase];
  return bookingId === scenarioEngine.getState().bookingId && (flow !== 'IDLE' || booking !== 'NEW');
}

const hasId = (bookingId: string | null | undefined) => (booking: MockBooking) =>
  booking.state.bookingId === bookingId;

function storedAnd(seeded: MockBooking[]): MockBooking[] {
  const { list } = stored.get();
  const unchanged = seeded.filter(({ state }) => !list.some(hasId(state.bookingId)));
  const currentId = scenarioEngine.getState().bookingId;
  return [...list, ...unchanged].filter(
    ({ state }) => state.bookingId !== currentId || !isCurrent(currentId),
  );
}

const others = () => storedAnd(pastRides());
/** All that the rides list shows. `others`, from which home learns its suggestions, lacks the older rides. */
const history = () => storedAnd([...pastRides(), ...rideHistory()]);
const known = () => [...history(), ...followedBookings.get().list];

function keep(booking: MockBooking) {
  const { list } = stored.get();
  const place = list.findIndex(hasId(booking.state.bookingId));
  const changed = place < 0 ? [booking, ...list] : list.map((other, i) => (i === place ? booking : other));
  stored.set({ list: changed.slice(0, KEPT_BOOKINGS) });
}

/** Puts the current booking among the others once it is over, before the next one takes its place. */
function keepFinished() {
  const booking = current();
  const { isConfirmed, hasHadDriver } = booking.trip;
  if (isOver(booking) && (booking.state.rideId || isConfirmed || hasHadDriver)) keep(booking);
}

function findWith(name: 'bookingId' | 'rideId', id: unknown): MockBooking {
  const all = isCurrent(scenarioEngine.getState().bookingId) ? [current(), ...known()] : known();
  const found = all.find(({ state }) => state[name] === id);
  if (!id || !found) throw new Unknown(`There is no ${name} "${id}"`);
  return found;
}

/**
 * The rider's bookings by id. One is the current one: the scenario engine and the panel move it, and
 * `mockTrip` is its trip. An id that is unknown is refused.
 */
export const mockBookings = {
  current,
  isCurrent,
  others,
  history,
  find: (bookingId: string | undefined) => findWith('bookingId', bookingId),
  ofRide: (rideId: unknown) => findWith('rideId', rideId),
  keep,
  keepFinished,

  /**
   * Another ride is about to begin: the one that is on goes on beside it, and a
   * search for a driver is called off.
   */
  makeRoom() {
    const booking = current();
    if (!isCurrent(booking.state.bookingId)) return;
    const isSearch = statusesOf(booking).flow === 'WAITING_FOR_DRIVER';
    keep(isSearch ? { ...booking, state: stateIn('RIDER_CANCELLED', booking.state) } : booking);
    mockTrip.forget();
  },

  /** The rides that the rider has now, also one that has begun ahead of its time. */
  underWay: () =>
    [current(), ...others()].filter(booking => {
      const { flow, ride } = statusesOf(booking);
      const isAhead = Date.parse(booking.trip.startTime ?? '') > mockClock.now() + NEAR_MS;
      return !booking.replaced && flow === 'ACTIVE_BOOKINGS' && (ride === 'INPROGRESS' || !isAhead);
    }),

  /** Whether the current booking rules out another one for now. While drivers are first asked it doesn't. */
  isRideUnderWay() {
    const { trip, state } = current();
    const { flow } = phaseStatuses[state.currentPhase];
    return (
      flow === 'ACTIVE_BOOKINGS' ||
      (flow === 'WAITING_FOR_DRIVER' && !!(trip.isConfirmed || trip.hasHadDriver))
    );
  },

  bookForLater(trip: MockTrip, { searchId, estimateId }: Partial<MockSearch> = {}): MockBooking {
    const ids = { searchId: searchId ?? null, estimateId: estimateId ?? null };
    const before: ScenarioState = { ...scenarioEngine.getState(), ...ids, phaseTimes: {} };
    const state = stateIn('BOOKING_REQUESTED', before);
    const booking = { trip: { ...trip, isConfirmed: true }, state, isForLater: true };
    keep(booking);
    return booking;
  },

  changeTrip(bookingId: string | null | undefined, changes: Partial<MockTrip>) {
    const other = history().find(hasId(bookingId));
    if (other) keep({ ...other, trip: { ...other.trip, ...changes } });
    else mockTrip.update(changes);
  },

  setPhase(bookingId: string | null | undefined, phase: MockPhase) {
    const other = history().find(hasId(bookingId));
    if (other) keep({ ...other, state: stateIn(phase, other.state) });
    else scenarioEngine.setState(phase);
  },

  /** A booking for later becomes the ride that is on now. False while another one is. */
  makeCurrent(bookingId: string): boolean {
    const booking = others().find(hasId(bookingId));
    if (!booking || mockBookings.isRideUnderWay()) return false;
    keepFinished();
    stored.set({ list: stored.get().list.filter(other => !hasId(bookingId)(other)) });
    mockTrip.set(booking.trip);
    const { searchId, estimateId, rideId, driverId, currentPhase } = booking.state;
    scenarioEngine.setState(currentPhase, { searchId, estimateId, bookingId, rideId, driverId });
    return true;
  },
};
