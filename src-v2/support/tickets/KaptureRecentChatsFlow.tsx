/*
 * Lists the closed tickets of the CRM and of the app's own support. `useActiveAndClosedIssues`
 * supplies the entries, and those handed over as `closedTicketIds` fill the screen until it has
 * some. A tap leads to the CRM ticket's detail screen or to the app's chat, depending on
 * `issueType`.
 */
import { NavigationContext } from '@react-navigation/native';
import { use } from 'react';
import { FlatList } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { useTheme } from '@/design/theme/theme';
import { openHelpHome } from '../open-help';
import { useNameOfEntry } from './ActiveTicketsFlow';
import { type IssueEntry, keyOfEntry } from './issue-entry';
import { TicketCard } from './TicketCard';
import { ticketListTexts as texts } from './ticket-texts';
import { useActiveAndClosedIssues } from './use-active-and-closed-issues';

/**
 * Unlike in the list of active tickets, a CRM ticket opens the detail screen here and not the
 * CRM's chat.
 */
function openEntry({ issueType, data }: IssueEntry) {
  if (issueType === 'kapture') {
    const { rideId, ticketId } = data;
    return navigate('recentChatDetailScreen', { rideId, ticketId });
  }
  const { rideId, issueReportId } = data;
  return navigate('reportIssueChatScreen', { rideId, issueReportId });
}

/** The tickets that support has closed, the newest first. */
export function KaptureRecentChatsFlow({ closedTicketIds }: ScreenProps<'recentChatsScreen'>) {
  const theme = useTheme();
  const nameOf = useNameOfEntry();
  // Read straight from the context, which may hold nothing; the `?.` below allows for that.
  const navigation = use(NavigationContext);
  // Once `isReady` is true, even an empty `closedIssues` replaces the entries that were handed
  // over. Before that, they are used as long as the hook has found none.
  const { closedIssues, isReady, ...query } = useActiveAndClosedIssues();
  // With no navigation, or with nothing to go back to, the rider lands on the home of help instead
  // of being stuck.
  const goBack = () => (navigation?.canGoBack() ? navigation.goBack() : openHelpHome());
  return (
    <Screen
      testID="closed-tickets"
      titleKey={texts.ClosedTickets}
      onBack={goBack}
      background="page"
      scrolls={false}
      isPadded={false}
    >
      <LoadedContent
        query={{ ...query, data: isReady || closedIssues.length > 0 ? closedIssues : closedTicketIds }}
        empty={{
          icon: 'message',
          titleKey: texts.ClosedTickets,
          descriptionKey: texts.SupportTicketsEmptyState,
        }}
      >
        {entries => (
          <FlatList
            data={entries}
            keyExtractor={keyOfEntry}
            contentContainerStyle={theme.style('gap-3 p-4')}
            renderItem={({ item }) => {
              // Both constants come from one destructuring, which lets TypeScript narrow `data` by
              // `isCrm` in the lines below.
              const { issueType, data } = item;
              const isCrm = issueType === 'kapture';
              // `||` also passes over an empty short id: with '' and the report id 'r7', the test
              // id is 'closed-ticket-r7'. The keys of the list come from `keyOfEntry`, not from
              // this.
              const id = isCrm ? data.ticketId : data.issueReportShortId || data.issueReportId;
              return (
                <TicketCard
                  testID={`closed-ticket-${id}`}
                  categoryName={nameOf(item)}
                  closedOn={isCrm ? data.updatedAt : data.createdAt}
                  rideInfo={isCrm ? undefined : data.rideInfo}
                  onPress={() => openEntry(item)}
                />
              );
            }}
          />
        )}
      </LoadedContent>
    </Screen>
  );
}
