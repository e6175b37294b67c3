import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { ApiEnum } from '@/api/enums/api-enums';
import { isCancelledAtCost } from '@/booking/booking-kind';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';

export type BookingDepositStatus = ApiEnum<'BookingDepositStatus'>;

/** What follows from where a deposit stands. */
export interface DepositStep {
  /**
   * "continue": the booking goes on. "pay": the rider has to. "wait": the bank hasn't
   * answered. "ask": nobody knows.
   */
  next: 'continue' | 'pay' | 'wait' | 'leave' | 'ask';
  /** Leaving ends the booking. */
  cancelsOnLeaving?: boolean;
}

const unpaid: DepositStep = { next: 'pay', cancelsOnLeaving: true };
const settled: DepositStep = { next: 'leave' };

const steps: Record<BookingDepositStatus, DepositStep> = {
  COVERED: { next: 'continue' },
  PAYABLE: unpaid,
  RETRY: unpaid,
  FAILED: unpaid,
  NOT_PAID: unpaid,
  PROCESSING: { next: 'wait' },
  REFUND_IN_PROGRESS: settled,
  REFUND_FAILED: settled,
  REFUNDED: settled,
  FORFEITED: settled,
  RETURNED_TO_WALLET: settled,
};

/** Without a known status the deposit may be paid or not. */
export const depositStep = (status?: BookingDepositStatus): DepositStep =>
  status ? steps[status] : { next: 'ask' };

export const depositText = ({ depositInfo, estimatedFareWithCurrency }: BookingAPIEntity) =>
  depositInfo && formatCurrencyWithSymbol(depositInfo.amount, estimatedFareWithCurrency.currency);

/**
 * The deposit that the rider gets back whole, or has got back; nothing while that isn't
 * known. A fee may be taken off it.
 */
export const depositThatComesBack = (booking: BookingAPIEntity) =>
  ['REFUND_IN_PROGRESS', 'REFUNDED', 'RETURNED_TO_WALLET'].includes(booking.depositInfo?.status ?? '') &&
  !isCancelledAtCost(booking)
    ? depositText(booking)
    : undefined;
