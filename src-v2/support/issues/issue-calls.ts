/*
 * Wraps the endpoints of issueApi as plain functions, so that code outside a component can await
 * them. Reads go through answerOf with a forced refetch, while writes are mutations that are
 * unwrapped. The language comes from the store, so callers don't pass it.
 */
import type { IssueStatus } from '@/api/entities/support/issues';
import { answerOf } from '@/app/http/answer-of';
import { dispatch, store } from '@/app/store/store';
import { issueApi } from './issue-endpoints';
import { selectSupportLanguage } from './issue-language';
import type { IssueReportReq } from './issue-report';

// The calls about one issue, in the rider's language and always fresh. Each rejects when it fails.

const { endpoints } = issueApi;
/**
 * A function and not a constant, so that each call uses the language chosen at that moment.
 */
const language = () => selectSupportLanguage(store.getState());
/**
 * Without this RTK Query could answer from its cache, and a chat or status would look older than
 * it is.
 */
const fresh = { forceRefetch: true };

export const fetchOptionStep = (from: {
  categoryId: string;
  optionId?: string;
  issueReportId?: string;
  rideId?: string;
}) => answerOf(dispatch(endpoints.issueOptionGet.initiate({ ...from, language: language() }, fresh)));

export const fetchIssueInfo = (issueId: string) =>
  answerOf(dispatch(endpoints.issueIssueIdInfoGet.initiate({ issueId, language: language() }, fresh)));

export const fetchIssueList = () =>
  answerOf(dispatch(endpoints.issueListGet.initiate({ language: language() }, fresh)));

/**
 * Without since the whole chat is asked for. No language is sent.
 */
export const fetchAgentChat = (issueId: string, since?: string) =>
  answerOf(dispatch(endpoints.issueIssueIdChatMessagesGet.initiate({ issueId, since }, fresh)));

/**
 * A dispatched mutation resolves even when it fails, with the error inside; unwrap turns that into
 * a rejection.
 */
export const updateIssueStatus = (
  issueId: string,
  body: { status: IssueStatus; customerRating?: string; customerResponse?: 'ACCEPT' },
) =>
  dispatch(endpoints.issueIssueIdUpdateStatusPut.initiate({ issueId, language: language(), body })).unwrap();

export type CustomerRating = 'THUMBS_UP' | 'THUMBS_DOWN';

/** Closes an issue with which the rider is content. */
export const resolveIssue = (issueId: string, customerRating?: CustomerRating) =>
  updateIssueStatus(issueId, { status: 'CLOSED', customerRating, customerResponse: 'ACCEPT' });

export const reportIssue = (body: IssueReportReq) =>
  dispatch(endpoints.issuePost.initiate({ language: language(), body })).unwrap();
