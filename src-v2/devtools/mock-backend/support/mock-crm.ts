/*
 * Plays the CRM for the help screens, with fixed tickets and one canned conversation. The stored
 * part is the list of ticket ids closed so far. Closing a ticket adds its id, after which the open
 * list leaves it out and the closed list includes it.
 */
import { mockClock } from '../mock-clock';
import { createRoute, refused } from '../mock-routes';
import { addressOf } from '../profile/asset-address';
import { storedRecord } from '../stored-record';

const DAY_MS = 86_400_000;

const crm = storedRecord('crm', { closed: [] as string[] });
const openTickets = () =>
  [{ ticketId: 'CRM-2041', rideId: 'OLD1' }].filter(({ ticketId }) => !crm.get().closed.includes(ticketId));

/**
 * Times count back from nine days ago, so a larger hoursAgo is earlier: 5 means nine days and five
 * hours ago, and 3 is two hours after that. Entries in the conversation therefore run from large
 * to small.
 */
const said = (senderName: string, contents: string, hoursAgo: number) => ({
  chatMessage: { tag: 'TextMessage', contents },
  senderName,
  receiverName: 'Asha Rao',
  sentDate: mockClock.iso(-DAY_MS * 9 - hoursAgo * 3_600_000),
});

/**
 * Only ids are stored for tickets closed here, so their updatedAt is the time of the request.
 */
const closedTickets = () => [
  { ticketId: 'CRM-1987', rideId: 'OLD4', updatedAt: mockClock.iso(-9 * DAY_MS) },
  { ticketId: 'CRM-1720', updatedAt: mockClock.iso(-40 * DAY_MS) },
  ...crm.get().closed.map(ticketId => ({ ticketId, updatedAt: mockClock.iso() })),
];

/**
 * The same conversation answers for whichever ticket is asked. In the entry with files, the second
 * chatMessage overrides the empty text from said, which supplies just the names and the date.
 */
const conversation = () => [
  said('External Bot', '<p>Hello! How can I help?</p>', 5),
  said('Asha Rao', 'My refund hasn&#39;t come.', 4.9),
  said('Velka Rombu', 'It is on its way, and takes up to <b>7 days</b>.', 4),
  {
    ...said('Velka Rombu', '', 3.9),
    chatMessage: {
      tag: 'FileAttachments',
      contents: [
        { mime: 'image/jpeg', url: addressOf(require('../content/media/noon.jpg')), message: 'The receipt' },
        { mime: 'application/pdf', url: 'https://files.mock/refund.pdf' },
      ],
    },
  },
  said('Asha Rao', 'Thank you!', 3),
];

/** The page that stands in for the CRM's. */
export const crmPage = () => addressOf(require('./assets/crm-chat.html'));

export const crmRoutes = [
  createRoute('POST', '/kaptureCustomerLogin', { encryptedCc: 'bW9jay1jYw==', encryptedIv: 'bW9jay1pdg==' }),
  createRoute('GET', '/getAllActiveTickets', () => ({ activeTickets: openTickets() })),
  createRoute('GET', '/getClosedTicketIds', () => ({ closedTicketIds: closedTickets() })),
  createRoute('GET', '/getClosedTicketDetails', ({ query }) =>
    query.get('ticketId')
      ? { chatMessages: conversation() }
      : refused(400, 'INVALID_REQUEST', 'A ticket is needed'),
  ),
  createRoute('POST', '/kaptureCloseTicket', ({ query }) => {
    const ticketId = query.get('ticketId') ?? '';
    const { closed } = crm.get();
    // Closing the same ticket again leaves the list alone, so the closed tickets hold it once.
    if (!closed.includes(ticketId)) crm.set({ closed: [...closed, ticketId] });
    return { result: 'Success' };
  }),
];
