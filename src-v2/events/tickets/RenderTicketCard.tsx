/*
 * Holds the state of one row of the ticket list: the details of its booking, their loading and
 * polling, and the sheet for tickets that aren't current. Details come from the device, from a
 * request or from a poll, and whatever was fetched last wins. Card and sheet both draw from these
 * same details, so a confirmation that arrives by polling shows in whichever is open.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import type { TicketBookingDetails } from '@/api/entities/transit/ticket-bookings';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { logger } from '@/app/log/logger';
import { Header } from '@/design/header/Header';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import { useTicketBookingsTicketBookingShortIdDetailsGetMutation } from '../events-endpoints';
import { eventsTexts as texts } from '../events-texts';
import { finishPurchase } from '../payment/book-and-pay';
import { useAwaitConfirmation, useIsUnpaid } from './awaiting';
import { ExpandableTicketCard } from './ExpandableTicketCard';
import { keptTickets } from './kept-tickets';
import { TicketContent } from './TicketContent';
import { isCurrentTicket, type TicketListItem } from './ticket-list';

interface RenderTicketCardProps {
  item: TicketListItem;
  /** The first of the current tickets, and the first of the others. Each stands under its group's heading. */
  liveTicket?: TicketListItem;
  pastTicket?: TicketListItem;
  /** The booking was settled while its sheet was open, and may belong to the other group now. */
  onOutdated(): void;
}

/** One row of the list, with the sheet in which a ticket that isn't current opens. */
export function RenderTicketCard({ item, liveTicket, pastTicket, onOutdated }: RenderTicketCardProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const [getDetails] = useTicketBookingsTicketBookingShortIdDetailsGetMutation();
  const [fetched, setDetails] = useState<TicketBookingDetails>();
  // Looked up once, which is enough because the list keys its rows by booking, so the id stays the
  // same for the life of a row.
  const [kept] = useState(() => keptTickets().find(({ ticketShortId }) => ticketShortId === item.id));
  // The kept copy serves only while the list calls the booking current. If the list says it was
  // cancelled, a copy that still reads as booked must not show.
  const details = fetched ?? (isCurrentTicket(item) ? kept : undefined);
  const [isSheetOpen, setIsSheetOpen] = useState(false);
  const { isRunning, run } = useOneAtATime();
  // A current ticket is watched all the time, as it unfolds in the list. Any other is polled only
  // while its sheet is open.
  const isWatched = isSheetOpen || isCurrentTicket(item);
  // The status from the details goes first, since the list's status may be older.
  const isUnpaid = useIsUnpaid(item.id, details?.status ?? item.status, item.date);
  // Without an id there is no polling. It therefore starts only after the details have come a
  // first time, and stops when the booking proves unpaid.
  const isPolling = useAwaitConfirmation({
    shortId: details && isWatched && !isUnpaid ? item.id : undefined,
    details,
    onDetails: setDetails,
  });
  const isBooked = details?.status === 'Booked';
  // Depends on the yes or no rather than on the details, so that further answers for a booked
  // ticket don't finish the purchase again.
  useEffect(() => {
    if (isBooked) finishPurchase(item.id);
  }, [isBooked, item.id]);

  function closeSheet() {
    setIsSheetOpen(false);
    // The list is fetched anew only if the status moved. A booking listed as pending that a poll
    // found booked refreshes it, and one still pending doesn't.
    if (details?.status !== item.status) onOutdated();
  }

  // Only a fetched answer counts as cached. A kept copy is asked for again, yet it is what a
  // failed request returns, so a press without a network gives no failure message if the device
  // has the ticket.
  async function getCachedTicketDetails(ticketBookingShortId: string) {
    // A payment may have come in meanwhile.
    if (fetched && !isUnpaid) return fetched;
    try {
      const answer = await getDetails({ ticketBookingShortId }).unwrap();
      // The answer is also returned directly, because the new state isn't visible to the caller
      // until the next render.
      setDetails(answer);
      return answer;
    } catch (error) {
      logger.warn('Error fetching ticket:', error);
      return details;
    }
  }

  // Presses go through run, so only they show the spinner. The card's own load and the polling
  // bypass it.
  const open = (id: string) =>
    run(async () => {
      // No message appears for a current ticket with details, and no sheet either: the card
      // unfolds it in place.
      if (!(await getCachedTicketDetails(id))) tellFailure(texts.EventTicketNotLoaded);
      else if (!isCurrentTicket(item)) setIsSheetOpen(true);
    });

  return (
    <View style={theme.style('gap-3 pb-3')}>
      {(item === liveTicket || item === pastTicket) && (
        <Text
          textKey={item === liveTicket ? texts.CurrentTicket : texts.TicketHistory}
          type="body-5"
          tone="muted"
          accessibilityRole="header"
          style={theme.style('pt-2 text-center')}
        />
      )}
      <ExpandableTicketCard
        item={item}
        details={details}
        isLoading={isRunning}
        isUnpaid={isUnpaid}
        isPollingTicketStatus={isPolling}
        onPress={open}
        getCachedTicketDetails={getCachedTicketDetails}
      />
      {isSheetOpen && (
        <ShownSheet snapPoints={['80%']} enableDynamicSizing={false} onClose={closeSheet}>
          <Header
            titleTextKey={texts.TicketGenerated}
            backButtonTestID="close-ticket-sheet"
            onBackPress={closeSheet}
            style={{ paddingTop: 12 }}
          >
            <Text textWithoutTranslation={item.date.replaceAll('-', '/')} type="body-4" tone="muted" />
          </Header>
          <View style={[theme.style('px-4'), { paddingBottom: bottom }]}>
            <TicketContent ticketDetails={details} isUnpaid={isUnpaid} isPollingTicketStatus={isPolling} />
          </View>
        </ShownSheet>
      )}
    </View>
  );
}
