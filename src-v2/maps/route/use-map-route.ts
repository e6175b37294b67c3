import { use, useState } from 'react';
import { wait } from '@/app/async/wait';
import type { LatLngV2 } from '@/app/session/places';
import { computeHeading, computeLength, haversineDistance } from '../geometry/path-proximity';
import { MapContext, type MapContextValue } from '../map-context';
import type { MapHandle } from '../scene/map-handle';
import type { MarkerInput } from '../scene/marker-operations';
import { type Destinations, destinationPins } from './destination-pins';
import { distanceAwayText } from './display-distance';
import {
  AFTER_PREVIOUS_DROP_ID,
  DEFAULT_ROUTE_ID,
  DEFAULT_ROUTE_POLYLINE_ID,
  ROUTE_START_MARKER_ID,
  TO_PREVIOUS_DROP_ID,
} from './route-ids';
import { drawRestOfRoute, drawRouteLine } from './route-line';

type Path = readonly LatLngV2[];

export interface EstimateRoute extends Omit<Destinations, 'passedStops'> {
  coordinates: Path;
  /** Where the start's pin stands, when not on the route's first point. */
  sourcePoint?: LatLngV2;
  sourceAddress?: string;
  onSourceClick?(): void;
  /** The screen has set the padding for the camera itself. */
  skipDefaultMapPadding?: boolean;
  /** The screen moves the camera itself. */
  keepsCamera?: boolean;
  /** How long pins take to a new place. */
  glideMs?: number;
}

export interface TrackingRoute extends Destinations {
  coordinates: Path;
  /** Whether the driver is still on the way to the rider. */
  isPickup: boolean;
  /** Where the driver first takes another rider. */
  driverPrevRideDest?: LatLngV2;
  /** One colour for each vertex, for the traffic there. */
  strokeColors?: readonly string[];
}

interface TrackingStep {
  isPickup: boolean;
  route: Path;
  /** The last vertex that the vehicle has passed. */
  startIdx: number;
  animationDuration?: number;
  strokeColors?: readonly string[];
  /** Where between two vertices the vehicle is. */
  preciseCoord?: LatLngV2;
  /** Metres still to go, when they are known better than by the drawn route. */
  distanceOverride?: number;
  /** In place of the distance; empty for none. */
  calloutText?: string;
}

const ESTIMATE_PADDING = { left: 50, top: 150, right: 50, bottom: 700 };
const TURN_METRES = 3;
const SMALLEST_MOVE_METRES = 1;

function drawRouteAndDestinations(
  map: MapHandle,
  route: TrackingRoute & { glideMs?: number },
  start: MarkerInput | string,
  endIcon: string,
) {
  const { coordinates, driverPrevRideDest, strokeColors } = route;
  const previousDrop = drawRouteLine(map, coordinates, driverPrevRideDest, strokeColors);
  const pins = [start, ...destinationPins(route, endIcon), ...(previousDrop ? [previousDrop] : [])];
  map.syncMarkers(DEFAULT_ROUTE_ID, pins, route.glideMs);
  if (typeof start !== 'string') map.updateCalloutText(start.id, start.title ?? '');
  map.buildRoute(
    DEFAULT_ROUTE_ID,
    [DEFAULT_ROUTE_POLYLINE_ID, TO_PREVIOUS_DROP_ID, AFTER_PREVIOUS_DROP_ID],
    pins.map(pin => (typeof pin === 'string' ? pin : pin.id)),
  );
}

/** The route and the pins of a ride that has no vehicle yet. The camera stays. */
export function drawEstimate(map: MapHandle, route: EstimateRoute) {
  const [first] = route.coordinates;
  if (!first) return;
  const start = {
    id: ROUTE_START_MARKER_ID,
    coordinate: route.sourcePoint ?? first,
    iconType: 'pickup',
    title: route.sourceAddress,
    onClick: route.onSourceClick,
    showEditIcon: route.showEditIcon,
    zIndex: 99,
  };
  const destinationPoints = route.destinationPoints ?? [route.coordinates.at(-1)];
  drawRouteAndDestinations(map, { ...route, destinationPoints, isPickup: false }, start, 'dropoff');
}

const trackingEndIcon = ({ isPickup }: TrackingRoute) => (isPickup ? 'pickup' : 'dropoff');

