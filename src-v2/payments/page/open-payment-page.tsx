import { createRef } from 'react';
import type { SdkRequest, SdkScreen } from '@/platform/payment-sdk/payment-sdk';
import type { CreateOrderResp } from '../orders/payment-order';
import { showOverlay } from '../sdk/PaymentOverlays';
import { PaymentPage } from './PaymentPage';

/** Nobody on the way may read or change the page. One on the same machine has no way. */
const safeOnly = (link = '') =>
  /^(https:\/\/[^\s/]|http:\/\/localhost:\d+\/)/i.test(link) ? link : undefined;

/** Answers a "paymentPage" request. The envelope has no link and may be unreadable, so the order comes along. */
export function openPaymentPage(request: SdkRequest, order: CreateOrderResp, isRepeat: boolean): SdkScreen {
  const { amount, currency, description } = order.sdk_payload.payload;
  const { productSummary } = request.payload;
  const back = createRef<() => void>();
  const close = showOverlay(
    <PaymentPage
      order={{ orderId: order.order_id, link: safeOnly(order.payment_links?.web), isRepeat }}
      amount={Number(amount)}
      currency={currency}
      summary={typeof productSummary === 'string' ? productSummary : description}
      backRef={back}
      onFinish={request.finish}
    />,
  );
  return { close, goBack: () => back.current?.() };
}
