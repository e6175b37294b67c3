/*
 * Decodes the ways to travel that a search offers, in three separate shapes: metro offers, public
 * transport quotes, and journeys that combine several modes. The first two each have a station
 * type of their own, and the shapes differ, so they can't stand in for each other. A journey holds
 * legs, and a leg holds the routes that serve it. The route decoder is also used for the quotes in
 * the ticket module, so a change there reaches both.
 */
import type { Value } from '../../codec/decoder';
import { list } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text, texts } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeDistance } from '../money/money';
import { decodeLatLong } from '../places/places';

const { decodeMultimodalTravelMode } = apiEnums.MultimodalTravelMode;

/**
 * The position is nested in `point` and the code may be missing, while `PublicTransportStation`
 * has `lat` and `lon` on itself and requires a code.
 */
const decodeMetroStation = record({ name: text, point: decodeLatLong, stationCode: optional(text) });
export type MetroStation = Value<typeof decodeMetroStation>;

const decodeScheduleElement = record({ arrivalTime: text, departureTime: text });
export type ScheduleElement = Value<typeof decodeScheduleElement>;

/**
 * One ride carries a single price and a list of times, so the price holds for each entry of
 * `schedule`. The price is a whole number without a currency.
 */
const decodeMetroRide = record({
  arrivalStation: decodeMetroStation,
  departureStation: decodeMetroStation,
  price: int,
  schedule: list(decodeScheduleElement),
});
export type MetroRide = Value<typeof decodeMetroRide>;

export const decodeMetroOffer = record({
  createdAt: text,
  description: text,
  rideSearchId: text,
  rides: list(decodeMetroRide),
});
export type MetroOffer = Value<typeof decodeMetroOffer>;

const decodePublicTransportStation = record({
  lat: number,
  lon: number,
  name: text,
  stationCode: text,
});
export type PublicTransportStation = Value<typeof decodePublicTransportStation>;

/**
 * Holds one departure and one arrival, unlike a metro ride with its schedule, so another departure
 * comes as another quote.
 */
export const decodePublicTransportQuote = record({
  arrivalStation: decodePublicTransportStation,
  arrivalTime: text,
  createdAt: text,
  departureStation: decodePublicTransportStation,
  departureTime: text,
  description: text,
  fare: int,
  id: text,
});
export type PublicTransportQuote = Value<typeof decodePublicTransportQuote>;

/** One route that serves a leg. */
export const decodeRouteDetail = record({
  alternateShortNames: texts,
  color: optional(text),
  colorCode: optional(text),
  fromStationCode: optional(text),
  fromStationLatLong: decodeLatLong,
  fromStationPlatformCode: optional(text),
  routeCode: optional(text),
  toStationCode: optional(text),
  toStationLatLong: decodeLatLong,
  toStationPlatformCode: optional(text),
});
/**
 * The positions of both ends are required, but their station codes are not. A route can thus be
 * drawn on a map even when its stops can't be looked up by code.
 */
export type RouteDetail = Value<typeof decodeRouteDetail>;

/** Durations are in seconds, here and in `JourneyData`. */
const decodeJourneyLeg = record({
  color: optional(text),
  colorCode: optional(text),
  distance: optional(decodeDistance),
  duration: optional(int),
  estimatedMaxFare: optional(number),
  estimatedMinFare: optional(number),
  fromLatLong: decodeLatLong,
  fromStationCode: optional(text),
  journeyLegId: text,
  journeyLegOrder: int,
  journeyMode: decodeMultimodalTravelMode,
  routeDetails: list(decodeRouteDetail),
  serviceTypes: optional(list(apiEnums.FRFSServiceTierType.decodeFRFSServiceTierType)),
  toLatLong: decodeLatLong,
  toStationCode: optional(text),
  validTill: optional(text),
});
/**
 * A `duration` of 600 is ten minutes. The fare estimates are optional on a leg but the totals are
 * required on the journey, so show the journey's totals instead of adding up legs, where a missing
 * estimate would make the sum too low.
 */
export type JourneyLeg = Value<typeof decodeJourneyLeg>;

/** One way to travel by several modes, as a search offers it. */
export const decodeJourneyData = record({
  distance: decodeDistance,
  duration: optional(int),
  endTime: optional(text),
  hasPreferredServiceTier: optional(boolean),
  hasPreferredTransitModes: optional(boolean),
  journeyId: text,
  journeyLegs: list(decodeJourneyLeg),
  modes: list(decodeMultimodalTravelMode),
  relevanceScore: number,
  startTime: optional(text),
  totalMaxFare: number,
  totalMinFare: number,
});
/**
 * `modes` is decoded on its own and not worked out from the legs, so code that changes
 * `journeyLegs` has to keep it in step.
 */
export type JourneyData = Value<typeof decodeJourneyData>;
