import type { Location } from '@/api/entities/places/places';
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { LatLong } from '@/app/session/places';

export type AnyLeg = Pick<LegInfo, 'legExtraInfo'> | null | undefined;

/**
 * A stop for public transport, a place for a walk or a taxi. The point is 0, 0 for a stop without a position.
 */
export interface LegEnd {
  stop?: FRFSStationAPI;
  place?: Location;
  point: LatLong;
}

const atStop = (stop: FRFSStationAPI | undefined): LegEnd | undefined =>
  stop && { stop, point: { lat: stop.lat ?? 0, lon: stop.lon ?? 0 } };

const atPlace = (place: Location): LegEnd => ({ place, point: { lat: place.lat, lon: place.lon } });

/** Where a leg begins and ends. A leg over several lines ends where the last one does. */
export function legEnds(leg: AnyLeg): { origin?: LegEnd; destination?: LegEnd } {
  const info = leg?.legExtraInfo;
  switch (info?.tag) {
    case 'Taxi':
    case 'Walk':
      return { origin: atPlace(info.contents.origin), destination: atPlace(info.contents.destination) };
    case 'Bus':
      return { origin: atStop(info.contents.originStop), destination: atStop(info.contents.destinationStop) };
    case 'Metro':
    case 'Subway': {
      const lines = info.contents.routeInfo;
      return { origin: atStop(lines[0]?.originStop), destination: atStop(lines.at(-1)?.destinationStop) };
    }
    default:
      return {};
  }
}

/** The lines that a metro or suburban leg rides; nothing for other legs. */
export function legLines(leg: AnyLeg) {
  const info = leg?.legExtraInfo;
  return info?.tag === 'Metro' || info?.tag === 'Subway' ? info.contents.routeInfo : undefined;
}
