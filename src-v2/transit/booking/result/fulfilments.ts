/*
 * Maps each fulfilment status of an order to what the rider sees and what the app does about it,
 * so that a status is handled by one table entry instead of by branches. The `Record` over the
 * status type makes the compiler ask for an entry when a status is added. `isFinal` reads the same
 * entries, together with the payment's own process status, to tell whether an answer can still
 * change.
 */
import type { LineIconName } from '@/design/icons/line-icons';
import type { TextKey } from '@/i18n/english';
import type { OrderPayment } from '@/payments/orders/order-status';
import { resultTexts as texts } from './result-texts';

export type FulfillmentStatus = OrderPayment['paymentFulfillmentStatus'];

export interface StatusLook {
  background: string;
  icon: LineIconName;
  titleKey: TextKey;
  detailKey: TextKey;
  /** A screen reader interrupts for it. */
  isUrgent?: boolean;
}

interface Fulfilment {
  /** Without one, the processing view shows. */
  look?: StatusLook;
  outcome?: 'success' | 'failure';
  showsFailedModal?: boolean;
  keepsPolling?: boolean;
  /** Sent with the suffix "detected". */
  event?: 'PAYMENT_REFUND_PENDING' | 'PAYMENT_REFUNDED';
}

const GREEN = '#035C23';
const DARK = '#313131';

/**
 * Has no `outcome`, since a refund under way counts neither as a success nor as a failure.
 */
const refunding: Fulfilment = {
  look: {
    background: DARK,
    icon: 'refresh',
    titleKey: texts.FulfillmentRefunding,
    detailKey: texts.FulfillmentRefundingDetail,
  },
  showsFailedModal: true,
  keepsPolling: true,
  event: 'PAYMENT_REFUND_PENDING',
};

const failure = (titleKey: TextKey, detailKey: TextKey): Fulfilment => ({
  look: { background: DARK, icon: 'close', titleKey, detailKey, isUrgent: true },
  outcome: 'failure',
  showsFailedModal: true,
});

/** What each status of an order shows and does. */
export const FULFILMENTS: Record<FulfillmentStatus, Fulfilment> = {
  FulfillmentPending: { keepsPolling: true, event: 'PAYMENT_REFUNDED' },
  FulfillmentSucceeded: {
    look: {
      background: GREEN,
      icon: 'check',
      titleKey: texts.FulfillmentSucceeded,
      detailKey: texts.FulfillmentSucceededDetail,
    },
    outcome: 'success',
  },
  FulfillmentFailed: failure(texts.FulfillmentFailed, texts.FulfillmentFailedDetail),
  FulfillmentRefundFailed: failure(texts.FulfillmentRefundFailed, texts.FulfillmentRefundFailedDetail),
  FulfillmentRefundPending: refunding,
  FulfillmentRefundInitiated: refunding,
  FulfillmentRefunded: {
    look: {
      background: DARK,
      icon: 'cash',
      titleKey: texts.FulfillmentRefunded,
      detailKey: texts.FulfillmentRefundedDetail,
    },
    event: 'PAYMENT_REFUNDED',
  },
};

/** While the bank's answer is open, even a failure may still turn into a success. */
export function isFinal(status: FulfillmentStatus, processResultStatus: string | undefined) {
  // A success is final whatever the process status says. `FulfillmentFailed` with `pending_vbv`
  // gives false, with another value or undefined true. `FulfillmentRefundPending` gives false
  // either way, because it sets `keepsPolling`.
  const { outcome, keepsPolling } = FULFILMENTS[status];
  return outcome === 'success' || !(keepsPolling || processResultStatus === 'pending_vbv');
}
