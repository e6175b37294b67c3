import { wait } from '@/app/async/wait';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { type AppState, store } from '@/app/store/store';
import { mayBePaid } from '@/payments/orders/orders-slice';
import { leadRider } from '@/ride/lead-rider';
import { selectOpenTicketOrders } from '../purchase/ticket-orders-slice';

const SCREEN_OPENS_MS = 2000;

/**
 * The orders whose screen has yet to open. Once it has, it goes on with them itself, also when it is left.
 */
export const resultsToOpen = new Set<string>();

/**
 * Shows what becomes of an order, in place of the screen that sold it. A rider who looks at something else by
 * then, such as the safety tools, is led there when that allows it, unless they have been told meanwhile.
 */
export async function showResult(result: ScreenProps<'paymentStatus'>, isSellerInFront: boolean) {
  const { orderId } = result;
  const orderIn = (state: AppState) => selectOpenTicketOrders(state).find(order => order.orderId === orderId);
  // The price may have changed since the rider chose, and an earlier order may be for other passengers.
  const amount = orderIn(store.getState())?.amount ?? result.amount;
  const follow = async () => {
    const { followLeftOrder } = await import('./follow-left-order');
    void followLeftOrder(orderId);
  };
  const to = () => {
    resultsToOpen.add(orderId);
    navigate('paymentStatus', { ...result, amount });
    // A press on "back" may close the screen before it is there.
    void wait(SCREEN_OPENS_MS).then(() => (resultsToOpen.delete(orderId) ? follow() : undefined));
  };
  if (isSellerInFront) return to();
  const isWanted = (state: AppState) => {
    const order = orderIn(state);
    return !!order && mayBePaid(order);
  };
  if (leadRider('purchaseResult', { to, isWanted })) return;
  await follow();
}
