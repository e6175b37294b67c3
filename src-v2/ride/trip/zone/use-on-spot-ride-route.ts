import { use, useEffect } from 'react';
import { isOnSpotOtpRide } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { MapContext } from '@/maps/map-context';
import { DEFAULT_ROUTE_ID } from '@/maps/route/route-ids';
import { useMapRoute } from '@/maps/route/use-map-route';
import { pointsOf } from '../../tracking/drive-target';
import { useRoadThrough } from '../../tracking/route-request';

/** The same id as that of the driver's road, which therefore replaces this route. */
const ON_SPOT_ROUTE_ID = DEFAULT_ROUTE_ID;

/** Whether the rider has a code for the next cab of a pickup zone, and no driver yet. */
export function useIsInZone(bookingId: string) {
  const { booking, ride } = useRide(bookingId);
  return !ride && isOnSpotOtpRide(booking);
}

/** Draws the booked way while there is no driver to follow; straight lines where no road can be had. */
export function useOnSpotRideRoute(bookingId: string) {
  const { mapRef } = use(MapContext);
  const drawing = useMapRoute();
  const roadThrough = useRoadThrough();
  const { source, stops } = useRide(bookingId);
  const isActive = useIsInZone(bookingId);

  useEffect(() => {
    const points = source ? pointsOf({ places: [source, ...stops] }) : [];
    if (!isActive || points.length < 2) return undefined;
    let isWanted = true;
    void roadThrough(points).then(coordinates => {
      if (isWanted)
        drawing.drawEstimateRoute({
          coordinates,
          destinationPoints: points.slice(1),
          skipDefaultMapPadding: true,
        });
    });
    return () => {
      isWanted = false;
      mapRef.current?.removeRoute(ON_SPOT_ROUTE_ID);
    };
  }, [isActive, source, stops, roadThrough, drawing, mapRef]);
}
