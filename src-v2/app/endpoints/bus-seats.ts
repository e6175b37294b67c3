/*
 * Reads the seat layout of a trip and moves a booked leg to another trip. Both endpoints are
 * injected into the shared api, put identifiers into the path and pass the answer through a
 * decoder before callers see it.
 */
import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import { decodeSeatLayoutResp, type SeatLayoutResp } from '@/api/entities/transit/seat-layouts';
import { params, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/**
 * The trip and the route are path segments and so required; the stops and the vehicle only go into
 * the query string.
 */
interface TripOnRoute {
  tripId: string;
  routeId: string;
  fromStopCode?: string;
  toStopCode?: string;
  vehicleNumber?: string;
}

interface Reschedule {
  journeyId: string;
  legOrder: number;
  body: {
    tripId: string;
    /** The seats chosen for each kind of passenger. */
    offered?: { category: string; seatIds: string[] }[];
    fromStationCode?: string;
    toStationCode?: string;
    routeCode?: string;
  };
}

export const busSeatsApi = api.injectEndpoints({
  endpoints: build => ({
    frfsTripTripIdRouteRouteIdSeatsGet: build.query<SeatLayoutResp, TripOnRoute>({
      query: ({ tripId, routeId, fromStopCode, toStopCode, vehicleNumber }) => ({
        url:
          url`/frfs/trip/${tripId}/route/${routeId}/seats?` +
          params({ fromStopCode, toStopCode, vehicleNumber }),
        method: 'GET',
      }),
      transformResponse: answer(decodeSeatLayoutResp),
    }),

    /** Moves a booked leg to another trip. */
    multimodalJourneyIdOrderLegOrderReschedulePost: build.mutation<APISuccess, Reschedule>({
      // Only the inner body is posted; the journey and the leg's order serve to build the address.
      query: ({ journeyId, legOrder, body }) => ({
        url: url`/multimodal/${journeyId}/order/${legOrder}/reschedule?`,
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});

/**
 * Only the seat query's hook is exported by name; the mutation is reached through busSeatsApi.
 */
export const { useFrfsTripTripIdRouteRouteIdSeatsGetQuery } = busSeatsApi;
