import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { followOrder, standingIn } from '@/payments/orders/follow-order';
import { forgetOrder, mayBePaid, type Order } from '@/payments/orders/orders-slice';
import { showResult } from '../result/show-result';
import { selectAwaited, selectOpenTicketOrders } from './ticket-orders-slice';

const HOUR_MS = 3_600_000;

/**
 * Whether the rider, back from their bank, looks for what has become of it. Hours later
 * they have come for something else.
 */
const isLookedFor = ({ stage, stageSince }: Order) => stage !== 'left' && serverNow() - stageSince < HOUR_MS;

async function resume(signal: AbortSignal) {
  let isOneShown = false;
  for (const order of selectOpenTicketOrders(store.getState()).reverse()) {
    const { orderId, amount, domainType } = order;
    if (!mayBePaid(order)) {
      dispatch(forgetOrder(orderId));
      continue;
    }
    const isWaitedFor = !isOneShown && isLookedFor(order);
    const payment = isWaitedFor ? await followOrder(orderId, { signal, until: () => true }) : undefined;
    const standing = payment && standingIn(payment, orderId);
    // One order at most gets the result screen, if its status comes in time and
    // there is something to show. The others are followed in the background.
    if (standing && (standing.is !== 'unpaid' || standing.wasDeclined)) {
      isOneShown = true;
      void showResult({ orderId, amount, domainType, isResumed: true }, false);
    } else {
      const { followLeftOrder } = await import('../result/follow-left-order');
      void followLeftOrder(orderId);
    }
  }
}

async function bringAwaited() {
  const ids = Object.keys(selectAwaited(store.getState()));
  if (ids.length === 0) return;
  const { bringToDevice } = await import('../result/bring-ticket');
  for (const id of ids) void bringToDevice(id);
}

/**
 * After a restart, opens the result screen of a ticket that was being paid, and loads
 * those that were paid and never reached the device. Renders nothing itself.
 */
export function ResumeTicketOrders() {
  useEffect(() => {
    const resuming = new AbortController();
    void quietly('The ticket orders are not followed:', () => resume(resuming.signal));
    void quietly('The paid tickets were not brought:', bringAwaited);
    // A result that comes late would open over whatever the rider has begun.
    const timer = setTimeout(() => resuming.abort(), 15_000);
    return () => {
      clearTimeout(timer);
      resuming.abort();
    };
  }, []);
  return null;
}
