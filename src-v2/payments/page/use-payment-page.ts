import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isNetworkError } from '@/app/http/api-error';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import type { SdkOutcome } from '@/platform/payment-sdk/payment-sdk';
import type { PaymentWindow } from '@/platform/payment-sdk/payment-window';
import { fetchOrderPayment, followOrder, isSettled, wasCharged } from '../orders/follow-order';
import type { OrderPayment } from '../orders/order-status';
import { orderReached, selectIsPaidElsewhere } from '../orders/orders-slice';
import { paymentProvider } from './payment-provider';

/**
 * "checking": the backend is asked whether the order is paid already. "paying":
 * the rider is at the provider's.
 */
export type PageStage = 'checking' | 'offline' | 'ready' | 'blocked' | 'paying' | 'noLink';

export interface PageOrder {
  orderId: string;
  /** The provider's page; absent unless it is an https address. */
  link?: string;
  /** The order was handed to the provider before, so it may be paid already. */
  isRepeat: boolean;
}

const SETTLED = { status: 'settled' };
const PENDING = { status: 'pending_vbv' };

/** The payment page's flow. Only an order that the backend doesn't know as charged is offered for payment. */
export function usePaymentPage(
  { orderId, link, isRepeat }: PageOrder,
  finish: (outcome: SdkOutcome) => void,
) {
  const [stage, setStage] = useState<PageStage>(link ? 'checking' : 'noLink');
  const [checkError, setCheckError] = useState<unknown>();
  const hadFailed = useRef(false);
  const providerWindow = useRef<PaymentWindow>(undefined);
  const close = useEffectEvent(finish);

  const check = useEffectEvent(() => {
    // A late answer changes nothing for a rider who is paying by now.
    const goOn = (next: PageStage) => setStage(now => (now === 'paying' ? now : next));
    return fetchOrderPayment(orderId).then(
      payment => {
        hadFailed.current = payment?.paymentFulfillmentStatus === 'FulfillmentFailed';
        if (payment && wasCharged(payment)) close(SETTLED);
        else goOn('ready');
      },
      // A backend may have no status for a new order, which is no reason to refuse its payment.
      error => {
        setCheckError(error);
        goOn(isRepeat || isNetworkError(error) ? 'offline' : 'ready');
      },
    );
  });
  useEffect(() => {
    if (stage === 'checking') void check();
  }, [stage]);
  useRetryUnanswered(stage === 'offline' ? checkError : undefined, () => check());

  useEffect(() => {
    if (stage !== 'paying') return undefined;
    const following = new AbortController();
    // If an earlier try has failed, the order still counts as failed while the rider tries again.
    const until = (payment: OrderPayment) =>
      wasCharged(payment) || (isSettled(payment) && !hadFailed.current);
    void followOrder(orderId, { signal: following.signal, until }).then(payment => payment && close(SETTLED));
    return () => following.abort();
  }, [stage, orderId]);

  // Whoever buys once more is asked first whether they want another one.
  const isPaidElsewhere = useAppSelector(state => selectIsPaidElsewhere(state, orderId));
  useEffect(() => {
    if (isPaidElsewhere && stage !== 'paying') close({ status: 'backpressed' });
  }, [isPaidElsewhere, stage]);

  useEffect(() => () => providerWindow.current?.close(), []);

  return {
    stage,
    retry: () => setStage('checking'),
    pay() {
      if (!link || providerWindow.current) return;
      // Noted first: the phone may end the app while the rider is at their bank.
      const notOpened = () => isRepeat || dispatch(orderReached(orderId, 'toPay'));
      dispatch(orderReached(orderId, 'withBank'));
      const opened = paymentProvider.open(link);
      if (!opened) notOpened();
      providerWindow.current = opened;
      setStage(opened ? 'paying' : 'blocked');
      opened?.returned.then(
        () => finish(PENDING),
        () => {
          providerWindow.current = undefined;
          notOpened();
          setStage('blocked');
        },
      );
    },
    goBack() {
      if (providerWindow.current) finish(PENDING);
      else finish(link ? { status: 'backpressed' } : { status: 'no_link', errorCode: 'NO_LINK' });
    },
  };
}
