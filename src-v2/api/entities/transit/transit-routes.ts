import type { Value } from '../../codec/decoder';
import { each, goodOnes } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { int, ints, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeLatLong } from '../places/places';
import { decodeFRFSStationAPI } from './transit-stops';

/** A route with its stops in their order, and its line on the map. */
export const decodeFRFSRouteAPI = record({
  code: text,
  endPoint: decodeLatLong,
  longName: text,
  shortName: text,
  startPoint: decodeLatLong,
  stops: optional(each(decodeFRFSStationAPI)),
  totalStops: optional(int),
  waypoints: optional(each(decodeLatLong)),
});
export type FRFSRouteAPI = Value<typeof decodeFRFSRouteAPI>;

/** `lastScheduleTime` is the local time of today's last departure, such as "23:10". */
const decodeActiveRoute = record({ routeId: text, lastScheduleTime: text });
export type ActiveRoute = Value<typeof decodeActiveRoute>;

const goodActiveRoutes = goodOnes(decodeActiveRoute);
export const decodeActiveRoutes = (json: unknown): ActiveRoute[] => goodActiveRoutes.read(json) ?? [];

/** A bus route between two stops. `routeTimings` are its next buses, in seconds since midnight. */
const decodeAvailableRoute = record({
  quoteId: optional(text),
  routeCode: text,
  routeLongName: text,
  routeShortName: text,
  routeTimings: ints,
  serviceTierName: optional(text),
  source: apiEnums.SourceType.decodeSourceType,
  serviceTierType: optional(apiEnums.FRFSServiceTierType.decodeFRFSServiceTierType),
});
export type AvailableRoute = Value<typeof decodeAvailableRoute>;

export const decodeRouteAvailabilityResp = record({ availableRoutes: each(decodeAvailableRoute) });
export type RouteAvailabilityResp = Value<typeof decodeRouteAvailabilityResp>;
