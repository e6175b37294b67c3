/*
 * Adds the query for active support tickets, decoded before it is cached, and its hook.
 */
import {
  decodeGetAllActiveTicketsRes,
  type GetAllActiveTicketsRes,
} from '@/api/entities/rider/support-tickets';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

export const supportTicketsApi = api.injectEndpoints({
  endpoints: build => ({
    getAllActiveTicketsGet: build.query<GetAllActiveTicketsRes, Record<string, never>>({
      // Callers pass `{}`, so they all share one cache entry.
      query: () => ({ url: '/getAllActiveTickets?', method: 'GET' }),
      transformResponse: answer(decodeGetAllActiveTicketsRes),
    }),
  }),
});

export const { useGetAllActiveTicketsGetQuery } = supportTicketsApi;
