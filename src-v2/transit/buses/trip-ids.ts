import type { LiveVehicleInfo } from '@/api/entities/transit/route-serviceability';

/** A trip id is the waybill of a bus's day and the trip's number on it: "WB1042-3". */
export function parseTripId(tripId: string | undefined) {
  const [, waybillNo, tripNo] = /^(.+)-(\d+)$/.exec(tripId ?? '') ?? [];
  return waybillNo ? { waybillNo, tripNo: Number(tripNo) } : undefined;
}

/**
 * Whether a bus is on a trip. An entry about its next trip still names the one
 * before, so it tells nothing of that.
 */
export const runsTrip = ({ currentTripId, isUpcomingTrip }: LiveVehicleInfo, tripId: string | undefined) =>
  !isUpcomingTrip && currentTripId === tripId;

/** Whether a trip lies behind its bus, which runs a later one of the same day or comes for it. */
export function hasEndedTrip({ currentTripId, isUpcomingTrip }: LiveVehicleInfo, tripId: string | undefined) {
  const [running, wanted] = [parseTripId(currentTripId), parseTripId(tripId)];
  if (!running || running.waybillNo !== wanted?.waybillNo) return false;
  return running.tripNo > wanted.tripNo || (!!isUpcomingTrip && running.tripNo === wanted.tripNo);
}

export const isLiveVehicleMatchingTrip = (vehicle: LiveVehicleInfo, vehicleNumber: string, tripId: string) =>
  vehicle.number === vehicleNumber && runsTrip(vehicle, tripId);
