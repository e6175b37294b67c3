/*
 * Turns the tracking model into what the map draws: coloured stretches of the route line and
 * markers for its stops. Both take their coordinates through the same stop-to-point helper, so a
 * stop without a position gives no marker and no point to split the line at. Nothing is kept
 * between calls; the callout toggle comes in from the caller and is run on a press.
 */
import type { LatLngV2 } from '@/app/session/places';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import type { BusTrackingModel } from '../model/derive-tracking';
import type { RouteStop } from '../model/records';
import { positionOf } from '../model/rider-stops';
import type { StaticMarker, TrackedPath } from '../movement/tracked-records';
import { BusStopCalloutCard } from './BusStopCalloutCard';
import { buildStopToVehiclesMapFromFilteredLiveVehicles, splitRoutePolylineBySourceDest } from './map-rules';

const LINE_ID = 'bus-route';
/** The whole line, which the buses follow. */
export const ROUTE_PATH_ID = `${LINE_ID}-full`;
const GREY = { strokeColor: '#BCB9B5', strokeWidth: 8 };
const BLUE = { strokeColor: '#047AEA', strokeWidth: 8 };

export function pointOf(stop: RouteStop | undefined) {
  const position = positionOf(stop);
  return position && toLatLng(position);
}

/** Blue where the rider rides: from their stop to their destination or, without one, to the route's end. */
export function routePaths(
  line: readonly LatLngV2[],
  model: BusTrackingModel,
  isSimilarRoute: boolean,
): TrackedPath[] {
  const { source, destination = model.selectedBusRouteStops.at(-1) } = model.selectedBusStops;
  const path = (suffix: string, coordinates: readonly LatLngV2[], style: TrackedPath['style']) => ({
    id: LINE_ID + suffix,
    coordinates,
    style,
  });
  // This zero-width path is in every result, whichever colours are drawn, because the buses follow
  // it by its id.
  const full = path('-full', line, { strokeWidth: 0 });
  if (isSimilarRoute) return [path('-active', line, GREY), full];
  const split = splitRoutePolylineBySourceDest(line, pointOf(source), pointOf(destination));
  // With no split to draw, the whole line is grey under the bare id and no part is blue.
  if (!split) return [path('', line, GREY), full];
  return [
    path('-pre', split.pre, GREY),
    path('-active', split.active, BLUE),
    path('-post', split.post, GREY),
    full,
  ];
}

/**
 * A dot for each stop, and pins for the rider's stops and the route's ends. A
 * press on one tells its next buses.
 */
export function stopMarkers(
  model: BusTrackingModel,
  routeShortName: string | undefined,
  toggleCallout: (id: string) => void,
): StaticMarker[] {
  const { selectedBusRouteStops: stops, selectedBusStops, isPremiumPreviousTrip } = model;
  const { source, destination } = selectedBusStops;
  const buses = model.filteredLiveVehicles.filter(
    bus => !routeShortName || bus.routeShortName === routeShortName,
  );
  const busesByStop = buildStopToVehiclesMapFromFilteredLiveVehicles(buses);
  const isRiders = (stop: RouteStop) =>
    stop.stopCode === source?.stopCode || stop.stopCode === destination?.stopCode;

  function marker(
    role: string,
    stop: RouteStop | undefined,
    style: StaticMarker['style'],
    hasTitle: boolean,
  ): StaticMarker[] {
    const location = pointOf(stop);
    if (!stop || !location) return [];
    // The role is part of the id because one stop can have two markers: on a round trip the first
    // and last stop share a code.
    const id = `${role}-${stop.stopCode}`;
    const pin = { id, location, style, title: hasTitle ? stop.stopName : undefined };
    if (stop === destination) return [pin];
    // The comparator makes the sort numeric. Buses 9, 2 and 5 minutes away give 2 and 5; a single
    // bus leaves the second time undefined.
    const [primaryEtaMinutes, secondaryEtaMinutes] = (busesByStop.get(stop.stopCode) ?? [])
      .flatMap(bus => bus.etaMinutes ?? [])
      .sort((a, b) => a - b);
    return [
      {
        ...pin,
        primaryEtaMinutes,
        secondaryEtaMinutes,
        displayCalloutOnPress: () => toggleCallout(id),
        busStopEtaCallout: etas => (
          <BusStopCalloutCard
            stopName={stop.stopName}
            primaryEtaMinutes={etas.primaryEtaMinutes}
            secondaryEtaMinutes={etas.secondaryEtaMinutes}
          />
        ),
      },
    ];
  }
  const pin = (role: string, stop: RouteStop | undefined, multimodalVariant: string, hasTitle = true) =>
    marker(role, stop, { iconType: 'multimodal', multimodalVariant }, hasTitle);
  // An end of the route that is also the rider's stop already has the rider's pin, so it gets no
  // depot. On the premium previous trip the rider's pins are left out, and both ends get one.
  const depot = (role: string, stop: RouteStop | undefined) =>
    stop && (isPremiumPreviousTrip || !isRiders(stop))
      ? pin(role, stop, 'BusDepot', !model.fromPremiumPreBook)
      : [];

  // The first and last stops are cut from the dots since they are drawn as depots or rider's pins.
  // The end is looked up after dropping the first stop, so a route of one stop isn't marked twice.
  return [
    ...stops
      .slice(1, -1)
      .flatMap(stop => (isRiders(stop) ? [] : marker('stop', stop, { iconType: 'stops' }, false))),
    ...(isPremiumPreviousTrip
      ? []
      : [...pin('source-stop', source, 'BusStop'), ...pin('destination-stop', destination, 'BusStopDest')]),
    ...depot('start-stop', stops[0]),
    ...depot('end-stop', stops.slice(1).at(-1)),
  ];
}
