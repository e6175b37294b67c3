/*
 * Describes the request for buses near a position and decodes its answer. The caller posts the
 * rider's latitude and longitude, and the response passes through the decoders before reaching the
 * caller. The type of a bus is derived from its decoder, so the two can't drift apart.
 */
import type { Value } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { optional, record } from '@/api/codec/record';
import { int, number, text } from '@/api/codec/scalars';
import { decodePriceAPIEntity } from '@/api/entities/money/money';
import { decodeLatLong } from '@/api/entities/places/places';
import { apiEnums } from '@/api/enums/api-enums';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/**
 * Only the location and the route code are required; users of the other fields must cope with
 * their absence.
 */
const decodeNearbyBus = record({
  currentLocation: decodeLatLong,
  distance: optional(number),
  routeCode: text,
  routeState: optional(apiEnums.RouteState.decodeRouteState),
  serviceType: optional(text),
  shortName: optional(text),
  vehicleNumber: optional(text),
});
export type NearbyBus = Value<typeof decodeNearbyBus>;

/** A ride by bus, metro or train that the rider has taken lately. */
const decodeRecentRide = record({
  fromStopCode: text,
  toStopCode: text,
  fare: decodePriceAPIEntity,
  routeCode: optional(text),
  vehicleType: apiEnums.VehicleCategory.decodeVehicleCategory,
  frequency: int,
  updatedAt: text,
});

const decodeNearbyBusesResponse = record({
  nearbyBuses: each(decodeNearbyBus),
  recentRides: each(decodeRecentRide),
});

const nearbyBusApi = api.injectEndpoints({
  // As a mutation it sends a request on each call and doesn't reuse a cached answer, which suits
  // polling. The caller has to keep the result.
  endpoints: builder => ({
    nearbyBusBookingPost: builder.mutation({
      query: ({ body }: { body: { riderLat: number; riderLon: number } }) => ({
        url: '/nearbyBusBooking?',
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeNearbyBusesResponse),
    }),
  }),
});

/**
 * The toolkit forms the hook's name from the endpoint's, so renaming `nearbyBusBookingPost`
 * changes it too.
 */
export const { useNearbyBusBookingPostMutation } = nearbyBusApi;
