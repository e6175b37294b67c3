/*
 * Scores routes and stations against typed text and returns the best twenty at most. The lists are
 * narrowed by vehicle type, then a collector runs rounds from strict to lenient: start, contained,
 * alike. The rounds share one map, so whichever kind is searched first can use up the places of
 * the other. A single character skips the rounds and finds just the routes with exactly that
 * number.
 */
import type { TransportRoute, TransportStation } from '@/api/entities/transit/public-transport-data';
import { isOnRails } from '../../modes/modes';
import { isOfVehicleType } from '../nearby-stations';
import { routeResult, type SearchResultItem, stationResult } from './result-items';
import { calculateSimilarityRatio, fuzzyMatch, isBusRouteLikeQuery, isSubset } from './text-match';

const RESULT_LIMIT = 20;

export type SearchKind = 'both' | 'routes' | 'stops';

const numberOf = (route: TransportRoute) => route.shortName.toLowerCase();

/** For "21": 21 itself, then 21G, then 210, then longer numbers; among equals the busier route. */
function routeOrder(query: string) {
  // For "21", 21G leaves "g" and counts, 210 leaves "0" and doesn't; both are three long, so this
  // puts 21G first. The slice presumes that the number starts with the query.
  const addsLetter = (route: TransportRoute) => Number(/^[a-z]$/.test(numberOf(route).slice(query.length)));
  return (a: TransportRoute, b: TransportRoute) =>
    a.shortName.length - b.shortName.length ||
    addsLetter(b) - addsLetter(a) ||
    (b.dailyTripCount ?? 0) - (a.dailyTripCount ?? 0) ||
    (b.stopCount ?? 0) - (a.stopCount ?? 0);
}

function startScore(name: string, query: string) {
  if (name === query) return 1;
  return name.startsWith(query) ? 0.9 : 0;
}

const containsScore = (name: string, query: string) => (query.length > 2 && name.includes(query) ? 0.8 : 0);

/**
 * `whenAlike` runs only when the subset test fails but the fuzzy match holds. Callers multiply by
 * 0.7, so a subset gives 0.7 and the default 0.35, both below the 0.8 for contained text.
 */
function signal(text: string | undefined, query: string, whenAlike = () => 0.5) {
  if (!text) return 0;
  if (isSubset(text, query)) return 1;
  return fuzzyMatch(text, query) ? whenAlike() : 0;
}

/** Gathers results round by round, each subject once, until there are enough. */
function collector(query: string, activeRouteIds: ReadonlySet<string> | undefined) {
  const found = new Map<string, SearchResultItem>();

  function addRoutes(routes: readonly TransportRoute[], scoreOf: (route: TransportRoute) => number) {
    for (const route of routes) {
      if (found.size >= RESULT_LIMIT) return;
      const key = `route|${route.code}`;
      // A subject found in an earlier round keeps that round's score.
      const score = found.has(key) ? 0 : scoreOf(route);
      if (score > 0) found.set(key, routeResult(route, score, activeRouteIds));
    }
  }

  function addStations(
    stations: readonly TransportStation[],
    scoreOf: (station: TransportStation) => number,
    limit = RESULT_LIMIT,
  ) {
    for (const station of stations) {
      if (found.size >= limit) return;
      // Stops of one name and vehicle type share a key, so just the first that scores is listed.
      const key = `station|${station.vehicleType}|${station.name}`;
      const score = found.has(key) ? 0 : scoreOf(station);
      if (score > 0) found.set(key, stationResult(station, score));
    }
  }

  return {
    searchRoutes(routes: readonly TransportRoute[]) {
      // `filter` makes a new list, so sorting leaves the caller's routes in their order.
      const starting = routes.filter(route => numberOf(route).startsWith(query)).sort(routeOrder(query));
      addRoutes(starting, route => startScore(numberOf(route), query));
      addRoutes(routes, route => containsScore(numberOf(route), query));
      addRoutes(routes, ({ shortName, longName, color }) => {
        const byNumber = signal(shortName, query, () => calculateSimilarityRatio(shortName, query));
        // Of "A To B" this takes "B"; a name without " To " gives undefined, which scores 0.
        return 0.7 * Math.max(byNumber, signal(longName.split(' To ')[1], query), signal(color, query));
      });
    },
    searchStations(stations: readonly TransportStation[]) {
      if (found.size >= RESULT_LIMIT) return;
      // No limit here: an exact name may come after twenty others that merely start alike, and
      // `best` can rank it only if it was gathered.
      addStations(stations, ({ name }) => startScore(name.toLowerCase(), query), Number.POSITIVE_INFINITY);
      if (query.length <= 2) return;
      addStations(stations, ({ name }) => containsScore(name.toLowerCase(), query));
      addStations(
        stations,
        ({ name, address }) => 0.7 * Math.max(signal(name, query), signal(address, query)),
      );
    },
    // Equal scores keep the order of gathering, as the sort is stable, so the route order from
    // `routeOrder` survives.
    best: () => [...found.values()].sort((a, b) => (b.score ?? 0) - (a.score ?? 0)).slice(0, RESULT_LIMIT),
  };
}

/**
 * Suggestions from any lists of routes and stations, such as the stops of one
 * route, for which no index exists.
 */
export function fuzzySearchTransport(
  text: string,
  vehicleType: string | undefined,
  kind: SearchKind = 'both',
  routes: readonly TransportRoute[] = [],
  stations: readonly TransportStation[] = [],
  activeRouteIds?: ReadonlySet<string>,
): SearchResultItem[] {
  const query = text.trim().toLowerCase();
  if (!query) return [];
  const routesOfType = kind === 'stops' ? [] : routes.filter(route => isOfVehicleType(route, vehicleType));
  if (query.length === 1) {
    const exact = routesOfType.filter(route => numberOf(route) === query).sort(routeOrder(query));
    return exact.slice(0, RESULT_LIMIT).map(route => routeResult(route, 1, activeRouteIds));
  }

  const routePool = vehicleType ? routesOfType : routesOfType.filter(route => !isOnRails(route));
  const stationPool = kind === 'routes' ? [] : stations.filter(stop => isOfVehicleType(stop, vehicleType));
  const results = collector(query, activeRouteIds);
  const areRoutesFirst = isBusRouteLikeQuery(query);
  if (areRoutesFirst) results.searchRoutes(routePool);
  results.searchStations(stationPool);
  if (!areRoutesFirst) results.searchRoutes(routePool);
  return results.best();
}
