import type { Value } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { orStandIn } from '@/api/codec/read-answer';
import { optional, record, withDefault } from '@/api/codec/record';
import { boolean, number, text } from '@/api/codec/scalars';
import { decodeBookingCancellationReasonAPIEntity } from '@/api/entities/rides/bookings';
import { decodeStopInformation } from '@/api/entities/rides/rides';
import { apiEnums } from '@/api/enums/api-enums';

/** The short status of a booking, which is polled while the booking is open. */
export const decodeBookingStatusAPIEntity = record({
  /** Nothing follows from 'NEW', so a status that only newer apps know lets the rest through. */
  bookingStatus: orStandIn(apiEnums.BookingStatus.decodeBookingStatus, 'NEW'),
  cancellationReason: optional(decodeBookingCancellationReasonAPIEntity),
  destinationReachedAt: optional(text),
  driverArrivalStatus: optional(apiEnums.DriverArrivalStatus.decodeDriverArrivalStatus),
  driverArrivalTime: optional(text),
  driversPreviousRideDropLocLat: optional(number),
  driversPreviousRideDropLocLon: optional(number),
  id: text,
  isBookingUpdated: withDefault(boolean, false),
  isSilentReallocation: optional(boolean),
  returnStartedAt: optional(text),
  rideStatus: optional(apiEnums.RideStatus.decodeRideStatus),
  sosStatus: optional(apiEnums.SosStatus.decodeSosStatus),
  stopInfo: optional(each(decodeStopInformation)),
});
export type BookingStatusAPIEntity = Value<typeof decodeBookingStatusAPIEntity>;
export type BookingStatus = BookingStatusAPIEntity['bookingStatus'];
