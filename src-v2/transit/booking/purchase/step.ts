import type { PageResult } from '@/payments/orders/pay-order';
import type { CreateOrderResp } from '@/payments/orders/payment-order';
import type { EarlierPurchase } from './earlier-purchase';

export const MAX_POLLS = 16;

/** What the backend says of a booking. */
export type Booking =
  { is: 'waiting' | 'withoutPayment' | 'closed' } | { is: 'payable'; order: CreateOrderResp };

/** What a rider says who has a ticket for the ride already. Nothing if they turn back. */
export type EarlierChoice = 'another' | 'show' | undefined;

export type PurchaseEnd =
  /** The order may have been paid. The result screen finds out. */
  | { is: 'result'; orderId: string; pageStatus?: string }
  /** The rider looks at the ticket that they have. */
  | { is: 'ticketHeld'; journeyId: string }
  | { is: 'refused'; error: unknown }
  | { is: 'pageFailed'; reason: string }
  | {
      is:
        | 'withoutPayment'
        | 'closed'
        | 'notAuthorized'
        | 'timedOut'
        | 'noOrder'
        | 'pageCancelled'
        | 'turnedBack'
        /** Another ticket is wanted, and the journey on screen can't be bought twice. */
        | 'planUsed';
    };

export type Purchase =
  /** Finds out whether this was bought already. */
  | { phase: 'checking' }
  | { phase: 'asking'; earlier: EarlierPurchase }
  | { phase: 'authorizing' }
  | { phase: 'confirming' }
  | { phase: 'waiting'; polls: number }
  | { phase: 'paying'; order: CreateOrderResp }
  | { phase: 'ended'; end: PurchaseEnd };

export type PurchaseEvent =
  | { type: 'checked'; earlier?: EarlierPurchase }
  | { type: 'chosen'; choice: EarlierChoice }
  | { type: 'authorized'; isAllowed: boolean }
  | { type: 'answered'; booking: Booking }
  | { type: 'failed'; error: unknown }
  | { type: 'timeUp' }
  | { type: 'pageClosed'; page: PageResult };

export const FIRST_STEP: Purchase = { phase: 'checking' };

const ended = (end: PurchaseEnd): Purchase => ({ phase: 'ended', end });

const keepWaiting = (polls: number): Purchase =>
  polls < MAX_POLLS ? { phase: 'waiting', polls } : ended({ is: 'noOrder' });

function show({ orderId, journeyId = '' }: EarlierPurchase): Purchase {
  return ended(orderId ? { is: 'result', orderId } : { is: 'ticketHeld', journeyId });
}

function afterPage(orderId: string, { outcome, status }: PageResult): PurchaseEnd {
  if (outcome === 'returned') return { is: 'result', orderId, pageStatus: status };
  return outcome === 'cancelled' ? { is: 'pageCancelled' } : { is: 'pageFailed', reason: status };
}

/**
 * The next state of a purchase after an event, from the press on "pay" until
 * the payment page has closed. The same for one ride and for a journey.
 */
export function step(purchase: Purchase, event: PurchaseEvent): Purchase {
  const isWaiting = purchase.phase === 'waiting';
  const polls = isWaiting ? purchase.polls + 1 : 0;
  switch (event.type) {
    case 'checked':
      if (!event.earlier) return { phase: 'authorizing' };
      return event.earlier.isThisOne ? show(event.earlier) : { phase: 'asking', earlier: event.earlier };
    case 'chosen':
      if (!event.choice || purchase.phase !== 'asking') return ended({ is: 'turnedBack' });
      if (event.choice === 'show') return show(purchase.earlier);
      return purchase.earlier.usedPlan ? ended({ is: 'planUsed' }) : { phase: 'authorizing' };
    case 'authorized':
      return event.isAllowed ? { phase: 'confirming' } : ended({ is: 'notAuthorized' });
    case 'answered': {
      const { booking } = event;
      if (booking.is === 'payable') return { phase: 'paying', order: booking.order };
      return booking.is === 'waiting' ? keepWaiting(polls) : ended({ is: booking.is });
    }
    case 'failed':
      return isWaiting ? keepWaiting(polls) : ended({ is: 'refused', error: event.error });
    case 'timeUp':
      return ended({ is: isWaiting ? 'noOrder' : 'timedOut' });
    case 'pageClosed':
      return purchase.phase === 'paying' ? ended(afterPage(purchase.order.order_id, event.page)) : purchase;
  }
}
