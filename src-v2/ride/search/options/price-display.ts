import type { PricingItem } from '../pricing/pricing-item';
import type { TripType } from '../record/search-record';
import { BOOK_ANY } from './service-tiers';

interface PriceWishes {
  isPetRide: boolean;
  tripType?: TripType;
}

interface DisplayedPrice {
  /** What the ride costs without a discount, with the pet's share. */
  adjustedCost: number;
  adjustedToCost: number;
  hasDiscount: boolean;
  discountedCost: number;
  discountedToCost: number;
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
  const adjustedCost = adjustPriceForPetRide(item.cost, isPetRide, charge);
  const adjustedToCost = adjustPriceForPetRide(item.toCost ?? item.cost, isPetRide, charge);
  const { lower, upper } = discountsOf(item, tripType);
  return {
    adjustedCost,
    adjustedToCost,
    hasDiscount: lower > 0,
    discountedCost: Math.max(0, adjustedCost - lower),
    discountedToCost: Math.max(0, adjustedToCost - upper),
  };
}