function createRouteDrawing(mapRef: MapContextValue['mapRef']) {
  /** Where the vehicle was last drawn, and which way it faced. */
  let last: { position: LatLngV2; heading?: number } | undefined;

  return {
    /** The route of a ride that has no vehicle yet, with the camera on all of it. */
    drawEstimateRoute(route: EstimateRoute) {
      const { current: map } = mapRef;
      if (!map || route.coordinates.length === 0) return;
      drawEstimate(map, route);
      if (route.keepsCamera) return;
      if (!route.skipDefaultMapPadding) map.addMapPadding(ESTIMATE_PADDING);
      map.fitToCoordinates({ coordinates: route.coordinates });
    },

    /** The route of a vehicle that is under way, with the vehicle at its start. */
    drawTrackingRoute(route: TrackingRoute & { srcText: string; vehicleVariant?: string }) {
      const { current: map } = mapRef;
      const [first, second] = route.coordinates;
      if (!map || !first) return;
      const vehicle = {
        id: ROUTE_START_MARKER_ID,
        coordinate: first,
        iconType: 'vehicle',
        vehicleVariant: route.vehicleVariant,
        title: route.srcText,
        rotation: second ? computeHeading(first, second) : 0,
        zIndex: 99,
      };
      drawRouteAndDestinations(map, route, vehicle, trackingEndIcon(route));
    },

    /** Another route for a vehicle that is drawn already and stays where it is. */
    redrawRouteWOTrackingMarker(route: TrackingRoute) {
      const { current: map } = mapRef;
      if (map) drawRouteAndDestinations(map, route, ROUTE_START_MARKER_ID, trackingEndIcon(route));
    },

    /**
     * Drives the vehicle on and cuts off the way behind it. Resolves with the metres still to go
     * when the vehicle has got there.
     */
    async updateTrackingRoute(step: TrackingStep): Promise<number | undefined> {
      const { route, startIdx, preciseCoord, animationDuration = 500 } = step;
      const { current: map } = mapRef;
      const position = preciseCoord ?? route[startIdx];
      if (!map || !position) return undefined;
      const rest = preciseCoord ? [preciseCoord, ...route.slice(startIdx + 1)] : route.slice(startIdx);
      const distance = step.distanceOverride ?? computeLength(rest);
      const before = map.getMarkers().get(ROUTE_START_MARKER_ID)?.coordinate;
      map.moveMarker({
        markerId: ROUTE_START_MARKER_ID,
        newPosition: position,
        animationDuration,
        rotation:
          before && haversineDistance(before, position) >= TURN_METRES
            ? computeHeading(before, position)
            : undefined,
        useShortestRotation: true,
      });
      map.updateCalloutText(ROUTE_START_MARKER_ID, step.calloutText ?? distanceAwayText(distance));
      drawRestOfRoute(map, route, startIdx, rest, step);
      await wait(animationDuration);
      return distance;
    },

    /** Moves the vehicle and leaves the line as it is. */
    moveTrackingMarker(move: {
      route: Path;
      currIdx: number;
      calloutText?: string;
      duration: number;
      preciseCoord?: LatLngV2;
    }) {
      const { route, currIdx, calloutText } = move;
      const { current: map } = mapRef;
      const position = move.preciseCoord ?? route[currIdx];
      if (!map || !position) return;
      if (!last || haversineDistance(last.position, position) >= SMALLEST_MOVE_METRES) {
        const next = route[currIdx + 1];
        const isTurn = next && haversineDistance(position, next) >= TURN_METRES;
        const heading = isTurn ? computeHeading(position, next) : last?.heading;
        map.moveMarker({
          markerId: ROUTE_START_MARKER_ID,
          newPosition: position,
          animationDuration: move.duration,
          rotation: heading,
          useShortestRotation: true,
        });
        last = { position, heading };
      }
      if (calloutText) map.updateCalloutText(ROUTE_START_MARKER_ID, calloutText);
    },

    animateCameraWithCurrentLocation(route: Path, index: number, duration: number) {
      const point = route[index];
      if (point) mapRef.current?.animateCamera({ lat: point.latitude, lon: point.longitude, duration });
    },

    cancelTrackingAnimation: () => mapRef.current?.pins.get(ROUTE_START_MARKER_ID)?.cancelAnimation(),
  };
}

/** Draws a ride's route on the map behind the screen, and the vehicle that drives it. */
export function useMapRoute() {
  const { mapRef } = use(MapContext);
  const [drawing] = useState(() => createRouteDrawing(mapRef));
  return drawing;
}
