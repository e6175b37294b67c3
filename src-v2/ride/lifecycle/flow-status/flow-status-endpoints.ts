import { decodeAPISuccess } from '@/api/entities/api-success';
import { decodeGetPersonFlowStatusRes, type GetPersonFlowStatusRes } from '@/api/entities/rides/flow-status';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

interface FlowStatusOptions {
  isPolling?: boolean;
  checkForActiveBooking?: boolean;
}

/** Sends flags that are false, too. Other calls leave them out. */
const flags = (options: FlowStatusOptions) =>
  new URLSearchParams(
    (['isPolling', 'checkForActiveBooking'] as const).flatMap(name =>
      options[name] === undefined ? [] : [[name, String(options[name])]],
    ),
  );

/** What the rider is in the middle of, and what the backend learns of it from the app. */
export const flowStatusApi = api.injectEndpoints({
  endpoints: build => ({
    flowStatus: build.query<GetPersonFlowStatusRes, FlowStatusOptions>({
      query: options => `/frontend/flowStatus?${flags(options)}`,
      transformResponse: answer(decodeGetPersonFlowStatusRes),
      keepUnusedDataFor: 0,
    }),
    frontendNotifyEventPost: build.mutation({
      query: (body: { event: 'RATE_DRIVER_SKIPPED' | 'SEARCH_CANCELLED'; journeyId?: string }) => ({
        url: '/frontend/notifyEvent?',
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
});
