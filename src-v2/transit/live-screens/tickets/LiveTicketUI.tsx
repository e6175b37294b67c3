/*
 * Draws the tickets tab as one scrolling column: the selected ticket in full, then the other live
 * ones, whatever `otherTickets` holds, and the past ones. The ticket data and the selection come
 * in as props, and a press on a card goes out through `onTicketPress`, so the choice is held
 * outside. One refund modal serves both lists of cards: a card opens it through the hook's
 * `openModal`, and the modal beside the list takes the same hook's state.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import type { Paging } from '@/app/async/use-pages';
import { navigate } from '@/app/routes/navigate';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { Button } from '@/design/button/Button';
import { IconButton } from '@/design/button/IconButton';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { RefundStatusModal } from '@/payments/refunds/RefundStatusModal';
import { useRefundModal } from '@/payments/refunds/use-refund-modal';
import { openTransitSearchOnHome } from '@/places/search/start/open-transit-search';
import { NoTickets } from '../../ticket-screens/list/NoTickets';
import { ListHeading, TicketCard, TicketCardShimmer } from '../../ticket-screens/list/TicketCard';
import { TicketPaymentNote } from '../../ticket-screens/list/TicketPaymentNote';
import { InlineTicket } from '../../ticket-screens/TicketUI';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import type { TicketListEntry, Tickets } from '../../tickets/use-ticket-data';

interface LiveTicketUIProps {
  tickets: Tickets;
  selectedTicket?: JourneyInfoResp;
  otherTickets?: ReactNode;
  onTicketPress(journey: JourneyInfoResp, ticketId: string): void;
}

function PastTicketsFooter({ paging }: { paging: Paging }) {
  const theme = useTheme();
  // The failure text goes with the button, so it shows only while there is a further page to try
  // again.
  if (!paging.hasMore) return null;
  return (
    <View aria-live="polite" style={theme.style('items-center gap-2 py-2')}>
      {paging.hasFailed && <Text textKey={texts.MoreTicketsFailed} type="body-subtext" />}
      <Button
        type="secondary"
        size="md"
        textKey={texts.ShowOlderTickets}
        testID="older-tickets"
        isLoading={paging.isLoading}
        onPress={() => paging.loadMore()}
      />
    </View>
  );
}

/** The ticket to show now, with the rider's other tickets under it. */
export function LiveTicketUI({ tickets, selectedTicket, otherTickets, onTicketPress }: LiveTicketUIProps) {
  const theme = useTheme();
  const refund = useRefundModal();
  const scroll = useRef<ScrollView>(null);
  const { liveTickets, pastTickets, paging } = tickets;
  const selectedId = selectedTicket?.journeyId;
  // Counts the entries before the selected one is filtered out: if that is the only entry, the sum
  // is 1 and no empty state appears under it.
  const isEmpty = liveTickets.length + pastTickets.length === 0;

  // A tab that isn't in front can't scroll in a browser, and a ticket that was just
  // bought has to open with its code.
  const isInFront = useIsInFront();
  // The id that the list was last scrolled for. It starts as the first selection, so mounting
  // scrolls nothing.
  const shownId = useRef(selectedId);
  useEffect(() => {
    // Behind another screen the ref keeps its old id, so a change from A to B made there still
    // scrolls once `isInFront` turns true. A change to B and back to A scrolls nothing.
    if (!isInFront || shownId.current === selectedId) return;
    shownId.current = selectedId;
    scroll.current?.scrollTo({ y: 0 });
  }, [selectedId, isInFront]);

  function section(titleKey: TextKey, entries: readonly TicketListEntry[]) {
    // The selected ticket is already drawn in full above, so its card would be a duplicate. If no
    // others remain, the heading goes too.
    const others = entries.filter(({ id }) => id !== selectedId);
    return (
      others.length > 0 && (
        <>
          <ListHeading textKey={titleKey} />
          {others.map(ticket => (
            <TicketCard
              key={ticket.id}
              ticket={ticket}
              onPress={onTicketPress}
              onRefundPress={refund.openModal}
            />
          ))}
        </>
      )
    );
  }

  function emptyState() {
    // Failure is asked about first, so that a list that couldn't be loaded isn't shown as having
    // no tickets.
    if (paging.hasFailed) return <LoadFailure error={paging.error} onRetry={paging.loadMore} />;
    if (tickets.isLoading) return [1, 2, 3].map(place => <TicketCardShimmer key={place} />);
    // With `otherTickets` on the screen, the rider isn't told that there are none.
    return !otherTickets && <NoTickets onBuy={() => openTransitSearchOnHome('tickets_tab')} />;
  }

  const history = (
    <IconButton
      icon="clock"
      labelKey={texts.TicketHistoryLink}
      id="ticket-history"
      onPress={() => navigate('ticketHistory')}
    />
  );
  return (
    <Screen
      isTab
      titleKey={texts.MyTicketsTitle}
      headerAction={history}
      background="page"
      scrolls={false}
      isPadded={false}
      testID="tickets-tab"
    >
      <ScrollView
        ref={scroll}
        tabIndex={0}
        showsVerticalScrollIndicator={false}
        style={theme.style('-mb-4')}
        contentContainerStyle={theme.style('grow px-4 pt-2 pb-4')}
      >
        <TicketPaymentNote />
        {selectedTicket && <InlineTicket journey={selectedTicket} />}
        {section(texts.OtherLiveTickets, liveTickets)}
        {otherTickets}
        {section(texts.PastTickets, pastTickets)}
        {isEmpty ? emptyState() : <PastTicketsFooter paging={paging} />}
      </ScrollView>
      <RefundStatusModal {...refund} />
    </Screen>
  );
}
