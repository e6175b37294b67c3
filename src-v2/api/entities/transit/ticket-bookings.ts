/*
 * Decodes the backend's answers about ticket bookings: a list of short entries, and one booking in
 * full. The full booking nests in steps: it holds refunds and services, a service holds
 * categories, and a category holds people categories, where the cancellation charges sit. Each
 * decoder is built from those declared above it, so the order of the constants matters: a `const`
 * can't be read before its own line has run. The types are derived from the decoders with `Value`,
 * so a field is changed in the decoder and its type follows.
 */
import type { Value } from '../../codec/decoder';
import { answerList, each, list } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text } from '../../codec/scalars';
import { inline, union } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';
import { decodeHighPrecMoney } from '../money/combined-offers';
import { decodePriceAPIEntity } from '../money/money';

/**
 * Shared by the list entry and the full booking, so both accept the same statuses. Services and
 * refunds further down have enumerations of their own, and their statuses shouldn't be compared
 * with this one.
 */
export const { decodeTicketBookingStatus } = apiEnums.TicketBookingStatus;
export type TicketBookingStatus = Value<typeof decodeTicketBookingStatus>;

const decodePeopleTicketQuantity = record({ bookedSeats: int, name: text });
export type PeopleTicketQuantity = Value<typeof decodePeopleTicketQuantity>;

/** A booking of a place or an event, as the list gives it. */
const decodeTicketBookingAPIEntityV2 = record({
  amount: number,
  amountWithCurrency: decodePriceAPIEntity,
  iconUrl: optional(text),
  peopleTicketQuantity: optional(each(decodePeopleTicketQuantity)),
  personId: text,
  placeType: optional(apiEnums.PlaceType.decodePlaceType),
  status: decodeTicketBookingStatus,
  ticketPlaceId: text,
  ticketPlaceName: text,
  ticketShortId: text,
  visitDate: text,
});
/**
 * The icon, the place type and the quantities per kind of visitor come with this list entry and
 * not with `TicketBookingDetails`, which has the position, services and refunds instead.
 */
export type TicketBookingAPIEntityV2 = Value<typeof decodeTicketBookingAPIEntityV2>;

export const decodeTicketBookingAPIEntityV2Array = answerList(
  'ticketBookingAPIEntityV2',
  decodeTicketBookingAPIEntityV2,
);

/**
 * The record names `contents` itself because the union below takes it inline, from beside the tag.
 * The percentage is optional, so a caller has to handle a `Percentage` charge without a number.
 */
const decodeCancelChargePercentage = record({ contents: optional(int) });
export type CancelChargePercentage = Value<typeof decodeCancelChargePercentage>;

const decodeCancelCharge = union('tag', 'contents', {
  FlatFee: decodeHighPrecMoney,
  Percentage: inline(decodeCancelChargePercentage),
});
export type CancelCharge = Value<typeof decodeCancelCharge>;

/** A charge that applies from a point in time. */
export const decodeCancellationCharge = record({ cancelCharge: decodeCancelCharge, time: int });
/**
 * `time` is a whole number, while `visitDate` and `createdAt` in this file are texts, so the two
 * need converting before they can be compared.
 */
export type CancellationCharge = Value<typeof decodeCancellationCharge>;

/**
 * Refund, cancelled units and charges are optional: a missing one means that the backend gave
 * none, which is not the same as zero. Units are read as `int` and money as `number`, which may
 * have a fraction.
 */
const decodeTicketBookingPeopleCategoryDetails = record({
  amountToRefund: optional(number),
  cancelCharges: optional(list(decodeCancellationCharge)),
  id: text,
  name: text,
  numberOfUnits: int,
  numberOfUnitsCancelled: optional(int),
  pricePerUnit: number,
  pricePerUnitWithCurrency: decodePriceAPIEntity,
});
export type TicketBookingPeopleCategoryDetails = Value<typeof decodeTicketBookingPeopleCategoryDetails>;

/**
 * The amounts and seat counts are the backend's own figures. Nothing here adds up the people
 * categories to get them, so a change to one level doesn't carry over to the other.
 */
const decodeTicketBookingCategoryDetails = record({
  amount: number,
  amountToRefund: optional(number),
  amountWithCurrency: decodePriceAPIEntity,
  bookedSeats: int,
  cancelledSeats: optional(int),
  id: text,
  name: text,
  peopleCategories: each(decodeTicketBookingPeopleCategoryDetails),
  serviceCategoryId: optional(text),
});
export type TicketBookingCategoryDetails = Value<typeof decodeTicketBookingCategoryDetails>;

/** One ticket of a booking, with a code of its own. */
const decodeTicketBookingServiceDetails = record({
  allowCancellation: boolean,
  amount: number,
  amountWithCurrency: decodePriceAPIEntity,
  businessHourId: optional(text),
  categories: each(decodeTicketBookingCategoryDetails),
  expiryDate: optional(text),
  noteInfo: optional(text),
  slot: optional(text),
  status: apiEnums.ServiceStatus.decodeServiceStatus,
  ticketServiceName: text,
  ticketServiceShortId: text,
  verificationCount: int,
});
export type TicketBookingServiceDetails = Value<typeof decodeTicketBookingServiceDetails>;

/**
 * `refundAmount` is a bare number with no currency beside it, unlike the booking's own amount. The
 * error fields are optional, so `status` is what tells how the refund stands.
 */
const decodeRefunds = record({
  createdAt: text,
  errorCode: optional(text),
  errorMessage: optional(text),
  id: text,
  idAssignedByServiceProvider: optional(text),
  initiatedBy: optional(text),
  merchantId: text,
  orderId: text,
  refundAmount: number,
  shortId: text,
  status: apiEnums.RefundStatus.decodeRefundStatus,
  updatedAt: text,
});
export type Refunds = Value<typeof decodeRefunds>;

/**
 * Refunds and services aren't wrapped in `optional`, so callers get arrays and can loop over them
 * without a check. The position is required here, although a `TicketPlace` may lack it.
 */
export const decodeTicketBookingDetails = record({
  amount: number,
  amountWithCurrency: decodePriceAPIEntity,
  lat: number,
  lon: number,
  personId: text,
  refundDetails: each(decodeRefunds),
  services: each(decodeTicketBookingServiceDetails),
  status: decodeTicketBookingStatus,
  ticketPlaceId: text,
  ticketPlaceName: text,
  ticketShortId: text,
  visitDate: text,
});
export type TicketBookingDetails = Value<typeof decodeTicketBookingDetails>;
