import { answerList } from '@/api/codec/lists';
import { decodeRouteInfo, type RouteInfo } from '@/api/entities/rides/ride-search';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { LatLong } from '@/app/session/places';

export interface RouteRequest {
  calcPoints: boolean;
  mode?: 'CAR' | 'FOOT';
  /** The start, the stops on the way and the end. */
  waypoints: readonly LatLong[];
  /** The ride whose driver the route is for. */
  rideId?: string;
}

export const decodeRouteInfoArray = answerList('routeInfo', decodeRouteInfo);

export const routeApi = api.injectEndpoints({
  endpoints: build => ({
    routePost: build.mutation<RouteInfo[], { body: RouteRequest }>({
      query: ({ body }) => ({ url: '/route?', method: 'POST', body }),
      transformResponse: answer(decodeRouteInfoArray),
    }),
    /** The way on foot to a bus stop. */
    tripRoutePost: build.mutation<RouteInfo[], { body: RouteRequest }>({
      query: ({ body }) => ({ url: '/trip/route?', method: 'POST', body }),
      transformResponse: answer(decodeRouteInfoArray),
    }),

    /** The driver's route to the rider or, during the ride, to its end. */
    pickupRoutePost: build.mutation<RouteInfo[], { body: RouteRequest }>({
      query: ({ body }) => ({ url: '/pickup/route?', method: 'POST', body }),
      transformResponse: answer(decodeRouteInfoArray),
    }),
  }),
});

export const { useRoutePostMutation, usePickupRoutePostMutation } = routeApi;
