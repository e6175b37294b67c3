/*
 * Lists the rider's tickets page by page, either as a history or as a choice of what to get help
 * with. Both use the same list screen and differ in what they pass to it: the history opens the
 * ticket that is pressed, while the help variant keeps only recent tickets and leads to a chat
 * about the one chosen. The list is joined from live and past tickets at each render, so it
 * follows useTicketData without a copy of its own.
 */
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import type { Paging } from '@/app/async/use-pages';
import type { ScreenParams } from '@/app/routes/screen-params';
import { serverNow } from '@/app/time/each-second';
import { PagedList } from '@/design/lists/PagedList';
import { Screen } from '@/design/screen/Screen';
import type { TextKey } from '@/i18n/english';
import { RefundStatusModal } from '@/payments/refunds/RefundStatusModal';
import { useRefundModal } from '@/payments/refunds/use-refund-modal';
import { openTicket } from '../../tickets/open-shuttle-ticket';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { type TicketListEntry, useTicketData } from '../../tickets/use-ticket-data';
import { wayTo } from '../ticket-exits';
import { NoTickets } from './NoTickets';
import { TicketCard } from './TicketCard';
import { TicketPaymentNote } from './TicketPaymentNote';

const DAY_SECONDS = 86_400;

/**
 * The age is in milliseconds and the limit in seconds, hence the factor: at a limit of 86,400, a
 * ticket of 25 hours gives 90,000,000 > 86,400,000 and is too old. One exactly at the limit still
 * counts as recent, and so does one whose date can't be parsed, since a comparison with NaN is
 * false.
 */
const isTicketOlderThanXSeconds = (createdAt: string, seconds: number) =>
  serverNow() - Date.parse(createdAt) > seconds * 1000;

interface TicketHistoryUIProps {
  titleKey: TextKey;
  tickets: readonly TicketListEntry[];
  paging: Paging;
  emptyKey?: TextKey;
  /** The way on for a rider without a ticket. */
  onChat?(): void;
  onLiveTicketPress(journey: JourneyInfoResp, ticketId: string): void;
}

function TicketHistoryUI({
  titleKey,
  tickets,
  paging,
  emptyKey,
  onChat,
  onLiveTicketPress,
}: TicketHistoryUIProps) {
  // One modal serves all cards: each card's refund pill calls openModal with its own refund, and
  // the rest of the state is spread into the modal below the list.
  const refund = useRefundModal();
  return (
    <Screen
      titleKey={titleKey}
      background="page"
      scrolls={false}
      isPadded={false}
      testID="ticket-history-screen"
    >
      <PagedList
        items={tickets}
        keyOf={ticket => ticket.id}
        paging={paging}
        header={<TicketPaymentNote />}
        empty={<NoTickets titleKey={emptyKey} onChat={onChat} />}
        renderItem={({ item }) => (
          <TicketCard ticket={item} onPress={onLiveTicketPress} onRefundPress={refund.openModal} />
        )}
      />
      <RefundStatusModal {...refund} />
    </Screen>
  );
}

/**
 * All tickets, the live ones first. For help, the recent ones, of which the rider picks one to talk about.
 */
export function TicketHistoryFlow({
  isHelpAndSupportScreen,
  issueCategory,
}: NonNullable<ScreenParams['ticketHistory']>) {
  const { liveTickets, pastTickets, paging } = useTicketData();
  const all = [...liveTickets, ...pastTickets];
  const open = (journey: JourneyInfoResp) => openTicket(journey, 'history');
  if (!isHelpAndSupportScreen) {
    return (
      <TicketHistoryUI
        titleKey={liveTickets.length > 0 ? texts.Ticket : texts.PastTickets}
        tickets={all}
        paging={paging}
        onLiveTicketPress={open}
      />
    );
  }

  // The category's limit is in seconds as well. Without one, a day applies.
  const recent = all.filter(
    ({ createdAt }) => !isTicketOlderThanXSeconds(createdAt, issueCategory?.maxAllowedRideAge ?? DAY_SECONDS),
  );
  const { issueCategoryId = '', label, category } = issueCategory ?? {};
  // Gives a function that opens the chat, not the chat itself, and undefined without an issue
  // category. The empty list then offers no chat button, and report opens the ticket instead.
  // Called without a ticketId, it is the way for a rider who has no ticket to pick.
  const chatAbout = (ticketId?: string) =>
    issueCategory &&
    wayTo('reportIssueChatScreen', { category: { issueCategoryId, label, category }, ticketId });
  function report(journey: JourneyInfoResp, ticketId: string) {
    const openChat = chatAbout(ticketId);
    if (openChat) openChat();
    else open(journey);
  }
  return (
    <TicketHistoryUI
      titleKey={texts.SelectTickets}
      emptyKey={texts.NoRecentTickets}
      onChat={chatAbout()}
      tickets={recent}
      // The newest come first: after one that is too old, no page holds a recent one.
      paging={{ ...paging, hasMore: paging.hasMore && recent.length === all.length }}
      onLiveTicketPress={report}
    />
  );
}
