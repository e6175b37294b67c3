import { type CreateCustomerResp, decodeCreateCustomerResp } from '@/api/entities/rider/account';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { MERCHANT_CLIENT_CONFIG } from '@/config/running-edition';

export const customerApi = api.injectEndpoints({
  endpoints: builder => ({
    paymentCustomerGet: builder.query({
      query: (_: void) => '/payment/customer?',
      transformResponse: answer(decodeCreateCustomerResp),
      // Not kept, because the answer holds a token.
      keepUnusedDataFor: 0,
    }),
    paymentCustomerGetMut: builder.mutation({
      query: (_: void) => '/payment/customer?',
      transformResponse: answer(decodeCreateCustomerResp),
    }),
  }),
});

interface CustomerRequest {
  requestId: string;
  service?: string;
  action: string;
  customer: CreateCustomerResp;
  /** What only this action sends. */
  members: Record<string, unknown>;
}

/**
 * A request about the rider instead of an order. It holds the rider's token: log it with `loggableText` only.
 */
export function createCustomerEnvelope({ requestId, service, action, customer, members }: CustomerRequest) {
  const { clientId, sdkMid: merchantId } = MERCHANT_CLIENT_CONFIG.value;
  const { clientAuthToken, clientAuthTokenExpiry, customerId } = customer;
  return {
    requestId,
    service,
    payload: { action, clientAuthToken, clientAuthTokenExpiry, clientId, customerId, merchantId, ...members },
  };
}
