import { useEffect, useEffectEvent, useState } from 'react';
import { logPrefixEvent } from '@/app/analytics/click-events';
import { wait } from '@/app/async/wait';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { logger } from '@/app/log/logger';
import { watchRider } from '@/app/rider/watch-rider';
import { goBack } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { sessionActions } from '@/app/session/session-slice';
import { whenInUse } from '@/app/session/when-in-use';
import { dispatch, store } from '@/app/store/store';
import { ordersOnScreen } from '@/payments/orders/follow-left';
import { followOrder, noteStanding, standingIn } from '@/payments/orders/follow-order';
import type { OrderPayment } from '@/payments/orders/order-status';
import { forgetOrder, orderReached, ordersOf } from '@/payments/orders/orders-slice';
import { goToHome, leavePurchase } from '../../live/exits';
import { selectAwaited } from '../purchase/ticket-orders-slice';
import { followLeftOrder, nameOfProduct, tellBought, tellUnpaid } from './follow-left-order';
import { FULFILMENTS, type FulfillmentStatus, isFinal } from './fulfilments';
import { PaymentProcessing } from './PaymentProcessing';
import { PaymentStatus } from './PaymentStatus';
import { PaymentCancelModal, TicketBookingFailedModal } from './ResultSheets';
import { PASS_PURCHASE, settleFailure, settleSuccess } from './settle-order';
import { resultsToOpen } from './show-result';

type Order = ScreenProps<'paymentStatus'>;

/** Long enough to read that the payment went through. */
const SUCCESS_SHOWN_MS = 1400;

interface Watcher {
  signal: AbortSignal;
  onStatus(status: FulfillmentStatus): void;
  onReachable(isReachable: boolean): void;
  onCollected(show: () => void): void;
  /** The rider has closed the bank's page without paying. */
  onUnpaid(): void;
}

/**
 * Follows an order to its end. Each status is acted on once, however often it is polled. The
 * order is forgotten once its rider is there to see how it ended: while they are in their bank's
 * app, the phone may end this one.
 */
async function watchOrder(
  { orderId, processResultStatus, domainType, amount }: Order,
  name: string,
  watcher: Watcher,
) {
  const { signal } = watcher;
  const isSameRider = watchRider();
  let last: FulfillmentStatus | undefined;
  const openedAt = Date.now();

  const onStatus = (payment: OrderPayment) => {
    watcher.onReachable(true);
    const standing = standingIn(payment, orderId);
    const isUnpaid = noteStanding(orderId, standing, Date.now() - openedAt);
    const wasDeclined = standing.is === 'unpaid' && standing.wasDeclined;
    if (isUnpaid && !wasDeclined) return watcher.onUnpaid();
    const { paymentFulfillmentStatus: status } = payment;
    if (status === last) return;
    last = status;
    watcher.onStatus(status);
    logger.logDebug(`Fulfillment Status: ${status}`, 'PaymentSDKFlow');
    const { event, outcome, showsFailedModal } = FULFILMENTS[status];
    if (event) logPrefixEvent(event, 'detected', { fulfillmentStatus: status, amount: amount?.toString() });
    if (outcome === 'failure') settleFailure();
    // A failed order that may still go through is kept, so
    // that its status is checked before the rider pays again.
    const isOver = status !== 'FulfillmentFailed' || isFinal(status, processResultStatus);
    if ((showsFailedModal && isOver) || status === 'FulfillmentRefunded')
      void whenInUse().then(() => dispatch(forgetOrder(orderId)));
  };
  const payment = await followOrder(orderId, {
    signal,
    onStatus,
    onError: () => watcher.onReachable(false),
    until: ({ paymentFulfillmentStatus }) => isFinal(paymentFulfillmentStatus, processResultStatus),
  });
  if (!payment) void followLeftOrder(orderId, last === 'FulfillmentFailed');
  if (payment?.paymentFulfillmentStatus !== 'FulfillmentSucceeded') return;

  // Meanwhile the rider may have boarded the train that they meant to leave.
  const paidAt = ordersOf(store.getState()).find(order => order.orderId === orderId)?.openedAt;
  const collected = settleSuccess(payment, domainType, amount, paidAt);
  // Forgotten only once the ticket is on the device, so that a restart in between fetches it.
  void collected.finally(whenInUse).finally(() => {
    // While the ticket is being issued, its trip still reads as if it had none.
    const isAwaited = !!selectAwaited(store.getState())[payment.domainEntityId ?? ''];
    dispatch(isAwaited ? orderReached(orderId, 'seen') : forgetOrder(orderId));
  });
  const [show] = await Promise.all([collected, wait(SUCCESS_SHOWN_MS)]);
  if (!signal.aborted) return watcher.onCollected(show);
  // A press on "back" may close this screen the moment that it opens.
  await whenInUse();
  if (isSameRider() && !ordersOnScreen.has(orderId)) tellBought(name, show);
}

