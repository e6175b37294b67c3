import type { LatLngV2, LocationObject } from '@/app/session/places';
import type { AppState } from '@/app/store/store';
import { isBookingOver, isDriverAtPickupByArrival } from '@/booking/booking-kind';
import { StopStatus } from '@/booking/ride-record';
import { selectIsDriverSentAway, selectRideWithId } from '@/booking/ride-selectors';
import { selectBookingWithId } from '@/booking/store/booking-selectors';

/** Where a driver is on the way to. */
export interface DriveTarget {
  rideId: string;
  /** The rider is still to be picked up. */
  isPickup: boolean;
  /** The places that are still ahead, the last of them the end of the way. */
  places: readonly LocationObject[];
  /** Where the driver drops another rider first. */
  previousDrop?: LatLngV2;
  /** How many stops of the ride lie behind. */
  passedStops: number;
  vehicleVariant?: string;
  /** The driver waits at the pickup or at a stop. */
  isWaiting?: boolean;
}

export const pointsOf = ({ places }: Pick<DriveTarget, 'places'>): LatLngV2[] =>
  places.flatMap(({ lat, lng }) => (lat && lng ? { latitude: lat, longitude: lng } : []));

/** Tells one target from another. When the key changes, a new route is needed. */
export const keyOfTarget = (target: DriveTarget) =>
  JSON.stringify([target.rideId, target.isPickup, target.previousDrop, ...pointsOf(target)]);

const driven: readonly (string | undefined)[] = ['NEW', 'INPROGRESS'];

/** The way on which a booking's driver is now; nothing while there is nobody to follow. */
export function selectDriveTarget(state: AppState, bookingId: string): DriveTarget | undefined {
  const { rideId, bookedSource, bookedStops, bookingDetails } = selectBookingWithId(state, bookingId);
  const { rideDetails, stopInfo, previousDrop } = selectRideWithId(state, rideId);
  if (!rideId || isBookingOver(bookingDetails?.status) || !driven.includes(rideDetails?.status))
    return undefined;
  if (selectIsDriverSentAway(state, bookingId)) return undefined;
  const way = { rideId, vehicleVariant: rideDetails?.vehicleVariant };
  if (rideDetails?.status === 'NEW') {
    const places = bookedSource ? [bookedSource] : [];
    const isWaiting = isDriverAtPickupByArrival(rideDetails);
    return { ...way, isPickup: true, places, previousDrop, passedStops: 0, isWaiting };
  }
  if (rideDetails?.returnStartedAt && bookedSource)
    return { ...way, isPickup: false, places: [bookedSource], passedStops: 0 };
  const reached = stopInfo ? stopInfo.stop + stopInfo.status : 0;
  const passedStops = Math.min(reached, Math.max(0, bookedStops.length - 1));
  const isWaiting = stopInfo?.status === StopStatus.OnStop;
  return { ...way, isPickup: false, places: bookedStops.slice(passedStops), passedStops, isWaiting };
}
