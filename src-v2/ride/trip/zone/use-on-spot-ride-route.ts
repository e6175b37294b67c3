import { use, useEffect } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import { fromLatLng, toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { useRoutePostMutation } from '@/maps/route/route-endpoints';
import { DEFAULT_ROUTE_ID } from '@/maps/route/route-ids';
import { useMapRoute } from '@/maps/route/use-map-route';
import { isOnSpotOtpRide } from '../../booking/booking-kind';
import { pointsOf } from '../../tracking/drive-target';
import { useRide } from '../use-ride';

/** Whether the rider has a code for the next cab of a pickup zone, and no driver yet. */
export function useIsInZone(bookingId: string) {
  const { booking, ride } = useRide(bookingId);
  return !ride && isOnSpotOtpRide(booking);
}

/** Draws the booked way while there is no driver to follow; straight lines where no road can be had. */
export function useOnSpotRideRoute(bookingId: string) {
  const { mapRef } = use(MapContext);
  const drawing = useMapRoute();
  const [askRoute] = useRoutePostMutation();
  const { source, stops } = useRide(bookingId);
  const isActive = useIsInZone(bookingId);

  useEffect(() => {
    const points = source ? pointsOf({ places: [source, ...stops] }) : [];
    if (!isActive || points.length < 2) return undefined;
    let isWanted = true;
    const draw = (road: readonly LatLngV2[] = []) => {
      if (!isWanted) return;
      const coordinates = road.length > 1 ? road : points;
      drawing.drawEstimateRoute({
        coordinates,
        destinationPoints: points.slice(1),
        skipDefaultMapPadding: true,
      });
    };
    void askRoute({ body: { calcPoints: true, mode: 'CAR', waypoints: points.map(fromLatLng) } }).then(
      ({ data }) => draw(data?.[0]?.points.map(toLatLng)),
    );
    return () => {
      isWanted = false;
      mapRef.current?.removeRoute(DEFAULT_ROUTE_ID);
    };
  }, [isActive, source, stops, askRoute, drawing, mapRef]);
}
