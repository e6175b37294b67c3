/*
 * Works out what a ride cost and what became of its money, and lays that over a plain booking
 * record. The price of the first ride, if it has one, is the base: VAT, tolls and a contribution
 * go on top, and the total is written back to the rides. Fare lines, refunds and the deposit's
 * status are built beside it from the trip's settlement, the phase times and the mock clock, so a
 * deposit can change its status just because time passes. The plain record is copied, not altered.
 */
import { mockClock } from '../mock-clock';
import { findUsedCard } from '../payments/mock-cards';
import { moneyOf } from './estimates';
import type { MockBooking, MockRefund } from './mock-trip';

const DAY_MS = 86_400_000;
/** How long a deposit is on its way back after the ride, or after it was called off. */
const DEPOSIT_RETURN_MS = 12 * 3_600_000;
/**
 * The ride's rate is taken out of a fare that includes it, while the toll's rate is added to a
 * toll that doesn't.
 */
const VAT = { ride: 0.09, toll: 0.21 };

export const CARD = { instrumentType: 'Card', instrumentName: 'DefaultCardType' };
/**
 * Compares the JSON text, so the keys must come in the same order as in `CARD` and an extra key
 * makes it false.
 */
export const isCard = (instrument: unknown) => JSON.stringify(instrument) === JSON.stringify(CARD);

interface Line {
  description: string;
  amount: number;
  amountWithCurrency: { amount: number; currency: string };
}
interface PlainRecord {
  fareBreakup: Line[];
  paymentInstrument: unknown;
  rideList: { id: string | null; computedPrice?: number; selectedOffers?: object }[];
}

/**
 * Rounds to two decimals: 1.8049 becomes 1.8.
 */
const inCents = (amount: number) => Math.round(amount * 100) / 100;

function refundRecord({ state }: MockBooking, { amount, status }: MockRefund, i: number) {
  // The first refund is asked for one hour after the booking, the second after two, and so on.
  const asked = (state.phaseTimes.BOOKING_REQUESTED ?? mockClock.now()) + (i + 1) * 3_600_000;
  // No date lies ahead of the mock clock: two hours after the asking, a step due in a day gets the
  // present time.
  const after = (days: number) => new Date(Math.min(mockClock.now(), asked + days * DAY_MS)).toISOString();
  // The index at the end keeps the ids of one booking's refunds apart.
  const number = `${state.bookingId?.replace(/\D/g, '')}${i}`;
  const settled = {
    completedAt: after(1),
    arnGeneratedAt: after(2),
    reference: `74332741${number.padStart(6, '0')}`,
  };
  return {
    id: `rf${number}c9e41b7a`,
    amount,
    status,
    createdAt: after(0),
    ...(status === 'SUCCESS' && settled),
  };
}

/** Adds to a booking's record what became of its money: tolls, VAT, an offer, a fee, refunds and tips. */
export function withSettlement<Plain extends PlainRecord>(plain: Plain, booking: MockBooking): Plain {
  const {
    toll = 0,
    offer,
    cancellationFee,
    isFeeWaived,
    refunds,
    deposit,
    tips = [],
    contribution = 0,
  } = booking.trip.settlement ?? {};
  const { currency } = moneyOf(booking.trip);
  const price = (amount: number) => ({ amount: inCents(amount), currency });
  // A zero amount gives no line. `amount` is in whole units while `amountWithCurrency` keeps the
  // cents: 1.05 gives 1 and 1.05.
  const line = (description: string, amount: number): Line[] =>
    amount ? [{ description, amount: Math.round(amount), amountWithCurrency: price(amount) }] : [];
  const refundRecords = (given: MockRefund[] = []) =>
    given.map((refund, i) => refundRecord(booking, refund, i));

  const fare = plain.rideList[0]?.computedPrice;
  const hasVat = currency === 'EUR' && fare !== undefined;
  // A fare of 21.80 holds 21.80 - 21.80 / 1.09 = 1.80 of VAT, and a toll of 5 gets 1.05 on top.
  // The total is then 21.80 + 5 + 1.05 = 27.85.
  const [rideVat, tollVat] = hasVat
    ? [inCents(fare - fare / (1 + VAT.ride)), inCents(toll * VAT.toll)]
    : [0, 0];
  const total = (fare ?? 0) + toll + tollVat + contribution;
  // With VAT these lines replace the plain breakup, as the base fare would otherwise be listed
  // twice; without it the toll is added to that breakup.
  const lines = hasVat
    ? [
        line('BASE_FARE', fare - rideVat),
        line('RIDE_VAT', rideVat),
        line('TOLL_CHARGE', toll),
        line('TOLL_VAT', tollVat),
      ]
    : [plain.fareBreakup, line('TOLL_CHARGES', toll)];
  // The offer isn't taken off `computedPrice`. With a total of 100 and an offer of 20, the price
  // stays 100 and the amount after the offer is 80.
  const selectedOffers = offer && {
    offers: [],
    totalAmountSaved: offer,
    totalAmountSavedV2: price(offer),
    estimatedTotalAmountSaved: price(offer),
    totalPostOfferAmount: total - offer,
    totalPostOfferAmountV2: price(total - offer),
    estimatedPostOfferAmount: price(total - offer),
  };
  const paidAt = booking.state.phaseTimes.RIDE_COMPLETED;
  // A driver who cancels costs the rider nothing.
  const isBack = deposit?.status === 'COVERED' && booking.state.currentPhase === 'DRIVER_CANCELLED';
  const { RIDER_CANCELLED, DRIVER_CANCELLED } = booking.state.phaseTimes;
  const dueBackAt = paidAt ?? RIDER_CANCELLED ?? DRIVER_CANCELLED;
  // Spread after `isBack` below, so REFUNDED wins once more than twelve hours have passed.
  const isReturned =
    ['COVERED', 'REFUND_IN_PROGRESS'].includes(deposit?.status ?? '') &&
    !!dueBackAt &&
    mockClock.now() - dueBackAt > DEPOSIT_RETURN_MS;
  const card = findUsedCard(booking.trip.cardId);

  return {
    ...plain,
    cardInfo: isCard(plain.paymentInstrument)
      ? {
          cardBrand: card?.brand ?? 'visa',
          cardLastFourDigits: card?.last4 ?? '4242',
          paymentInitiatedAt: paidAt && new Date(paidAt).toISOString(),
        }
      : undefined,
    depositInfo: deposit && {
      ...deposit,
      ...(isBack && { status: 'REFUND_IN_PROGRESS' }),
      ...(isReturned && { status: 'REFUNDED' }),
      refunds: refundRecords(deposit.refunds),
    },
    refunds: refunds && refundRecords(refunds),
    fareBreakup: [
      ...lines,
      ...tips.map(tip => line('RIDE_TIP', tip)),
      line('BUYER_ADDITIONAL_AMOUNT', contribution),
    ].flat(),
    rideList: plain.rideList.map(ride => ({
      ...ride,
      ...(fare !== undefined && {
        computedPrice: inCents(total),
        computedPriceWithCurrency: price(total),
        // The offer of a ride that was booked in the app has been taken off its fare already.
        selectedOffers:
          selectedOffers ??
          (ride.selectedOffers && {
            ...ride.selectedOffers,
            totalPostOfferAmount: inCents(total),
            totalPostOfferAmountV2: price(total),
          }),
      }),
      cancellationChargesOnCancel: cancellationFee,
      cancellationFeeStatus: cancellationFee && (isFeeWaived ? 'WAIVED' : 'CHARGED'),
    })),
  };
}
