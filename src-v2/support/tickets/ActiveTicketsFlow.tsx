/*
 * Lists the open tickets of two sources, the CRM ('kapture') and the app's own support ('normal'),
 * in one list of `IssueEntry`. `issueType` decides how an entry is named, opened and resolved. A
 * tap on a card opens its conversation, while the swipe action puts the entry into `resolving`,
 * which opens the sheet. The sheet calls `resolve`, which closes the ticket at its source and then
 * fetches the list again.
 */
import { useState } from 'react';
import { FlatList, View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { SwipeRow } from '@/design/lists/SwipeRow';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { crmApi } from '../crm/crm-endpoints';
import { openCrmChat } from '../crm/open-crm-chat';
import { type CustomerRating, resolveIssue } from '../issues/issue-calls';
import { type IssueEntry, keyOfEntry } from './issue-entry';
import { ResolveSheet } from './ResolveSheet';
import { TicketCard } from './TicketCard';
import { ticketListTexts as texts } from './ticket-texts';
import { useActiveAndClosedIssues } from './use-active-and-closed-issues';

/**
 * A CRM ticket continues in the CRM's chat, which gets the ticket's whole data. One of the app's
 * own needs just its ids, from which the chat screen can find it.
 */
function openEntry({ issueType, data }: IssueEntry) {
  if (issueType === 'kapture') void openCrmChat(data);
  else navigate('reportIssueChatScreen', { issueReportId: data.issueReportId, rideId: data.rideId });
}

/** The CRM takes no rating. */
const resolveEntry = ({ issueType, data }: IssueEntry, rating?: CustomerRating): Promise<unknown> =>
  issueType === 'kapture'
    ? dispatch(crmApi.endpoints.kaptureCloseTicketPost.initiate({ ticketId: data.ticketId })).unwrap()
    : resolveIssue(data.issueReportId, rating);

/**
 * A hook that returns a function, because `t` has to be obtained once per render while names are
 * needed for each row. A CRM ticket is named by whether it has a `rideId`; the app's own issue
 * shows its `category` as it came, untranslated. The list of closed tickets uses it too.
 */
export function useNameOfEntry() {
  const t = useTranslate();
  return ({ issueType, data }: IssueEntry) =>
    issueType === 'kapture' ? t(data.rideId ? texts.RideRelatedIssue : texts.AppRelatedIssue) : data.category;
}

/** The tickets on which support still works. A swipe or a button resolves one. */
export function ActiveTicketsFlow() {
  const theme = useTheme();
  const nameOf = useNameOfEntry();
  // `isReady` guards the empty state: an empty list is passed on as `undefined` until it is true,
  // so that "no tickets" isn't claimed too early. If one ticket is there before that, it is shown
  // at once. The rest, `query`, also holds the `refetch` used below.
  const { activeIssues, isReady, ...query } = useActiveAndClosedIssues();
  // The one entry whose sheet is open. It also decides whether a rating is asked for, and it is
  // cleared by the sheet's `onClose`, not by `resolve`.
  const [resolving, setResolving] = useState<IssueEntry>();
  const resolve = async (rating?: CustomerRating) => {
    // Waiting matters here: a list fetched before the ticket is closed could still contain it. If
    // closing fails, the error goes on to the sheet and the refetch is skipped. For the CRM it is
    // `unwrap` that turns a failed request into a rejection.
    if (resolving) await resolveEntry(resolving, rating);
    query.refetch();
  };
  // This is the header of the list, so it isn't shown while there are no entries. The two paths
  // draw chevrons that point left, with their tips at x = 6 and x = 13.
  const hint = (
    <View style={theme.style('flex-row items-center justify-center gap-1 pb-1')}>
      <LineIcon name={['M12 6l-6 6 6 6', 'M19 6l-6 6 6 6']} size={18} color={theme.muted} />
      <Text textKey={texts.SwipeToResolve} type="body-7" tone="muted" />
    </View>
  );
  return (
    <Screen
      testID="active-tickets"
      titleKey={texts.ActiveTickets}
      background="page"
      scrolls={false}
      isPadded={false}
    >
      <LoadedContent
        query={{ ...query, data: isReady || activeIssues.length > 0 ? activeIssues : undefined }}
        empty={{
          icon: 'message',
          titleKey: texts.NoActiveSupportTickets,
          descriptionKey: texts.OpenRequestsAppearHere,
        }}
      >
        {entries => (
          <FlatList
            data={entries}
            keyExtractor={keyOfEntry}
            ListHeaderComponent={hint}
            contentContainerStyle={theme.style('gap-3 p-4')}
            renderItem={({ item }) => (
              <SwipeRow
                name={nameOf(item)}
                testID={`ticket-${keyOfEntry(item)}`}
                actions={[
                  {
                    icon: 'check',
                    textKey: texts.ResolveTicket,
                    tone: 'success',
                    testID: 'resolve-ticket',
                    eventName: 'resolve-ticket',
                    // Nothing is resolved yet at this point; the rider still has to confirm in the
                    // sheet.
                    onPress: () => setResolving(item),
                  },
                ]}
              >
                <TicketCard
                  testID={`active-ticket-${keyOfEntry(item)}`}
                  categoryName={nameOf(item)}
                  openedOn={item.issueType === 'normal' ? item.data.createdAt : undefined}
                  rideInfo={item.issueType === 'normal' ? item.data.rideInfo : undefined}
                  onPress={() => openEntry(item)}
                />
              </SwipeRow>
            )}
          />
        )}
      </LoadedContent>
      <ResolveSheet
        isOpen={!!resolving}
        takesRating={resolving?.issueType === 'normal'}
        onClose={() => setResolving(undefined)}
        onResolve={resolve}
      />
    </Screen>
  );
}
