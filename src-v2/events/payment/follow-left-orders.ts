import { navigate } from '@/app/routes/navigate';
import { whenInUse } from '@/app/session/when-in-use';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { showToast } from '@/design/toast/show-toast';
import { tellLoss } from '@/design/toast/tell-until-seen';
import { followLeft } from '@/payments/orders/follow-left';
import { mayBePaid, orderReached, ordersOf } from '@/payments/orders/orders-slice';
import { productWord } from '@/transit/booking/result/product';
import { resultTexts } from '@/transit/booking/result/result-texts';
import { eventsTexts as texts } from '../events-texts';
import { isTicketAwaitingConfirmation } from '../tickets/awaiting';
import { keptTickets } from '../tickets/kept-tickets';
import { EVENT_ORDER, finishPurchase } from './book-and-pay';
import { standingOfTickets } from './tickets-standing';

const TOLD_FOR_MS = 10_000;
/**
 * How long an order counts as unpaid before it is: some banks let their
 * customers confirm a payment afterwards.
 */
const LATE_PAYMENT_MS = 10 * 60_000;

const ordersAtBank = () => ordersOf(store.getState(), [EVENT_ORDER]).filter(mayBePaid);
const atBank = (id: string) => ordersAtBank().find(({ orderId }) => orderId === id);

/** The ids of tickets whose codes the place was still making when the device last heard of them. */
const idsWithoutCode = () =>
  keptTickets()
    .filter(isTicketAwaitingConfirmation)
    .map(({ ticketShortId }) => ticketShortId);

async function tellTickets(orderId: string) {
  await whenInUse();
  dispatch(orderReached(orderId, 'told'));
  showToast(resultTexts.LeftPaymentSucceeded, {
    args: [productWord(false)],
    durationMs: TOLD_FOR_MS,
    action: {
      textKey: resultTexts.ShowWhatWasBought,
      onPress: () => navigate('MyTicketScreen'),
      opensScreen: true,
    },
  });
}

async function tellFailed(orderId: string) {
  await whenInUse();
  finishPurchase(orderId);
  tellLoss(orderId, texts.SorryYourBookingIsFailed);
}

/** Goes on with an order until its tickets are on the device with their codes, or its payment has failed. */
const followLeftOrder = (orderId: string) =>
  followLeft({
    id: orderId,
    isOpen: () => !!atBank(orderId) || idsWithoutCode().includes(orderId),
    async settle() {
      const standing = await standingOfTickets(orderId);
      const order = atBank(orderId);
      switch (standing.is) {
        case 'notKnown':
        case 'underWay':
          return undefined;
        case 'bought':
          if (isTicketAwaitingConfirmation(standing.booking)) return undefined;
          // A rider who has seen that they are booked isn't told again.
          return () => order && tellTickets(orderId);
        case 'unpaid':
          if (standing.wasDeclined) break;
          if (order && serverNow() - order.stageSince < LATE_PAYMENT_MS) return undefined;
          return () => dispatch(orderReached(orderId, 'toPay'));
      }
      return () => tellFailed(orderId);
    },
  });

/**
 * Goes on with the tickets that the bank or the place still has, once the screen that sold them is left and
 * after each start. The rider hears of them wherever they are.
 */
export function followLeftOrders() {
  const ids = [...ordersAtBank().map(({ orderId }) => orderId), ...idsWithoutCode()];
  for (const id of new Set(ids)) void followLeftOrder(id);
}
