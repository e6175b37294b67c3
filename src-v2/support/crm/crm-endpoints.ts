/*
 * Adds the support CRM's calls to the app's shared API: logging a customer in for a type of
 * ticket, closing a ticket, and reading closed tickets. Each answer passes through its own decoder
 * before it reaches the caller.
 */
import { decodeAPISuccess } from '@/api/entities/api-success';
import {
  decodeGetClosedTicketDetailsRes,
  decodeGetClosedTicketIdsRes,
  decodeTicketKaptureResp,
} from '@/api/entities/support/crm-tickets';
import { url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

export const crmApi = api.injectEndpoints({
  endpoints: build => ({
    kaptureCustomerLoginPost: build.mutation({
      query: ({ ticketType }: { ticketType: 'RIDE_RELATED' | 'APP_RELATED' }) => ({
        url: url`/kaptureCustomerLogin?ticketType=${ticketType}&`,
        method: 'POST',
      }),
      transformResponse: answer(decodeTicketKaptureResp),
    }),
    kaptureCloseTicketPost: build.mutation({
      query: ({ ticketId }: { ticketId: string }) => ({
        url: url`/kaptureCloseTicket?ticketId=${ticketId}&`,
        method: 'POST',
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
    getClosedTicketIdsGet: build.query({
      // Takes an empty object, as there is nothing to choose by.
      query: (_: Record<string, never>) => '/getClosedTicketIds?',
      transformResponse: answer(decodeGetClosedTicketIdsRes),
    }),
    getClosedTicketDetailsGet: build.query({
      query: ({ ticketId }: { ticketId: string }) => url`/getClosedTicketDetails?ticketId=${ticketId}&`,
      transformResponse: answer(decodeGetClosedTicketDetailsRes),
    }),
  }),
});

/**
 * Hooks are exported for the two reads only; the mutations are reached through `crmApi.endpoints`.
 */
export const { useGetClosedTicketDetailsGetQuery, useGetClosedTicketIdsGetQuery } = crmApi;
