import { dispatch, store } from '@/app/store/store';
import type { CreateOrderResp } from '@/payments/orders/payment-order';
import { type OrderWish, orderOffered, selectOrderWish } from './ticket-orders-slice';

/** The wish with which an order first came. It is this one, if the order is new. */
export function firstWishOf({ order_id, sdk_payload }: CreateOrderResp, wish: OrderWish) {
  const order = `${order_id} ${sdk_payload.payload.amount}`;
  dispatch(orderOffered({ order, wish }));
  return selectOrderWish(store.getState(), order) ?? wish;
}

/**
 * Whether an order is for an earlier choice of the rider's. After a second confirmation the
 * backend may still answer with the first order; if it has updated that order, the amount differs.
 */
export const isOutdatedOrder = (order: CreateOrderResp, wish: OrderWish) =>
  firstWishOf(order, wish).content !== wish.content;
