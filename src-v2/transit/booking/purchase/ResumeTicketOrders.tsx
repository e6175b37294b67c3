import { useEffect } from 'react';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { addUnderWay } from '@/auth/session/under-way';
import { followOrder, isUntouched } from '@/payments/orders/follow-order';
import { forgetOrder } from '@/payments/orders/open-orders-slice';
import { isLongAgo } from '@/payments/orders/riders-orders';
import { resultTexts } from '../result/result-texts';
import { selectOpenTicketOrders } from './ticket-orders-slice';

addUnderWay(state => selectOpenTicketOrders(state).length > 0 && resultTexts.PaymentProcessing);

async function resume(signal: AbortSignal) {
  for (const order of [...selectOpenTicketOrders(store.getState())].reverse()) {
    const { orderId, amount, domainType } = order;
    if (isLongAgo(order)) {
      dispatch(forgetOrder(orderId));
      continue;
    }
    const payment = await followOrder(orderId, { signal, until: () => true });
    // Too late to open over what the rider has begun, they still hear of it.
    if (!payment) {
      const { followLeftOrder } = await import('../result/follow-left-order');
      return void followLeftOrder(orderId);
    }
    if (!isUntouched(payment))
      return navigate('paymentStatus', { orderId, amount, domainType, isResumed: true });
  }
}

/** After a restart, shows what became of a ticket that was being paid. It shows nothing itself. */
export function ResumeTicketOrders() {
  useEffect(() => {
    const resuming = new AbortController();
    void resume(resuming.signal);
    // A result that comes late would open over whatever the rider has begun.
    const timer = setTimeout(() => resuming.abort(), 15_000);
    return () => {
      clearTimeout(timer);
      resuming.abort();
    };
  }, []);
  return null;
}
