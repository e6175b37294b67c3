/*
 * Reads what a ride search offers for one service tier: its fare, the lines that make it up,
 * surcharges, discounts and tips. The smaller records mostly require their own fields, while the
 * estimate wraps each of them in `optional`, so the demands of one part don't become demands on
 * the estimate. Many amounts come twice, as a bare number and as a price with its currency, and
 * nothing here compares the two.
 */
import type { Value } from '../../codec/decoder';
import { each, goodOnes } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text, texts } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeCumulativeOfferResp } from '../money/combined-offers';
import { decodePriceAPIEntity } from '../money/money';
import { decodeTripCategory } from './trip-category';

/**
 * Both ends are required, each as a whole number and as a price. A range from 100 to 120 needs
 * `minFare` 100 and `maxFare` 120 with their prices; one end alone is not a range. That the
 * minimum is the lower one is not checked.
 */
const decodeFareRangeAPIEntity = record({
  maxFare: int,
  maxFareWithCurrency: decodePriceAPIEntity,
  minFare: int,
  minFareWithCurrency: decodePriceAPIEntity,
});
export type FareRangeAPIEntity = Value<typeof decodeFareRangeAPIEntity>;

/** One line of an estimate's fare. Its title is a code such as "PET_CHARGES", not a text for people. */
const decodeEstimateBreakupAPIEntity = record({
  price: int,
  priceWithCurrency: decodePriceAPIEntity,
  title: text,
});
export type EstimateBreakupAPIEntity = Value<typeof decodeEstimateBreakupAPIEntity>;

/**
 * Holds the night charge as an amount, where the rate record holds a multiplier.
 * `oldNightShiftCharge` is read as `number` and may have a fraction, which the `int` of
 * `nightShiftCharge` rules out.
 */
export const decodeNightShiftInfoAPIEntity = record({
  nightShiftCharge: int,
  nightShiftChargeWithCurrency: decodePriceAPIEntity,
  nightShiftEnd: text,
  nightShiftStart: text,
  oldNightShiftCharge: optional(number),
});
export type NightShiftInfoAPIEntity = Value<typeof decodeNightShiftInfoAPIEntity>;

/**
 * The multiplier may be missing while the hours are known. Treat that as no known rate and not as
 * 0, which would wipe out any fare multiplied by it.
 */
const decodeNightShiftRateAPIEntity = record({
  nightShiftEnd: text,
  nightShiftMultiplier: optional(number),
  nightShiftStart: text,
});
export type NightShiftRateAPIEntity = Value<typeof decodeNightShiftRateAPIEntity>;

/**
 * Both forms of the charge are optional, so the record can be present and still hold no amount.
 * Check the amount itself, not just the record.
 */
const decodeWaitingChargesAPIEntity = record({
  waitingChargePerMin: optional(int),
  waitingChargePerMinWithCurrency: optional(decodePriceAPIEntity),
});
export type WaitingChargesAPIEntity = Value<typeof decodeWaitingChargesAPIEntity>;

/**
 * One price stands beside a list of names, so the amount can't be divided among the tolls from
 * this record.
 */
const decodeTollChargesInfoAPIEntity = record({
  tollChargesWithCurrency: decodePriceAPIEntity,
  tollNames: texts,
});
export type TollChargesInfoAPIEntity = Value<typeof decodeTollChargesInfoAPIEntity>;

/**
 * The percentage may have a fraction but the amount may not: 12.5 is valid for
 * `businessDiscountPercentage` and not for `businessDiscount`.
 */
const decodeBusinessDiscountInfoAPIEntity = record({
  businessDiscount: int,
  businessDiscountPercentage: number,
  businessDiscountWithCurrency: decodePriceAPIEntity,
});
export type BusinessDiscountInfoAPIEntity = Value<typeof decodeBusinessDiscountInfoAPIEntity>;

/**
 * Has the same form as the business discount under field names of its own, so the two need
 * separate decoders. An estimate may carry both, and callers can't assume that one excludes the
 * other.
 */
const decodePersonalDiscountInfoAPIEntity = record({
  personalDiscount: int,
  personalDiscountPercentage: number,
  personalDiscountWithCurrency: decodePriceAPIEntity,
});
export type PersonalDiscountInfoAPIEntity = Value<typeof decodePersonalDiscountInfoAPIEntity>;

/**
 * One service tier that a ride search offers at a fare range. Only the id is required: whatever else is
 * missing or unknown must not take the other tiers off the screen.
 */
export const decodeEstimateAPIEntity = record({
  agencyName: optional(text),
  area: optional(text),
  boostSearchPreSelectionServiceTierConfig: optional(texts),
  businessDiscountInfo: optional(decodeBusinessDiscountInfoAPIEntity),
  estimateFareBreakup: optional(each(decodeEstimateBreakupAPIEntity)),
  /** Present at least whenever `totalFareRange` is missing. */
  estimatedFareWithCurrency: optional(decodePriceAPIEntity),
  id: text,
  isAirConditioned: optional(boolean),
  isInsured: optional(boolean),
  isValueAddNP: optional(boolean),
  navigationInstruction: optional(text),
  nightShiftInfo: optional(decodeNightShiftInfoAPIEntity),
  nightShiftRate: optional(decodeNightShiftRateAPIEntity),
  offer: optional(decodeCumulativeOfferResp),
  personalDiscountInfo: optional(decodePersonalDiscountInfoAPIEntity),
  serviceTierName: optional(text),
  serviceTierShortDesc: optional(text),
  serviceTierType: optional(apiEnums.ServiceTierType.decodeServiceTierType),
  smartTipReason: optional(text),
  smartTipSuggestion: optional(number),
  tipOptions: optional(goodOnes(number)),
  tollChargesInfo: optional(decodeTollChargesInfoAPIEntity),
  totalFareRange: optional(decodeFareRangeAPIEntity),
  tripCategory: optional(decodeTripCategory),
  validTill: optional(text),
  vehicleIconUrl: optional(text),
  vehicleServiceTierLuggageCapacity: optional(int),
  vehicleServiceTierSeatingCapacity: optional(int),
  vehicleVariant: optional(apiEnums.VehicleVariant.decodeVehicleVariant),
  waitingCharges: optional(decodeWaitingChargesAPIEntity),
});
/**
 * Apart from `id`, each field can be undefined. To show a price, look at `totalFareRange` and turn
 * to `estimatedFareWithCurrency` when there is no range. A missing `validTill` leaves the expiry
 * unknown, so it needs handling before any comparison of times.
 */
export type EstimateAPIEntity = Value<typeof decodeEstimateAPIEntity>;
