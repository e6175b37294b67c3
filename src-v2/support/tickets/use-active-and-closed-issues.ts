/*
 * Merges three queries into one list of active and one of closed tickets, with a common loading
 * state.
 */
import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';
import { useGetAllActiveTicketsGetQuery } from '@/app/endpoints/support-tickets';
import { useAppSelector } from '@/app/store/hooks';
import { useGetClosedTicketIdsGetQuery } from '../crm/crm-endpoints';
import { selectHasCrm } from '../crm/has-crm';
import { useIssueListGetQuery } from '../issues/issue-endpoints';
import { selectSupportLanguage } from '../issues/issue-language';
import { isActiveIssue } from '../issues/issue-status';
import { appEntries, crmEntries, newestFirst } from './issue-entry';

/**
 * Without this, a screen that mounts again could show cached tickets without asking anew.
 */
const anew = { refetchOnMountOrArgChange: true };

/**
 * The rider's tickets from the app and the CRM. They are asked for again whenever
 * the screen comes to the front.
 */
export function useActiveAndClosedIssues() {
  const hasCrm = useAppSelector(selectHasCrm);
  const language = useAppSelector(selectSupportLanguage);
  const issues = useIssueListGetQuery({ language }, anew);
  const openTickets = useGetAllActiveTicketsGetQuery({}, { ...anew, skip: !hasCrm });
  const closedTickets = useGetClosedTicketIdsGetQuery({}, { ...anew, skip: !hasCrm });
  // Skipped queries are left out: they never get data, so `isReady` would stay false, and
  // refetching one that hasn't started throws.
  const sources = hasCrm ? [issues, openTickets, closedTickets] : [issues];

  const refetch = () => {
    for (const source of sources) void source.refetch();
  };
  const navigation = use(NavigationContext);
  // Lets the focus listener use the current sources without subscribing again when they change.
  const refresh = useEffectEvent(refetch);
  // While the first request is on its way, this one joins it.
  useEffect(() => navigation?.addListener('focus', () => refresh()), [navigation]);

  const reported = issues.data?.issues ?? [];
  // Lists fill as each source answers, so app issues show even if the CRM fails; `isError` is then
  // true and `isReady` false. A failed refetch with older data doesn't count as an error.
  return {
    activeIssues: [
      ...crmEntries(hasCrm ? openTickets.data?.activeTickets : []),
      ...appEntries(reported.filter(isActiveIssue)),
    ],
    closedIssues: newestFirst([
      ...crmEntries(hasCrm ? closedTickets.data?.closedTicketIds : []),
      ...appEntries(reported.filter(issue => !isActiveIssue(issue))),
    ]),
    isReady: sources.every(({ data }) => data !== undefined),
    isError: sources.some(({ isError, data }) => isError && data === undefined),
    isFetching: sources.some(({ isFetching }) => isFetching),
    refetch,
  };
}
