/*
 * Keeps the latest booking attempt and emits an event at each step from confirmation to outcome.
 * `markConfirmed` opens an attempt, later marks add the booking id and the assignment, and the
 * first outcome closes it. The ride screen is measured by `createRideScreenVisits`, which calls
 * back when the screen is ready, and that ends the attempt with `DriverShown`. Marks that don't
 * fit the open attempt are ignored, so callers may report late or twice.
 */
import { journeyEvents } from '../journey-event';
import { currentSearchAttemptId } from '../search/search-journey';
import { msBetween, newAttemptId, steadyNow } from '../steady-clock';
import { createRideScreenVisits } from './ride-screen-visits';

export const BookingOutcome = {
  /** The rider confirmed another ride before this attempt had ended. */
  Superseded: 'superseded',
  SelectFailed: 'select_failed',
  DriverShown: 'driver_shown',
  Cancelled: 'cancelled',
  SearchingLeft: 'searching_left',
  BookedForLater: 'booked_for_later',
} as const;
export type BookingOutcome = (typeof BookingOutcome)[keyof typeof BookingOutcome];

/** Who learned first that a driver has been assigned. */
export const DriverAssignedSource = {
  BookingStatus: 'booking_status',
  Notification: 'notification',
  RideScreen: 'ride_screen',
} as const;
export type DriverAssignedSource = (typeof DriverAssignedSource)[keyof typeof DriverAssignedSource];

/** One try to book a ride. It is open until it has an outcome. */
interface BookingAttempt {
  id: string;
  searchId?: string;
  confirmedAt: number;
  bookingId?: string;
  bookingIdAt?: number;
  assignedAt?: number;
  readyAt?: number;
  outcome?: BookingOutcome;
}

const emit = journeyEvents('bookingJourney');

