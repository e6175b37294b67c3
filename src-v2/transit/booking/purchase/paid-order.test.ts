import { metroJourney } from '@/api/samples/journeys';
import { dispatch, store } from '@/app/store/store';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { findPaidOrder } from './run-purchase';
import { selectOpenTicketOrders, ticketOrderOpened } from './ticket-orders-slice';

const HOUR_MS = 3_600_000;

const payment = (status: string, fulfilment: string) => ({
  ...{ tag: 'PaymentStatus', refunds: [], domainEntityId: 'journey-1' },
  ...{ status, paymentFulfillmentStatus: `Fulfillment${fulfilment}` },
});
const paid = payment('SUCCESS', 'Succeeded');
const pending = payment('PENDING', 'Pending');

test.each<[string, { hoursAgo?: number; answer: object; hoursLeft?: number; isFound: boolean }]>([
  ['was paid just now', { answer: paid, isFound: true }],
  ['is with the bank', { answer: pending, hoursAgo: 5, isFound: true }],
  ['was with the bank yesterday', { answer: pending, hoursAgo: 25, isFound: false }],
  ['has a ticket that is still good', { answer: paid, hoursAgo: 5, hoursLeft: 3, isFound: true }],
  ['has a ticket that has run out', { answer: paid, hoursAgo: 5, hoursLeft: -1, isFound: false }],
  ['nobody has tried to pay', { answer: payment('NEW', 'Pending'), isFound: false }],
  ['the backend doesn’t know', { answer: refusal(404), isFound: false }],
  ['was refunded', { answer: payment('SUCCESS', 'Refunded'), isFound: false }],
])(
  'an earlier order for the same trip that %s',
  async (_, { hoursAgo = 0, answer, hoursLeft = 0, isFound }) => {
    freshApp();
    const openedAt = Date.now() - hoursAgo * HOUR_MS;
    dispatch(ticketOrderOpened({ orderId: 'o1', tripKey: 'trip', amount: 20, openedAt }));
    const end = new Date(Date.now() + hoursLeft * HOUR_MS).toISOString();
    const [, leg] = metroJourney.legs;
    const contents = { ...leg?.legExtraInfo.contents, ticketValidity: [end] };
    const legs = [{ ...leg, legExtraInfo: { tag: 'Metro', contents } }];
    backend.answer('GET /payment/:id/status', answer);
    backend.answer('GET /multimodal/:id/booking/info', { ...metroJourney, legs });
    expect(await settled(findPaidOrder('trip'))).toBe(isFound ? 'o1' : undefined);
    expect(selectOpenTicketOrders(store.getState())).toHaveLength(isFound ? 1 : 0);
  },
);
