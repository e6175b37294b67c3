import { defineTexts } from '@/i18n/define-texts';

export const ticketListTexts = defineTexts({
  ActiveTickets: 'Active tickets',
  ClosedTickets: 'Closed tickets',
  SupportTicketsEmptyState: 'Your active and resolved support tickets will appear here',
  NoActiveSupportTickets: 'No active tickets',
  RideRelatedIssue: 'Ride related issue',
  AppRelatedIssue: 'App related issue',
  TicketOpenedOn: 'Opened on',
  TicketClosedOn: 'Closed on',
  SwipeToResolve: 'Swipe a ticket to mark it as resolved',
  ResolveTicket: 'Resolve',
  ClosedTicketChat: 'Closed conversation',
  EmptyTicketChat: 'There are no messages in this conversation',
  ViewPDF: 'View PDF',
  DownloadFile: 'Download file',
  ImageAttachment: 'Image attachment',
  VideoAttachment: 'Video attachment',
});
