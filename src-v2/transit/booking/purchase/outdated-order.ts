import { dispatch, store } from '@/app/store/store';
import type { CreateOrderResp } from '@/payments/orders/payment-order';
import { orderOffered, selectOrderWish } from './ticket-orders-slice';

/**
 * Whether an order is for what the rider wanted before they changed their mind. After a second confirmation the backend
 * may still name the first order; one that was brought up to date has another amount.
 */
export function isOutdatedOrder({ order_id, sdk_payload }: CreateOrderResp, wish: string) {
  const order = `${order_id} ${sdk_payload.payload.amount}`;
  dispatch(orderOffered({ order, wish }));
  return selectOrderWish(store.getState(), order) !== wish;
}
