/*
 * Feeds the booked trip to the shared map and aims the camera, without rendering anything itself.
 * The booking gives the two stops and the tracking slice gives the live vehicle; useTripMap takes
 * both and returns the ride's points. An effect then fits the camera to whatever matters at that
 * stage of the trip.
 */
import { use, useEffect, useEffectEvent } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { useTripMap } from '../map/use-trip-map';
import { selectShuttleLiveVehicle } from '../tracking/shuttle-tracking-slice';
import { SHUTTLE_POLL_MS } from '../tracking/use-shuttle-eta-poll';
import type { BookedShuttle } from '../tracking/use-tracked-shuttle';
import type { ShuttleBooking } from './shuttle-booking';

/** The pins' captions stand beside them. */
const MARGIN = { top: 76, bottom: 24, left: 76, right: 96 };

/**
 * A coordinate of 0 counts as missing, just like undefined, so such a stop gets no location.
 */
const placed = (latitude: number | undefined, longitude: number | undefined) =>
  latitude && longitude ? { latitude, longitude } : undefined;

export const pickupOf = ({ pickupName, pickupLatitude, pickupLongitude }: ShuttleBooking) => ({
  name: pickupName,
  location: placed(pickupLatitude, pickupLongitude),
});
const dropOf = ({ destinationName, dropLatitude, dropLongitude }: ShuttleBooking) => ({
  name: destinationName,
  location: placed(dropLatitude, dropLongitude),
});

interface ShuttleLiveMapProps {
  shuttle: BookedShuttle;
  /** How much of the map lies under the ticket. */
  coveredHeight: number;
}

function useShuttleTicketMap({ shuttle, coveredHeight }: ShuttleLiveMapProps) {
  const { journeyId, booking } = shuttle;
  const { mapRef } = use(MapContext);
  const { top } = useSafeAreaInsets();
  const live = useAppSelector(state => selectShuttleLiveVehicle(state, journeyId, booking));
  const [pickup, drop] = [pickupOf(booking), dropOf(booking)];
  const { ride } = useTripMap({
    pickup,
    drop,
    routeCode: booking.routeCode,
    pollMs: SHUTTLE_POLL_MS,
    shuttle: live,
    shuttleName: booking.busTagNumber,
    isRiderOnTheWay: !!live && !booking.isCheckedIn,
  });

  // Before check-in the rider cares about the way to the pickup, afterwards about the way to the
  // drop.
  const target = booking.isCheckedIn ? drop.location : pickup.location;
  // An effect event reads the newest position and points when it runs, without making them reasons
  // to run.
  const show = useEffectEvent(() => {
    mapRef.current?.addStaticMapPadding({ bottom: coveredHeight });
    mapRef.current?.addMapPadding({
      ...MARGIN,
      top: top + MARGIN.top,
      bottom: coveredHeight + MARGIN.bottom,
    });
    const points = live ? [toLatLng(live.position), target] : [pickup.location, drop.location, ...ride];
    // Missing places drop out here: a live shuttle with an unplaced target is fitted as a single
    // point.
    mapRef.current?.fitToCoordinates({ coordinates: points.flatMap(point => point ?? []) });
  });
  // Only a new subject moves the camera: a shuttle that drives on must not take
  // the map from under the finger.
  const subject = JSON.stringify([target, live?.number, live ? 0 : ride.length, coveredHeight]);
  useEffect(() => {
    if (subject) show();
  }, [subject]);
}

/** Draws the booked shuttle and its way on the map behind the ticket. */
export function ShuttleLiveMap(props: ShuttleLiveMapProps) {
  useShuttleTicketMap(props);
  return null;
}
