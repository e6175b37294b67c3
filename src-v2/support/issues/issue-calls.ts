import type { IssueReportRes, IssueStatus } from '@/api/entities/support/issues';
import { answerOf } from '@/app/http/answer-of';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { issueApi } from './issue-endpoints';
import { selectSupportLanguage } from './issue-language';
import type { IssueReportReq } from './issue-report';

// The calls about one issue, in the rider's language and always fresh. Each rejects when it fails.

const { endpoints } = issueApi;
const language = () => selectSupportLanguage(store.getState());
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

export const fetchAgentChat = (issueId: string, since?: string) =>
  answerOf(dispatch(endpoints.issueIssueIdChatMessagesGet.initiate({ issueId, since }, fresh)));

export const updateIssueStatus = (
  issueId: string,
  body: { status: IssueStatus; customerRating?: string; customerResponse?: 'ACCEPT' },
) =>
  dispatch(endpoints.issueIssueIdUpdateStatusPut.initiate({ issueId, language: language(), body })).unwrap();

export type CustomerRating = 'THUMBS_UP' | 'THUMBS_DOWN';

/** Closes an issue with which the rider is content. */
export const resolveIssue = (issueId: string, customerRating?: CustomerRating) =>
  updateIssueStatus(issueId, { status: 'CLOSED', customerRating, customerResponse: 'ACCEPT' });

/** The server's clock is known only to the second: an issue may seem older than the try that made it. */
const CLOCK_SLACK_MS = 3000;

/**
 * Reports an issue once, however often it is tried: a report may have got through although its answer didn't, so the
 * rider's issues are looked at before it is sent again.
 */
export function issueReporter() {
  const known = new Set<string>();
  const firstTries = new Map<string, number>();

  async function findReported({ rideId, categoryId, botLabel = '' }: IssueReportReq) {
    const triedAt = firstTries.get(botLabel);
    if (!triedAt) return undefined;
    const { issues } = await fetchIssueList();
    return issues.find(
      issue =>
        !known.has(issue.issueReportId) &&
        Date.parse(issue.createdAt) >= triedAt - CLOCK_SLACK_MS &&
        issue.rideId === rideId &&
        (!categoryId || issue.categoryId === categoryId),
    );
  }

  return async (body: IssueReportReq): Promise<IssueReportRes> => {
    const { botLabel = '' } = body;
    const found = await findReported(body);
    if (!found && !firstTries.has(botLabel)) firstTries.set(botLabel, serverNow());
    const report = found
      ? { issueReportId: found.issueReportId, messages: [] }
      : await dispatch(endpoints.issuePost.initiate({ language: language(), body })).unwrap();
    known.add(report.issueReportId);
    firstTries.delete(botLabel);
    return report;
  };
}
