/*
 * Turns a trip into paths, pins and a moving vehicle, and hands them to the live tracking, which
 * draws them. The line comes from the route's code and is split at the rider's two stops into the
 * part the shuttle still has to come along and the part that is ridden. The vehicle is tied to the
 * whole line by id. Its glide is half a second shorter than the polling interval, 4500 ms for
 * 5000, so it ends before the next report is due.
 */
import type { LiveVehicleInfo } from '@/api/entities/transit/route-serviceability';
import type { LatLngV2 } from '@/app/session/places';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { getBusVariantonServiceTier } from '@/maps/markers/bus-tiers';
import { useFrfsRouteData } from '../../bus-tracking/flow/use-frfs-route-data';
import { BUS_STYLE } from '../../bus-tracking/map/bus-markers';
import { splitRoutePolylineBySourceDest } from '../../bus-tracking/map/map-rules';
import type { TrackedEntity, TrackedPath } from '../../bus-tracking/movement/tracked-records';
import { useLiveTracking } from '../../bus-tracking/movement/use-live-tracking';

/**
 * The ids below are built on this prefix. `FULL` must stay equal to the id that `linesOf` gives
 * the whole line, or the shuttle would refer to a path that does not exist.
 */
const PATH = 'shuttle-route';
/** The whole line, which the shuttle follows. */
const FULL = `${PATH}-full`;
const COMING = { strokeColor: '#9FB3CC', strokeWidth: 5 };
const RIDDEN = { strokeColor: '#FFC400', strokeWidth: 6 };

export interface TripStop {
  name: string;
  location?: LatLngV2;
}

interface ShownTrip {
  routeCode: string;
  pickup: TripStop;
  drop: TripStop;
  shuttle?: LiveVehicleInfo;
  /** Painted on the shuttle. */
  shuttleName?: string;
  /** Also shows the rider's way on foot to the pickup. */
  isRiderOnTheWay?: boolean;
  /** Milliseconds between two reports about the shuttle. */
  pollMs: number;
}

/**
 * Yields three paths when the line can be split at the stops, and otherwise only the whole line.
 */
function linesOf(line: readonly LatLngV2[], { pickup, drop }: ShownTrip): TrackedPath[] {
  const path = (suffix: string, coordinates: readonly LatLngV2[], style: TrackedPath['style']) => ({
    id: PATH + suffix,
    coordinates,
    style,
  });
  // Has no width, so it is not seen. It is there for the shuttle to follow across both coloured
  // parts.
  const full = path('-full', line, { strokeWidth: 0 });
  const parts = splitRoutePolylineBySourceDest(line, pickup.location, drop.location);
  return parts ? [path('-before', parts.pre, COMING), path('-ride', parts.active, RIDDEN), full] : [full];
}

/**
 * A list of one or none, so that the caller can spread it and a stop without a location simply
 * adds no pin.
 */
const pin = (id: string, { name, location }: TripStop, multimodalVariant: string) =>
  location ? [{ id, location, title: name, style: { iconType: 'multimodal', multimodalVariant } }] : [];

/**
 * Also a list of one or none. The vehicle's number is its id, which lets one report be matched
 * with the next; it is the caption too when there is no name to paint.
 */
function vehicleOf({ shuttle, shuttleName = '' }: ShownTrip): TrackedEntity[] {
  if (!shuttle) return [];
  const { number, position, bearing, serviceTierType } = shuttle;
  return [
    {
      id: number,
      pathId: FULL,
      location: toLatLng(position),
      isReverseDirection: shuttle.isUpcomingTrip,
      captionText: shuttleName || number,
      style: {
        ...BUS_STYLE,
        multimodalVariant: getBusVariantonServiceTier(serviceTierType),
        rotation: bearing,
        iconScale: 0.95,
      },
    },
  ];
}

/** Draws a shuttle trip on the map behind a screen: its line, the rider's stops and the shuttle itself. */
export function useTripMap(trip: ShownTrip) {
  // An empty route code becomes undefined, so no code is passed on rather than an empty one.
  const { line } = useFrfsRouteData(trip.routeCode || undefined);
  const paths = linesOf(line, trip);
  useLiveTracking({
    paths,
    staticMarkers: [
      ...pin('shuttle-pickup', trip.pickup, 'ShuttleSource'),
      ...pin('shuttle-drop', trip.drop, 'ShuttleDest'),
    ],
    trackedEntities: vehicleOf(trip),
    trackFromUserTo: trip.isRiderOnTheWay ? trip.pickup.location : undefined,
    animationDuration: 2000,
    glideDurationMs: trip.pollMs - 500,
  });
  // The ridden part, for callers that need its coordinates. It is empty as long as the line is not
  // split.
  return { ride: paths.find(({ id }) => id === `${PATH}-ride`)?.coordinates ?? [] };
}
