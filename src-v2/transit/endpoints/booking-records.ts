/*
 * Describes what is sent and received when tickets are booked. Answers are defined by decoders,
 * and their types are derived from those, so a field is added or made optional in one place.
 * Requests are plain interfaces, since nothing decodes them. Single rides and journeys have
 * separate records, but they share the payment statuses, the railway's permission and the choice
 * of passenger categories.
 */
import type { Value } from '@/api/codec/decoder';
import { each, list } from '@/api/codec/lists';
import { optional, record, reworded } from '@/api/codec/record';
import { int, text } from '@/api/codec/scalars';
import { decodePriceAPIEntity } from '@/api/entities/money/money';
import { decodeFRFSQuoteCategoryAPIEntity } from '@/api/entities/transit/ticket-quotes';
import { apiEnums } from '@/api/enums/api-enums';
import { decodeCreateOrderResp } from '@/payments/orders/payment-order';

const paymentStatus = apiEnums.FRFSBookingPaymentStatusAPI.decodeFRFSBookingPaymentStatusAPI;

/**
 * `status` is required even when `paymentOrder` is absent, so a payment can be judged without its
 * order.
 */
const decodeFRFSBookingPaymentAPI = record({
  paymentOrder: optional(decodeCreateOrderResp),
  status: paymentStatus,
  transactionId: optional(text),
});
export type FRFSBookingPaymentAPI = Value<typeof decodeFRFSBookingPaymentAPI>;

const decodeFRFSTicketAPI = record({
  createdAt: text,
  description: optional(text),
  qrData: text,
  scannedByVehicleNumber: optional(text),
  status: apiEnums.FRFSTicketStatus.decodeFRFSTicketStatus,
  ticketNumber: text,
  validTill: text,
});

/** The booking of one ride. Its payment order is missing for a moment after the confirmation. */
export const decodeFRFSTicketBookingStatusAPIRes = record({
  bookingId: text,
  payment: optional(decodeFRFSBookingPaymentAPI),
  quoteCategories: optional(each(decodeFRFSQuoteCategoryAPIEntity)),
  status: apiEnums.FRFSTicketBookingStatus.decodeFRFSTicketBookingStatus,
  tickets: optional(each(decodeFRFSTicketAPI)),
});
export type FRFSTicketBookingStatusAPIRes = Value<typeof decodeFRFSTicketBookingStatusAPIRes>;

/**
 * The journey's counterpart of the ride's payment. The same kind of order sits under `sdkPayload`
 * here and under `paymentOrder` there, so code for one can't read the other unchanged.
 */
const decodePaymentOrder = record({ sdkPayload: optional(decodeCreateOrderResp), status: paymentStatus });
export type PaymentOrder = Value<typeof decodePaymentOrder>;

/** Nobody reads it: the order itself tells what is charged. */
const decodePaymentFareUpdate = record({
  journeyLegOrder: int,
  newFare: reworded(decodePriceAPIEntity, { missing: 'newFare is not found' }),
  oldFare: reworded(decodePriceAPIEntity, { missing: 'oldFare is not found' }),
});
export type PaymentFareUpdate = Value<typeof decodePaymentFareUpdate>;

/**
 * Only `journeyId` is certain to be there. `paymentOrder` may be absent, and so may the
 * `sdkPayload` inside it, so both need a test before a payment is opened.
 */
export const decodeJourneyBookingPaymentStatus = record({
  gatewayReferenceId: optional(text),
  journeyId: text,
  paymentFareUpdate: optional(list(decodePaymentFareUpdate)),
  paymentOrder: optional(decodePaymentOrder),
});
export type JourneyBookingPaymentStatus = Value<typeof decodeJourneyBookingPaymentStatus>;

/** The railway's permission to buy one ticket. `bookAuthCode` is never logged or stored. */
export interface CrisSdkResponse {
  osType: 'android';
  osBuildVersion: string;
  bookAuthCode: string;
  latency: number;
}

/** How many passengers of one category travel, and on which seats. */
export interface CategoryChoice {
  quoteCategoryId: string;
  quantity: number;
  seatIds?: readonly string[];
}

/**
 * Only `ticketQuantity` and `enableOffer` must be given. The literal type `true` makes the
 * compiler reject a request that turns offers off or forgets them.
 */
export interface QuoteConfirmReq {
  ticketQuantity: number;
  childTicketQuantity?: number;
  offered?: CategoryChoice[];
  enableOffer: true;
  crisSdkResponse?: CrisSdkResponse;
  tripId?: string;
  isSpotBooking?: boolean;
}

/**
 * One leg's part in confirming a journey. `skipBooking` has no default, so the caller has to
 * decide for each leg it lists. Orders count from 0, so test for undefined, not for a falsy value.
 */
export interface JourneyConfirmReqElement {
  journeyLegOrder: number;
  skipBooking: boolean;
  crisSdkResponse?: CrisSdkResponse;
  /**
   * The same choices that a single ride sends as `offered`.
   */
  categorySelectionReq?: CategoryChoice[];
}
