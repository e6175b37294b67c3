import { useEffect, useRef } from 'react';
import { AsyncQueue } from '@/app/async/async-queue';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { navigate } from '@/app/routes/navigate';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { asPurchase } from '@/payments/orders/purchase';
import { purchaseTexts as texts } from './purchase-texts';
import { showRefusal, sortRefusal } from './refusals';
import { type Road, runPurchase } from './run-purchase';
import type { PurchaseEnd } from './step';
import { selectOpenTicketOrders } from './ticket-orders-slice';

/**
 * Runs purchases one after the other: there is one payment
 * page, and the railway's SDK takes one call at a time.
 */
const journeyConfirmationQueue = new AsyncQueue();

/**
 * The trips that are being bought, by trip key. Two screens may offer the same trip,
 * so each entry tells whether the screen that began the purchase is still open.
 */
const tripsBeingBought = new Map<string, () => boolean>();

function conclude(end: PurchaseEnd, road: Road) {
  switch (end.is) {
    case 'result': {
      // This may be an earlier order for the trip, with other passengers and another amount.
      const order = selectOpenTicketOrders(store.getState()).find(({ orderId }) => orderId === end.orderId);
      return navigate('paymentStatus', {
        orderId: end.orderId,
        processResultStatus: end.pageStatus,
        amount: order?.amount ?? road.amount,
      });
    }
    case 'withoutPayment':
      return road.onWithoutPayment();
    case 'refused':
      showRefusal(end.error);
      return sortRefusal(end.error).kind === 'quoteExpired' && road.onQuoteExpired();
    case 'timedOut':
    case 'noOrder':
      return tellFailure(texts.TakingLongerThanExpectedPleaseTryAgain);
    case 'closed':
      tellFailure(texts.FRFSSomethingWentWrongTryAgain);
      // The same quote would give the same closed booking, so a new one is fetched.
      return road.onQuoteExpired();
    case 'pageFailed':
      return tellFailure(texts.TicketPaymentPageNotOpened);
    case 'notAuthorized':
    case 'pageCancelled':
      return undefined;
  }
}

/**
 * Lets a screen buy tickets. A press does nothing while the same trip
 * is being bought, and the button works again however that ends.
 */
export function usePurchase() {
  const { isRunning, run } = useOneAtATime();
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  const buy = (toBuy: Road | (() => Promise<Road | undefined>)) =>
    run(async () => {
      const road = typeof toBuy === 'function' ? await toBuy() : toBuy;
      if (!road) return;
      if (tripsBeingBought.get(road.tripKey)?.()) return;
      const isWanted = () => isMounted.current;
      tripsBeingBought.set(road.tripKey, isWanted);
      const buyTickets = async () => {
        dispatch(sessionActions.setHideLoader(true));
        const end = await runPurchase(road, isWanted);
        dispatch(sessionActions.setHideLoader(false));
        if (end) await conclude(end, road);
      };
      await journeyConfirmationQueue.enqueue(() => asPurchase(buyTickets));
      if (tripsBeingBought.get(road.tripKey) === isWanted) tripsBeingBought.delete(road.tripKey);
    });

  return { isBuying: isRunning, buy };
}
