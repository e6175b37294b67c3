/*
 * Brings the two kinds of priced ride from the API, estimates and quotes, into the one
 * `PricingItem` shape that the cards and prices work with. Estimates become one-way dynamic offers
 * with a fare range; quotes get a single fare and take their trip kind from `tripKindOf`. Both
 * converters return null for what can't be a ride option, so callers have to filter.
 */
import type { EstimateAPIEntity } from '@/api/entities/rides/estimates';
import type { OfferRes, QuoteAPIEntity } from '@/api/entities/rides/quotes';
import { type PricingItem, TripCategory, TripMode } from './pricing-item';
import { tripKindOf } from './trip-kind';

/**
 * Stands in when the server tells no seating capacity.
 */
const USUAL_SEATS = 4;

/** Null when the estimate has no fare at all: nobody could choose it. */
export function convertEstimateToPricingItem(estimate: EstimateAPIEntity): PricingItem | null {
  const { totalFareRange: range, vehicleServiceTierLuggageCapacity: luggage } = estimate;
  // The estimated fare comes first, then the top of the range. It also fills in for a missing
  // bound below.
  const fare = estimate.estimatedFareWithCurrency ?? range?.maxFareWithCurrency;
  if (!fare) return null;
  // `||` and not `??`, because a capacity of 0 also means that it wasn't told.
  const seats = estimate.vehicleServiceTierSeatingCapacity || USUAL_SEATS;
  const { businessDiscountInfo, personalDiscountInfo } = estimate;
  // A bound of 0 counts as missing: a range of 0 to 120 with an estimate of 110 gives 110 to 120,
  // and no range with an estimate of 90 gives 90 to 90. An empty agency name becomes undefined, so
  // the agency rule sees it as absent. The discount maxima stay undefined on a single option,
  // which makes the price code use the plain discount for both ends of the fare.
  return {
    id: estimate.id,
    tripMode: TripMode.DynamicOffer,
    tripCategory: TripCategory.OneWay,
    serviceTierName: estimate.serviceTierName,
    serviceTierType: estimate.serviceTierType,
    serviceTierShortDesc: estimate.serviceTierShortDesc ?? '',
    vehicleVariant: estimate.vehicleVariant,
    vehicleIconUrl: estimate.vehicleIconUrl,
    cost: range?.minFareWithCurrency.amount || fare.amount,
    toCost: range?.maxFareWithCurrency.amount || fare.amount,
    estimatedFareWithCurrency: fare,
    fareBreakup: estimate.estimateFareBreakup ?? [],
    smartTipSuggestion: { value: estimate.smartTipSuggestion, description: estimate.smartTipReason },
    tipOptions: estimate.tipOptions,
    minVehicleServiceTierSeatingCapacity: seats,
    maxVehicleServiceTierSeatingCapacity: seats,
    minLuggageCapacity: luggage,
    maxLuggageCapacity: luggage,
    isValueAddNP: estimate.isValueAddNP,
    isAirConditioned: estimate.isAirConditioned,
    isInsured: estimate.isInsured ?? false,
    isRoundTrip: false,
    validTill: estimate.validTill,
    area: estimate.area,
    navigationInstruction: estimate.navigationInstruction,
    agencyName: estimate.agencyName || undefined,
    offerInfo: estimate.offer,
    businessDiscountInfo: businessDiscountInfo && { ...businessDiscountInfo, maxBusinessDiscount: undefined },
    personalDiscountInfo: personalDiscountInfo && { ...personalDiscountInfo, maxPersonalDiscount: undefined },
  };
}

/** The ride in an offer; nothing in those of public transport. */
function rideQuoteOf(offer: OfferRes): QuoteAPIEntity | undefined {
  // Offers are told apart by which key they have, so the check must use `in` before the field can
  // be read.
  if ('onDemandCab' in offer) return offer.onDemandCab;
  return 'onRentalCab' in offer ? offer.onRentalCab : undefined;
}

/** Null for offers of public transport, which are no ride options. */
export function convertQuoteToPricingItem(offer: OfferRes): PricingItem | null {
  const quote = rideQuoteOf(offer);
  if (!quote) return null;
  const { quoteDetails, estimatedFareWithCurrency: fare, vehicleServiceTierLuggageCapacity: luggage } = quote;
  const seats = quote.vehicleServiceTierSeatingCapacity ?? USUAL_SEATS;
  // A quote's fare is fixed, so `cost` and `toCost` are equal. The tier type comes from the
  // vehicle variant. `roundTrip` is read only after the check for `INTER_CITY`, which also narrows
  // the type of `contents`; any other product counts as one way.
  return {
    id: quote.id,
    ...tripKindOf(quote),
    serviceTierName: quote.serviceTierName,
    serviceTierType: quote.vehicleVariant,
    serviceTierShortDesc: quote.serviceTierShortDesc ?? '',
    vehicleVariant: quote.vehicleVariant,
    vehicleIconUrl: quote.vehicleIconUrl,
    cost: fare.amount,
    toCost: fare.amount,
    estimatedFareWithCurrency: fare,
    fareBreakup: quote.quoteFareBreakup ?? [],
    smartTipSuggestion: {},
    minVehicleServiceTierSeatingCapacity: seats,
    maxVehicleServiceTierSeatingCapacity: seats,
    minLuggageCapacity: luggage,
    maxLuggageCapacity: luggage,
    isValueAddNP: quote.isValueAddNP,
    isAirConditioned: quote.isAirConditioned,
    isInsured: false,
    isRoundTrip: quoteDetails.fareProductType === 'INTER_CITY' && !!quoteDetails.contents.roundTrip,
    validTill: quote.validTill,
    area: quote.area,
    navigationInstruction: quote.navigationInstruction,
    agencyName: quote.agencyName || undefined,
    offerInfo: quote.customerOffers,
  };
}
