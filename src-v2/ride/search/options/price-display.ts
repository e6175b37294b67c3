import type { PricingItem } from '../pricing-item';
import type { TripType } from '../search-record';
import { BOOK_ANY } from './service-tiers';

export interface PriceWishes {
  isPetRide: boolean;
  tripType?: TripType;
}

export interface DisplayedPrice {
  discountedCost: number;
  discountedToCost: number;
  /** Without the discount, when there is one. */
  costBefore?: number;
}

const petCharge = ({ fareBreakup }: PricingItem) =>
  fareBreakup.find(({ title }) => title === 'PET_CHARGES')?.priceWithCurrency.amount ?? 0;

export const adjustPriceForPetRide = (cost: number, isPetRide: boolean, charge: number) =>
  isPetRide ? cost + charge : cost;

/** What the trip's kind takes off the lower and the upper end of a fare. */
function discountsOf(item: PricingItem, tripType?: TripType) {
  const { businessDiscountInfo: business, personalDiscountInfo: personal } = item;
  const [lower = 0, most = 0] =
    tripType === 'BUSINESS'
      ? [business?.businessDiscount, business?.maxBusinessDiscount]
      : tripType === 'PERSONAL'
        ? [personal?.personalDiscount, personal?.maxPersonalDiscount]
        : [];
  return { lower, upper: (lower > 0 && item.serviceTierName === BOOK_ANY && most) || lower };
}

/** The fare to show for an option: with the pet's share, less what the rider's trip is let off. */
export function priceToShow(item: PricingItem, { isPetRide, tripType }: PriceWishes): DisplayedPrice {
  const charge = petCharge(item);
  const cost = adjustPriceForPetRide(item.cost, isPetRide, charge);
  const toCost = adjustPriceForPetRide(item.toCost ?? item.cost, isPetRide, charge);
  const { lower, upper } = discountsOf(item, tripType);
  return {
    discountedCost: Math.max(0, cost - lower),
    discountedToCost: Math.max(0, toCost - upper),
    costBefore: lower > 0 ? cost : undefined,
  };
}
