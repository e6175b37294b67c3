import type { PublicTransportData, TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LatLong, LocationObject } from '@/app/session/places';
import type { SearchFilters } from '../../network/search/search-filters';
import { searchTransitWithTrieIndex } from '../../network/search/transit-search';
import { stopToLocation } from '../../search/stop-locations';
import type { DerivedShuttleStops } from '../stops/shuttle-stops';
import { shuttlePlaceKey, withoutDoubles } from './shuttle-recents';

const LISTED = 12;
const SHOWN_PREDICTIONS = 5;
const BUS_STOPS: SearchFilters = new Set(['Bus Stops']);

/** The stops at which the shuttle lines call, as far as the city's data names them; else all. */
export function suggestedStops(data: PublicTransportData | undefined, { stops }: DerivedShuttleStops) {
  const lines = new Set(data?.routes.flatMap(route => (route.serviceType === 'SHUTTLE' ? route.code : [])));
  const codes = new Set(
    data?.routeStopMappings.flatMap(call => (lines.has(call.routeCode) ? call.stopCode : [])),
  );
  const names = new Set(data?.stations.flatMap(({ code, name }) => (codes.has(code) ? name : [])));
  return names.size > 0 ? stops.filter(({ name }) => names.has(name)) : stops;
}

/** The bus stops that a typed text could mean, best first. */
export function searchShuttleStops(
  data: PublicTransportData | undefined,
  searchText: string,
  byCode: ReadonlyMap<string, TransportStation>,
  origin?: LatLong,
): LocationObject[] {
  if (!data || !searchText.trim()) return [];
  return searchTransitWithTrieIndex({ data, searchText, filters: BUS_STOPS, origin }).flatMap(
    ({ stopCode }) => {
      const stop = byCode.get(stopCode ?? '');
      return stop ? stopToLocation(stop) : [];
    },
  );
}

interface Listed {
  /** The results for the typed text. Undefined while the rider doesn't type. */
  typed?: { stops: readonly LocationObject[]; predictions: readonly LocationObject[] };
  recents: readonly LocationObject[];
  /** For the start, nearest first. */
  nearest: readonly LocationObject[];
  /** Offered while there is nothing else. */
  suggested: readonly LocationObject[];
  isSource: boolean;
  /** The other end of the ride. */
  excluded?: LocationObject;
}

/** The places to choose from. */
export function placesToList({ typed, recents, nearest, suggested, isSource, excluded }: Listed) {
  const found = () => {
    if (!typed) return isSource ? [...nearest, ...recents] : recents;
    const places = typed.predictions
      .slice(0, SHOWN_PREDICTIONS)
      // Leaves out the recent and favourite places of rides by car.
      .filter(({ tag }) => tag !== 'PRIORITIZE_RECENT' && tag !== 'PRIORITIZE_FAVOURITE');
    return [...typed.stops.slice(0, LISTED), ...places];
  };
  const excludedKey = excluded && shuttlePlaceKey(excluded);
  const isOffered = (place: LocationObject) => shuttlePlaceKey(place) !== excludedKey;
  const list = withoutDoubles(found()).filter(isOffered);
  return typed || list.length > 0 ? list : suggested.filter(isOffered).slice(0, LISTED);
}
