/*
 * Decodes the fares that a search for public transport finds, and the passenger categories priced
 * within a quote. A search result holds quotes, and a quote holds stations, categories and up to
 * three descriptions of its route, whose decoders partly come from the neighbouring transit
 * modules. Those modules must not import this one at load time, or a decoder could be read before
 * it exists.
 */
import type { Value } from '../../codec/decoder';
import { answerList, each } from '../../codec/lists';
import { optional, record, reworded } from '../../codec/record';
import { int, number, text, texts } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodePriceAPIEntity } from '../money/money';
import { decodeLatLong } from '../places/places';
import { decodeCategoryInfoResponse } from './transit-bookings';
import { decodeRouteDetail } from './transit-options';
import { decodeFRFSStationAPI } from './transit-stops';

/**
 * A tier that the app doesn't list decodes to `UNKNOWN` instead of failing, so a new tier on the
 * backend doesn't cost the rider the whole quote. Code that switches on the tier has to cover that
 * value.
 */
const { decodeFRFSServiceTierType } = apiEnums.FRFSServiceTierType;

/**
 * Gives a missing price an error that names its field: `price('offeredPrice')` reports
 * "offeredPrice is not found". The name is typed by hand, so it has to be kept equal to the key it
 * stands beside.
 */
const price = (name: string) => reworded(decodePriceAPIEntity, { missing: `${name} is not found` });
/**
 * Does the same for a position, so a route without its start reports "startPoint is not found".
 */
const point = (name: string) => reworded(decodeLatLong, { missing: `${name} is not found` });

/** One ride without a change within a quote's route. */
const decodeFRFSRouteDetailsAPI = record({
  color: optional(text),
  endStationCode: text,
  routeCode: optional(text),
  serviceTier: optional(decodeFRFSServiceTierType),
  startStationCode: text,
});
/**
 * The two station codes are required; colour, route code and tier may each be missing, so a caller
 * needs a fallback for them.
 */
export type FRFSRouteDetailsAPI = Value<typeof decodeFRFSRouteDetailsAPI>;

const decodeFRFSVehicleServiceTierAPI = record({
  _type: decodeFRFSServiceTierType,
  description: text,
  longName: text,
  providerCode: text,
  shortName: text,
});
export type FRFSVehicleServiceTierAPI = Value<typeof decodeFRFSVehicleServiceTierAPI>;

/**
 * `sequenceNum` is optional, so sorting by it has to cope with routes that have none.
 */
const decodeFRFSRouteStationsAPI = record({
  code: text,
  color: optional(text),
  endPoint: point('endPoint'),
  longName: text,
  priceWithCurrency: price('priceWithCurrency'),
  sequenceNum: optional(int),
  shortName: text,
  startPoint: point('startPoint'),
  stations: each(decodeFRFSStationAPI),
  travelTime: optional(int),
  vehicleServiceTier: optional(decodeFRFSVehicleServiceTierAPI),
});
export type FRFSRouteStationsAPI = Value<typeof decodeFRFSRouteStationsAPI>;

/**
 * A fare between two stops. Its route comes as `frfsRouteDetails`, as `routeDetails`,
 * or only within `routeGroupKey`.
 */
const decodeFRFSQuoteAPIRes = record({
  categories: optional(each(decodeCategoryInfoResponse)),
  /** In metres. */
  distance: optional(number),
  frfsRouteDetails: optional(each(decodeFRFSRouteDetailsAPI)),
  price: number,
  priceWithCurrency: price('priceWithCurrency'),
  providerRouteId: optional(text),
  quoteId: text,
  routeCode: optional(text),
  routeDetails: optional(each(decodeRouteDetail)),
  routeGroupKey: optional(text),
  routeStations: optional(each(decodeFRFSRouteStationsAPI)),
  serviceTierName: optional(text),
  serviceTierType: optional(decodeFRFSServiceTierType),
  stations: each(decodeFRFSStationAPI),
  ticketTypeCode: optional(text),
});
/**
 * Required are the quote's id, its stations and its price in both forms. The other fields may be
 * missing, including each of the route descriptions, so read those with a fallback from one to the
 * next.
 */
export type FRFSQuoteAPIRes = Value<typeof decodeFRFSQuoteAPIRes>;
/**
 * The label is the type's name with just its first letter lowered, hence the odd `fRFS`.
 */
export const decodeFRFSQuoteAPIResArray = answerList('fRFSQuoteAPIRes', decodeFRFSQuoteAPIRes);

export const decodeFRFSSearchAPIRes = record({
  /** Lets the railway's SDK authorise a train ticket. It is never logged or stored. */
  crisSdkToken: optional(text),
  quotes: each(decodeFRFSQuoteAPIRes),
  searchId: text,
});
export type FRFSSearchAPIRes = Value<typeof decodeFRFSSearchAPIRes>;

const decodeFRFSTicketCategoryMetadataAPIEntity = record({
  category: apiEnums.FRFSQuoteCategoryType.decodeFRFSQuoteCategoryType,
  description: text,
  title: text,
  tnc: text,
});
export type FRFSTicketCategoryMetadataAPIEntity = Value<typeof decodeFRFSTicketCategoryMetadataAPIEntity>;

/**
 * `price` and `offeredPrice` are required and report their own names when missing. `finalPrice`
 * may be absent without an error, so it uses the plain price decoder, and callers need another
 * price to fall back on.
 */
export const decodeFRFSQuoteCategoryAPIEntity = record({
  bppItemId: text,
  categoryMetadata: optional(decodeFRFSTicketCategoryMetadataAPIEntity),
  finalPrice: optional(decodePriceAPIEntity),
  offeredPrice: price('offeredPrice'),
  price: price('price'),
  seatIds: optional(texts),
  seatLabels: optional(texts),
  selectedQuantity: int,
});
export type FRFSQuoteCategoryAPIEntity = Value<typeof decodeFRFSQuoteCategoryAPIEntity>;
