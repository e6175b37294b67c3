/*
 * Reads what the rider is in the middle of now and, if sent, what came before. The `status`
 * selects the case: nothing, active bookings or journeys, feedback that is due, or one of three
 * waits. Active bookings and pending feedback go through the same booking decoder, so a change to
 * its required fields affects both. `FEEDBACK_PENDING` is the one case whose decoder is passed
 * without `inline`; the form used has to match how the fields of that case arrive.
 */
import type { Value } from '../../codec/decoder';
import { answerList, each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text, texts } from '../../codec/scalars';
import { inline, union } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';
import { decodeDistance } from '../money/money';
import { decodeLocation } from '../places/places';
import { journeyStatus } from '../transit/journey-status-field';
import { decodeBookingAPIEntity } from './bookings';
import { decodeTripCategory } from './trip-category';

/** One journey of the rider by several means of transport. */
const decodeJourney = record({
  convenienceCost: int,
  createdAt: text,
  endTime: optional(text),
  estimatedDistance: decodeDistance,
  estimatedDuration: optional(int),
  fromLocation: decodeLocation,
  hasPreferredServiceTier: optional(boolean),
  hasPreferredTransitModes: optional(boolean),
  id: text,
  isPaymentSuccess: optional(boolean),
  isPublicTransportIncluded: optional(boolean),
  isSingleMode: optional(boolean),
  journeyExpiryTime: optional(text),
  merchantId: text,
  merchantOperatingCityId: text,
  modes: each(apiEnums.MultimodalTravelMode.decodeMultimodalTravelMode),
  paymentOrderShortId: optional(text),
  recentLocationId: optional(text),
  relevanceScore: optional(number),
  riderId: text,
  searchRequestId: text,
  startTime: optional(text),
  status: journeyStatus,
  toLocation: optional(decodeLocation),
  totalLegs: int,
  updatedAt: text,
});
/**
 * The destination may be missing although the start is required, so a route can't be drawn from
 * each journey. Start and end times are optional as well.
 */
export type Journey = Value<typeof decodeJourney>;

/** With no ride that can be read, the answer is refused: it must not look as if the rider had none. */
const activeBookings = answerList('booking', decodeBookingAPIEntity);

/**
 * A missing `list` is accepted, unlike a list from which no booking can be read. Callers thus see
 * undefined only as "no list", never as a sign that the bookings were unreadable.
 */
const decodeFlowStatusACTIVEBookings = record({ list: optional(activeBookings) });
export type FlowStatusACTIVEBookings = Value<typeof decodeFlowStatusACTIVEBookings>;

/**
 * The status can be ACTIVE_JOURNEYS while `journeys` is undefined, so callers shouldn't take a
 * first journey for granted.
 */
const decodeFlowStatusACTIVEJourneys = record({ journeys: optional(each(decodeJourney)) });
export type FlowStatusACTIVEJourneys = Value<typeof decodeFlowStatusACTIVEJourneys>;

/**
 * At this stage there is an estimate and no booking id yet. Further chosen estimates stand apart
 * from the main one: `estimateId` 'e1' with `otherSelectedEstimates` 'e2' and 'e3' makes three in
 * all.
 */
const decodeFlowStatusWaitingForDriverOffers = record({
  estimateId: text,
  otherSelectedEstimates: optional(texts),
  providerId: optional(text),
  searchRequestId: optional(text),
  tripCategory: optional(decodeTripCategory),
  validTill: text,
});
export type FlowStatusWaitingForDriverOffers = Value<typeof decodeFlowStatusWaitingForDriverOffers>;

/**
 * Common to the waits for a driver and for the booking fee, which both refer to a booking that
 * already exists. It stays a plain object so that each wait gets a decoder and a type of its own;
 * a field added here reaches both.
 */
const waitingBooking = {
  bookingId: text,
  fareProductType: optional(apiEnums.FareProductType.decodeFareProductType),
  tripCategory: optional(decodeTripCategory),
  validTill: text,
};
const decodeFlowStatusWaitingForDriverAssignment = record(waitingBooking);
export type FlowStatusWaitingForDriverAssignment = Value<typeof decodeFlowStatusWaitingForDriverAssignment>;

const decodeFlowStatusWaitingForBookingFeePayment = record(waitingBooking);
export type FlowStatusWaitingForBookingFeePayment = Value<typeof decodeFlowStatusWaitingForBookingFeePayment>;

/** What the rider is in the middle of. */
const decodeFlowStatus = union('status', 'info', {
  IDLE: null,
  ACTIVE_BOOKINGS: inline(decodeFlowStatusACTIVEBookings),
  ACTIVE_JOURNEYS: inline(decodeFlowStatusACTIVEJourneys),
  FEEDBACK_PENDING: decodeBookingAPIEntity,
  WAITING_FOR_DRIVER_OFFERS: inline(decodeFlowStatusWaitingForDriverOffers),
  WAITING_FOR_DRIVER_ASSIGNMENT: inline(decodeFlowStatusWaitingForDriverAssignment),
  WAITING_FOR_BOOKING_FEE_PAYMENT: inline(decodeFlowStatusWaitingForBookingFeePayment),
});
/**
 * IDLE carries no further data. For the other cases, narrow by `status` first, since their fields
 * differ: waits have `validTill`, active bookings a `list`.
 */
export type FlowStatus = Value<typeof decodeFlowStatus>;

export const decodeGetPersonFlowStatusRes = record({
  currentStatus: decodeFlowStatus,
  isValueAddNP: optional(boolean),
  oldStatus: optional(decodeFlowStatus),
});
export type GetPersonFlowStatusRes = Value<typeof decodeGetPersonFlowStatusRes>;
