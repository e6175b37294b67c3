import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import type { AppState } from '@/app/store/store';
import { mayBePaid } from '@/payments/orders/orders-slice';
import { leadRider } from '@/ride/booking/flow-status/lead-rider';
import { selectOpenTicketOrders } from '../purchase/ticket-orders-slice';

/**
 * Shows what becomes of an order, in place of the screen that sold it. A rider who looks at something else by then, such as the
 * safety tools, is led there when that allows it.
 */
export function showResult(order: ScreenProps<'paymentStatus'>, isSellerInFront: boolean) {
  const to = () => navigate('paymentStatus', order);
  if (isSellerInFront) return to();
  const isWanted = (state: AppState) =>
    selectOpenTicketOrders(state).some(open => open.orderId === order.orderId && mayBePaid(open));
  leadRider('purchaseResult', { to, isWanted });
}
