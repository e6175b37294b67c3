import { selectUserId } from '@/app/rider/user-selectors';
import { type AppState, store } from '@/app/store/store';

// An order that is with the bank stays on the device when its rider logs out: they mustn't pay it again once they are
// back. Nobody else who signs in gets to see it.

interface OfRider {
  /** Nothing where the backend hasn't told who the rider is: such an order ends with the session. */
  riderId?: string;
}
interface RidersOrder extends OfRider {
  openedAt: number;
}

/** No bank takes that long. By then the order has failed, or what it bought is out of date. */
const KEPT_MS = 24 * 60 * 60_000;

export const isLongAgo = ({ openedAt }: { openedAt: number }) => Date.now() - openedAt > KEPT_MS;

/** For the `prepare` of an action that opens an order. */
export const withRider = <Order extends object>(order: Order): { payload: Order } => ({
  payload: { ...order, riderId: selectUserId(store.getState()) },
});

export const isOwnOrder = (state: AppState, { riderId }: OfRider) =>
  !riderId || riderId === selectUserId(state);

export const ownOrders = <Order extends RidersOrder>(state: AppState, orders: readonly Order[]) =>
  orders.filter(order => isOwnOrder(state, order));

/** What stays of the orders when the rider logs out. */
export const keptForRider = <Order extends RidersOrder>(orders: readonly Order[]): Order[] =>
  orders.filter(order => order.riderId && !isLongAgo(order));
