import type { LatLong } from '@/api/entities/places/places';
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { logger } from '@/app/log/logger';
import type { LatLngV2 } from '@/app/session/places';
import { dispatch } from '@/app/store/store';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import type { LegDrawing } from '@/maps/route/journey-drawing';
import { routeApi } from '@/maps/route/route-endpoints';
import { legEnds, legLines } from '../../legs/leg-ends';
import { busExtrasOf } from '../../legs/leg-extras';
import { tierNameOf } from '../../legs/leg-signature';
import { getLineColorHex } from '../../modes/line-colors';
import { getMmStrokeColor } from '../../modes/modes';
import { getFrfsRoute, type RouteView } from '../../network/leg-route';
import { getWaypointsWithFallback, processWaypoints } from '../../network/route-line';

/** One line of a journey on the map. */
export interface JourneyMapEntry extends LegDrawing {
  journeyLegOrder: number;
  /** From boarding to alighting. */
  stops?: FRFSStationAPI[];
  /** Where the vehicle is heading. */
  lastStop?: FRFSStationAPI;
  fullStopsList?: FRFSStationAPI[];
  /** The line of the whole route. */
  wayPoints?: LatLngV2[];
  /** Tells which live buses belong on the map. */
  bus?: { routeCode?: string; serviceTier?: string };
  /** A straight line, because the real one didn't load. */
  isStandIn?: boolean;
}

/**
 * By leg order. A metro or suburban leg has an entry for each line that it rides, every other leg has one.
 */
export type JourneyMapData = Readonly<Record<number, readonly JourneyMapEntry[] | undefined>>;

const NOWHERE: LatLong = { lat: 0, lon: 0 };
const WALK_DASHES = [5, 5, 5, 5];
const SWITCHED_WALK_DASHES = [5, 2, 3, 2];

const pointOf = (stop: FRFSStationAPI | undefined): LatLong => ({ lat: stop?.lat ?? 0, lon: stop?.lon ?? 0 });

const isKnown = ({ lat, lon }: LatLong) => lat !== 0 || lon !== 0;

function endsOf(leg: LegInfo): [LatLong, LatLong] {
  const { origin, destination } = legEnds(leg);
  return [origin?.point ?? NOWHERE, destination?.point ?? NOWHERE];
}

const straightEntry = (leg: LegInfo, ends = endsOf(leg)): JourneyMapEntry => ({
  coordinates: ends.filter(isKnown).map(toLatLng),
  legMode: leg.travelMode,
  journeyLegOrder: leg.order,
  color: getMmStrokeColor(leg.travelMode),
  serviceTierName: leg.travelMode === 'Taxi' ? tierNameOf(leg) : undefined,
});

function entryAlong(leg: LegInfo, route: RouteView | undefined, ends = endsOf(leg)): JourneyMapEntry {
  const straight = straightEntry(leg, ends);
  if (!route) return { ...straight, isStandIn: true };
  const points = getWaypointsWithFallback(route);
  // A stop that came without a position has one on its route.
  const [from, to] = [
    isKnown(ends[0]) ? ends[0] : pointOf(route.stops[0]),
    isKnown(ends[1]) ? ends[1] : pointOf(route.stops.at(-1)),
  ];
  const { coordinates } = processWaypoints(
    leg.travelMode,
    isKnown(from) && isKnown(to) ? points : [],
    from,
    to,
  );
  return {
    ...straight,
    ...(coordinates.length > 0 && { coordinates }),
    stops: route.stops,
    lastStop: route.lastStop,
    fullStopsList: route.allRouteStops,
    wayPoints: points?.map(toLatLng),
  };
}

async function entryByRoad(leg: LegInfo): Promise<JourneyMapEntry> {
  const body = {
    calcPoints: true,
    mode: leg.travelMode === 'Walk' ? 'FOOT' : 'CAR',
    waypoints: endsOf(leg),
  } as const;
  const { data, error } = await dispatch(
    routeApi.endpoints.pickupRoutePost.initiate({ body }, { track: false }),
  );
  if (error) logger.error('Error fetching journeyInfo:', error);
  const points = data?.[0]?.points;
  return {
    ...straightEntry(leg),
    isStandIn: !!error,
    ...(points?.length && { coordinates: points.map(toLatLng) }),
  };
}

/** The lines of a leg, in the order in which they are ridden. */
export const linesInOrder = (leg: LegInfo) =>
  [...(legLines(leg) ?? [])].sort((a, b) => (a.subOrder ?? 0) - (b.subOrder ?? 0));

/** Draws a leg. A taxi that only changes its tier keeps the road of `current`. */
export async function processJourneyMap(
  leg: LegInfo,
  city: string,
  current?: JourneyMapEntry,
): Promise<JourneyMapEntry[]> {
  const straight = straightEntry(leg);
  switch (leg.travelMode) {
    case 'Walk':
      return [{ ...straight, lineDashPattern: WALK_DASHES }];
    case 'Taxi':
      return [
        current && !current.isStandIn
          ? { ...straight, coordinates: current.coordinates }
          : await entryByRoad(leg),
      ];
    case 'Bus': {
      const { routeCode, selectedServiceTier } = busExtrasOf(leg) ?? {};
      return [
        {
          ...entryAlong(leg, await getFrfsRoute(leg, city)),
          bus: { routeCode, serviceTier: selectedServiceTier?.serviceTierType },
        },
      ];
    }
    default:
      return Promise.all(
        linesInOrder(leg).map(async ({ originStop: from, destinationStop: to, routeCode, ...line }) => {
          const route = await getFrfsRoute(leg, city, { fromCode: from.code, toCode: to.code, routeCode });
          const color = getLineColorHex(line.lineColorCode, line.lineColor, straight.color);
          return { ...entryAlong(leg, route, [pointOf(from), pointOf(to)]), color };
        }),
      );
  }
}

/** Draws a leg that the rider has turned into a walk or a taxi ride, along the roads in either case. */
export const updateJourneyMapData = async (leg: LegInfo): Promise<JourneyMapEntry[]> => [
  {
    ...(await entryByRoad(leg)),
    lineDashPattern: leg.travelMode === 'Walk' ? SWITCHED_WALK_DASHES : undefined,
  },
];
