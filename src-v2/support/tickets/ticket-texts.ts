/*
 * Defines the wording of the ticket lists, their cards, the closed conversation and its
 * attachments in one place.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Components pass these entries on as text keys, for example to `textKey` or `titleKey`, instead
 * of writing the words themselves.
 */
export const ticketListTexts = defineTexts({
  ActiveTickets: 'Open requests',
  ClosedTickets: 'Closed requests',
  SupportTicketsEmptyState: 'Your active and resolved support tickets will appear here',
  NoActiveSupportTickets: 'No open requests',
  OpenRequestsAppearHere: 'Requests you send us appear here until they are solved',
  RideRelatedIssue: 'Ride issue',
  AppRelatedIssue: 'App issue',
  TicketOpenedOn: 'Opened on',
  TicketClosedOn: 'Closed on',
  SwipeToResolve: 'Swipe a request to mark it as resolved',
  ResolveTicket: 'Resolve',
  ClosedTicketChat: 'Closed conversation',
  EmptyTicketChat: 'There are no messages in this conversation',
  ViewPDF: 'View PDF',
  DownloadFile: 'Download file',
  ImageAttachment: 'Image attachment',
  VideoAttachment: 'Video attachment',
});
