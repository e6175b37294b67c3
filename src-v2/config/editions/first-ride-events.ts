/*
 * Builds the analytics names for a rider's first completed rides from an edition's prefix.
 */
import type { EventName } from '@/app/analytics/event-names';

/** The events of an edition whose names share one prefix. */
export function firstRideEvents<Prefix extends 'VR' | 'KT' | 'DR' | 'R'>(prefix: Prefix) {
  // With 'KT' the list holds KT_USER_FIRST_RIDE_COMPLETED and the same name ending in _7D and
  // _30D.
  const completed = `${prefix}_USER_FIRST_RIDE_COMPLETED` as const;
  return {
    firstRideComplete: [completed, `${completed}_7D`, `${completed}_30D`] as EventName[],
    firstCabRideComplete: `${prefix}_CAB_FIRSTRIDE` as EventName,
    firstAutoRideComplete: `${prefix}_AUTO_FIRSTRIDE` as EventName,
    firstBikeRideComplete: `${prefix}_BIKE_FIRSTRIDE` as EventName,
  };
}
