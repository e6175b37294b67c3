import type { BookingAPIEntity } from '@/api/entities/bookings';
import type { FareBreakupAPIEntity } from '@/api/entities/money';
import type { RideAPIEntity } from '@/api/entities/rides';

/** How the final fare differs from the estimate, and what may explain it. Distances are in metres, times in seconds. */
export interface FareChange {
  fullFareDifference: number;
  isFareIncreased: boolean;
  isFareDecreased: boolean;
  estimatedDistance: number;
  actualDistance: number;
  waitingCharges?: number;
  extraTimeFare?: number;
  extraDistanceFare?: number;
  extraTime: number;
  fareProductType: string;
  currency?: string;
}

const hasCents = (currency?: string) => currency === 'EUR' || currency === 'USD';

/** As the currency's prices are shown, a half rounded up. */
const roundedFare = (amount: number, currency?: string) =>
  hasCents(currency) ? Math.round(amount * 100) / 100 : Math.round(amount);

export const amountOf = (lines: readonly FareBreakupAPIEntity[] | undefined, description: string) =>
  lines?.find(line => line.description === description)?.amountWithCurrency.amount;

/** Compares a completed ride with its estimate. Tolls are no change of the fare: the rider sees them on their own. */
export function fareChangeOf(booking: BookingAPIEntity, ride: RideAPIEntity): FareChange {
  const { fareBreakup, estimatedFareBreakup, rideStartTime, rideEndTime, estimatedDuration = 0 } = booking;
  const currency = ride.computedPriceWithCurrency?.currency ?? booking.estimatedFareWithCurrency.currency;
  const withoutToll = (fare: number | undefined, lines?: readonly FareBreakupAPIEntity[]) =>
    roundedFare((fare ?? 0) - (amountOf(lines, 'TOLL_CHARGES') ?? 0), currency);
  const difference =
    withoutToll(ride.computedPriceWithCurrency?.amount, fareBreakup) -
    withoutToll(booking.estimatedTotalFareWithCurrency?.amount, estimatedFareBreakup);
  const rideSeconds =
    rideStartTime && rideEndTime ? (Date.parse(rideEndTime) - Date.parse(rideStartTime)) / 1000 : 0;
  return {
    fullFareDifference: Math.abs(difference),
    isFareIncreased: difference > 0,
    isFareDecreased: difference < 0,
    estimatedDistance: booking.estimatedDistance ?? 0,
    actualDistance: ride.chargeableRideDistance ?? 0,
    waitingCharges: amountOf(fareBreakup, 'WAITING_OR_PICKUP_CHARGES'),
    extraTimeFare: amountOf(fareBreakup, 'TIME_BASED_FARE'),
    extraDistanceFare: amountOf(fareBreakup, 'DIST_BASED_FARE'),
    extraTime: rideSeconds - estimatedDuration,
    fareProductType: booking.bookingDetails.fareProductType,
    currency,
  };
}
