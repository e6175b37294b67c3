import type { AppConfig } from '@/config/editions/app-config';

type Schedule = AppConfig['flowConfig']['shareNumberNoticeConfig'];

const partsOf = ({ consecutiveRides, spacedRides, gapRides }: Schedule) => ({
  inARow: Math.max(0, consecutiveRides),
  spaced: Math.max(0, spacedRides),
  period: Math.max(0, gapRides) + 1,
});

/** After so many rides the notice never shows again. */
export function shareNumberNoticeRideLimit(schedule: Schedule) {
  const { inARow, spaced, period } = partsOf(schedule);
  return inARow + spaced * period;
}

/**
 * The notice shows on the first few rides with a shared number, and then now and again. Rides count from 0.
 */
export function isShareNumberNoticeScheduled(rideIndex: number, schedule: Schedule) {
  const { inARow, period } = partsOf(schedule);
  if (rideIndex < 0 || rideIndex >= shareNumberNoticeRideLimit(schedule)) return false;
  return rideIndex < inARow || (rideIndex - inARow + 1) % period === 0;
}
