import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/** A counter to raise by one, and what led to it in parts of the form name:value, with "#" between them. */
export interface MetricIncrement {
  metricName: string;
  message: string;
}

export const metricsApi = api.injectEndpoints({
  endpoints: build => ({
    metricsIncrementPost: build.mutation<APISuccess, { body: MetricIncrement }>({
      query: ({ body }) => ({ url: '/metrics/increment?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
