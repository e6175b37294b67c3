import { decoder, isObject, type Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { number, text } from '../../codec/scalars';
import { union } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';

export const decodePaymentInstrument = union('instrumentType', 'instrumentName', {
  Card: apiEnums.CardType.decodeCardType,
  Cash: null,
  NetBanking: null,
  UPI: null,
  Wallet: apiEnums.WalletType.decodeWalletType,
});
export type PaymentInstrument = Value<typeof decodePaymentInstrument>;

/**
 * With what a booking is paid. A way that only newer apps know mustn't pass for cash, which is
 * what a booking without any means.
 */
export const decodeBookedInstrument = decoder<PaymentInstrument | { instrumentType: 'NotKnown' }>({
  ...decodePaymentInstrument,
  read: json =>
    decodePaymentInstrument.read(json) ?? (isObject(json) ? { instrumentType: 'NotKnown' } : undefined),
});
export type BookedInstrument = Value<typeof decodeBookedInstrument>;

/** The card with which a booking was paid. */
export const decodeRideCardInfo = record({
  cardBrand: optional(text),
  cardIsin: optional(text),
  cardIssuer: optional(text),
  cardLastFourDigits: optional(text),
  cardType: optional(text),
  paymentInitiatedAt: optional(text),
});
export type RideCardInfo = Value<typeof decodeRideCardInfo>;

export const decodeRideRefundInfo = record({
  amount: number,
  arnGeneratedAt: optional(text),
  completedAt: optional(text),
  createdAt: text,
  id: text,
  /** The bank's reference, which receipts show as the ARN. */
  reference: optional(text),
  referenceType: optional(text),
  status: apiEnums.RefundStatus.decodeRefundStatus,
});
export type RideRefundInfo = Value<typeof decodeRideRefundInfo>;

/** The deposit that a booking asked for, with what was given back. */
export const decodeBookingDepositInfo = record({
  amount: number,
  refunds: each(decodeRideRefundInfo),
  status: apiEnums.BookingDepositStatus.decodeBookingDepositStatus,
});
export type BookingDepositInfo = Value<typeof decodeBookingDepositInfo>;
