import { wait } from '@/app/async/wait';
import { getTranslationString } from '@/i18n/translate';
import { type PayOrderOptions, payOrder } from '@/payments/orders/pay-order';
import type { CreateOrderResp } from '@/payments/orders/payment-order';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { type EarlierPurchase, findEarlier, type Wanted } from './earlier-purchase';
import { purchaseTexts } from './purchase-texts';
import {
  type Booking,
  type EarlierChoice,
  FIRST_STEP,
  type Purchase,
  type PurchaseEnd,
  type PurchaseEvent,
  step,
} from './step';

const POLL_EVERY_MS = 2000;
/** Most operators answer within a second, so the first polls follow quickly. */
const FIRST_PAUSES_MS = [0, 500, 1000];
export const pauseBeforePoll = (polls: number) => wait(FIRST_PAUSES_MS[polls] ?? POLL_EVERY_MS);
export const CONFIRM_LIMIT_MS = 20_000;
/** The longest that a rider looks at a loader, all steps together. */
export const LOADER_LIMIT_MS = 44_000;

/** What differs between buying one ride and buying a journey. */
export interface Road extends Wanted {
  amount: number;
  /** Gets the railway's permission if one is needed. False after a refusal, which has shown its pop-up. */
  authorize(): Promise<boolean>;
  confirmBooking(): Promise<Booking>;
  poll(): Promise<Booking>;
  page: PayOrderOptions;
  /** Called after each step, to log what is special to this kind of purchase. */
  onStep?(purchase: Purchase): void;
  /** Loads the new fare. The rider has to press "pay" again to accept it. */
  onQuoteExpired(): unknown;
  /** Plans the journey anew, since it can't be bought twice. */
  planAnew?(): void;
  onWithoutPayment(): unknown;
}

const begunBy = ({ journeyId }: Road, screen: Screen) => journeyId ?? screen.id;

function pay(order: CreateOrderResp, road: Road, screen: Screen) {
  const { subject, amount, page } = road;
  screenReader.announce(getTranslationString(purchaseTexts.OpeningPaymentScreen));
  return payOrder(order, { ...page, wish: subject, amount, begunBy: begunBy(road, screen) });
}

/** Waits for the work until the limit. An answer that comes later is ignored. */
function within(limitMs: number, work: Promise<PurchaseEvent>) {
  const endsAt = Date.now() + limitMs;
  return new Promise<PurchaseEvent>(resolve => {
    // Behind a locked phone the timer rests, and an answer may come hours later, but before it.
    const take = (event: PurchaseEvent) => resolve(Date.now() > endsAt ? { type: 'timeUp' } : event);
    const timer = setTimeout(resolve, limitMs, { type: 'timeUp' });
    void work.then(take, error => take({ type: 'failed', error })).finally(() => clearTimeout(timer));
  });
}

/** The open screen on which a rider buys. */
export interface Screen {
  /** Names it among the orders. */
  id: string;
  isOpen(): boolean;
  /** Asks a rider who has such a ticket already whether they want another one. */
  askAbout(earlier: EarlierPurchase): Promise<EarlierChoice>;
}

const answered = (booking: Booking): PurchaseEvent => ({ type: 'answered', booking });

function perform(
  purchase: Exclude<Purchase, { phase: 'ended' }>,
  road: Road,
  screen: Screen,
  leftMs: number,
): Promise<PurchaseEvent> {
  switch (purchase.phase) {
    case 'checking':
      return within(
        leftMs,
        findEarlier(road, begunBy(road, screen)).then(earlier => ({ type: 'checked', earlier })),
      );
    case 'asking':
      return screen.askAbout(purchase.earlier).then(choice => ({ type: 'chosen', choice }));
    case 'authorizing':
      return within(
        leftMs,
        road.authorize().then(isAllowed => ({ type: 'authorized', isAllowed })),
      );
    case 'confirming':
      return within(Math.min(leftMs, CONFIRM_LIMIT_MS), road.confirmBooking().then(answered));
    case 'waiting':
      return within(leftMs, pauseBeforePoll(purchase.polls).then(road.poll).then(answered));
    case 'paying':
      return pay(purchase.order, road, screen).then(page => ({ type: 'pageClosed', page }));
  }
}

/**
 * Runs a purchase to its end. Stops when the rider has left the screen, so that no payment
 * page opens over another one. An order that may have been paid is returned even then.
 */
export async function runPurchase(road: Road, screen: Screen): Promise<PurchaseEnd | undefined> {
  let endsAt = Date.now() + LOADER_LIMIT_MS;
  let purchase = FIRST_STEP;
  while (purchase.phase !== 'ended') {
    if (!screen.isOpen()) return undefined;
    const { phase } = purchase;
    purchase = step(purchase, await perform(purchase, road, screen, endsAt - Date.now()));
    // The rider thinks for as long as they like.
    if (phase === 'asking') endsAt = Date.now() + LOADER_LIMIT_MS;
    road.onStep?.(purchase);
  }
  return screen.isOpen() || purchase.end.is === 'result' ? purchase.end : undefined;
}
