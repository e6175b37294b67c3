import type { FareBreakupAPIEntity } from '@/api/entities/money/money';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { getEstimatedOfferFare, getFinalOfferFare, getTotalAmountSaved } from '@/offers/fares/offer-fares';
import { fareAfterOffers } from './ride-bill';

const hasCents = (currency?: string) => currency === 'EUR' || currency === 'USD';

/** Rounds a fare to cents in euros and dollars, and to whole units in other currencies. */
const roundedFare = (amount: number, currency?: string) =>
  hasCents(currency) ? Math.round(amount * 100) / 100 : Math.round(amount);

/** Rounds a part of a fare to cents in euros and dollars, and to one decimal in other currencies. */
export const roundedPart = (amount: number, currency?: string) => {
  const steps = hasCents(currency) ? 100 : 10;
  return Number.isInteger(amount) ? amount : Math.round(amount * steps) / steps;
};

export const amountOf = (lines: readonly FareBreakupAPIEntity[] | undefined, description: string) =>
  lines?.find(line => line.description === description)?.amountWithCurrency.amount;

/** The toll that a fare holds. Where there is VAT, it has a code of its own and its VAT apart. */
export function tollOf(lines: readonly FareBreakupAPIEntity[] | undefined) {
  const net = amountOf(lines, 'TOLL_CHARGE');
  return amountOf(lines, 'TOLL_CHARGES') ?? (net && net + (amountOf(lines, 'TOLL_VAT') ?? 0));
}

/** What the rider pays for a completed ride, after its offers. */
export const paidFareText = (booking: BookingAPIEntity) =>
  formatCurrencyWithSymbol(fareAfterOffers(booking), booking.estimatedFareWithCurrency.currency);

/** How long a ride took; 0 while that isn't known. */
export const rideSeconds = ({ rideStartTime, rideEndTime }: BookingAPIEntity) =>
  rideStartTime && rideEndTime ? (Date.parse(rideEndTime) - Date.parse(rideStartTime)) / 1000 : 0;

/**
 * Compares a completed ride with its estimate. Tolls and contributions are no change of the fare: the rider
 * sees them on their own. Distances are in metres, times in seconds.
 */
export function computeFareBreakdown(booking: BookingAPIEntity, ride: RideAPIEntity, hasContribution = true) {
  const { fareBreakup, estimatedFareBreakup, estimatedDuration = 0 } = booking;
  const currency = ride.computedPriceWithCurrency?.currency ?? booking.estimatedFareWithCurrency.currency;
  const tipContribution = hasContribution ? amountOf(fareBreakup, 'BUYER_ADDITIONAL_AMOUNT') : undefined;

  const fare = ride.computedPriceWithCurrency?.amount ?? 0;
  const estimate = booking.estimatedTotalFareWithCurrency?.amount ?? 0;
  const ownFare = fare - (tollOf(fareBreakup) ?? 0) - (tipContribution ?? 0);
  const ownEstimate = estimate - (tollOf(estimatedFareBreakup) ?? 0);
  const fareDifference = roundedFare(
    roundedFare(ownFare, currency) - roundedFare(ownEstimate, currency),
    currency,
  );
  const waitingCharges = amountOf(fareBreakup, 'WAITING_OR_PICKUP_CHARGES');
  const drivenFare = Math.abs(fare - (waitingCharges ?? 0) - (tipContribution ?? 0));
  const { selectedOffers: offers } = ride;
  const offerTotalAmountSaved = roundedFare(getTotalAmountSaved(offers) ?? 0, currency);
  const offerEstimate = getEstimatedOfferFare(offers);
  return {
    offerTotalAmountSaved,
    offerDiscountedComputedPrice:
      offerTotalAmountSaved > 0 ? roundedFare(getFinalOfferFare(offers) ?? fare, currency) : undefined,
    offerEstimatedPostOfferAmount:
      offerEstimate === undefined ? undefined : roundedFare(offerEstimate, currency),
    fareDifference,
    absFareDifference: Math.abs(fareDifference),
    currency,
    fareBreakup,
    estimatedFareBreakup,
    tipContribution,
    waitingCharges,
    distanceFareDiff:
      ride.computedPriceWithCurrency && Math.abs(booking.estimatedFareWithCurrency.amount - drivenFare),
    extraTimeFare: amountOf(fareBreakup, 'TIME_BASED_FARE'),
    extraDistanceFare: amountOf(fareBreakup, 'DIST_BASED_FARE'),
    extraTime: rideSeconds(booking) - estimatedDuration,
    estimatedDistance: booking.estimatedDistance ?? 0,
    actualDistance: ride.chargeableRideDistance ?? 0,
    fareProductType: booking.bookingDetails.fareProductType,
  };
}
