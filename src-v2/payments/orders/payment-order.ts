import type { Value } from '@/api/codec/decoder';
import { optional, record, reworded, withPlainReason } from '@/api/codec/record';
import { boolean, rawText, text } from '@/api/codec/scalars';
import { apiEnums } from '@/api/enums/api-enums';

const decodePaymentLinks = record({
  deep_link: optional(text),
  iframe: optional(text),
  mobile: optional(text),
  web: optional(text),
});
export type PaymentLinks = Value<typeof decodePaymentLinks>;

/**
 * What the payment page has to know. `clientAuthToken` opens it: it goes to the page only, never into a log.
 */
const decodeSDKPayloadDetails = record({
  action: optional(text),
  /** A text, so that no cent gets lost. */
  amount: withPlainReason(text),
  clientAuthToken: withPlainReason(text),
  clientAuthTokenExpiry: withPlainReason(text),
  clientId: optional(text),
  createMandate: optional(apiEnums.MandateType.decodeMandateType),
  currency: apiEnums.Currency.decodeCurrency,
  customerEmail: optional(text),
  customerId: optional(text),
  customerPhone: optional(text),
  description: optional(text),
  environment: optional(text),
  firstName: optional(text),
  lastName: optional(text),
  mandateEndDate: optional(text),
  mandateMaxAmount: optional(text),
  mandateStartDate: optional(text),
  merchantId: optional(text),
  options_getUpiDeepLinks: optional(boolean),
  orderId: optional(text),
  returnUrl: optional(text),
});
export type SDKPayloadDetails = Value<typeof decodeSDKPayloadDetails>;

const decodeSDKPayload = record({
  payload: reworded(decodeSDKPayloadDetails, { missing: 'payload is not found' }),
  requestId: optional(text),
  service: optional(text),
});
export type SDKPayload = Value<typeof decodeSDKPayload>;

/** What the backend asks to be paid, and how the payment page is told. */
export const decodeCreateOrderResp = record({
  id: withPlainReason(text),
  order_id: withPlainReason(text),
  payment_links: optional(decodePaymentLinks),
  sdk_payload: reworded(decodeSDKPayload, { missing: 'sdk_payload is not found' }),
  sdk_payload_json: withPlainReason(rawText),
  status: apiEnums.TransactionStatus.decodeTransactionStatus,
});

export type CreateOrderResp = Value<typeof decodeCreateOrderResp>;

/** The token, and the text that holds it once more. */
const hidden = ['clientAuthToken', 'sdk_payload_json'];

/**
 * A payment envelope, or anything that holds one, as text for logs and events:
 * without what opens the payment page.
 */
export const loggableText = (envelope: unknown): string =>
  JSON.stringify(envelope, (key, value) => (hidden.includes(key) ? undefined : value));
