/*
 * Adds the place calls to the shared `api`: search as the rider types, names and details of a
 * place, destinations around a point, and whether rides can start or end there. Each call turns
 * its arguments into a POST, then passes the reply through a decoder, so callers get typed data.
 * They are declared as mutations although they change nothing, which means every trigger sends a
 * request instead of reading a cached query result.
 */
import type { Value } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { optional, record } from '@/api/codec/record';
import { number, text, texts } from '@/api/codec/scalars';
import {
  decodeGetPlaceDetailsResp,
  decodePlaceNameArray,
  decodeSearchDestinationsResp,
} from '@/api/entities/places/place-search';
import { decodeServiceabilityRes } from '@/api/entities/places/serviceability';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { LatLong } from '@/app/session/places';

export type PlaceQuery =
  | { tag: 'ByLatLong'; contents: LatLong }
  /** A place id of the maps provider. */
  | { tag: 'ByPlaceId'; contents: string };

/**
 * The decoder is also the source of the `Prediction` type, so a field added here shows up in both.
 * `placeId` and `distance` may be missing, and users of a prediction have to allow for that.
 */
const decodePrediction = record({
  description: text,
  placeId: optional(text),
  types: texts,
  distance: optional(number),
});
export type Prediction = Value<typeof decodePrediction>;
const decodePredictions = record({ predictions: each(decodePrediction) });

interface PredictionRequest {
  input: string;
  isPickup: boolean;
  /** Places near this point come first. */
  lat: number;
  /**
   * Sent as `lon` in `origin`, and as the second half of the `location` string.
   */
  lng: number;
  sessionToken?: string;
  strictBounds?: boolean;
}

/**
 * Goes out twice in the same request, as `radius` and in `radiusWithUnit`; one constant keeps the
 * two equal.
 */
const SEARCH_RADIUS_METRES = 50_000;
/** These calls only ask, so they can be sent again. */
const asksOnly = { retryTransient: true };

export const placeApi = api.injectEndpoints({
  endpoints: builder => ({
    autoComplete: builder.mutation({
      // A point with lat 12.9 and lng 77.6 is sent both as the string "12.9,77.6" and as `{ lat:
      // 12.9, lon: 77.6 }`.
      query: ({ input, isPickup, lat, lng, sessionToken, strictBounds = false }: PredictionRequest) => ({
        url: '/maps/autoComplete',
        method: 'POST',
        body: {
          autoCompleteType: isPickup ? 'PICKUP' : 'DROP',
          input,
          language: 'ENGLISH',
          location: `${lat},${lng}`,
          origin: { lat, lon: lng },
          radius: SEARCH_RADIUS_METRES,
          radiusWithUnit: { unit: 'Meter', value: SEARCH_RADIUS_METRES },
          sessionToken,
          strictbounds: strictBounds,
        },
      }),
      extraOptions: asksOnly,
      // Sorts a copy, nearest first. A prediction without a distance counts as 0 and so comes to
      // the front: 300, none, 120 becomes none, 120, 300. Equal distances keep the backend's
      // order, as the sort is stable.
      transformResponse: (body): Prediction[] =>
        [...answer(decodePredictions)(body).predictions].sort(
          (a, b) => (a.distance ?? 0) - (b.distance ?? 0),
        ),
    }),
    mapsGetPlaceNamePost: builder.mutation({
      query: ({ body }: { body: { getBy: PlaceQuery } }) => ({
        url: '/maps/getPlaceName?',
        method: 'POST',
        body,
      }),
      extraOptions: asksOnly,
      transformResponse: answer(decodePlaceNameArray),
    }),
    mapsSearchDestinationsPost: builder.mutation({
      // Takes the bare point and builds the body itself, unlike the calls around it, whose callers
      // pass the finished body.
      query: ({ at }: { at: LatLong }) => ({
        url: '/maps/searchDestinations?',
        method: 'POST',
        body: {
          searchBy: { tag: 'SearchByLatLong', contents: at },
          languageCode: 'en',
          regionCode: 'IN',
          fieldMask:
            'destinations.primary,destinations.primary.addressComponents,destinations.entrances,destinations.navigationPoints',
        },
      }),
      extraOptions: asksOnly,
      transformResponse: answer(decodeSearchDestinationsResp),
    }),
    mapsGetPlaceDetailsPost: builder.mutation({
      query: ({ body }: { body: { placeId: string; sessionToken: string } }) => ({
        url: '/maps/getPlaceDetails?',
        method: 'POST',
        body,
      }),
      extraOptions: asksOnly,
      transformResponse: answer(decodeGetPlaceDetailsResp),
    }),
    /** Whether rides can start at a point. */
    serviceabilityOriginPost: builder.mutation({
      query: ({ body }: { body: { location: LatLong } }) => ({
        url: '/serviceability/origin?',
        method: 'POST',
        body,
      }),
      extraOptions: asksOnly,
      transformResponse: answer(decodeServiceabilityRes),
    }),
    /** Whether rides can end there. */
    serviceabilityDestinationPost: builder.mutation({
      query: ({ body }: { body: { location: LatLong } }) => ({
        url: '/serviceability/destination?',
        method: 'POST',
        body,
      }),
      extraOptions: asksOnly,
      transformResponse: answer(decodeServiceabilityRes),
    }),
  }),
});
