import { mockClock } from '../mock-clock';
import { discountOf, rideOffersOf } from '../offers/ride-offers';
import { mockSwitch } from '../panel-controls';
import type { MockTrip } from '../ride/mock-trip';
import type { VehicleTier } from '../ride/vehicle-tiers';

export const isNight = mockSwitch('nightCharges', 'Night charges apply now');
export const hasPersonalDiscount = mockSwitch('personalDiscount', 'Personal rides are 5% off');
export const hasOffers = mockSwitch('rideOffers', 'All offers are discounts');

/** A fare as the rider sees it, in the city's money. */
interface Fare {
  amount: number;
  currency: string;
}

const PET_TIERS = ['HATCHBACK', 'SEDAN', 'SUV'];
const [BUSINESS_PERCENT, PERSONAL_PERCENT] = [10, 5];
const HOUR = 3600;

const share = ({ amount }: Fare, percent: number) => Math.round((amount * percent) / 100);

const petChargeOf = (tier: VehicleTier, { currency }: Fare) =>
  PET_TIERS.includes(tier.type) ? (currency === 'INR' ? 50 : 4) : 0;
const businessDiscountOf = (tier: VehicleTier, fare: Fare) => (tier.isAC ? share(fare, BUSINESS_PERCENT) : 0);
const personalDiscountOf = (fare: Fare) => (hasPersonalDiscount.get() ? share(fare, PERSONAL_PERCENT) : 0);

/** The lines of a rate card that only some rides have. The night charge is a part of the usual fare. */
export function extraLinesOf(tier: VehicleTier, fare: Fare): [title: string, amount: number][] {
  const hour = new Date(mockClock.now()).getHours();
  const [from, to] = isNight.get() ? [(hour + 23) % 24, (hour + 6) % 24] : [22, 5];
  const pet = petChargeOf(tier, fare);
  return [
    ['NIGHT_SHIFT_CHARGE', share(fare, 10)],
    ['NIGHT_SHIFT_START_TIME_IN_SECONDS', from * HOUR],
    ['NIGHT_SHIFT_END_TIME_IN_SECONDS', to * HOUR],
    ...(pet ? [['PET_CHARGES', pet] as [string, number]] : []),
  ];
}

export const offersOf = (tier: VehicleTier, fare: Fare) => rideOffersOf(tier, fare, hasOffers.get());

/** An estimate's discounts and offers. */
export function reductionsOf(tier: VehicleTier, fare: Fare) {
  const info = (kind: string, amount: number, percent: number) =>
    amount > 0
      ? {
          [`${kind}Discount`]: amount,
          [`${kind}DiscountPercentage`]: percent,
          [`${kind}DiscountWithCurrency`]: { ...fare, amount },
        }
      : undefined;
  return {
    businessDiscountInfo: info('business', businessDiscountOf(tier, fare), BUSINESS_PERCENT),
    personalDiscountInfo: info('personal', personalDiscountOf(fare), PERSONAL_PERCENT),
    offer: offersOf(tier, fare),
  };
}

/** The fare of a cab from the airport's queue. It is lower, since the driver needn't drive to the rider. */
export const queueFareOf = (fare: Fare): Fare => ({ ...fare, amount: fare.amount - share(fare, 8) });

/** What the rider's wishes add to the usual fare of a booking, or take off it. */
export function fareChangeOf(tier: VehicleTier, trip: MockTrip, fare: Fare): number {
  if (trip.isQueued) {
    const queued = queueFareOf(fare);
    return queued.amount - fare.amount - (discountOf(trip, queued) ?? 0);
  }
  const offered = discountOf(trip, fare);
  if (offered) return -offered;
  const discount = trip.isBusiness ? businessDiscountOf(tier, fare) : personalDiscountOf(fare);
  return (trip.isPetRide ? petChargeOf(tier, fare) : 0) - discount;
}
