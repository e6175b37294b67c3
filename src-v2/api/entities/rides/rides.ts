import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { int, number, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeDistance, decodePriceAPIEntity } from '../money/money';
import { decodeOffersRespAPIEntity } from '../money/offers';

/** The visit of a ride to one of its stops. */
export const decodeStopInformation = record({
  createdAt: text,
  id: text,
  merchantId: optional(text),
  merchantOperatingCityId: optional(text),
  rideId: text,
  stopId: text,
  stopOrder: int,
  updatedAt: text,
  waitingTimeEnd: optional(text),
  waitingTimeStart: text,
});
export type StopInformation = Value<typeof decodeStopInformation>;

/** How the backend asks drivers in batches: for how many seconds each, and how many. */
export const decodeBatchConfig = record({
  batchTime: int,
  batchingExpireAt: text,
  batchingStartedAt: text,
  totalBatches: int,
});
export type BatchConfig = Value<typeof decodeBatchConfig>;

export const decodeEstimatedEndTimeRange = record({ end: text, start: text });
export type EstimatedEndTimeRange = Value<typeof decodeEstimatedEndTimeRange>;

/**
 * One ride of a booking. Only the id is required: a value that the app doesn't know
 * yet must not hide a running ride.
 */
export const decodeRideAPIEntity = record({
  arn: optional(text),
  assignedServiceTierName: optional(text),
  cancellationChargesOnCancel: optional(number),
  cancellationFeeStatus: optional(text),
  chargeableRideDistance: optional(number),
  chargeableRideDistanceWithUnit: optional(decodeDistance),
  completedAt: optional(text),
  computedPrice: optional(number),
  computedPriceWithCurrency: optional(decodePriceAPIEntity),
  createdAt: optional(text),
  driverArrivalStatus: optional(apiEnums.DriverArrivalStatus.decodeDriverArrivalStatus),
  driverArrivalTime: optional(text),
  driverImage: optional(text),
  driverName: optional(text),
  driverNumber: optional(text),
  driverRatings: optional(number),
  /** Ends a rental or a trip out of town. */
  endOtp: optional(text),
  id: text,
  refundArn: optional(text),
  refundCompletedAt: optional(text),
  refundRequestStatus: optional(text),
  returnOtp: optional(text),
  returnStartedAt: optional(text),
  rideEndTime: optional(text),
  rideOtp: optional(text),
  rideRating: optional(number),
  rideStartTime: optional(text),
  selectedOffers: optional(decodeOffersRespAPIEntity),
  shortRideId: optional(text),
  status: optional(apiEnums.RideStatus.decodeRideStatus),
  stopsInfo: optional(each(decodeStopInformation)),
  vehicleColor: optional(text),
  vehicleModel: optional(text),
  vehicleNumber: optional(text),
  vehicleVariant: optional(apiEnums.VehicleVariant.decodeVehicleVariant),
});
export type RideAPIEntity = Value<typeof decodeRideAPIEntity>;
