import { safeJsonParse } from '@/app/log/safe-json-parse';
import { store } from '@/app/store/store';
import { APP_CONFIG } from '@/config/running-edition';
import { selectNewFeatureFlags } from '@/config/selectors';
import type { CreateOrderResp } from './payment-order';

const ACCOUNT_TYPES = ['SAVINGS', 'CURRENT', 'SAVINGS||LITE', 'CURRENT||LITE'];

interface SentPayload {
  payload: Record<string, unknown>;
  [member: string]: unknown;
}

/**
 * What the payment page is handed for an order. The backend's own text holds more than the app knows, so that goes
 * first. It opens the page: log it with `loggableText` only.
 */
export function createProcessEnvelope(order: CreateOrderResp, productSummary: unknown): SentPayload {
  const { sdk_payload_json: text, sdk_payload: decoded } = order;
  const sent: SentPayload = text
    ? safeJsonParse<SentPayload>(text, { payload: {} }, 'sdk_payload_json')
    : { ...decoded };
  const { enableVantaUPI, enableQuickPay } = selectNewFeatureFlags(store.getState());
  return {
    ...sent,
    allowedAccountTypes: ACCOUNT_TYPES,
    payload: {
      ...sent.payload,
      action: 'paymentPage',
      productSummary,
      udf1: enableVantaUPI ? 'vantaupi' : '',
      udf2: enableQuickPay ? 'enable_quick_pay' : '',
      gatewayReferenceId: APP_CONFIG.value.merchantData.paymentGatewayReferenceId,
    },
  };
}
