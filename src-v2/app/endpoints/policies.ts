import { type APISuccess, decodeAPISuccess } from '@/api/entities/api-success';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

/** A version of a legal document. */
export interface PolicyEntry {
  id?: string;
  accepted?: boolean;
  isMandatory?: boolean;
  policyType?: string;
  url?: string;
  version?: string | number;
  createdAt?: string;
  effectiveDate?: string | null;
}

/** The legal documents by type. Nobody has checked this answer: any part of it may be missing. */
export interface PolicyListResp {
  groups?: { policyType?: string; entries?: PolicyEntry[] }[];
}

export const policiesApi = api.injectEndpoints({
  endpoints: build => ({
    policyListGet: build.query<PolicyListResp, object>({
      query: () => ({ url: '/policy/list', method: 'GET' }),
      providesTags: ['PolicyList'],
    }),

    policyAcceptPost: build.mutation<APISuccess, { body: { policyDocId: string } }>({
      query: ({ body }) => ({ url: '/policy/accept?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
      invalidatesTags: (_, error) => (error ? [] : ['PolicyList']),
    }),
  }),
});

export const { usePolicyListGetQuery, usePolicyAcceptPostMutation } = policiesApi;
