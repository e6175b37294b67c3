/*
 * Decodes the backend's answer about a payment order and offers the query that fetches it. The
 * `tag` field decides which of three records the answer is read as: a payment, a mandate or a
 * notification. The types are derived from the decoders, so a changed field changes both together.
 * Code that follows an order uses the payment record alone and treats the other two as no payment.
 */
import type { Value } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { optional, record, reworded, withPlainReason } from '@/api/codec/record';
import { boolean, number, text } from '@/api/codec/scalars';
import { inline, union } from '@/api/codec/union';
import { apiEnums } from '@/api/enums/api-enums';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

const decodeCardInfo = record({ cardType: optional(text), lastFourDigits: optional(text) });

const decodeRefundsData = record({
  amount: withPlainReason(number),
  errorCode: optional(text),
  errorMessage: optional(text),
  idAssignedByServiceProvider: optional(text),
  initiatedBy: optional(text),
  requestId: withPlainReason(text),
  status: apiEnums.RefundStatus.decodeRefundStatus,
});

/**
 * `refunds` is required, so a payment without refunds must still send an empty list; leaving the
 * field out refuses the whole answer. `paymentFulfillmentStatus` decides whether an order counts
 * as settled, while `status` helps to tell an untouched order from one that is with the bank.
 */
const decodePaymentStatusRespPaymentStatus = record({
  authIdCode: optional(text),
  bankErrorCode: optional(text),
  bankErrorMessage: optional(text),
  card: optional(decodeCardInfo),
  isRetargeted: optional(boolean),
  isRetried: optional(boolean),
  payerVpa: optional(text),
  paymentMethodType: optional(text),
  refunds: each(decodeRefundsData),
  retargetLink: optional(text),
  amount: optional(number),
  status: apiEnums.TransactionStatus.decodeTransactionStatus,
  paymentServiceType: optional(text),
  txnUUID: optional(text),
  paymentFulfillmentStatus: apiEnums.PaymentFulfillmentStatus.decodePaymentFulfillmentStatus,
  /** What the order bought: for a ticket, its journey. */
  domainEntityId: optional(text),
});
export type OrderPayment = Value<typeof decodePaymentStatusRespPaymentStatus>;

const decodeUpi = record({
  payerApp: optional(text),
  payerAppName: optional(text),
  payerVpa: optional(text),
  txnFlowType: optional(text),
});

const decodePaymentStatusRespMandatePaymentStatus = record({
  bankErrorCode: optional(text),
  bankErrorMessage: optional(text),
  mandateEndDate: withPlainReason(text),
  mandateId: withPlainReason(text),
  mandateMaxAmount: withPlainReason(number),
  mandateStartDate: withPlainReason(text),
  mandateStatus: apiEnums.MandateStatus.decodeMandateStatus,
  payerVpa: optional(text),
  amount: optional(number),
  status: apiEnums.TransactionStatus.decodeTransactionStatus,
  paymentServiceType: optional(text),
  upi: optional(decodeUpi),
});

/**
 * Both fields are optional, so `{}` is read, but the notification that holds it is refused if the
 * object itself is missing.
 */
const decodeSourceInfo = record({ sourceAmount: optional(number), txnDate: optional(text) });

const decodePaymentStatusRespPDNNotificationStatusResp = record({
  eventName: optional(apiEnums.PaymentStatus.decodePaymentStatus),
  // Spelled as the backend sends it.
  trelvixProviedId: withPlainReason(text),
  notificationId: withPlainReason(text),
  notificationStatus: apiEnums.NotificationStatus.decodeNotificationStatus,
  notificationType: optional(text),
  responseCode: optional(text),
  responseMessage: optional(text),
  sourceInfo: reworded(decodeSourceInfo, { missing: 'sourceInfo is not found' }),
  sourceObject: optional(text),
});

/**
 * The keys are the exact `tag` values that the backend sends, and callers narrow the result by
 * them. The second argument is the field named in the reason when a body can't be read.
 */
export const decodePaymentStatusResp = union('tag', 'eventName', {
  PaymentStatus: inline(decodePaymentStatusRespPaymentStatus),
  MandatePaymentStatus: inline(decodePaymentStatusRespMandatePaymentStatus),
  PDNNotificationStatusResp: inline(decodePaymentStatusRespPDNNotificationStatusResp),
});
export type PaymentStatusResp = Value<typeof decodePaymentStatusResp>;

export const orderStatusApi = api.injectEndpoints({
  endpoints: builder => ({
    /** Two looks with the same `lookedAt` share an answer. */
    paymentOrderIdStatusGet: builder.query<PaymentStatusResp, { orderId: string; lookedAt?: number }>({
      // `lookedAt` stays out of the address. It is only part of the query's argument, and so of
      // its cache key: looks at 1000 and 2000 for the same order are two entries, and the later
      // one can't be given the earlier one's answer.
      query: ({ orderId }) => url`/payment/${orderId}/status?`,
      transformResponse: answer(decodePaymentStatusResp),
    }),
  }),
});

/** @public Each call also has its hook, for the next screen that needs one. */
export const { usePaymentOrderIdStatusGetQuery, useLazyPaymentOrderIdStatusGetQuery } = orderStatusApi;
