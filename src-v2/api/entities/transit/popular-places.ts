/*
 * Decodes the popular and recent places offered to a rider, with the routes that may come with
 * them. The data nests: a place holds routes, a route holds legs, and a leg holds the rides made
 * in single vehicles. Legs and rides share the same optional boarding and alighting fields, which
 * are spread into both decoders.
 */
import type { Value } from '../../codec/decoder';
import { each, list } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { int, number, text, texts } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeDistance } from '../money/money';
import { decodeLatLngV2 } from '../places/places';
import { decodeMultiModalLegGate } from './journeys';

/**
 * The line stays in its encoded form; whoever draws it has to decode it first.
 */
const decodePolyline = record({ encodedPolyline: text });
export type Polyline = Value<typeof decodePolyline>;

/**
 * Coordinates sit one level down, as in `startLocation.latLng`, unlike the flat `lat` and `lon` of
 * a place.
 */
const decodeLocationV2 = record({ latLng: decodeLatLngV2 });
export type LocationV2 = Value<typeof decodeLocationV2>;

const decodeMultiModalAgency = record({ gtfsId: optional(text), name: text });
export type MultiModalAgency = Value<typeof decodeMultiModalAgency>;

const decodeMultiModalStopDetails = record({
  gtfsId: optional(text),
  name: optional(text),
  platformCode: optional(text),
  stopCode: optional(text),
});
export type MultiModalStopDetails = Value<typeof decodeMultiModalStopDetails>;

/**
 * Spread into both the leg and the ride, so a field added here appears in both. All are optional:
 * times and stops may be absent, while the start and end locations are required.
 */
const boarding = {
  fromArrivalTime: optional(text),
  fromDepartureTime: optional(text),
  fromStopDetails: optional(decodeMultiModalStopDetails),
};

const alighting = {
  toArrivalTime: optional(text),
  toDepartureTime: optional(text),
  toStopDetails: optional(decodeMultiModalStopDetails),
};

/** One ride in one vehicle. */
const decodeMultiModalRouteDetails = record({
  alternateShortNames: texts,
  color: optional(text),
  endLocation: decodeLocationV2,
  ...boarding,
  gtfsId: optional(text),
  longName: optional(text),
  shortName: optional(text),
  startLocation: decodeLocationV2,
  subLegOrder: int,
  ...alighting,
});
export type MultiModalRouteDetails = Value<typeof decodeMultiModalRouteDetails>;

/**
 * A leg has one `mode` but a list of rides, so a change within the mode stays inside the leg, with
 * `subLegOrder` telling the rides apart.
 */
const decodeMultiModalLeg = record({
  agency: optional(decodeMultiModalAgency),
  distance: decodeDistance,
  duration: int,
  endLocation: decodeLocationV2,
  entrance: optional(decodeMultiModalLegGate),
  exit: optional(decodeMultiModalLegGate),
  ...boarding,
  mode: apiEnums.GeneralVehicleType.decodeGeneralVehicleType,
  polyline: decodePolyline,
  routeDetails: list(decodeMultiModalRouteDetails),
  serviceTypes: texts,
  startLocation: decodeLocationV2,
  ...alighting,
});
export type MultiModalLeg = Value<typeof decodeMultiModalLeg>;

/**
 * `distance` and `duration` are read from the answer, not added up from the legs, and the two are
 * not compared.
 */
const decodeMultiModalRoute = record({
  distance: decodeDistance,
  duration: int,
  endTime: optional(text),
  legs: list(decodeMultiModalLeg),
  relevanceScore: optional(number),
  startTime: optional(text),
});
export type MultiModalRoute = Value<typeof decodeMultiModalRoute>;

/** A place that riders travel to, perhaps with ways to get there. */
const decodeMultiModalLocation = record({
  address: text,
  fare: optional(number),
  fromStationCode: optional(text),
  lat: number,
  lon: number,
  mode: optional(apiEnums.EntityType.decodeEntityType),
  multimodalRoutes: optional(each(decodeMultiModalRoute)),
  name: text,
  rating: optional(number),
  recentLocationId: optional(text),
  routeCode: optional(text),
  toStationCode: optional(text),
  type_: optional(text),
});
/**
 * `multimodalRoutes` may be absent or empty, and a reader has to handle both as a place without
 * routes.
 */
export type MultiModalLocation = Value<typeof decodeMultiModalLocation>;

/**
 * The two lists are decoded independently, so a place that is both popular and recent can appear
 * in each.
 */
export const decodePlacesResponse = record({
  popularLocations: each(decodeMultiModalLocation),
  recentLocations: each(decodeMultiModalLocation),
});
export type PlacesResponse = Value<typeof decodePlacesResponse>;
