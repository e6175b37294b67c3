import { use, useEffect, useEffectEvent } from 'react';
import { useWindowDimensions } from 'react-native';
import type { LatLngV2 } from '@/app/session/places';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import type { Tracking } from '../model/derive-tracking';
import { ridersStretch } from '../model/rider-stops';
import { isRiding } from '../model/trip-phase';
import { POLLED_TIMING, useLiveTracking } from '../movement/use-live-tracking';
import { busEntities } from './bus-markers';
import { pointOf, routePaths, stopMarkers } from './route-drawing';

const SHEET_SHARE = 0.52;
/** How many stops before and after the rider's stop are kept in view. */
const STOPS_AROUND = 1;
const LONGEST_WALK_METRES = 3000;
/** A bus's caption stands to its right. */
const MARGIN = { top: 110, bottom: 44, left: 56, right: 136 };

/**
 * Draws the tracked route with its stops and buses, and keeps the selected bus and the rider's stop in view.
 */
export function useBusMapData(
  tracking: Tracking,
  line: readonly LatLngV2[],
  onSelect: (vehicleId: string) => void,
) {
  const { model, ui, selection } = tracking;
  const { mapRef } = use(MapContext);
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const selectedBus = ui.liveVehicles.find(bus => bus.id === ui.selectedVehicleId);
  const isSimilarRoute =
    model.searchType === 'route' && (selection.plottedRouteCode ?? model.routeCode) !== model.routeCode;
  const trackedEntities = busEntities(tracking, line, onSelect);
  const { source, destination } = model.selectedBusStops;
  const [rider, boardingPoint] = [
    ui.googleMapsButtonProps.userLocation,
    ui.googleMapsButtonProps.nearestBusStop,
  ];
  const walksToStop =
    rider &&
    boardingPoint &&
    distanceMetres(rider, boardingPoint) <= LONGEST_WALK_METRES &&
    !model.isPremiumPreviousTrip;

  const staticMarkers = stopMarkers(model, selectedBus?.routeShortName, id =>
    mapRef.current?.toggleMarkerCalloutVisibility(id),
  );
  useLiveTracking({
    ...POLLED_TIMING,
    paths: routePaths(line, model, isSimilarRoute),
    staticMarkers,
    trackedEntities,
    trackFromUserTo: walksToStop ? pointOf(source) : undefined,
  });

  // A bus that has passed has no caption, which would lie over the rider's stop.
  const isGhost = (id: string) =>
    id !== ui.selectedVehicleId && ui.liveVehicles.some(each => each.id === id && each.etaSeconds < 0);
  const captioned = JSON.stringify(
    [...staticMarkers, ...trackedEntities].map(({ id }) => id).filter(id => !isGhost(id)),
  );
  useEffect(() => mapRef.current?.setCaptionMarkerIds(JSON.parse(captioned)), [mapRef, captioned]);

  const bus = trackedEntities.find(({ id }) => id === ui.selectedVehicleId);
  const ridersStop = isRiding(model) ? destination : source;
  const stop = pointOf(ridersStop);
  const performAutoFocus = () => {
    const stops = model.selectedBusRouteStops;
    const stretch = ridersStretch(stops, {
      sourceCode: source?.stopCode,
      destinationCode: destination?.stopCode,
    });
    const at = isRiding(model) ? stretch.destination : stretch.source;
    const around = at < 0 ? [] : stops.slice(Math.max(0, at - STOPS_AROUND), at + STOPS_AROUND + 1);
    const points = [stop, bus?.location, ...around.map(pointOf)].flatMap(point => point ?? []);
    const edgePadding = { ...MARGIN, top: top + MARGIN.top, bottom: height * SHEET_SHARE + MARGIN.bottom };
    mapRef.current?.fitToCoordinates({ coordinates: points.length > 0 ? points : line, edgePadding });
  };

  // Only a new subject moves the camera. A bus that drives on must not take the map
  // from under the rider's finger.
  const subject = JSON.stringify([stop, bus?.id, line.length]);
  const focus = useEffectEvent(performAutoFocus);
  useEffect(() => {
    if (subject) focus();
  }, [subject]);

  return { performAutoFocus };
}
