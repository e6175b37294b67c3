import {
  decodeRouteServiceabilityResp,
  type RouteServiceabilityResp,
} from '@/api/entities/transit/route-serviceability';
import { params } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

interface LegRouteCodes {
  legOrder: number;
  routeCodes: string[];
}

export interface RouteServiceabilityReq {
  routeCodes?: LegRouteCodes[];
  sourceStopCode?: string;
  destinationStopCode?: string;
  /** The bus that is being followed. */
  vehicleNumber?: string;
  /** Lets the answer carry a bus's next trip. */
  allowUpcomingTrips?: boolean;
  /** Also asks for the stops beside the given ones, like the one across the road. */
  allowClusteredStops?: boolean;
}

export interface ServiceabilityRequest {
  body: RouteServiceabilityReq;
  handleAllPassingRoutes?: boolean;
}

export const serviceabilityApi = api.injectEndpoints({
  endpoints: build => ({
    /** The live buses and the timetable's trips of some routes, or of all routes through a stop. */
    multimodalRouteServiceabilityPost: build.mutation<RouteServiceabilityResp, ServiceabilityRequest>({
      query: ({ body, handleAllPassingRoutes }) => ({
        url: `/multimodal/routeServiceability?${params({ allPassingRoutes: handleAllPassingRoutes })}`,
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeRouteServiceabilityResp),
    }),
  }),
});
