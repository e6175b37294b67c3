import type { ScenarioState } from '../scenario-engine';
import { switches } from '../switches';
import { mockTrip } from './mock-trip';

/** Drivers take a moment to answer. */
const ANSWER_MS = 10_000;
const BATCH_SECONDS = 10;
const BATCHES = 3;

const timeText = (ms: number) => new Date(ms).toISOString();

export function batchConfigOf({ phaseTimes }: ScenarioState) {
  const start = phaseTimes.BOOKING_REQUESTED;
  return (
    start && {
      batchTime: BATCH_SECONDS,
      totalBatches: BATCHES,
      batchingStartedAt: timeText(start),
      batchingExpireAt: timeText(start + BATCH_SECONDS * BATCHES * 1000),
    }
  );
}

/** Whether the rider may know of the booking: not while drivers are still being asked. */
export function isBookingKnown({ bookingId, currentPhase, phaseTimes }: ScenarioState): boolean {
  const hasFixedFare = ['RENTAL', 'INTER_CITY'].includes(mockTrip.get().kind);
  if (!bookingId || hasFixedFare || currentPhase !== 'BOOKING_REQUESTED') return !!bookingId;
  return !switches.get().nobodyAnswers && Date.now() - (phaseTimes.BOOKING_REQUESTED ?? 0) >= ANSWER_MS;
}
