/*
 * Checks the rules of a purchase without a screen, a timer or a backend: step gets a state and an
 * event, and the state that follows is compared. The second table does the same for the sorting of
 * refusals.
 */
import type { CreateOrderResp } from '@/payments/orders/payment-order';
import { sortRefusal } from './refusals';
import { MAX_POLLS, type Purchase, type PurchaseEvent, step } from './step';

const order = { order_id: 'o1' } as CreateOrderResp;
const waiting = (polls: number): Purchase => ({ phase: 'waiting', polls });
const ended = (is: string, more?: object) => ({ phase: 'ended', end: { is, ...more } });
/**
 * An answer without an order yet. It starts the count of polls after a confirmation.
 */
const nothingYet: PurchaseEvent = { type: 'answered', booking: { is: 'waiting' } };
const failed: PurchaseEvent = { type: 'failed', error: 'no' };
const paying: Purchase = { phase: 'paying', order };

// Each row gives the state before, the event and the state after; some titles read on from the one
// above. A failure while checking ends the purchase, since an earlier order might be paid already,
// but a failed poll only counts, as from 3 to 4. At MAX_POLLS - 1 the next poll is the last: a
// failure there ends in noOrder, while an order that arrives is still paid.
test.each<[string, Purchase, PurchaseEvent, object]>([
  [
    'a paid order is not bought again',
    { phase: 'checking' },
    { type: 'checked', earlier: { orderId: 'o0', isThisOne: true } },
    ended('result', { orderId: 'o0' }),
  ],
  [
    'one that was begun elsewhere is asked about',
    { phase: 'checking' },
    { type: 'checked', earlier: { journeyId: 'j0' } },
    { phase: 'asking', earlier: { journeyId: 'j0' } },
  ],
  ['nor one that may be paid', { phase: 'checking' }, failed, ended('refused', { error: 'no' })],
  [
    'the railway stops it',
    { phase: 'authorizing' },
    { type: 'authorized', isAllowed: false },
    ended('notAuthorized'),
  ],
  ['a booking waits for its order', { phase: 'confirming' }, nothingYet, waiting(0)],
  [
    'or needs none',
    { phase: 'confirming' },
    { type: 'answered', booking: { is: 'withoutPayment' } },
    ended('withoutPayment'),
  ],
  ['a confirmation times out', { phase: 'confirming' }, { type: 'timeUp' }, ended('timedOut')],
  ['a failed poll counts', waiting(3), failed, waiting(4)],
  ['the last poll ends the wait', waiting(MAX_POLLS - 1), failed, ended('noOrder')],
  [
    'unless it brings the order',
    waiting(MAX_POLLS - 1),
    { type: 'answered', booking: { is: 'payable', order } },
    paying,
  ],
  [
    'a page that came back is followed',
    paying,
    { type: 'pageClosed', page: { outcome: 'returned', status: 'x' } },
    ended('result', { orderId: 'o1', pageStatus: 'x' }),
  ],
  [
    'a page that never opened is told',
    paying,
    { type: 'pageClosed', page: { outcome: 'unavailable', status: 'x' } },
    ended('pageFailed', { reason: 'x' }),
  ],
])('%s', (_, before, event, after) => expect(step(before, event)).toEqual(after));

// The second row matches two kinds and shows that the earlier one wins. In the fourth, the data is
// no object with a code, so the status alone decides. Even undefined must find a kind.
test.each([
  [{ status: 400, data: { errorMessage: 'Quote expired' } }, 'quoteExpired'],
  [{ status: 429, data: { errorCode: 'FRFS_QUOTE_EXPIRED' } }, 'quoteExpired'],
  [{ status: 400, data: { errorCode: 'SEATS_NOT_FOUND' } }, 'seatTaken'],
  [{ status: 429, data: '<html>' }, 'rateLimited'],
  [{ status: 'FETCH_ERROR' }, 'offline'],
  [undefined, 'other'],
])('the refusal %j is %s', (error, kind) => expect(sortRefusal(error).kind).toBe(kind));
