/*
 * Reads a ride booking together with its rides, fares, places and payment details, most of which
 * other decoders supply. Only the id, the booking details, the estimated fare with currency, the
 * fare breakup and the list of rides are not wrapped in `optional`. The booking details have a
 * fallback: the fields are copied, `fareProductType` is overwritten with 'ONE_WAY', and the copy
 * is read again. The overwrite has to come after the spread, or the unknown kind would win.
 */
import { fieldsOf, type Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { orInNeed } from '../../codec/read-answer';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeDistance, decodeFareBreakupAPIEntity, decodePriceAPIEntity } from '../money/money';
import {
  decodeBookedInstrument,
  decodeBookingDepositInfo,
  decodeRideCardInfo,
  decodeRideRefundInfo,
} from '../money/payments';
import {
  decodeLocationAPIEntity,
  decodeParentSearchRequestLocationInfo,
  decodeSpecialZoneGateInfo,
} from '../places/places';
import { decodeBookingAPIDetails } from './booking-details';
import { decodeEstimatedEndTimeRange, decodeRideAPIEntity } from './rides';
import { decodeTripCategory } from './trip-category';

/** Why and by whom a booking was cancelled. */
export const decodeBookingCancellationReasonAPIEntity = record({
  additionalInfo: optional(text),
  reasonCode: optional(text),
  reasonStage: optional(apiEnums.CancellationStage.decodeCancellationStage),
  source: apiEnums.CancellationSource.decodeCancellationSource,
});
/**
 * Only `source` is required, so a screen that explains a cancellation needs a wording for the case
 * that code, stage and additional text are all missing.
 */
export type BookingCancellationReasonAPIEntity = Value<typeof decodeBookingCancellationReasonAPIEntity>;

/** A kind of ride that this release doesn't know is shown as any other ride to a place. */
const bookingDetails = orInNeed(decodeBookingAPIDetails, json =>
  decodeBookingAPIDetails.read({ ...fieldsOf(json), fareProductType: 'ONE_WAY' }),
);

/**
 * A ride booking. It requires only what no screen can do without: a value that the app doesn't know
 * yet must not hide a running ride.
 */
export const decodeBookingAPIEntity = record({
  billingCategory: optional(apiEnums.BillingCategory.decodeBillingCategory),
  bookingDetails,
  cancellationReason: optional(decodeBookingCancellationReasonAPIEntity),
  cardInfo: optional(decodeRideCardInfo),
  createdAt: optional(text),
  depositInfo: optional(decodeBookingDepositInfo),
  estimatedDistance: optional(number),
  estimatedDistanceWithUnit: optional(decodeDistance),
  /** In seconds. */
  estimatedDuration: optional(number),
  estimatedEndTimeRange: optional(decodeEstimatedEndTimeRange),
  estimatedFareBreakup: optional(each(decodeFareBreakupAPIEntity)),
  estimatedFareWithCurrency: decodePriceAPIEntity,
  estimatedTotalFare: optional(number),
  estimatedTotalFareWithCurrency: optional(decodePriceAPIEntity),
  fareBreakup: each(decodeFareBreakupAPIEntity),
  fromLocation: optional(decodeLocationAPIEntity),
  id: text,
  insuredAmount: optional(text),
  isAirConditioned: optional(boolean),
  isPetRide: optional(boolean),
  isScheduled: optional(boolean),
  /** Calls to it reach the driver, and neither side sees the other's number. */
  merchantExoPhone: optional(text),
  parentSearchRequestLocationInfo: optional(decodeParentSearchRequestLocationInfo),
  paymentInstrument: optional(decodeBookedInstrument),
  refunds: optional(each(decodeRideRefundInfo)),
  rideEndTime: optional(text),
  rideList: each(decodeRideAPIEntity),
  rideScheduledTime: optional(text),
  rideStartTime: optional(text),
  serviceTierName: optional(text),
  serviceTierShortDesc: optional(text),
  sosStatus: optional(apiEnums.SosStatus.decodeSosStatus),
  specialLocationSupportNumber: optional(text),
  specialLocationTag: optional(text),
  specialZoneGateInfo: optional(decodeSpecialZoneGateInfo),
  status: optional(apiEnums.BookingStatus.decodeBookingStatus),
  supersededByBookingId: optional(text),
  tripCategory: optional(decodeTripCategory),
  vehicleIconUrl: optional(text),
  vehicleServiceTierSeatingCapacity: optional(int),
  vehicleServiceTierType: optional(apiEnums.ServiceTierType.decodeServiceTierType),
});
/**
 * Status, pickup and times can be undefined, so a choice by `status` needs a branch for none.
 * After the fallback an unknown kind of booking shows 'ONE_WAY' in its details, so callers can't
 * tell from there that another kind was sent. The fallback changes the kind and not the contents:
 * with a `toLocation`, distances and stops that ONE_WAY accepts, the booking is read, but contents
 * without a destination still fail, and `bookingDetails` is required.
 */
export type BookingAPIEntity = Value<typeof decodeBookingAPIEntity>;
