/*
 * Measures one stay on the ride screen at a time, from `begin` to `end`. Requests and answers for
 * the booking's details are counted until `markReady` reports the visit, and after that the first
 * driver profile load is reported as well. The reason for each request is kept by request id, so
 * that the ready event can name the one answered last.
 */
import { journeyEvents } from '../journey-event';
import { msBetween, steadyNow } from '../steady-clock';

/**
 * Whether the rider came to the ride screen with a driver just found, or back to a ride that was under way.
 */
const RideScreenEntry = { Assigned: 'assigned', Resumed: 'resumed' } as const;
type RideScreenEntry = (typeof RideScreenEntry)[keyof typeof RideScreenEntry];

/** Why the booking's details were asked for. */
export const DetailsFetchTrigger = {
  FirstPoll: 'first_poll',
  StatusChange: 'status_change',
  UpdateRequired: 'update_required',
  Notification: 'notification',
} as const;
export type DetailsFetchTrigger = (typeof DetailsFetchTrigger)[keyof typeof DetailsFetchTrigger];

interface Visit {
  bookingId: string;
  attemptId?: string;
  entry: RideScreenEntry;
  mountedAt: number;
  assignedAt?: number;
  detailsFetches: number;
  emptyRideResponses: number;
  lastTrigger?: DetailsFetchTrigger;
  readyAt?: number;
  profileReported: boolean;
}

/**
 * Bounds the map of triggers, as a request that gets no answer would otherwise stay in it.
 */
const REMEMBERED_REQUESTS = 50;
const emit = journeyEvents('bookingJourney');

/** Measures how soon the ride screen has all it shows, each time the rider comes to it. */
export function createRideScreenVisits(onReady: (attemptId: string, readyAt: number) => void) {
  let visit: Visit | undefined;
  const triggersByRequest = new Map<string, DetailsFetchTrigger>();

  // Gives the visit only while it isn't ready, so later fetches don't change the counts and a
  // second `markReady` emits nothing.
  const waitingVisit = (bookingId: string) =>
    visit?.bookingId === bookingId && visit.readyAt === undefined ? visit : undefined;

  return {
    begin(bookingId: string, attempt?: { id: string; assignedAt?: number }) {
      // An attempt without a driver yet is not tied to the visit. The entry then counts as
      // resumed, and readiness doesn't end that attempt.
      const isAssigned = attempt?.assignedAt !== undefined;
      visit = {
        bookingId,
        ...(isAssigned && { attemptId: attempt.id, assignedAt: attempt.assignedAt }),
        entry: isAssigned ? RideScreenEntry.Assigned : RideScreenEntry.Resumed,
        mountedAt: steadyNow(),
        detailsFetches: 0,
        emptyRideResponses: 0,
        profileReported: false,
      };
    },
    end(bookingId: string) {
      // If the screen for 'b2' begins before the one for 'b1' is left, the late `end('b1')` must
      // not drop the visit of 'b2'.
      if (visit?.bookingId === bookingId) visit = undefined;
    },

    noteDetailsRequested(bookingId: string, trigger: DetailsFetchTrigger, requestId: string) {
      // With 50 remembered, the map is emptied before the new one goes in. Answers to the
      // forgotten requests then have no trigger.
      if (triggersByRequest.size >= REMEMBERED_REQUESTS) triggersByRequest.clear();
      triggersByRequest.set(requestId, trigger);
      const waiting = waitingVisit(bookingId);
      if (waiting) waiting.detailsFetches++;
    },
    triggerForRequest: (requestId: string) => triggersByRequest.get(requestId),
    noteDetailsResponse(bookingId: string, requestId: string, hasRide: boolean) {
      const trigger = triggersByRequest.get(requestId);
      // Removed even when no visit is waiting, so whoever needs the trigger has to ask before this
      // call.
      triggersByRequest.delete(requestId);
      const waiting = waitingVisit(bookingId);
      if (!waiting) return;
      waiting.lastTrigger = trigger;
      // Counts answers that came without a ride, which show how often the details were fetched too
      // early to fill the screen.
      if (!hasRide) waiting.emptyRideResponses++;
    },

    markReady(bookingId: string, isOtpOnly: boolean) {
      const waiting = waitingVisit(bookingId);
      if (!waiting) return;
      const now = steadyNow();
      waiting.readyAt = now;
      emit('VR_RIDE_SCREEN_READY', {
        booking_attempt_id: waiting.attemptId,
        booking_id: bookingId,
        entry: waiting.entry,
        ready_trigger: waiting.lastTrigger,
        otp_only: isOtpOnly,
        ms_since_mount: msBetween(waiting.mountedAt, now),
        ms_since_assigned: msBetween(waiting.assignedAt, now),
        details_fetches: waiting.detailsFetches,
        empty_ride_responses: waiting.emptyRideResponses,
      });
      // Only a visit tied to an attempt can end one. The same `now` goes to the event and the
      // attempt, so both hold one ready time.
      if (waiting.attemptId) onReady(waiting.attemptId, now);
    },

    /** Only the first load after the screen was ready is reported. Later ones just refresh the profile. */
    markDriverProfileLoaded(ok: boolean, latencyMs?: number) {
      // A load that finishes before the screen is ready is passed over without using up the single
      // report.
      if (!visit || visit.readyAt === undefined || visit.profileReported) return;
      visit.profileReported = true;
      emit('VR_DRIVER_PROFILE_LOADED', {
        booking_attempt_id: visit.attemptId,
        booking_id: visit.bookingId,
        ok,
        latency_ms: msBetween(0, latencyMs),
        ms_since_ready: msBetween(visit.readyAt, steadyNow()),
      });
    },
  };
}
