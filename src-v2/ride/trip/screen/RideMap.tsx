/*
 * Draws nothing itself: it connects the driver tracking to the surrounding map through a camera,
 * so it has to stand inside a MapProvider.
 */
import { use, useState } from 'react';
import { MapContext } from '@/maps/map-context';
import { createRideCamera } from '../../tracking/ride-camera';
import { useDriverTracking } from '../../tracking/use-driver-tracking';
import { useRide } from '../use-ride';

/** What the map shows of the ride. */
export function RideMap({ bookingId }: { bookingId: string }) {
  const { mapRef } = use(MapContext);
  const { rideId } = useRide(bookingId);
  // The camera gets a function and not the map, because the ref can still be empty on the first
  // render. State keeps the same camera across renders.
  const [camera] = useState(() => createRideCamera(() => mapRef.current));
  useDriverTracking(bookingId, rideId, camera);
  return null;
}
