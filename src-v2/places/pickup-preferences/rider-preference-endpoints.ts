/*
 * Adds a query and a mutation on the same path to the shared API: one reads the pickups kept for a
 * source point, the other stores one. Both answers pass through a decoder before they reach a
 * caller. The response types are derived from the decoders, so a changed field shows up in the
 * types as well.
 */
import type { Value } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { optional, record } from '@/api/codec/record';
import { number, text } from '@/api/codec/scalars';
import { decodeAPISuccess } from '@/api/entities/api-success';
import { params } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/**
 * Differs from the phone's own record in two ways, which rider-preferences.ts bridges: there is no
 * rideCount here, and the subtitle is called pickupAddressSubtitle and not pickupSubtitle.
 */
const decodeLocationPickupRespData = record({
  createdAt: text,
  id: text,
  pickupAddress: optional(text),
  pickupAddressSubtitle: optional(text),
  pickupLat: number,
  pickupLon: number,
  sourceAddress: optional(text),
  sourceGeohash: text,
  sourceLat: number,
  sourceLon: number,
  updatedAt: text,
});
const decodeRiderPreferencesResp = record({ locationPickups: each(decodeLocationPickupRespData) });
type LocationPickupRespData = Value<typeof decodeLocationPickupRespData>;
type RiderPreferencesResp = Value<typeof decodeRiderPreferencesResp>;

/** The backend's record, and the kind of preference that it is. */
type RiderPreferenceBody = LocationPickupRespData & { preferenceType: 'LOCATION_PICKUP' };

export const riderPreferenceApi = api.injectEndpoints({
  endpoints: builder => ({
    riderPreferenceGet: builder.query<RiderPreferencesResp, { sourceLat: number; sourceLon: number }>({
      query: source => `/riderPreference?${params(source)}`,
      transformResponse: answer(decodeRiderPreferencesResp),
    }),
    riderPreferencePost: builder.mutation({
      // The body is sent as it is given, so the caller must already have renamed the subtitle and
      // added the preferenceType.
      query: ({ body }: { body: RiderPreferenceBody }) => ({
        url: '/riderPreference?',
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
