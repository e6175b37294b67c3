/*
 * Settles one order after its payment screen is gone. followLeft gets the order's id, a test of
 * whether it may still be paid, and a settle step that asks for the standing first and fetches the
 * booking only for a bought order. Settle answers undefined while the outcome is open, and
 * otherwise a function that tells the rider or does nothing.
 */
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { followLeft } from '@/payments/orders/follow-left';
import { standingOf } from '@/payments/orders/follow-order';
import { orderReached, selectMayBePaid } from '@/payments/orders/orders-slice';
import { productWord } from '@/transit/booking/result/product';
import { resultTexts } from '@/transit/booking/result/result-texts';
import { eventsApi } from '../events-endpoints';
import { eventsTexts as texts } from '../events-texts';
import { isTicketAwaitingConfirmation } from '../tickets/awaiting';
import { finishPurchase } from './book-and-pay';

const TOLD_FOR_MS = 10_000;

function tellTickets(orderId: string) {
  dispatch(orderReached(orderId, 'told'));
  showToast(resultTexts.LeftPaymentSucceeded, {
    args: [productWord(false)],
    durationMs: TOLD_FOR_MS,
    action: { textKey: resultTexts.ShowWhatWasBought, onPress: () => navigate('MyTicketScreen') },
  });
}

function tellFailed(orderId: string) {
  finishPurchase(orderId);
  tellFailure(texts.SorryYourBookingIsFailed);
}

/**
 * Goes on with an order whose screen was left while the bank or the place had it. Its tickets are then on the device,
 * and the rider hears of them wherever they are.
 */
export const followLeftOrder = (orderId: string) =>
  followLeft({
    id: orderId,
    isOpen: () => selectMayBePaid(store.getState(), orderId),
    async settle() {
      const standing = await standingOf(orderId);
      if (standing.is === 'notKnown' || standing.is === 'underWay') return undefined;
      // Nobody has tried to pay.
      if (standing.is === 'unpaid' && !standing.wasDeclined) return () => {};
      // Takes in a declined payment as well, since an unpaid order that wasn't declined has
      // returned above.
      if (standing.is !== 'bought') return () => tellFailed(orderId);
      const { ticketBookingsTicketBookingShortIdDetailsGet: getDetails } = eventsApi.endpoints;
      // A failed request rejects here through unwrap, so missing details are never read as a
      // failed booking.
      const booking = await dispatch(getDetails.initiate({ ticketBookingShortId: orderId })).unwrap();
      if (isTicketAwaitingConfirmation(booking)) return undefined;
      // Any status but "Booked" ends as a failure, even though the payment went through.
      return () => (booking.status === 'Booked' ? tellTickets(orderId) : tellFailed(orderId));
    },
  });
