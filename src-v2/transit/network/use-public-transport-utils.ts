/*
 * Gives a screen one object with the city's snapshot, lookups in it, stops near the rider and a
 * text search. The snapshot comes from the shared data hook, while the rider's position is state
 * of each screen and has to be set through the update method before nearby stops can be found.
 * Until the snapshot is there, the nearby and search methods return empty lists.
 */
import { useState } from 'react';
import type { TransportRoute, TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LatLong } from '@/app/session/places';
import { findNearbyStations } from './nearby-stations';
import { lookupsIn } from './network-lookups';
import { fuzzySearchTransport, type SearchKind } from './search/fuzzy-search';
import { usePublicTransportData } from './use-public-transport-data';

/**
 * Used when the screen sets no distance, or sets 0.
 */
const WALKABLE_METRES = 1000;

/**
 * Ways to narrow a search; each may be left out.
 */
interface Suggesting {
  /** Searched in place of the city's, unless they are empty. */
  routes?: readonly TransportRoute[];
  stations?: readonly TransportStation[];
  vehicleType?: string;
  kind?: SearchKind;
  activeRouteIds?: ReadonlySet<string>;
}

/** The city's network for a screen: it loads the snapshot, follows it, and answers questions about it. */
export function usePublicTransportUtils({ maxStopDistance }: { maxStopDistance?: number } = {}) {
  const { data } = usePublicTransportData();
  const [userLocation, setUserLocation] = useState<LatLong>();

  return {
    ...lookupsIn(data),
    transportData: data && {
      routes: data.routes,
      stations: data.stations,
      routeStops: data.routeStopMappings,
    },
    isLoading: !data,
    userLocation,
    updateUserLocation(lat: number, lon: number) {
      // A 0 in either coordinate is ignored. For an unchanged position the same object is
      // returned, so React sees no new state and the screen doesn't render again for it.
      if (lat && lon) setUserLocation(last => (last?.lat === lat && last.lon === lon ? last : { lat, lon }));
    },
    getNearbyStations(vehicleType?: string, limit?: number) {
      if (!data || !userLocation) return [];
      const radius = maxStopDistance || WALKABLE_METRES;
      return findNearbyStations(
        userLocation.lat,
        userLocation.lon,
        data.stations,
        radius,
        vehicleType,
        limit,
      );
    },
    searchTransport(text: string, { routes, stations, vehicleType, kind, activeRouteIds }: Suggesting = {}) {
      if (!data) return [];
      // An empty list counts as not given, so the search falls back to all of the city's routes,
      // and likewise for stations.
      const routePool = routes?.length ? routes : data.routes;
      const stationPool = stations?.length ? stations : data.stations;
      return fuzzySearchTransport(text, vehicleType, kind, routePool, stationPool, activeRouteIds);
    },
  };
}
