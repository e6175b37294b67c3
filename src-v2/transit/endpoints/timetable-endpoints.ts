/*
 * Asks the backend for the timetable of a route at a stop, and for the upcoming trips there. Both
 * calls are queries, so the cache keeps an answer per set of arguments, and screens that ask about
 * the same route and stop share it.
 */
import {
  decodeTimetableResponse,
  decodeUpcomingTripInfo,
  type TimetableResponse,
  type UpcomingTripInfo,
} from '@/api/entities/transit/timetables';
import type { ApiEnum } from '@/api/enums/api-enums';
import { params, quoted, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

export interface StopOnRoute {
  routeCode: string;
  stopCode: string;
  vehicleType?: ApiEnum<'VehicleCategory'>;
}

/**
 * A destination makes a separate cache entry, since the whole argument object is the key.
 */
export interface TimetableQuery extends StopOnRoute {
  destinationStopCode?: string;
}

export const timetableApi = api.injectEndpoints({
  endpoints: build => ({
    timetableRouteCodeStopStopCodeGet: build.query<TimetableResponse, TimetableQuery>({
      // The two codes are part of the path, while the optional vehicle type and destination go
      // through params; the destination is sent as toCode.
      query: ({ routeCode, stopCode, vehicleType, destinationStopCode }) => ({
        url:
          url`/timetable/${routeCode}/stop/${stopCode}/?` +
          params({ vehicleType: quoted(vehicleType), toCode: destinationStopCode }),
        method: 'GET',
      }),
      transformResponse: answer(decodeTimetableResponse),
    }),

    nextVehicleDetailsRouteCodeStopCodeGet: build.query<UpcomingTripInfo, StopOnRoute>({
      query: ({ routeCode, stopCode, vehicleType }) => ({
        url:
          url`/nextVehicleDetails/${routeCode}/${stopCode}/?` + params({ vehicleType: quoted(vehicleType) }),
        method: 'GET',
      }),
      transformResponse: answer(decodeUpcomingTripInfo),
    }),
  }),
});

/** @public Each call also has its hook, for the next screen that needs one. */
export const {
  useTimetableRouteCodeStopStopCodeGetQuery,
  useLazyTimetableRouteCodeStopStopCodeGetQuery,
  useNextVehicleDetailsRouteCodeStopCodeGetQuery,
} = timetableApi;
