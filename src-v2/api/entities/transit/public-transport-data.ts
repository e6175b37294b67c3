import type { Value } from '../../codec/decoder';
import { goodOnes } from '../../codec/lists';
import { optional, record, withDefault } from '../../codec/record';
import { anyJson, boolean, int, number, text, texts } from '../../codec/scalars';

/** Stations of one direction, in the order in which they are offered as destinations. */
const decodeSuggestedStations = record({
  index: int,
  stationsList: texts,
  toggableIndex: int,
  towardsStation: text,
});
export type SuggestedStations = Value<typeof decodeSuggestedStations>;

/** A station, platform or stop. `locationType` "1" marks a station that groups platforms. */
const decodeTransportStation = record({
  address: optional(text),
  code: text,
  gatesInfo: optional(anyJson),
  geoJson: optional(anyJson),
  lat: number,
  locationType: optional(text),
  lon: number,
  name: text,
  parentStopCode: optional(text),
  platform: optional(text),
  suggestedDestination: optional(goodOnes(decodeSuggestedStations)),
  vehicleType: text,
});
export type TransportStation = Value<typeof decodeTransportStation>;

/** `longName` reads "Origin To Destination"; `tripId` comes with the routes of a single vehicle only. */
const decodeTransportRoute = record({
  code: text,
  color: optional(text),
  dailyTripCount: optional(number),
  longName: withDefault(text, ''),
  reverseRoute: optional(text),
  serviceType: optional(text),
  shortName: text,
  stopCount: optional(number),
  tripId: optional(text),
  vehicleType: text,
});
export type TransportRoute = Value<typeof decodeTransportRoute>;

const decodeRouteStopMapping = record({ routeCode: text, sequenceNum: number, stopCode: text });
export type RouteStopMapping = Value<typeof decodeRouteStopMapping>;

/**
 * The transit network of a city, or what of it concerns one vehicle. One bad stop
 * must not cost the whole network.
 */
export const decodePublicTransportData = record({
  eligiblePassIds: optional(texts),
  isHistoric: optional(boolean),
  publicTransportConfigVersion: withDefault(text, ''),
  routeStopMappings: withDefault(goodOnes(decodeRouteStopMapping), []),
  routes: withDefault(goodOnes(decodeTransportRoute), []),
  scheduleBasedActiveTrip: optional(boolean),
  stations: withDefault(goodOnes(decodeTransportStation), []),
});
export type PublicTransportData = Value<typeof decodePublicTransportData>;
