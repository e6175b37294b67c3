import type { JourneyBookingStatus } from '@/api/entities/transit/journeys';
import type { LegRouteInfo } from '@/api/entities/transit/transit-bookings';
import type { MultimodalTravelMode } from '@/api/enums/api-enums';
import type { LatLong } from '@/app/session/places';
import { compareLegOrders, getOrder, type LegOrder } from './leg-order';

export interface TrackedLegEnd {
  stationName?: string;
  regionalName?: string;
  stopCode?: string;
  latLong?: LatLong;
  geoJson?: { coordinates: LatLong[] };
  entryGate?: string;
  exitGate?: string;
}

export interface TrackedStop extends LatLong {
  stopCode: string;
  name?: string;
}

/**
 * What was planned for a leg, or for one line of it, in the form in which a journey under way is followed.
 */
export interface TrackedLeg {
  legOrder: LegOrder;
  travelMode: MultimodalTravelMode;
  origin: TrackedLegEnd;
  destination: TrackedLegEnd;
  towardsStation?: string;
  lineColor?: string[];
  platform?: string;
  routeWaypoints?: LatLong[];
  filteredRouteWaypoints?: LatLong[];
  stops?: TrackedStop[];
  onRouteStops?: TrackedStop[];
  distance?: number;
  duration?: number;
  timetable?: { time: number }[];
  tickets?: string[];
  alternateRoutesNames?: string[];
  bookingStatus?: JourneyBookingStatus;
  fare?: number;
}

export interface MergedTrackedLeg extends TrackedLeg {
  allSourceStations: string[];
  allDestinationStations: string[];
  allTowardsStations: string[];
}

const named = (names: (string | undefined)[]) => names.filter((name): name is string => !!name);

/** The ends of a merged metro leg have no names, since its list of stations shows them. */
const mergedEnd = ({ travelMode }: TrackedLeg, end: TrackedLegEnd) =>
  travelMode === 'Subway' ? end : { ...end, stationName: undefined };

function mergeLines(first: TrackedLeg, lines: TrackedLeg[]): MergedTrackedLeg {
  const last = lines.at(-1) ?? first;
  const all = <T>(listOf: (line: TrackedLeg) => T[] | undefined) => lines.flatMap(line => listOf(line) ?? []);
  const stations = {
    allSourceStations: named(lines.map(line => line.origin.stationName)),
    allDestinationStations: named(lines.map(line => line.destination.stationName)),
    allTowardsStations: named(lines.map(line => line.towardsStation)),
  };
  if (lines.length === 1) return { ...first, ...stations };
  return {
    ...first,
    ...stations,
    allSourceStations: named([...stations.allSourceStations, last.destination.stationName]),
    legOrder: String(getOrder(first.legOrder)),
    origin: mergedEnd(first, first.origin),
    destination: mergedEnd(last, last.destination),
    towardsStation: undefined,
    lineColor: all(line => line.lineColor),
    routeWaypoints: all(line => line.routeWaypoints),
    filteredRouteWaypoints: all(line => line.filteredRouteWaypoints),
    stops: all(line => line.stops),
    onRouteStops: all(line => line.onRouteStops),
    timetable: all(line => line.timetable),
    tickets: all(line => line.tickets),
    alternateRoutesNames: all(line => line.alternateRoutesNames),
    distance: lines.reduce((sum, line) => sum + (line.distance ?? 0), 0),
    bookingStatus: last.bookingStatus ?? first.bookingStatus,
  };
}

/** One leg for each order, however many lines it rides. @public No screen needs it. */
export function mergeTrackedLegs(legs: readonly TrackedLeg[]): MergedTrackedLeg[] {
  const sorted = [...legs].sort((a, b) => compareLegOrders(a.legOrder, b.legOrder));
  return sorted.flatMap(leg => {
    const lines = sorted.filter(line => getOrder(line.legOrder) === getOrder(leg.legOrder));
    return leg === lines[0] ? mergeLines(leg, lines) : [];
  });
}

const stopOf = ({ stopCode = '', stationName = '', latLong }: TrackedLegEnd) => ({
  code: stopCode,
  name: stationName,
  lat: latLong?.lat ?? 0,
  lon: latLong?.lon ?? 0,
});

/**
 * A tracked leg's lines as the backend would list them, for the cells that draw either kind of leg.
 * @public All cells draw the backend's own legs today.
 */
export const createMockRouteInfoFromTrackedLeg = (leg: TrackedLeg): LegRouteInfo[] =>
  (leg.lineColor?.length ? leg.lineColor : [undefined]).map((lineColor, index) => ({
    originStop: stopOf(leg.origin),
    destinationStop: stopOf(leg.destination),
    platformNumber: leg.platform,
    routeCode: '',
    allAvailableRoutes: [],
    subOrder: index + 1,
    lineColor,
  }));
