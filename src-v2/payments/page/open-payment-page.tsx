import { createRef } from 'react';
import type { SdkRequest, SdkScreen } from '@/platform/payment-sdk/payment-sdk';
import type { CreateOrderResp } from '../orders/payment-order';
import { showOverlay } from '../sdk/PaymentOverlays';
import { PaymentPage } from './PaymentPage';

/** The link, if nobody on the way can read or change its page: with https, or to this same machine. */
const safeOnly = (link = '') =>
  /^(https:\/\/[^\s/]|http:\/\/localhost:\d+\/)/i.test(link) ? link : undefined;

/**
 * Opens the page for a "paymentPage" request. The order is passed along, since the request has no link to
 * the provider and may be unreadable.
 */
export function openPaymentPage(request: SdkRequest, order: CreateOrderResp, isRepeat: boolean): SdkScreen {
  const { amount, currency, description } = order.sdk_payload.payload;
  const { productSummary } = request.payload;
  const { web, mobile, iframe } = order.payment_links ?? {};
  const back = createRef<() => void>();
  const close = showOverlay(
    <PaymentPage
      order={{ orderId: order.order_id, link: [web, mobile, iframe].map(safeOnly).find(Boolean), isRepeat }}
      amount={Number(amount)}
      currency={currency}
      summary={typeof productSummary === 'string' ? productSummary : description}
      backRef={back}
      onFinish={request.finish}
    />,
  );
  return { close, goBack: () => back.current?.() };
}
