import type { LegInfo } from '@/api/entities/transit/journeys';
import type { FRFSRouteAPI } from '@/api/entities/transit/transit-routes';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { LatLong } from '@/app/session/places';
import { dispatch, store } from '@/app/store/store';
import { networkApi, type RouteRequest } from '../endpoints/network-endpoints';
import { legEnds, legLines } from '../legs/leg-ends';
import { modeOfTravel } from '../modes/modes';
import {
  accessCacheEntry,
  createFrfsRouteCacheKey,
  selectCachedRouteData,
  setCacheEntry,
} from './route-cache-slice';

type FetchRoute = (request: RouteRequest) => Promise<{ data?: FRFSRouteAPI; error?: unknown }>;

const askBackend: FetchRoute = request =>
  dispatch(networkApi.endpoints.frfsRouteRouteCodeGet.initiate(request, { track: false }));

/** A route from the cache, else from the backend. A failure isn't cached, so the next call asks again. */
export async function getFrfsRouteWithCache(
  request: RouteRequest,
  fetchRoute = askBackend,
): ReturnType<FetchRoute> {
  const key = createFrfsRouteCacheKey(request);
  const cached = selectCachedRouteData(store.getState(), key);
  if (cached) {
    dispatch(accessCacheEntry(key));
    return { data: cached };
  }
  const result = await fetchRoute(request);
  if (result.data) dispatch(setCacheEntry({ key, data: result.data }));
  return result;
}

export interface RouteView {
  /** The line of the whole route. */
  wayPoints: LatLong[];
  /** From boarding to alighting, both included. */
  stops: FRFSStationAPI[];
  /** Where the vehicle is heading. */
  lastStop?: FRFSStationAPI;
  allRouteStops: FRFSStationAPI[];
}

interface Ride {
  fromCode?: string;
  toCode?: string;
  routeCode?: string;
}

function viewOf({ stops = [], waypoints = [] }: FRFSRouteAPI, { fromCode, toCode }: Ride): RouteView {
  const indexOf = (code?: string) =>
    code ? stops.findIndex(stop => stop.code === code || stop.parentStopCode === code) : -1;
  const [from, to] = [indexOf(fromCode), indexOf(toCode)];
  const whole = { wayPoints: waypoints, allRouteStops: stops };
  if (from < 0 || to < 0) return { ...whole, stops: [], lastStop: stops.at(-1) };
  return from <= to
    ? { ...whole, stops: stops.slice(from, to + 1), lastStop: stops.at(-1) }
    : { ...whole, stops: stops.slice(to, from + 1).reverse(), lastStop: stops[0] };
}

/** The route of a bus leg, or of the named line of a metro or suburban leg. Nothing when it can't be had. */
export async function getFrfsRoute(
  leg: LegInfo,
  city: string,
  line: Ride = {},
): Promise<RouteView | undefined> {
  const info = leg.legExtraInfo;
  const { origin, destination } = legEnds(leg);
  const {
    fromCode = origin?.stop?.code,
    toCode = destination?.stop?.code,
    routeCode = info.tag === 'Bus' ? info.contents.routeCode : legLines(leg)?.[0]?.routeCode,
  } = line;
  const vehicleType = modeOfTravel(info.tag)?.vehicleType;
  if (!routeCode || !vehicleType) return undefined;
  const { data } = await getFrfsRouteWithCache({ routeCode, city, vehicleType, platformType: 'MULTIMODAL' });
  return data && viewOf(data, { fromCode, toCode });
}
