import { fieldsOf } from '@/api/codec/decoder';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { store } from '@/app/store/store';
import { APP_CONFIG } from '@/config/running-edition';
import { selectNewFeatureFlags } from '@/config/selectors';
import type { CreateOrderResp } from './payment-order';

const ACCOUNT_TYPES = ['SAVINGS', 'CURRENT', 'SAVINGS||LITE', 'CURRENT||LITE'];

/**
 * What a flow adds to the payload: the name of a member whose value the app knows, or members with their
 * values.
 */
type Addition =
  'allowedAccountTypes' | 'action' | 'udf1' | 'udf2' | 'gatewayReferenceId' | Record<string, unknown>;

export interface EnvelopeOptions {
  /** What is bought: a plain text, or rows as `generateProductSummary` makes them. */
  summary?: string;
  /** What the flow adds to the backend's payload. An added member replaces one of the same name. */
  adds?: readonly Addition[];
  /**
   * Which form of the order's payload goes to the page. By default it is the backend's text,
   * which holds more than the app knows, or the decoded record when the text is empty. With
   * "text" there is no page without the text.
   */
  payloadFrom?: 'text' | 'record';
}

function knownMembers() {
  const { enableVantaUPI, enableQuickPay } = selectNewFeatureFlags(store.getState());
  return {
    action: 'paymentPage',
    udf1: enableVantaUPI ? 'vantaupi' : '',
    udf2: enableQuickPay ? 'enable_quick_pay' : '',
    gatewayReferenceId: APP_CONFIG.value.merchantData.paymentGatewayReferenceId,
  };
}

/**
 * What the payment page is handed for an order. It holds the order's token: log it with `loggableText` only.
 */
export function createProcessEnvelope(order: CreateOrderResp, options: EnvelopeOptions, logTag: string) {
  const { summary, adds = [], payloadFrom } = options;
  const text = payloadFrom === 'record' ? '' : order.sdk_payload_json;
  if (!text && payloadFrom === 'text') return undefined;

  const sent = fieldsOf(text ? safeJsonParse(text, { payload: {} }, logTag) : order.sdk_payload);
  const payload = { ...fieldsOf(sent.payload) };
  const envelope: Record<string, unknown> = { ...sent, payload };
  const known = knownMembers();
  for (const addition of adds) {
    if (addition === 'allowedAccountTypes') envelope[addition] = ACCOUNT_TYPES;
    else if (typeof addition === 'string') payload[addition] = known[addition];
    else Object.assign(payload, addition);
  }
  if (summary !== undefined) payload.productSummary = summary;
  return envelope;
}
