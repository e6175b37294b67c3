import type { IssueReportListItem } from '@/api/entities/support/issues';

interface CrmTicket {
  ticketId: string;
  rideId?: string;
  updatedAt?: string;
}

/** A ticket of the rider's: one of the CRM, or an issue reported in the app. */
export type IssueEntry =
  { issueType: 'kapture'; data: CrmTicket } | { issueType: 'normal'; data: IssueReportListItem };

export const keyOfEntry = ({ issueType, data }: IssueEntry) =>
  `${issueType}-${'ticketId' in data ? data.ticketId : data.issueReportId}`;

/** Tickets without a readable date come last. */
const timeOf = ({ issueType, data }: IssueEntry) =>
  Date.parse((issueType === 'kapture' ? data.updatedAt : data.createdAt) ?? '') || 0;

export const crmEntries = (tickets: readonly CrmTicket[] = []): IssueEntry[] =>
  tickets.map(data => ({ issueType: 'kapture', data }));
export const appEntries = (issues: readonly IssueReportListItem[]): IssueEntry[] =>
  issues.map(data => ({ issueType: 'normal', data }));

export const newestFirst = (entries: readonly IssueEntry[]) =>
  [...entries].sort((a, b) => timeOf(b) - timeOf(a));
