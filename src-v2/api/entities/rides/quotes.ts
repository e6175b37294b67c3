/*
 * Decodes the offers that a ride search returns, from cab quotes to metro and public transport
 * options. An offer is first told apart by the key that holds it. A cab quote then goes through
 * one common record, whose `quoteDetails` picks a further decoder by `fareProductType`. Failures
 * travel the same way outwards: a bad required field fails its record and whatever requires that
 * record, while a bad optional part is only left out.
 */
import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text } from '../../codec/scalars';
import { union, unionByKey } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';
import { decodeCumulativeOfferResp } from '../money/combined-offers';
import { decodeDistance, decodePriceAPIEntity } from '../money/money';
import { decodeMetroOffer, decodePublicTransportQuote } from '../transit/transit-options';
import { decodeNightShiftInfoAPIEntity } from './estimates';
import { decodeTripCategory } from './trip-category';

/**
 * Serves three fare products: AMBULANCE, DELIVERY and DRIVER_OFFER. The distance and time to the
 * pickup may be missing, but an offer without a driver name, an expiry or the upgrade flag fails,
 * and the quote around it fails too.
 */
const decodeDriverOfferAPIEntity = record({
  distanceToPickup: optional(number),
  distanceToPickupWithUnit: optional(decodeDistance),
  driverName: text,
  durationToPickup: optional(int),
  isUpgradedToCab: boolean,
  rating: optional(number),
  tollCharges: optional(decodePriceAPIEntity),
  validTill: text,
});
export type DriverOfferAPIEntity = Value<typeof decodeDriverOfferAPIEntity>;

/**
 * The nearest driver's distance is required in both forms, as a bare number and with its unit.
 * Toll charges may be absent.
 */
const decodeOneWayQuoteAPIDetails = record({
  distanceToNearestDriver: number,
  distanceToNearestDriverWithUnit: decodeDistance,
  tollCharges: optional(decodePriceAPIEntity),
});
export type OneWayQuoteAPIDetails = Value<typeof decodeOneWayQuoteAPIDetails>;

/**
 * Most rates come twice, as a whole number and as a price with currency, and both forms are
 * required. `deadKmFare` has only the price form. Just the night shift and the tolls can be
 * missing without failing the quote.
 */
const decodeRentalDetailsAPIEntity = record({
  baseFare: int,
  baseFareWithCurrency: decodePriceAPIEntity,
  deadKmFare: decodePriceAPIEntity,
  includedDistancePerHrWithUnit: decodeDistance,
  includedKmPerHr: int,
  nightShiftInfo: optional(decodeNightShiftInfoAPIEntity),
  perExtraKmRate: int,
  perExtraKmRateWithCurrency: decodePriceAPIEntity,
  perExtraMinRate: int,
  perExtraMinRateWithCurrency: decodePriceAPIEntity,
  perHourCharge: int,
  perHourChargeWithCurrency: decodePriceAPIEntity,
  plannedPerKmRate: int,
  plannedPerKmRateWithCurrency: decodePriceAPIEntity,
  tollCharges: optional(decodePriceAPIEntity),
});
export type RentalDetailsAPIEntity = Value<typeof decodeRentalDetailsAPIEntity>;

/** Unlike a rental's, the amounts of an intercity trip come as prices only. */
const decodeInterCityDetailsAPIEntity = record({
  baseFare: decodePriceAPIEntity,
  deadKmFare: decodePriceAPIEntity,
  kmPerPlannedExtraHour: decodeDistance,
  nightShiftInfo: optional(decodeNightShiftInfoAPIEntity),
  perDayMaxAllowanceInMins: optional(int),
  perDayMaxHourAllowance: int,
  perExtraKmRate: decodePriceAPIEntity,
  perExtraMinRate: decodePriceAPIEntity,
  perHourCharge: decodePriceAPIEntity,
  plannedPerKmRateOneWay: decodePriceAPIEntity,
  plannedPerKmRateRoundTrip: decodePriceAPIEntity,
  quoteId: text,
  roundTrip: optional(boolean),
  tollCharges: optional(decodePriceAPIEntity),
});
export type InterCityDetailsAPIEntity = Value<typeof decodeInterCityDetailsAPIEntity>;

/**
 * Carries a `quoteId` of its own, separate from the `id` of the quote that surrounds it.
 */
const decodeSpecialZoneQuoteAPIEntity = record({
  quoteId: text,
  tollCharges: optional(decodePriceAPIEntity),
});
export type SpecialZoneQuoteAPIEntity = Value<typeof decodeSpecialZoneQuoteAPIEntity>;

/**
 * The keys are the backend's own words, so `OneWaySpecialZoneAPIDetails` must keep its odd
 * spelling to match. The details sit under `contents`: `{ fareProductType: 'ONE_WAY' }` alone
 * fails, and since a quote requires its details, the quote fails with it.
 */
const decodeQuoteAPIDetails = union('fareProductType', 'contents', {
  AMBULANCE: decodeDriverOfferAPIEntity,
  DELIVERY: decodeDriverOfferAPIEntity,
  DRIVER_OFFER: decodeDriverOfferAPIEntity,
  INTER_CITY: decodeInterCityDetailsAPIEntity,
  ONE_WAY: decodeOneWayQuoteAPIDetails,
  OneWaySpecialZoneAPIDetails: decodeSpecialZoneQuoteAPIEntity,
  RENTAL: decodeRentalDetailsAPIEntity,
});
export type QuoteAPIDetails = Value<typeof decodeQuoteAPIDetails>;

/**
 * One line of the fare breakup. The quote reads these with `each` inside `optional`, so one bad
 * line drops the whole breakup rather than leaving a partial one, and the quote itself stays.
 */
const decodeQuoteBreakupAPIEntity = record({ priceWithCurrency: decodePriceAPIEntity, title: text });
export type QuoteBreakupAPIEntity = Value<typeof decodeQuoteBreakupAPIEntity>;

/** A fixed offer for one ride, which the rider confirms as it is. */
export const decodeQuoteAPIEntity = record({
  agencyName: optional(text),
  area: optional(text),
  customerOffers: optional(decodeCumulativeOfferResp),
  estimatedFareWithCurrency: decodePriceAPIEntity,
  id: text,
  isAirConditioned: optional(boolean),
  isValueAddNP: optional(boolean),
  navigationInstruction: optional(text),
  quoteDetails: decodeQuoteAPIDetails,
  quoteFareBreakup: optional(each(decodeQuoteBreakupAPIEntity)),
  serviceTierName: optional(text),
  serviceTierShortDesc: optional(text),
  tripCategory: optional(decodeTripCategory),
  validTill: optional(text),
  vehicleIconUrl: optional(text),
  vehicleServiceTierLuggageCapacity: optional(int),
  vehicleServiceTierSeatingCapacity: optional(int),
  vehicleVariant: optional(apiEnums.VehicleVariant.decodeVehicleVariant),
});
export type QuoteAPIEntity = Value<typeof decodeQuoteAPIEntity>;

/** One offer in a search's list of quotes; the key says of which kind. */
export const decodeOfferRes = unionByKey({
  onDemandCab: decodeQuoteAPIEntity,
  onRentalCab: decodeQuoteAPIEntity,
  metro: decodeMetroOffer,
  publicTransport: decodePublicTransportQuote,
});
/**
 * Both cab keys share one decoder, so the key and not the shape tells an on-demand cab from a
 * rental. A search reads its quotes with `each`, so an offer that fails here fails the list; a new
 * kind needs its key added above.
 */
export type OfferRes = Value<typeof decodeOfferRes>;
