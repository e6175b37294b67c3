import { useEffect, useRef, useState } from 'react';
import { AsyncQueue } from '@/app/async/async-queue';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { useStillHere } from '@/app/routes/use-still-here';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { asPurchase } from '@/payments/orders/purchase';
import { newId } from '@/platform/ids/new-id';
import { goToTickets, leavePurchase } from '../../live/exits';
import { showResult } from '../result/show-result';
import type { EarlierPurchase } from './earlier-purchase';
import { purchaseTexts as texts } from './purchase-texts';
import { showRefusal, sortRefusal } from './refusals';
import { type Road, runPurchase, type Screen } from './run-purchase';
import type { EarlierChoice, PurchaseEnd } from './step';
import type { Subject } from './subject';

/**
 * Runs purchases one after the other: there is one payment
 * page, and the railway's SDK takes one call at a time.
 */
const journeyConfirmationQueue = new AsyncQueue();

/**
 * What is being bought. Two screens may offer the same, so each
 * entry tells whether the screen that began the purchase is still open.
 */
const beingBought = new Map<Subject, () => boolean>();

function conclude(end: PurchaseEnd, road: Road, isSellerInFront: boolean) {
  switch (end.is) {
    case 'result': {
      const { orderId, pageStatus: processResultStatus } = end;
      return showResult({ orderId, processResultStatus, amount: road.amount }, isSellerInFront);
    }
    case 'ticketHeld':
      return leavePurchase(() => goToTickets(end.journeyId));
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
    case 'planUsed':
      showToast(texts.AnotherTicketNeedsNewSearch, { tone: 'info', durationMs: 5000 });
      return road.planAnew?.();
    case 'notAuthorized':
    case 'pageCancelled':
    case 'turnedBack':
      return undefined;
  }
}

/** A question to a rider who has bought this before, and what takes their answer. */
export interface EarlierQuestion {
  earlier: EarlierPurchase;
  answer(choice: EarlierChoice): void;
}

/**
 * Lets a screen buy tickets. A press does nothing while the same
 * is being bought, and the button works again however that ends.
 */
export function usePurchase() {
  const { isRunning, run } = useOneAtATime();
  const [id] = useState(newId);
  /** The earlier purchases beside which the rider wants another one. They aren't asked about twice. */
  const acceptedIds = useRef(new Set<string | undefined>());
  const [question, setQuestion] = useState<EarlierQuestion>();
  const isOpen = useStillHere();
  // A question that nobody can answer any more would hold up all purchases.
  useEffect(() => () => question?.answer(undefined), [question]);

  const screen: Screen = {
    id,
    isOpen,
    async askAbout(earlier) {
      const earlierId = earlier.orderId ?? earlier.journeyId;
      if (acceptedIds.current.has(earlierId)) return 'another';
      const choice = await new Promise<EarlierChoice>(answer => setQuestion({ earlier, answer }));
      setQuestion(undefined);
      if (choice === 'another') acceptedIds.current.add(earlierId);
      return choice;
    },
  };
  const buy = (toBuy: Road | (() => Promise<Road | undefined>)) =>
    run(async () => {
      const road = typeof toBuy === 'function' ? await toBuy() : toBuy;
      if (!road) return;
      if (beingBought.get(road.subject)?.()) return;
      beingBought.set(road.subject, screen.isOpen);
      const buyTickets = async () => {
        dispatch(sessionActions.setHideLoader(true));
        const end = await runPurchase(road, screen);
        dispatch(sessionActions.setHideLoader(false));
        if (end) await conclude(end, road, screen.isOpen());
      };
      await asPurchase(() => journeyConfirmationQueue.enqueue(buyTickets));
      if (beingBought.get(road.subject) === screen.isOpen) beingBought.delete(road.subject);
    });

  return { isBuying: isRunning, buy, question };
}
