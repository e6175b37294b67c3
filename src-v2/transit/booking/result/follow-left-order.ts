import { quietly } from '@/app/async/quietly';
import { whenInUse } from '@/app/session/when-in-use';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import { type AnyTextKey, getTranslationString } from '@/i18n/translate';
import { followLeft } from '@/payments/orders/follow-left';
import { standingOf } from '@/payments/orders/follow-order';
import type { OrderPayment } from '@/payments/orders/order-status';
import {
  forgetOrder,
  isPagePayable,
  mayBePaid,
  type Order,
  orderReached,
} from '@/payments/orders/orders-slice';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { getCachedAvailablePasses } from '../../passes/pass-cache';
import { refreshPasses, selectLanguageCode } from '../../passes/refresh-passes';
import { getTicketStatus } from '../../tickets/ticket-status';
import { selectOpenTicketOrders } from '../purchase/ticket-orders-slice';
import { productWord } from './product';
import { resultTexts as texts } from './result-texts';
import { PASS_PURCHASE, settleFailure, settleSuccess } from './settle-order';

const TOLD_FOR_MS = 10_000;

/**
 * Of two tickets, the rider has to know which one it is: "ticket from MG Road to Majestic", or "Gold Pass".
 */
export function nameOfProduct({ domainType, wish, trip }: Pick<Order, 'domainType' | 'wish' | 'trip'>) {
  if (trip?.from && trip.to) return getTranslationString(texts.ProductTicketFromTo, [trip.from, trip.to]);
  const onSale = getCachedAvailablePasses(selectLanguageCode(store.getState()))?.data ?? [];
  const pass = onSale.flatMap(({ passes }) => passes).find(({ id }) => wish?.startsWith(`pass:${id}\n`));
  return pass?.name ?? productWord(domainType === PASS_PURCHASE);
}

/** Tells a rider who looks at something else that their ticket or pass is there. */
export const tellBought = (name: string, show: () => void) =>
  showToast(texts.LeftPaymentSucceeded, {
    args: [name],
    durationMs: TOLD_FOR_MS,
    action: { textKey: texts.ShowWhatWasBought, onPress: show, opensScreen: true },
  });

/**
 * Some banks let their customers confirm a payment after its page has closed, so
 * none is called missing for good.
 */
export const tellUnpaid = (name: string) =>
  showToast(texts.ProductIsNotPaid, { args: [name], durationMs: TOLD_FOR_MS });

/** Tries to load the ticket or pass that an order has bought. Nothing if that fails, as underground. */
async function findBought({ domainType }: Order, { domainEntityId }: OrderPayment) {
  if (domainType === PASS_PURCHASE) return (await refreshPasses()) ? 'ready' : undefined;
  if (!domainEntityId) return 'ready';
  const journey = await quietly('The ticket was not loaded:', () => reloadJourney(domainEntityId));
  if (!journey) return undefined;
  const status = getTicketStatus(journey);
  return status === 'used' || status === 'expired' ? status : 'ready';
}

async function tellTicket(order: Order, payment: OrderPayment) {
  const { orderId, domainType, amount, openedAt } = order;
  const show = await settleSuccess(payment, domainType, amount, openedAt);
  await whenInUse();
  // Only now: after a restart in between, the rider still hears of it. They may also have missed it, so who
  // buys the same again soon is asked. Passes need no such guard: they offer only days that are still free.
  dispatch(domainType ? forgetOrder(orderId) : orderReached(orderId, 'told'));
  tellBought(nameOfProduct(order), () => {
    dispatch(forgetOrder(orderId));
    show();
  });
}

const tellLostMoney = (order: Order, message: AnyTextKey) =>
  tellUntilSeen({
    about: `order ${order.orderId}`,
    message,
    options: {
      tone: 'danger',
      args: [nameOfProduct(order)],
      action: { textKey: 'GotIt', onPress() {} },
    },
    isUntilRead: true,
  });

async function tellFailed(order: Order) {
  await whenInUse();
  dispatch(forgetOrder(order.orderId));
  settleFailure();
  tellLostMoney(order, texts.LeftPaymentFailed);
}

/** The rider hears of the ticket too late to travel with it. One that was used needs no word. */
async function tellOver(order: Order, isUsed: boolean) {
  await whenInUse();
  dispatch(forgetOrder(order.orderId));
  if (!isUsed) tellLostMoney(order, texts.LeftTicketExpired);
}

/**
 * Follows an order whose result screen the rider left before it was settled. Loads
 * what the order has bought, and tells the rider on whatever screen they are. One that
 * was declined, as they know already, may still go through for a while.
 */
export function followLeftOrder(orderId: string, isDeclineKnown = false) {
  const leftOrder = () =>
    selectOpenTicketOrders(store.getState()).find(order => order.orderId === orderId && mayBePaid(order));
  return followLeft({
    id: orderId,
    isOpen: () => !!leftOrder(),
    async settle() {
      const [standing, order] = [await standingOf(orderId), leftOrder()];
      if (!order || standing.is === 'notKnown' || standing.is === 'underWay') return undefined;
      if (standing.is === 'bought') {
        const found = await findBought(order, standing.payment);
        if (found === 'ready') return () => tellTicket(order, standing.payment);
        return found && (() => tellOver(order, found === 'used'));
      }
      const mayStillBePaid = standing.is === 'unpaid' && (isDeclineKnown || !standing.wasDeclined);
      if (!mayStillBePaid) return () => tellFailed(order);
      // Nobody has tried to pay, or the backend hasn't heard of it yet.
      return isPagePayable(order) ? undefined : () => dispatch(forgetOrder(orderId));
    },
  });
}
