/*
 * Declares the requests about support issues and adds them to the app's shared api, so they use
 * its cache and middleware. Each endpoint builds an address and, for a write, a method and perhaps
 * a body; the answer then passes through the decoder of its type. Screens use the hooks exported
 * at the end, and other code dispatches the endpoints directly, as issue-calls does.
 */
import { decodeAPISuccess } from '@/api/entities/api-success';
import { decodeChatMessageItem, decodeChatMessageItemArray } from '@/api/entities/support/agent-chat';
import { decodeIssueCategoryListRes } from '@/api/entities/support/issue-categories';
import { decodeIssueOptionListRes, decodeIssueStatusUpdateRes } from '@/api/entities/support/issue-options';
import {
  decodeCallRes,
  decodeIssueInfoRes,
  decodeIssueReportListRes,
  decodeIssueReportRes,
  type IssueStatus,
} from '@/api/entities/support/issues';
import { params, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import type { IssueReportReq } from './issue-report';

/**
 * Shared by the requests whose answer depends on a language. It is optional, and the agent chat,
 * the read mark and the call to the driver do without it.
 */
interface InLanguage {
  language?: string;
}

/** `messageId` is left to the backend; its answer names the message as it stands in the chat. */
export interface ChatMessageReq {
  /**
   * The text is required even when a message carries only files, so such a message needs an empty
   * string here.
   */
  text: string;
  mediaFileIds: readonly string[];
}

/**
 * The rating and the response are optional, so a status can change without them; closing an issue
 * through resolveIssue sends the response ACCEPT along.
 */
interface StatusUpdate {
  status: IssueStatus;
  customerRating?: string;
  customerResponse?: 'ACCEPT';
}

export const issueApi = api.injectEndpoints({
  endpoints: build => ({
    /** The topics on which support can be asked. */
    issueCategoryGet: build.query({
      // The topics stay cached for 120 seconds after their last subscriber is gone, so returning
      // to help within that time needs no new request.
      query: ({ language, enableTovik }: InLanguage & { enableTovik?: boolean }) =>
        `/issue/category?${params({ language, enableTovik })}`,
      transformResponse: answer(decodeIssueCategoryListRes),
      keepUnusedDataFor: 120,
    }),
    /** The step after an option of a topic; the first one without an option. */
    issueOptionGet: build.query({
      query: ({
        categoryId,
        ...rest
      }: InLanguage & { categoryId: string; optionId?: string; issueReportId?: string; rideId?: string }) => {
        // Names the fields that may enter the query, so an extra property on a caller's object
        // does not reach the address.
        const { optionId, issueReportId, rideId, language } = rest;
        return (
          url`/issue/option?categoryId=${categoryId}&` + params({ optionId, issueReportId, rideId, language })
        );
      },
      transformResponse: answer(decodeIssueOptionListRes),
    }),
    issueIssueIdInfoGet: build.query({
      // The result of params is joined with a plus and not placed inside the template, because the
      // url tag would then receive the finished query as one more value.
      query: ({ issueId, language }: InLanguage & { issueId: string }) =>
        url`/issue/${issueId}/info?` + params({ language }),
      transformResponse: answer(decodeIssueInfoRes),
    }),
    issueListGet: build.query({
      query: ({ language }: InLanguage) => `/issue/list?${params({ language })}`,
      transformResponse: answer(decodeIssueReportListRes),
    }),
    /** Tells support of a problem. */
    issuePost: build.mutation({
      query: ({ language, body }: InLanguage & { body: IssueReportReq }) => ({
        url: `/issue?${params({ language })}`,
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeIssueReportRes),
    }),
    issueIssueIdUpdateStatusPut: build.mutation({
      // No tags are invalidated here, so cached lists and details keep the old status until they
      // are fetched again.
      query: ({ issueId, language, body }: InLanguage & { issueId: string; body: StatusUpdate }) => ({
        url: url`/issue/${issueId}/updateStatus?` + params({ language }),
        method: 'PUT',
        body,
      }),
      transformResponse: answer(decodeIssueStatusUpdateRes),
    }),
    /** What was said since a message's time; all of it without one. */
    issueIssueIdChatMessagesGet: build.query({
      // The arguments form the cache key, so each value of since has an entry of its own. Nothing
      // here merges it with earlier messages; that is left to the caller.
      query: ({ issueId, since, limit }: { issueId: string; since?: string; limit?: number }) =>
        url`/issue/${issueId}/chat/messages?` + params({ since, limit }),
      transformResponse: answer(decodeChatMessageItemArray),
    }),
    issueIssueIdChatMessagePost: build.mutation({
      query: ({ issueId, body }: { issueId: string; body: ChatMessageReq }) => ({
        url: url`/issue/${issueId}/chat/message?`,
        method: 'POST',
        body,
      }),
      transformResponse: answer(decodeChatMessageItem),
    }),
    issueIssueIdChatReadPost: build.mutation({
      // The issue goes into the address, while the point up to which the chat was read goes into
      // the body.
      query: ({ issueId, upTo }: { issueId: string; upTo: string }) => ({
        url: url`/issue/${issueId}/chat/read?`,
        method: 'POST',
        body: { upTo },
      }),
      transformResponse: answer(decodeAPISuccess),
    }),
    /** Rings the rider and then the driver, so that neither sees the other's number. */
    rideRideIdCallDriverPost: build.mutation({
      // Sends no body, as the ride in the address is all it needs.
      query: ({ rideId }: { rideId: string }) => ({
        url: url`/ride/${rideId}/call/driver?`,
        method: 'POST',
      }),
      transformResponse: answer(decodeCallRes),
    }),
  }),
});

/**
 * Hooks only for the queries that are exported for components; the remaining endpoints are reached
 * through issueApi.
 */
export const { useIssueCategoryGetQuery, useIssueListGetQuery, useIssueOptionGetQuery } = issueApi;
