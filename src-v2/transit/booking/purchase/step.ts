import type { PageResult } from '@/payments/orders/pay-order';
import type { CreateOrderResp } from '@/payments/orders/payment-order';

export const MAX_POLLS = 15;

/** What the backend says of a booking. */
export type Booking =
  { is: 'waiting' | 'withoutPayment' | 'closed' } | { is: 'payable'; order: CreateOrderResp };

export type PurchaseEnd =
  /** The order may have been paid. The result screen finds out. */
  | { is: 'result'; orderId: string; pageStatus?: string }
  | { is: 'refused'; error: unknown }
  | { is: 'pageFailed'; reason: string }
  | { is: 'withoutPayment' | 'closed' | 'notAuthorized' | 'timedOut' | 'noOrder' | 'pageCancelled' };

export type Purchase =
  /** Asks whether an earlier order for the same trip was paid after all. */
  | { phase: 'checking' }
  | { phase: 'authorizing' }
  | { phase: 'confirming' }
  | { phase: 'waiting'; polls: number }
  | { phase: 'paying'; order: CreateOrderResp }
  | { phase: 'ended'; end: PurchaseEnd };

export type PurchaseEvent =
  | { type: 'checked'; paidOrderId?: string }
  | { type: 'authorized'; isAllowed: boolean }
  | { type: 'answered'; booking: Booking }
  | { type: 'failed'; error: unknown }
  | { type: 'timeUp' }
  | { type: 'pageClosed'; page: PageResult };

export const FIRST_STEP: Purchase = { phase: 'checking' };

const ended = (end: PurchaseEnd): Purchase => ({ phase: 'ended', end });

const keepWaiting = (polls: number): Purchase =>
  polls < MAX_POLLS ? { phase: 'waiting', polls } : ended({ is: 'noOrder' });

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
      return event.paidOrderId
        ? ended({ is: 'result', orderId: event.paidOrderId })
        : { phase: 'authorizing' };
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
