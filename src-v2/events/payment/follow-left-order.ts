import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { followOrder, isSettled, isUntouched, wasCharged } from '@/payments/orders/follow-order';
import { forgetOrder } from '@/payments/orders/open-orders-slice';
import { productWord } from '@/transit/booking/result/product';
import { resultTexts } from '@/transit/booking/result/result-texts';
import { eventsApi } from '../events-endpoints';
import { eventsTexts as texts } from '../events-texts';
import { isTicketAwaitingConfirmation } from '../tickets/awaiting';
import { finishPurchase } from './book-and-pay';
import { eventOrderTold, selectIsEventOrderOpen } from './event-orders-slice';

const POLL_EVERY_MS = 10_000;
const TOLD_FOR_MS = 10_000;

/** Orders whose own screen is open. It tells the rider how they end. */
export const ordersOnScreen = new Set<string>();

const followed = new Set<string>();

const isLeft = (orderId: string) =>
  !ordersOnScreen.has(orderId) && selectIsEventOrderOpen(store.getState(), orderId);

/** The booking of an order, once it is settled. Nothing where nobody has paid, or the rider finds out by themselves. */
async function settledBooking(orderId: string) {
  const payment = await followOrder(orderId, {
    pollEveryMs: POLL_EVERY_MS,
    until: now => wasCharged(now) || isSettled(now) || isUntouched(now) || !isLeft(orderId),
  });
  if (!payment || isUntouched(payment)) return undefined;
  const { ticketBookingsTicketBookingShortIdDetailsGet: getDetails } = eventsApi.endpoints;
  while (isLeft(orderId)) {
    const booking = await quietly('The booking is unknown:', () =>
      dispatch(getDetails.initiate({ ticketBookingShortId: orderId })).unwrap(),
    );
    if (booking && !isTicketAwaitingConfirmation(booking)) return booking;
    await wait(POLL_EVERY_MS);
  }
  return undefined;
}

/**
 * Goes on with an order whose screen was left while the bank or the place had it. Its tickets are then on the device,
 * and the rider hears of them wherever they are.
 */
export async function followLeftOrder(orderId: string) {
  if (followed.has(orderId) || !isLeft(orderId)) return;
  followed.add(orderId);
  const booking = await settledBooking(orderId);
  followed.delete(orderId);
  if (!booking || !isLeft(orderId)) return;

  if (booking.status !== 'Booked') {
    finishPurchase(orderId);
    return tellFailure(texts.SorryYourBookingIsFailed);
  }
  dispatch(forgetOrder(orderId));
  dispatch(eventOrderTold(orderId));
  showToast(resultTexts.LeftPaymentSucceeded, {
    args: [productWord(false)],
    durationMs: TOLD_FOR_MS,
    action: { textKey: resultTexts.ShowWhatWasBought, onPress: () => navigate('MyTicketScreen') },
  });
}
