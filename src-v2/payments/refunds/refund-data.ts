/*
 * Turns the refunds of a ride or a deposit into the one record shape that the pill and the sheet
 * read. Backend statuses are mapped to a smaller set, lists are sorted newest first, and the
 * totals are taken apart for money that is settled and money still coming. Dates and bank
 * reference come from one chosen refund, not from a mix. Where there is nothing to show, the
 * builders return undefined, so callers must check before they draw.
 */
import type { BookingDepositInfo, RideRefundInfo } from '@/api/entities/money/payments';
import { isComing, isSettled, sumOfAmounts } from '../bill';
import type { UnifiedRefundStatus } from './refund-table';

interface RefundTrail {
  /** The bank's reference. */
  arn?: string;
  /**
   * Decides the order of refunds; the other times here are only carried along.
   */
  createdAt?: string;
  completedAt?: string;
  arnGeneratedAt?: string;
}

export interface RefundItem extends RefundTrail {
  id: string;
  amount?: number;
  status?: UnifiedRefundStatus;
  legId?: string;
  /** From 0. */
  legOrder?: number;
  legTravelMode?: string;
}

/** All that comes back for one ride, deposit, pass or journey. */
export interface RefundData extends RefundTrail {
  entityType: 'RIDE' | 'BOOKING_DEPOSIT' | 'PASS' | 'JOURNEY';
  entityId: string;
  refundStatus?: UnifiedRefundStatus;
  refundAmount?: number;
  currency?: string;
  /** The newest first. */
  refundDetails: readonly RefundItem[];
}

/** One refund of several as a record of its own. */
export const wholeOf = (refund: RefundItem, { entityType, entityId, currency }: RefundData): RefundData => ({
  entityType,
  entityId,
  currency,
  refundStatus: refund.status,
  refundAmount: refund.amount,
  arn: refund.arn,
  createdAt: refund.createdAt,
  completedAt: refund.completedAt,
  arnGeneratedAt: refund.arnGeneratedAt,
  refundDetails: [refund],
});

/**
 * A cancelled refund counts as failed, and one that waits for an action as pending. Tickets treat
 * these two differently and filter them out before they ask this table.
 */
const unified: Partial<Record<string, UnifiedRefundStatus>> = {
  SUCCESS: 'REFUND_SUCCESS',
  MANUAL_REVIEW: 'MANUAL_REVIEW',
  PENDING: 'REFUND_PENDING',
  REFUND_REQUIRES_ACTION: 'REFUND_PENDING',
  FAILURE: 'REFUND_FAILURE',
  REFUND_CANCELED: 'REFUND_FAILURE',
};

/**
 * A missing or unlisted status gives undefined instead of an error.
 */
export const toUnifiedRefundStatus = (status?: string) => unified[status ?? ''];

type Refunds = readonly RideRefundInfo[];

const getSettledRefundTotal = (refunds: Refunds) => sumOfAmounts(refunds.filter(isSettled));
const getPendingRefundTotal = (refunds: Refunds) => sumOfAmounts(refunds.filter(isComing));

/**
 * A missing or unreadable date parses to NaN, which becomes 0, so such a refund sorts as the
 * oldest. NaN itself would make the comparison meaningless.
 */
const timeOf = ({ createdAt }: RefundTrail) => Date.parse(createdAt ?? '') || 0;
/**
 * Sorts a copy, because sort changes its array in place and the lists belong to the callers.
 * Refunds with equal times keep their order.
 */
export const newestFirst = <T extends RefundTrail>(refunds: readonly T[]) =>
  [...refunds].sort((a, b) => timeOf(b) - timeOf(a));

/**
 * Renames the backend's reference to the field used here. Without a refund all four fields are
 * undefined.
 */
const trailOf = (refund?: RideRefundInfo): RefundTrail => ({
  arn: refund?.reference,
  createdAt: refund?.createdAt,
  completedAt: refund?.completedAt,
  arnGeneratedAt: refund?.arnGeneratedAt,
});

/**
 * What the refund sheet shows for a ride: the money that has come back or, if none has, the money that is on
 * its way.
 */
export function toRideRefundData(
  entityId: string,
  refunds: Refunds | undefined,
  currency?: string,
): RefundData | undefined {
  const sorted = newestFirst(refunds ?? []);
  const [newest] = sorted;
  if (!newest) return undefined;
  // Any settled money makes the whole record a success, and only that money is counted: with 40
  // settled and 60 still coming, the total is 40. With nothing settled, the status is that of the
  // newest refund and the total is what is coming. The dates follow the newest settled refund,
  // which the sorted list yields first, or else the newest of all.
  const settled = getSettledRefundTotal(sorted);
  return {
    entityType: 'RIDE',
    entityId,
    currency,
    refundStatus: settled > 0 ? 'REFUND_SUCCESS' : toUnifiedRefundStatus(newest.status),
    refundAmount: settled > 0 ? settled : getPendingRefundTotal(sorted),
    ...trailOf(sorted.find(isSettled) ?? newest),
    refundDetails: sorted.map(refund => ({
      id: refund.id,
      amount: refund.amount,
      status: toUnifiedRefundStatus(refund.status),
      ...trailOf(refund),
    })),
  };
}

/** Nothing while the deposit is still to be paid, or in use. */
export function toDepositRefundData(
  entityId: string,
  deposit: BookingDepositInfo | undefined,
  currency?: string,
): RefundData | undefined {
  if (!deposit) return undefined;
  const refunds = newestFirst(deposit.refunds);
  const [newest] = refunds;
  // The list of details is left empty, so the sheet takes its path for a single refund and fills
  // it from these totals.
  const data = (
    refundStatus: UnifiedRefundStatus,
    refundAmount?: number,
    refund?: RideRefundInfo,
  ): RefundData => ({
    entityType: 'BOOKING_DEPOSIT',
    entityId,
    currency,
    refundDetails: [],
    refundStatus,
    refundAmount,
    ...trailOf(refund),
  });
  switch (deposit.status) {
    // A refund entry that exists means the work has begun, which the timeline shows as its second
    // step; with none, the first step is active. A total of 0 falls back to the deposit: one of
    // 500 without entries gives a pending refund of 500.
    case 'REFUND_IN_PROGRESS':
      return data(
        newest ? 'MANUAL_REVIEW' : 'REFUND_PENDING',
        getPendingRefundTotal(refunds) || deposit.amount,
        newest,
      );
    // Prefers the dates of a settled refund. Where no entry counts as settled, the newest one and
    // the full deposit stand in.
    case 'REFUNDED':
      return data(
        'REFUND_SUCCESS',
        getSettledRefundTotal(refunds) || deposit.amount,
        refunds.find(isSettled) ?? newest,
      );
    // Takes the newest refund's own amount, and the deposit's only where that is missing, so a 0
    // is kept here, unlike in the cases above.
    case 'REFUND_FAILED':
      return data('REFUND_FAILURE', newest?.amount ?? deposit.amount, newest);
    // Carries no amount and no dates. The sheet shows no steps and no details button for this
    // status.
    case 'FORFEITED':
      return data('NOT_ELIGIBLE');
    default:
      return undefined;
  }
}
