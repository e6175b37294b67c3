import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { defineTexts } from '@/i18n/define-texts';
import { amountText } from '@/i18n/formats/money';
import { getTranslationString as t } from '@/i18n/translate';
import { type Bill, billFor, isComing, isSettled } from '@/payments/bill';

const texts = defineTexts({
  DepositOnItsWay: 'Deposit on its way back',
  DepositReturned: 'Deposit returned',
  DepositKept: 'Deposit kept',
  DepositNotAccepted: 'Deposit refused by your bank',
});

type Way = 'back' | 'coming' | 'kept';

const ways: Partial<Record<string, Way>> = {
  REFUND_IN_PROGRESS: 'coming',
  REFUNDED: 'back',
  RETURNED_TO_WALLET: 'back',
  REFUND_FAILED: 'kept',
  FORFEITED: 'kept',
};

function wayOf({ depositInfo, status }: BookingAPIEntity): Way | undefined {
  // Who pays a deposit is told that it comes back after the ride.
  if (depositInfo?.status === 'COVERED') return status === 'COMPLETED' ? 'coming' : undefined;
  return ways[depositInfo?.status ?? ''];
}

/** What became of a ride's deposit; nothing for one that was never paid, or is still in use. */
export function billOfDeposit(booking: BookingAPIEntity): Bill | undefined {
  const { depositInfo, createdAt } = booking;
  const way = wayOf(booking);
  if (!depositInfo || !way) return undefined;
  const { amount, refunds } = depositInfo;
  const whole = { amount, at: createdAt };
  const known = refunds.filter(refund => isSettled(refund) || (way === 'coming' && isComing(refund)));
  const unlisted = { amount, status: way === 'back' ? 'SUCCESS' : 'PENDING' };
  return billFor(whole, whole, known.length > 0 || way === 'kept' ? known : [unlisted]);
}

/** A line for each thing that became of a deposit: "Deposit on its way back", "₹200". */
export function depositRowsOf(booking: BookingAPIEntity) {
  const bill = billOfDeposit(booking);
  if (!bill) return [];
  const hasFailed = booking.depositInfo?.status === 'REFUND_FAILED';
  const rows = [
    [texts.DepositOnItsWay, bill.onItsWay],
    [texts.DepositReturned, bill.returned],
    [hasFailed ? texts.DepositNotAccepted : texts.DepositKept, bill.kept],
  ] as const;
  const { currency } = booking.estimatedFareWithCurrency;
  return rows
    .filter(([, { amount }]) => amount > 0)
    .map(([key, { amount }]) => ({ title: key, key: t(key), amountText: amountText(amount, currency) }));
}

/** The same as texts of their own: "Deposit on its way back: ₹200" */
export const depositTextsOf = (booking: BookingAPIEntity) =>
  depositRowsOf(booking).map(({ key, amountText: amount }) => `${key}: ${amount}`);