/** Goes back to the screen that sold the ticket, where the rider can pay again. */
function retryPayment() {
  dispatch(
    sessionActions.setPaymentRetryAfterFailureCounter(
      store.getState().session.paymentRetryAfterFailureCounter + 1,
    ),
  );
  goBack();
}

/** What became of an order for tickets or a pass, after the payment page has closed. */
export function PaymentStatusFlow({ orderId, processResultStatus, domainType, amount, isResumed }: Order) {
  const [status, setStatus] = useState<FulfillmentStatus>('FulfillmentPending');
  const [isReachable, setIsReachable] = useState(true);
  const [isAskingToCancel, setIsAskingToCancel] = useState(false);
  const [show, setShow] = useState<() => void>();
  const isInFront = useIsInFront();
  const { look, outcome, showsFailedModal } = FULFILMENTS[status];
  // The order itself is forgotten as soon as its end is known.
  const [name] = useState(() =>
    nameOfProduct(ordersOf(store.getState()).find(order => order.orderId === orderId) ?? { domainType }),
  );
  const product = { amount, isPass: domainType === PASS_PURCHASE, name };
  const mayGoBack = useEffectEvent(() => isInFront);

  useEffect(() => {
    const watching = new AbortController();
    resultsToOpen.delete(orderId);
    ordersOnScreen.add(orderId);
    void watchOrder({ orderId, processResultStatus, domainType, amount }, name, {
      signal: watching.signal,
      onStatus: setStatus,
      onReachable: setIsReachable,
      onCollected: collected => setShow(() => collected),
      onUnpaid() {
        // Else it would close the screen that the rider has opened meanwhile, such as an SOS.
        if (!mayGoBack()) return;
        // From now on they may order it anew.
        dispatch(orderReached(orderId, 'left'));
        watching.abort();
        tellUnpaid(name);
        goBack();
      },
    });
    return () => {
      ordersOnScreen.delete(orderId);
      watching.abort();
    };
  }, [orderId, processResultStatus, domainType, amount, name]);

  // Shows what was bought. A rider who has opened another screen meanwhile gets a toast instead.
  useEffect(() => {
    if (!show) return;
    if (isInFront) leavePurchase(show);
    else tellBought(name, show);
  }, [isInFront, show, name]);

  const close = () => {
    dispatch(forgetOrder(orderId));
    leavePurchase(goToHome);
  };

  const stopWaiting = () => {
    dispatch(orderReached(orderId, 'left'));
    goBack();
  };

  useDebounceBackPress(() => {
    if (!look) setIsAskingToCancel(true);
    else if (outcome !== 'success') close();
    return true;
  });

  if (look) {
    return (
      <PaymentStatus {...product} look={look} onClose={outcome || showsFailedModal ? undefined : close}>
        {showsFailedModal && (
          <TicketBookingFailedModal
            goToHome={close}
            onRetry={status === 'FulfillmentFailed' && !isResumed ? retryPayment : undefined}
          />
        )}
      </PaymentStatus>
    );
  }
  return (
    <>
      <PaymentProcessing {...product} isReachable={isReachable} onBack={() => setIsAskingToCancel(true)} />
      {isAskingToCancel && (
        <PaymentCancelModal
          {...product}
          onCancelPayment={stopWaiting}
          onClose={() => setIsAskingToCancel(false)}
        />
      )}
    </>
  );
}
