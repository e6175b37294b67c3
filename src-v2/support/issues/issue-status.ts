import type { IssueReportListItem, IssueStatus } from '@/api/entities/support/issues';

const active: readonly IssueStatus[] = [
  'OPEN',
  'PENDING_INTERNAL',
  'PENDING_EXTERNAL',
  'REOPENED',
  'IN_PROGRESS',
];

/** Whether support still works on an issue. */
export const isActiveIssue = ({ status }: Pick<IssueReportListItem, 'status'>) => active.includes(status);
