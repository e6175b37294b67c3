import { decodePlacesResponse, type PlacesResponse } from '@/api/entities/transit/popular-places';
import {
  decodePublicTransportData,
  type PublicTransportData,
} from '@/api/entities/transit/public-transport-data';
import {
  type ActiveRoute,
  decodeActiveRoutes,
  decodeFRFSRouteAPI,
  decodeRouteAvailabilityResp,
  type FRFSRouteAPI,
  type RouteAvailabilityResp,
} from '@/api/entities/transit/transit-routes';
import type { ApiEnum } from '@/api/enums/api-enums';
import { params, quoted, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { LatLong } from '@/app/session/places';

export interface PublicTransportDataRequest {
  city?: ApiEnum<'PublicTransportDataCity'>;
  vehicleNumber?: string;
  vehicleType?: ApiEnum<'PublicTransportDataVehicleType'>;
  newServiceTiers?: ApiEnum<'FRFSServiceTierType'>[];
  /** The version that the device holds. */
  publicTransportConfigVersion?: string;
}

export interface RouteRequest {
  routeCode: string;
  city: string;
  platformType?: ApiEnum<'FrfsRouteRouteCodePlatformType'>;
  vehicleType: ApiEnum<'FrfsRouteRouteCodeVehicleType'>;
}

interface RouteAvailabilityRequest {
  startStopCode: string;
  endStopCode: string;
  onlyLive: boolean;
  journeyId?: string;
  legOrder?: number;
}

export const networkApi = api.injectEndpoints({
  endpoints: build => ({
    /** A city's stations and routes. The answer is large, so the request cache doesn't keep it. */
    publicTransportDataGet: build.query<PublicTransportData, PublicTransportDataRequest>({
      query: ({ city, vehicleNumber, vehicleType, newServiceTiers, publicTransportConfigVersion }) => ({
        url:
          '/publicTransport/data?' +
          params({
            city: quoted(city),
            vehicleNumber,
            vehicleType: quoted(vehicleType),
            newServiceTiers,
            enableSwitchRoute: true,
            publicTransportConfigVersion,
          }),
        method: 'GET',
      }),
      transformResponse: answer(decodePublicTransportData),
      providesTags: ['PublicTransportData'],
      keepUnusedDataFor: 0,
    }),

    frfsRouteRouteCodeGet: build.mutation<FRFSRouteAPI, RouteRequest>({
      query: ({ routeCode, city, platformType, vehicleType }) => ({
        url:
          url`/frfs/route/${routeCode}/?city=${city}&` +
          params({ platformType: quoted(platformType), vehicleType: quoted(vehicleType) }),
        method: 'GET',
      }),
      transformResponse: answer(decodeFRFSRouteAPI),
    }),

    /** The routes that run today. `day` isn't sent: a new value makes the cache ask the backend again. */
    frfsActiveRoutesGet: build.query<ActiveRoute[], { vehicleType: ApiEnum<'VehicleCategory'>; day: string }>(
      {
        query: ({ vehicleType }) => ({
          url: url`/frfs/activeRoutes?vehicleType=%22${vehicleType}%22`,
          method: 'GET',
        }),
        transformResponse: decodeActiveRoutes,
      },
    ),

    /** The bus routes between two stops. */
    multimodalRouteAvailabilityPost: build.mutation<
      RouteAvailabilityResp,
      { body: RouteAvailabilityRequest }
    >({
      query: ({ body }) => ({ url: '/multimodal/routeAvailability?', method: 'POST', body }),
      transformResponse: answer(decodeRouteAvailabilityResp),
    }),

    /** Popular places around the rider, and those that the rider went to. */
    placesPost: build.mutation<PlacesResponse, { body: { userLocation: LatLong } }>({
      query: ({ body }) => ({ url: '/places?', method: 'POST', body }),
      transformResponse: answer(decodePlacesResponse),
    }),
  }),
});

/** @public Each call also has its hook, for the next screen that needs one. */
export const {
  usePublicTransportDataGetQuery,
  useLazyPublicTransportDataGetQuery,
  useFrfsActiveRoutesGetQuery,
  useLazyFrfsActiveRoutesGetQuery,
  useMultimodalRouteAvailabilityPostMutation,
  usePlacesPostMutation,
} = networkApi;
