/*
 * Decodes the progress of a journey that is under way, from the whole journey down to its legs,
 * their vehicles and the stops ahead of each vehicle. The status fields of journey and leg are
 * shared with the journey details, so both answers treat a status in the same way.
 */
import type { Value } from '../../codec/decoder';
import { each, list } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { int, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeLatLong } from '../places/places';
import { journeyStatus } from './journey-status-field';
import { bookingStatusField } from './journeys';

const decodeNextStopDetails = record({
  sequenceNumber: int,
  stopCode: text,
  stopName: optional(text),
  travelDistance: optional(int),
  travelTime: optional(int),
});
export type NextStopDetails = Value<typeof decodeNextStopDetails>;

/**
 * A vehicle can be known by its id alone, since `position` and `route_state` may be absent. The
 * mixed spelling matters, as field names are the keys of the JSON.
 */
const decodeVehiclePosition = record({
  position: optional(decodeLatLong),
  route_state: optional(apiEnums.RouteState.decodeRouteState),
  upcomingStops: each(decodeNextStopDetails),
  vehicleId: text,
});
export type VehiclePosition = Value<typeof decodeVehiclePosition>;

/** The status of one leg, or of one line within a leg that has a change. */
const decodeLegStatus = record({
  bookingStatus: bookingStatusField,
  legOrder: int,
  mode: apiEnums.MultimodalTravelMode.decodeMultimodalTravelMode,
  subLegOrder: int,
  trackingStatus: optional(apiEnums.TrackingStatus.decodeTrackingStatus),
  trackingStatusLastUpdatedAt: optional(text),
  userPosition: optional(decodeLatLong),
  vehiclePositions: each(decodeVehiclePosition),
});
/**
 * `legOrder` alone does not identify an entry: a leg 1 with one change may appear as sub-legs 1
 * and 2.
 */
export type LegStatus = Value<typeof decodeLegStatus>;

/** The backend's view of a journey that is under way. */
export const decodeJourneyStatusResp = record({
  journeyChangeLogCounter: int,
  journeyPaymentStatus: optional(apiEnums.FRFSBookingPaymentStatusAPI.decodeFRFSBookingPaymentStatusAPI),
  journeyStatus,
  legs: list(decodeLegStatus),
});
export type JourneyStatusResp = Value<typeof decodeJourneyStatusResp>;