/** Follows the rider from the confirmed fare to the driver on screen, one attempt at a time. */
export function createBookingJourney() {
  // Keeps pointing to the last attempt after it has ended; `openAttempt` is what hides a closed
  // one.
  let current: BookingAttempt | undefined;

  const openAttempt = () => (current?.outcome ? undefined : current);
  /** The open attempt, when it is that booking's or has no booking yet. */
  const attemptFor = (bookingId: string) => {
    const attempt = openAttempt();
    // With 'b1' known, asking for 'b2' gives undefined. With no id known yet, any booking id
    // matches.
    return !attempt?.bookingId || attempt.bookingId === bookingId ? attempt : undefined;
  };

  function markOutcome(outcome: BookingOutcome, attemptId: string | undefined) {
    const attempt = openAttempt();
    // An attempt gets one outcome only. The id check keeps a late mark for an earlier attempt from
    // closing the one that is open now.
    if (!attempt || attempt.id !== attemptId) return;
    attempt.outcome = outcome;
    emit('VR_BOOKING_OUTCOME', {
      booking_attempt_id: attempt.id,
      booking_id: attempt.bookingId,
      search_id: attempt.searchId,
      outcome,
      reached_assigned: attempt.assignedAt !== undefined,
      reached_ready: attempt.readyAt !== undefined,
      ms_total: msBetween(attempt.confirmedAt, steadyNow()),
    });
  }

  function learnBookingId(attempt: BookingAttempt, bookingId: string) {
    // The first id wins, so repeated answers don't move `bookingIdAt`, from which the wait for a
    // driver is measured.
    if (attempt.bookingId) return;
    attempt.bookingId = bookingId;
    attempt.bookingIdAt = steadyNow();
  }

  function markDriverAssigned(source: DriverAssignedSource, bookingId: string) {
    const attempt = attemptFor(bookingId);
    // Several sources can report the same driver. Only the first is emitted, so `source` tells who
    // was quickest.
    if (!attempt || attempt.assignedAt !== undefined) return;
    attempt.assignedAt = steadyNow();
    // An id learned only here leaves `bookingIdAt` unset, as there is no interval between id and
    // assignment to measure.
    attempt.bookingId ??= bookingId;
    emit('VR_DRIVER_ASSIGNED', {
      booking_attempt_id: attempt.id,
      booking_id: attempt.bookingId,
      source,
      ms_since_confirm: msBetween(attempt.confirmedAt, attempt.assignedAt),
      ms_booking_id_to_assigned: msBetween(attempt.bookingIdAt, attempt.assignedAt),
    });
  }

  const visits = createRideScreenVisits((attemptId, readyAt) => {
    // Must be set before `markOutcome`, which reads it for `reached_ready`.
    if (current?.id === attemptId) current.readyAt = readyAt;
    markOutcome(BookingOutcome.DriverShown, attemptId);
  });

  return {
    markConfirmed(ride: { searchId?: string; estimateId?: string; tripMode: string }): string {
      // Has to run before `current` is replaced, since `markOutcome` works on the attempt held
      // there. If the last one has already ended, this does nothing.
      markOutcome(BookingOutcome.Superseded, current?.id);
      const attempt = { id: newAttemptId(), searchId: ride.searchId, confirmedAt: steadyNow() };
      current = attempt;
      emit('VR_BOOKING_CONFIRMED', {
        booking_attempt_id: attempt.id,
        search_attempt_id: currentSearchAttemptId(),
        search_id: ride.searchId,
        estimate_id: ride.estimateId,
        trip_mode: ride.tripMode,
      });
      return attempt.id;
    },

    markSelectResult(attemptId: string, ok: boolean, bookingId?: string) {
      const attempt = openAttempt();
      // An answer for an attempt that was superseded or has ended emits nothing.
      if (attempt?.id !== attemptId) return;
      if (ok && bookingId) learnBookingId(attempt, bookingId);
      emit('VR_BOOKING_SELECT_RESULT', {
        booking_attempt_id: attemptId,
        ok,
        booking_id: bookingId,
        ms_since_confirm: msBetween(attempt.confirmedAt, steadyNow()),
      });
      if (!ok) markOutcome(BookingOutcome.SelectFailed, attemptId);
    },

    markBookingIdReceived(bookingId: string) {
      const attempt = openAttempt();
      if (attempt) learnBookingId(attempt, bookingId);
    },

    markDriverAssigned,
    markOutcome,

    markCancelled(bookingId?: string) {
      // When another booking is cancelled, `attemptFor` gives undefined and the open attempt goes
      // on.
      const attempt = bookingId ? attemptFor(bookingId) : openAttempt();
      markOutcome(BookingOutcome.Cancelled, attempt?.id);
    },
    /** Ends the attempt, unless a driver was assigned: then the rider left the search to follow the ride. */
    markSearchingLeft() {
      if (current?.assignedAt === undefined) markOutcome(BookingOutcome.SearchingLeft, current?.id);
    },
    markBookedForLater(bookingId: string) {
      markOutcome(BookingOutcome.BookedForLater, attemptFor(bookingId)?.id);
    },

    markRideScreenMounted(bookingId: string) {
      // Asks for an equal id, not `attemptFor`, so that opening some other ride can't claim an
      // attempt that has no booking yet. It comes before `visits.begin`, which needs `assignedAt`
      // to count the visit as one with a driver just found.
      if (openAttempt()?.bookingId === bookingId)
        markDriverAssigned(DriverAssignedSource.RideScreen, bookingId);
      visits.begin(bookingId, attemptFor(bookingId));
    },
    markRideScreenLeft: visits.end,
    markRideScreenReady: visits.markReady,
    markDriverProfileLoaded: visits.markDriverProfileLoaded,
    noteDetailsRequested: visits.noteDetailsRequested,
    noteDetailsResponse: visits.noteDetailsResponse,
    triggerForRequest: visits.triggerForRequest,

    openAttemptId: () => openAttempt()?.id,
  };
}

export const bookingJourney = createBookingJourney();
