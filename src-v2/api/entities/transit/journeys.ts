import { decoder, fieldTexts, type Value } from '../../codec/decoder';
import { list } from '../../codec/lists';
import { orStandIn } from '../../codec/read-answer';
import { optional, record } from '../../codec/record';
import { boolean, int, number, rawText, text } from '../../codec/scalars';
import { union } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';
import { decodeCumulativeOfferResp } from '../money/combined-offers';
import { decodeDistance, decodePriceAPIEntity } from '../money/money';
import { decodeLegExtraInfo } from './journey-legs';
import { journeyStatus } from './journey-status-field';

/**
 * How far a leg's booking has come. The tag says whose status it is. A ticket that was paid for is shown,
 * whatever a newer backend calls its status or that of another leg. Nothing is sold twice for such a status.
 */
const decodeJourneyBookingStatus = union('tag', 'contents', {
  FRFSBooking: orStandIn(apiEnums.FRFSTicketBookingStatus.decodeFRFSTicketBookingStatus, 'CONFIRMING'),
  FRFSTicket: orStandIn(apiEnums.FRFSTicketStatus.decodeFRFSTicketStatus, 'ACTIVE'),
  Feedback: apiEnums.FeedbackStatus.decodeFeedbackStatus,
  Initial: apiEnums.InitialStatus.decodeInitialStatus,
  TaxiBooking: orStandIn(apiEnums.BookingStatus.decodeBookingStatus, 'CONFIRMED'),
  TaxiEstimate: orStandIn(apiEnums.EstimateStatus.decodeEstimateStatus, 'DRIVER_QUOTE_REQUESTED'),
  TaxiRide: orStandIn(apiEnums.RideStatus.decodeRideStatus, 'UPCOMING'),
});
export type JourneyBookingStatus = Value<typeof decodeJourneyBookingStatus>;

/** The entrance or exit of a station at which the walk of a leg begins or ends. */
export const decodeMultiModalLegGate = record({
  absoluteDirection: optional(apiEnums.AbsoluteDirection.decodeAbsoluteDirection),
  area: optional(boolean),
  bogusName: optional(boolean),
  distance: optional(number),
  exit: optional(text),
  isEntrance: optional(boolean),
  lat: optional(number),
  lon: optional(number),
  stayOn: optional(boolean),
  streetName: optional(text),
  walkingBike: optional(boolean),
});
export type MultiModalLegGate = Value<typeof decodeMultiModalLegGate>;

/**
 * A leg's status as a field: missing, null and unreadable ones are all told in the words of a plain value.
 */
export const bookingStatusField = decoder({ ...decodeJourneyBookingStatus, texts: fieldTexts.scalar });

export const decodeLegInfo = record({
  actualDistance: optional(decodeDistance),
  bookingAllowed: boolean,
  bookingStatus: bookingStatusField,
  entrance: optional(decodeMultiModalLegGate),
  estimatedChildFare: optional(decodePriceAPIEntity),
  estimatedDistance: optional(decodeDistance),
  estimatedDuration: optional(int),
  estimatedMaxFare: optional(decodePriceAPIEntity),
  estimatedMinFare: optional(decodePriceAPIEntity),
  estimatedTotalFare: optional(decodePriceAPIEntity),
  exit: optional(decodeMultiModalLegGate),
  hasApplicablePasses: optional(boolean),
  isCancellable: optional(boolean),
  isReschedulable: optional(boolean),
  journeyLegId: text,
  legExtraInfo: decodeLegExtraInfo,
  merchantId: text,
  merchantOperatingCityId: text,
  order: int,
  personId: text,
  pricingId: optional(text),
  remainingRescheduleCount: optional(int),
  searchId: text,
  startTime: text,
  totalFare: optional(decodePriceAPIEntity),
  travelMode: apiEnums.MultimodalTravelMode.decodeMultimodalTravelMode,
  validTill: optional(text),
});
export type LegInfo = Value<typeof decodeLegInfo>;

/** A journey by several modes. Its legs come in any order; `unifiedQRV2` is JSON as a text. */
export const decodeJourneyInfoResp = record({
  createdAt: text,
  endTime: optional(text),
  estimatedDistance: decodeDistance,
  estimatedDuration: optional(int),
  estimatedMaxFare: decodePriceAPIEntity,
  estimatedMinFare: decodePriceAPIEntity,
  isSingleMode: optional(boolean),
  journeyId: text,
  journeyStatus,
  legs: list(decodeLegInfo),
  merchantOperatingCityName: optional(text),
  offer: optional(decodeCumulativeOfferResp),
  paymentOrderShortId: optional(text),
  result: optional(text),
  startTime: optional(text),
  unifiedQRV2: optional(rawText),
});
export type JourneyInfoResp = Value<typeof decodeJourneyInfoResp>;
