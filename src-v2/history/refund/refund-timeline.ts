/*
 * Turns a refund's status into three steps in fixed order, the first of which is done as soon as
 * there is a timeline. Apart from the start, dates are given only for a successful refund.
 */
import type { AnyTextKey } from '@/i18n/translate';
import type { RefundData } from '@/payments/refunds/refund-data';
import { refundTexts as texts } from '@/payments/refunds/refund-texts';
import { formatRefundTimestamp, type TimeFormat } from '@/payments/refunds/refund-times';

export interface RefundTimelineStep {
  id: 'INITIATED' | 'BANK_PROCESSED' | 'CREDITED';
  titleTextKey: AnyTextKey;
  state: 'done' | 'pending' | 'failed';
  dateLabel?: string;
  /**
   * Set only on the last step of a successful refund, from its arn.
   */
  rrn?: string;
}

/** How far a refund has come. One that the rider isn't eligible for has never begun. */
export function refundTimeline(refund: RefundData, format: TimeFormat): RefundTimelineStep[] {
  const { refundStatus } = refund;
  // The empty list makes RefundDetails hide the tracker.
  if (refundStatus === 'NOT_ELIGIBLE') return [];
  const settled = refundStatus === 'REFUND_SUCCESS' ? refund : undefined;
  // A failure marks only the bank's step: the states are then done, failed, pending.
  const state = settled ? 'done' : 'pending';
  const label = (time?: string) => formatRefundTimestamp(time, format);
  return [
    {
      id: 'INITIATED',
      titleTextKey: texts.RefundStepInitiated,
      state: 'done',
      dateLabel: label(refund.createdAt),
    },
    {
      id: 'BANK_PROCESSED',
      titleTextKey: texts.RefundStepBankProcessed,
      state: refundStatus === 'REFUND_FAILURE' ? 'failed' : state,
      dateLabel: label(settled?.completedAt),
    },
    {
      id: 'CREDITED',
      titleTextKey: texts.RefundStepCredited,
      state,
      dateLabel: label(settled?.arnGeneratedAt),
      rrn: settled?.arn,
    },
  ];
}
