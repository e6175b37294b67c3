import {
  decodeRouteServiceabilityResp,
  type RouteServiceabilityResp,
} from '@/api/entities/transit/route-serviceability';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { RouteServiceabilityReq } from '@/transit/buses/serviceability/serviceability-endpoint';

export const { useTripServiceabilityQuery } = api.injectEndpoints({
  endpoints: build => ({
    /** The buses of a usual trip. Each trip keeps an answer of its own. */
    tripServiceability: build.query<RouteServiceabilityResp, RouteServiceabilityReq>({
      query: body => ({ url: '/multimodal/routeServiceability?', method: 'POST', body }),
      transformResponse: answer(decodeRouteServiceabilityResp),
    }),
  }),
});
