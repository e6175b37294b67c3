import type { Value } from '../../codec/decoder';
import { each, list } from '../../codec/lists';
import { optional, record, reworded } from '../../codec/record';
import { boolean, int, text, texts } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodeLatLong } from '../places/places';

/** A stop ahead of a bus. In a list, the first is the one that it reaches next. */
const decodeBusStopETA = record({
  arrival_time: int,
  arrival_time_unix: reworded(int, { missing: 'arrivalTimeUnix not found' }),
  eta_seconds: optional(int),
  stop_id: text,
  stopName: optional(text),
});
export type BusStopETA = Value<typeof decodeBusStopETA>;

const kindOfBus = {
  seatSelectionType: optional(apiEnums.SeatSelectionType.decodeSeatSelectionType),
  serviceSubTypes: optional(each(apiEnums.ServiceSubType.decodeServiceSubType)),
  serviceTierName: optional(text),
  serviceTierType: apiEnums.FRFSServiceTierType.decodeFRFSServiceTierType,
};

/** A bus that is on the route now. With `isUpcomingTrip` the entry is about its next trip. */
const decodeLiveVehicleInfo = record({
  bearing: optional(int),
  currentTripId: optional(text),
  eta: optional(list(decodeBusStopETA)),
  isUpcomingTrip: optional(boolean),
  locationUTCTimestamp: text,
  number: text,
  position: reworded(decodeLatLong, { missing: 'position is not found' }),
  previousRouteId: optional(text),
  ...kindOfBus,
  vehicleTagNumber: optional(text),
});
export type LiveVehicleInfo = Value<typeof decodeLiveVehicleInfo>;

/** A trip of the timetable. An active one is reported live as well. */
const decodeScheduledVehicleInfo = record({
  availableSeats: optional(int),
  eta: optional(list(decodeBusStopETA)),
  isActiveTrip: optional(boolean),
  locationUTCTimestamp: optional(text),
  position: optional(decodeLatLong),
  ...kindOfBus,
  vehicleNumber: text,
  tripId: optional(text),
  vehicleTagNumber: optional(text),
});
export type ScheduledVehicleInfo = Value<typeof decodeScheduledVehicleInfo>;

const decodeRouteWithLiveVehicle = record({
  liveVehicles: each(decodeLiveVehicleInfo),
  overrideDestinationStopCode: optional(text),
  overrideSourceStopCode: optional(text),
  routeCode: text,
  routeShortName: text,
  routeTag: optional(text),
  schedules: each(decodeScheduledVehicleInfo),
});
export type RouteWithLiveVehicle = Value<typeof decodeRouteWithLiveVehicle>;

const decodeLegRouteWithLiveVehicle = record({
  legOrder: int,
  routeWithLiveVehicles: each(decodeRouteWithLiveVehicle),
});

/** The flags say that the backend moved a requested stop to the nearest one that it serves. */
const decodeEffectiveStops = record({
  destStopNameChanged: boolean,
  effectiveDestinationStop: text,
  effectiveSourceStop: text,
  requestedDestinationStop: text,
  requestedSourceStop: text,
  sourceStopNameChanged: boolean,
});

export type EffectiveStops = Value<typeof decodeEffectiveStops>;

export const decodeRouteServiceabilityResp = record({
  alternateRouteCodes: optional(texts),
  effectiveStops: optional(decodeEffectiveStops),
  legs: list(decodeLegRouteWithLiveVehicle),
});
export type RouteServiceabilityResp = Value<typeof decodeRouteServiceabilityResp>;
