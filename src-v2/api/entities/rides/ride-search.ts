import { type Decoder, decoder, isObject, type Value } from '../../codec/decoder';
import { each, goodOnes, list } from '../../codec/lists';
import { optional, record, withDefault } from '../../codec/record';
import { boolean, int, number, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeDistance } from '../money/money';
import { decodePaymentInstrument } from '../money/payments';
import { decodeLatLong, decodeLocationAPIEntity } from '../places/places';
import { decodeJourneyData } from '../transit/transit-options';
import { decodeEstimateAPIEntity } from './estimates';
import { decodeOfferRes } from './quotes';

/** Traffic between two of the route's points, given by their places in `points`. */
const decodeRouteTrafficSegment = record({
  endIndex: int,
  speed: apiEnums.TrafficSpeed.decodeTrafficSpeed,
  startIndex: int,
});
export type RouteTrafficSegment = Value<typeof decodeRouteTrafficSegment>;

export const decodeRouteInfo = record({
  boundingBox: optional(text),
  distance: optional(int),
  distanceWithUnit: optional(decodeDistance),
  duration: optional(int),
  points: each(decodeLatLong),
  routeToken: optional(text),
  snappedWaypoints: each(decodeLatLong),
  staticDuration: optional(int),
  trafficSegments: optional(goodOnes(decodeRouteTrafficSegment)),
});
export type RouteInfo = Value<typeof decodeRouteInfo>;

const decodePaymentMethodAPIEntity = record({
  collectedBy: apiEnums.PaymentCollector.decodePaymentCollector,
  id: text,
  paymentInstrument: decodePaymentInstrument,
  paymentType: apiEnums.PaymentType.decodePaymentType,
});
export type PaymentMethodAPIEntity = Value<typeof decodePaymentMethodAPIEntity>;

/** Where to walk to, or from, for a cheaper or shorter ride. Distances are in metres. */
const suggestedWalk = {
  kind: optional(text),
  rideDistanceSaved: optional(number),
  suggestedDrop: optional(decodeLatLong),
  suggestedPickup: optional(decodeLatLong),
  walkDistanceFromDrop: optional(number),
  walkDistanceToPickup: optional(number),
};

/** The estimates of a separate search, which the backend made for the suggested points. */
export const decodeSuggestedEstimatesAPIEntity = record({
  ...suggestedWalk,
  alternatives: optional(each(record(suggestedWalk))),
  estimates: each(decodeEstimateAPIEntity),
  isDefault: optional(boolean),
  routeInfo: optional(decodeRouteInfo),
  searchId: text,
});
export type SuggestedEstimatesAPIEntity = Value<typeof decodeSuggestedEstimatesAPIEntity>;

/** Refuses a value that is no object. `record` by itself would read it as an object without fields. */
const onlyObjects = <T>(decode: Decoder<T>) =>
  decoder({ ...decode, read: json => (isObject(json) ? decode.read(json) : undefined) });

const decodeAlternateSuggestions = record({
  allLoaded: optional(boolean),
  alternates: withDefault(goodOnes(decodeSuggestedEstimatesAPIEntity), []),
});

/** All that a ride search found. */
export const decodeGetQuotesRes = record({
  allJourneysLoaded: boolean,
  alternateSuggestions: optional(onlyObjects(decodeAlternateSuggestions)),
  estimates: each(decodeEstimateAPIEntity),
  fromLocation: decodeLocationAPIEntity,
  journey: optional(each(decodeJourneyData)),
  paymentMethods: each(decodePaymentMethodAPIEntity),
  quotes: each(decodeOfferRes),
  stops: list(decodeLocationAPIEntity),
  suggestedEstimates: optional(decodeSuggestedEstimatesAPIEntity),
  toLocation: optional(decodeLocationAPIEntity),
});
export type GetQuotesRes = Value<typeof decodeGetQuotesRes>;

/** A ride search that has begun, perhaps with its first results. */
export const decodeSearchResp = record({
  hasAlternates: optional(boolean),
  results: optional(decodeGetQuotesRes),
  routeInfo: optional(decodeRouteInfo),
  searchExpiry: text,
  searchId: text,
});
export type SearchResp = Value<typeof decodeSearchResp>;
