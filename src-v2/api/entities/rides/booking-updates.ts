/*
 * Reads the answers around changing where a trip goes: the reply to an edit, the details of the
 * update request, and the price of moving the end of a journey's leg. The reply and the leg's
 * price may each carry a `bookingUpdateRequestId`, which callers must check for before they use
 * it.
 */
import type { Value } from '../../codec/decoder';
import { optional, record } from '../../codec/record';
import { int, number, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeDistance } from '../money/money';

export const decodeEditLocationResp = record({ bookingUpdateRequestId: optional(text), result: text });
export type EditLocationResp = Value<typeof decodeEditLocationResp>;

const decodeErrorObj = record({ errorCode: text, errorMessage: text });

/** A wish to move a booking's pickup or drop, with the fare and distance before and after it. */
const decodeBookingUpdateRequest = record({
  bookingId: text,
  createdAt: text,
  currentPointLat: optional(number),
  currentPointLon: optional(number),
  distanceUnit: apiEnums.DistanceUnit.decodeDistanceUnit,
  errorObj: optional(decodeErrorObj),
  estimatedDistance: optional(number),
  estimatedFare: optional(number),
  id: text,
  merchantId: text,
  merchantOperatingCityId: text,
  oldEstimatedDistance: optional(number),
  oldEstimatedFare: number,
  status: apiEnums.BookingUpdateRequestStatus.decodeBookingUpdateRequestStatus,
  totalDistance: optional(number),
  travelledDistance: optional(number),
  updatedAt: text,
});
/**
 * The old fare is required, but the new fare and both estimated distances may be missing. A
 * difference in price can be shown only once `estimatedFare` is there: 120 before and 150 after
 * make 30 more.
 */
export type BookingUpdateRequest = Value<typeof decodeBookingUpdateRequest>;

export const decodeEditLocationResultAPIResp = record({
  bookingUpdateRequestDetails: decodeBookingUpdateRequest,
});
export type EditLocationResultAPIResp = Value<typeof decodeEditLocationResultAPIResp>;

const decodeGetFareResponse = record({ estimatedMaxFare: number, estimatedMinFare: number });

/** What a leg of a journey would cost up to a new end. */
export const decodeExtendLegGetFareResp = record({
  bookingUpdateRequestId: optional(text),
  distance: decodeDistance,
  duration: optional(int),
  totalFare: optional(decodeGetFareResponse),
});
/**
 * `totalFare` may be absent, but when present it has both its minimum and its maximum, so callers
 * never meet half a range.
 */
export type ExtendLegGetFareResp = Value<typeof decodeExtendLegGetFareResp>;
