import type { LegRouteInfo } from '@/api/entities/transit/transit-bookings';

/** The stretch of a metro leg between two stations at which the rider boards, changes or alights. */
export interface JourneyRouteSegment {
  type: 'SWITCH_STATION_START_JOURNEY' | 'NON_SWITCH_STATION_START_JOURNEY' | 'DESTINATION_JOURNEY';
  sourceStation: string;
  destinationStation: string;
  platformNumber?: string;
  isChangeStation: boolean;
  /** Of all lines of the leg, as are the two lists below. */
  lineColor: (string | undefined)[];
  lastStop?: string;
  allLastStops: string[];
  allTowardsStations: string[];
}

type Line = LegRouteInfo & { towardsStation?: (string | undefined)[] };

function stationsAlong(lines: readonly Line[]): string[] {
  const start = lines[0]?.originStop.name;
  return start ? [...new Set([start, ...lines.flatMap(line => line.destinationStop.name || [])])] : [];
}

function segmentType(index: number, stationCount: number, lineCount: number): JourneyRouteSegment['type'] {
  if (index === 0 && lineCount === 1) return 'NON_SWITCH_STATION_START_JOURNEY';
  return index > 0 && index === stationCount - 2 ? 'DESTINATION_JOURNEY' : 'SWITCH_STATION_START_JOURNEY';
}

/**
 * Splits a metro ride at its changes. A merged leg needs the names: its lines name only the leg's ends.
 * No screen reads the parts, since each line has a row of its own.
 */
export function transformSortedRouteToJourneyRoutes(
  lines: readonly Line[],
  stationNames?: readonly string[],
  lastStopNames: readonly string[] = [],
  towardsNames: readonly string[] = [],
): JourneyRouteSegment[] {
  const [first] = lines;
  if (!first) return [];
  const stations = stationNames?.length ? stationNames : stationsAlong(lines);
  const allLastStops = stationNames ? [...lastStopNames] : stations.slice(-1);
  const towards = towardsNames.length > 0 ? towardsNames : (first.towardsStation ?? []);

  return stations.flatMap((from, index) => {
    const to = stations[index + 1];
    if (!from || !to) return [];
    const own = lines.find(line => line.originStop.name === from && line.destinationStop.name === to);
    return {
      type: segmentType(index, stations.length, lines.length),
      sourceStation: from,
      destinationStation: to,
      platformNumber: (stationNames ? first : (own ?? first)).platformNumber,
      isChangeStation: index > 0,
      lineColor: lines.map(line => line.lineColor),
      lastStop: allLastStops.at(-1),
      allLastStops,
      allTowardsStations: towards.filter(name => name !== undefined),
    };
  });
}
