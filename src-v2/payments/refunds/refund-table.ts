/*
 * Keeps, for each refund status, the colours, icon and text keys it is drawn with. One record is
 * the source: the pill colours and the deposit pill's texts are columns cut from it as the module
 * loads, while the sheet's text is looked up on each call. The record is typed by the status
 * union, so a status added there doesn't compile until it has a row here.
 */
import type { AnyTextKey } from '@/i18n/translate';
import { refundTexts as texts } from './refund-texts';

export type UnifiedRefundStatus =
  'REFUND_PENDING' | 'MANUAL_REVIEW' | 'REFUND_SUCCESS' | 'REFUND_FAILURE' | 'NOT_ELIGIBLE';

interface RefundRow {
  pill: { background: string; text: string; icon: string };
  /**
   * `NOT_ELIGIBLE` has none, so whoever draws the icon must cope with `undefined`.
   */
  icon?: 'done' | 'failed' | 'waiting';
  /** What the status is called in the sheet, on a deposit's pill and on the refund's page. */
  texts: { sheet: AnyTextKey; deposit: AnyTextKey; page: AnyTextKey };
}

/**
 * Needs `as const`: widened to `string`, the icon wouldn't fit `RefundRow`.
 */
const waiting = {
  pill: { background: '#FFF2E4', text: '#A35200', icon: '#D06A00' },
  icon: 'waiting',
} as const;

/** How a refund looks wherever it shows: for rides, deposits, tickets and passes. */
export const refundTable: Record<UnifiedRefundStatus, RefundRow> = {
  REFUND_PENDING: {
    ...waiting,
    texts: { sheet: texts.RefundPending, deposit: texts.RefundInProgress, page: texts.RefundInitiated },
  },
  MANUAL_REVIEW: {
    ...waiting,
    texts: { sheet: texts.UnderReview, deposit: texts.RefundInProgress, page: texts.UnderReview },
  },
  REFUND_SUCCESS: {
    pill: { background: '#DEF5D1', text: '#454C55', icon: '#06B217' },
    icon: 'done',
    texts: { sheet: texts.RefundSuccess, deposit: texts.RefundComplete, page: texts.RefundComplete },
  },
  REFUND_FAILURE: {
    pill: { background: '#FDE7E7', text: '#B3261E', icon: '#DC2626' },
    icon: 'failed',
    texts: { sheet: texts.RefundFailed, deposit: texts.RefundFailed, page: texts.RefundFailed },
  },
  NOT_ELIGIBLE: {
    pill: { background: '#FDE7E7', text: '#454C55', icon: '#DC2626' },
    texts: {
      sheet: texts.NotEligible,
      deposit: texts.NotEligibleForRefund,
      page: texts.NotEligibleForRefund,
    },
  },
};

/**
 * Cuts one value per status out of the table: for `row => row.texts.deposit`, `MANUAL_REVIEW`
 * gives `texts.RefundInProgress`. The cast is there because `Object.fromEntries` forgets which
 * keys it was given.
 */
const column = <T>(of: (row: RefundRow) => T) =>
  Object.fromEntries(Object.entries(refundTable).map(([status, row]) => [status, of(row)])) as Record<
    UnifiedRefundStatus,
    T
  >;

export const REFUND_PILL_COLORS = column(row => row.pill);
export const DEPOSIT_REFUND_PILL_TEXT = column(row => row.texts.deposit);

export const getStatusDisplayTextKey = (status?: UnifiedRefundStatus) =>
  status ? refundTable[status].texts.sheet : texts.UnknownStatus;
