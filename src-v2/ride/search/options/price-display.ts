import { bookedOfferId, type ChosenOffer, fareWithBookedOffer } from '@/offers/fares/offer-fares';
import { fareText } from '../cards/fare-text';
import { bringsPet, getTierKey, isFixedFare, type PricingItem } from '../pricing/pricing-item';
import type { SearchRecord, TripType } from '../record/search-record';
import { BOOK_ANY } from './service-tiers';

export interface FareBasis extends ChosenOffer {
  isPetRide: boolean;
  tripType?: TripType;
  /** Shows the fare after the offer in place of the full fare. */
  countsOffers?: boolean;
  /** On the search of a walk: the fares without that walk, by tier key. */
  pricesBeforeWalk?: SearchRecord['suggestedPickupOriginalPrices'];
}

interface DisplayedPrice {
  /** What the ride costs without a discount, an offer or a walk, with the pet's share. */
  adjustedCost: number;
  adjustedToCost: number;
  hasDiscount: boolean;
  discountedCost: number;
  discountedToCost: number;
}

const petCharge = ({ fareBreakup }: PricingItem) =>
  fareBreakup.find(({ title }) => title === 'PET_CHARGES')?.priceWithCurrency.amount ?? 0;

const adjustPriceForPetRide = (cost: number, isPetRide: boolean, charge: number) =>
  isPetRide ? cost + charge : cost;

const getBusinessDiscountAmount = (item: PricingItem) => item.businessDiscountInfo?.businessDiscount ?? 0;
const getPersonalDiscountAmount = (item: PricingItem) => item.personalDiscountInfo?.personalDiscount ?? 0;

/** The discount for a business or personal trip, on the lower and on the upper end of a fare. */
function discountsOf(item: PricingItem, tripType?: TripType) {
  if (!tripType) return { lower: 0, upper: 0 };
  // A fixed fare is always booked as a personal ride.
  const isBusiness = tripType === 'BUSINESS' && !isFixedFare(item);
  const [lower, most] = isBusiness
    ? [getBusinessDiscountAmount(item), item.businessDiscountInfo?.maxBusinessDiscount]
    : [getPersonalDiscountAmount(item), item.personalDiscountInfo?.maxPersonalDiscount];
  return { lower, upper: (lower > 0 && item.serviceTierName === BOOK_ANY && most) || lower };
}

/** The fare before a walk, where the walk has lowered it. */
function getOriginalPriceFor(item: PricingItem, originalPrices: FareBasis['pricesBeforeWalk']) {
  const original = originalPrices?.[getTierKey(item)];
  return original && original.cost > item.cost ? original : undefined;
}

/** The fare to show for an option: with the pet's share, less what the rider's trip is let off. */
export function priceToShow(item: PricingItem, basis: FareBasis, offerId?: string): DisplayedPrice {
  const { isPetRide, tripType, pricesBeforeWalk } = basis;
  const withPet = (cost: number) => adjustPriceForPetRide(cost, bringsPet(item, isPetRide), petCharge(item));
  const before = getOriginalPriceFor(item, pricesBeforeWalk) ?? item;
  const { lower, upper } = discountsOf(item, tripType);
  const afterOffer = fareWithBookedOffer(item, offerId);
  const discountedCost = afterOffer ?? Math.max(0, withPet(item.cost) - lower);
  return {
    adjustedCost: withPet(before.cost),
    adjustedToCost: withPet(before.toCost ?? before.cost),
    hasDiscount: discountedCost < withPet(before.cost),
    discountedCost,
    discountedToCost: afterOffer ?? Math.max(0, withPet(item.toCost ?? item.cost) - upper),
  };
}

/**
 * The fare of one option, or the span of several, of which one will be booked. `offered` is the option
 * whose offer counts for them all.
 */
export function fareOfCard(
  items: readonly PricingItem[],
  basis: FareBasis,
  tip = 0,
  offered: PricingItem | undefined = items[0],
) {
  const offerId = basis.countsOffers ? bookedOfferId(offered, basis) : undefined;
  const prices = items.map(item => priceToShow(item, basis, offerId));
  const currency = items[0]?.estimatedFareWithCurrency.currency;
  if (!currency) return { fare: '' };
  const span = (from: 'adjustedCost' | 'discountedCost', to: 'adjustedToCost' | 'discountedToCost') => {
    const minCost = Math.min(...prices.map(price => price[from])) + tip;
    const maxCost = Math.max(...prices.map(price => price[to])) + tip;
    return fareText(minCost, maxCost, currency);
  };
  const isLowered = prices.some(({ hasDiscount }) => hasDiscount);
  const [fare, before] = [span('discountedCost', 'discountedToCost'), span('adjustedCost', 'adjustedToCost')];
  return { fare, fareBefore: isLowered && before !== fare ? before : undefined };
}
