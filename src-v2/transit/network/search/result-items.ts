import type { TransportRoute, TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LocationObject } from '@/app/session/places';

/** One result of a search: a station, a bus route, or a place ("open"). */
export interface SearchResultItem {
  searchType: 'station' | 'route' | 'open';
  title: string;
  subtitle: string;
  placeId?: string;
  routeCode?: string;
  stopCode?: string;
  /** How far away a place is, or how long it takes to get there. */
  duration: string;
  /** The travel modes by which a place is reached. */
  transitModes?: string[];
  location?: LocationObject;
  /** Whether a route still runs today; absent while that isn't known. */
  hasActiveSchedule?: boolean;
  vehicleType?: string;
  serviceType?: string;
  score?: number;
}

export function stationResult(station: TransportStation, score?: number): SearchResultItem {
  const { code, name: title, address: subtitle = '', lat, lon, vehicleType } = station;
  return {
    searchType: 'station',
    title,
    subtitle,
    placeId: code,
    stopCode: code,
    duration: '',
    transitModes: [],
    location: { lat, lng: lon, title, subtitle, formattedAddress: subtitle, tag: 'AUTOCOMPLETE' },
    vehicleType,
    score,
  };
}

export const routeResult = (
  route: TransportRoute,
  score?: number,
  activeRouteIds?: ReadonlySet<string>,
): SearchResultItem => ({
  searchType: 'route',
  title: route.shortName || route.code,
  subtitle: route.longName,
  routeCode: route.code,
  duration: '',
  transitModes: [],
  hasActiveSchedule: activeRouteIds?.has(route.code),
  vehicleType: route.vehicleType,
  serviceType: route.serviceType,
  score,
});

export const mapLocationToSearchResultItem = (place: LocationObject): SearchResultItem => ({
  searchType: 'open',
  title: place.title ?? '',
  subtitle: place.formattedAddress || place.subtitle || '',
  placeId: place.placeId || undefined,
  duration: place.distanceFromCurrentLocation ?? '',
  location: place,
});
