/*
 * Turns passes and their purchases into texts, colours and props ready for display. Purchases pass
 * through one formatter, which the receipt builds on, while refunds are mapped separately to the
 * statuses shared with other payments. The rest prepares benefits and prices for reading and for
 * screen readers. Everything here computes its result from its arguments and the app's settings,
 * and stores nothing.
 */
import type { PassAPIEntity, PurchasedPassTransactionAPIEntity } from '@/api/entities/transit/passes';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import type { TextKey } from '@/i18n/english';
import { formatCurrencyAmount, getCurrencyApiType } from '@/i18n/formats/money';
import { toUnifiedRefundStatus } from '@/payments/refunds/refund-data';
import type { UnifiedRefundStatus } from '@/payments/refunds/refund-table';
import { formatPassTime } from './pass-dates';
import { passTexts as texts } from './pass-texts';

type Purchase = PurchasedPassTransactionAPIEntity;

/**
 * Statuses left out, such as `Expired` or `Pending`, get the grey of `getPassStatusColor`.
 */
const statusColors: Partial<Record<Purchase['status'], string>> = {
  Active: '#09941E',
  Refunded: '#09941E',
  RefundPending: '#B45309',
  RefundInitiated: '#B45309',
  RefundFailed: '#FF0000',
  Failed: '#FF0000',
};

/**
 * A full record, unlike the colours: a status added to the type won't compile until it has a text
 * here.
 */
export const passStatusKeys: Record<Purchase['status'], TextKey> = {
  Active: texts.PassStatusActive,
  PreBooked: texts.PassStatusPreBooked,
  Expired: texts.Expired,
  Failed: texts.PassStatusFailed,
  Pending: texts.PassStatusPending,
  PhotoPending: texts.PassStatusPhotoPending,
  RefundPending: texts.PassStatusRefunding,
  RefundInitiated: texts.PassStatusRefunding,
  Refunded: texts.PassStatusRefunded,
  RefundFailed: texts.PassStatusRefundFailed,
};

const getPassStatusColor = (status: Purchase['status']) => statusColors[status] ?? '#969696';

/** "5' Jan" */
const dayText = (time: string) => formatPassTime(time, "D' MMM");

export function toPassDisplayData(purchase: Omit<Purchase, 'id'>, symbol = CURRENCY_SYMBOL.value) {
  const { amount, startDate, endDate, createdAt, status, passName, passCode } = purchase;
  // From 5 January to 4 February 2026 the validity reads "5' Jan - 4' Feb 26", with the year only
  // at the end. An empty name falls back to the code, as a missing one does.
  return {
    formattedAmount: symbol + formatCurrencyAmount(amount, getCurrencyApiType(symbol)),
    validityPeriod: `${dayText(startDate)} - ${formatPassTime(endDate, "D' MMM YY")}`,
    purchaseDate: formatPassTime(createdAt, "D' MMM YYYY"),
    purchaseTime: formatPassTime(createdAt, 'h:mma'),
    statusColor: getPassStatusColor(status),
    displayName: passName || passCode,
  };
}

export function mkPassReceiptProps(purchase: Purchase) {
  const { id, passCode, status, passType } = purchase;
  // These two are taken out because the receipt calls them `passName` and `amount`; the others
  // keep their names.
  const { displayName, formattedAmount, ...display } = toPassDisplayData(purchase);
  return {
    id,
    passCode,
    status,
    passType,

    passName: displayName,
    amount: formattedAmount,
    ...display,
  };
}

/** For passes, a refund that waits for someone is under review. */
const mapApiRefundStatus = (status: string): UnifiedRefundStatus =>
  status === 'REFUND_REQUIRES_ACTION' ? 'MANUAL_REVIEW' : (toUnifiedRefundStatus(status) ?? 'REFUND_PENDING');

/**
 * The first refund counts as the primary one, and an unknown status becomes `REFUND_PENDING`.
 * `refundAmount` is the amount of the purchase, not a sum over its refunds. Without refunds the
 * result is null.
 */
export function extractPassRefundData({ refunds = [], amount }: Purchase) {
  const refundDetails = refunds.map(refund => ({ ...refund, status: mapApiRefundStatus(refund.status) }));
  const [primaryRefund] = refundDetails;
  return primaryRefund
    ? { refundStatus: primaryRefund.status, primaryRefund, refundDetails, refundAmount: amount }
    : null;
}

/**
 * "Bus, , Metro," gives "Bus" and "Metro": blank parts are dropped after trimming.
 */
const benefitsOf = (benefitDescription: string) =>
  benefitDescription
    .split(',')
    .map(benefit => benefit.trim())
    .filter(Boolean);

export const formatBenefitText = (benefitDescription: string) => benefitsOf(benefitDescription).join(' · ');

/**
 * Takes texts too, since `toSpokenBodyText` passes on the digits it matched. Just "1" is singular;
 * "1.50" gives "1.50 rupees".
 */
const spokenRupees = (amount: number | string) => `${amount} ${String(amount) === '1' ? 'rupee' : 'rupees'}`;

/** Screen readers skip the rupee sign, or read it before the number. */
export const toSpokenBodyText = (body: string) =>
  body
    .replace(/₹\s*(\d+(?:\.\d+)?)/g, (_, amount: string) => spokenRupees(amount))
    .replace(/\s+/g, ' ')
    .trim();

export function buildPassCardAccessibilityLabel({
  name,
  description,
  amount,
  originalAmount = amount,
  benefitDescription,
}: PassAPIEntity) {
  // With 400 instead of 500 this says "reduced from 500 rupees to 400 rupees". A missing original
  // amount defaults to `amount`, so no reduction is read out.
  const price =
    amount < originalAmount
      ? `reduced from ${spokenRupees(originalAmount)} to ${spokenRupees(amount)}`
      : spokenRupees(amount);
  // Missing or blank parts are removed before joining, so the label has no stray commas.
  return [name?.trim(), description?.trim(), price, ...benefitsOf(benefitDescription)]
    .filter(Boolean)
    .join(', ');
}
