import { paymentCustomer } from '@/api/samples/account';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { getCurrencyApiType } from '@/i18n/formats/money';
import { ordersOf } from '@/payments/orders/orders-slice';
import { mockClock } from '../mock-clock';
import { storedRecord } from '../stored-record';
import { addCharge } from './ledger';

const TOKEN_MS = 15 * 60_000;
const REFUND_MS = 5000;

/** The address of a payment page, up to the order's id. The mock server puts its own here. */
export const paymentLinks = { start: 'https://pay.mock/orders/' };

export type MockOrderState = 'new' | 'pending' | 'paid' | 'failed' | 'refunded';

export interface MockOrder {
  id: string;
  amount: number;
  currency: string;
  state: MockOrderState;
  changedAt: number;
  description?: string;
  /** What is bought: a journey, a pass, a booking. The status tells it as `domainEntityId`. */
  entityId?: string;
  seller?: string;
}

const orders = storedRecord<Record<string, MockOrder>>('orders', {});
const sellers = new Map<string, (order: MockOrder) => unknown>();

export const mockOrder = (orderId: string): MockOrder | undefined => orders.get()[orderId];
export const mockOrders = () => Object.values(orders.get());
export const mockCurrency = () =>
  getCurrencyApiType(selectAppConfig(store.getState()).textConfig.currencySymbol);

/**
 * Declares, at the top of a seller's module, what happens once its order is paid. It has a name because an
 * order outlives a reload and a function doesn't.
 */
export function onOrderPaid(seller: string, deliver: (order: MockOrder) => unknown) {
  sellers.set(seller, deliver);
  return { seller };
}

/**
 * An order as the backend sends it (`CreateOrderResp`). It holds a token: store
 * its `order_id`, not the answer.
 */
export function orderAnswer({ id, amount, currency, description }: MockOrder) {
  const { clientAuthToken, customerId } = paymentCustomer;
  const payload = {
    orderId: id,
    action: 'paymentPage',
    amount: amount.toFixed(2),
    currency,
    description,
    clientAuthToken,
    clientAuthTokenExpiry: mockClock.iso(TOKEN_MS),
    customerId,
  };
  const sdk_payload = { requestId: id, service: 'in.trelvix.vantapay', payload };
  return {
    id,
    order_id: id,
    status: 'NEW',
    payment_links: { web: paymentLinks.start + id },
    sdk_payload,
    sdk_payload_json: sdk_payload,
  };
}

/** The phone remembers orders of earlier stories, whose ids would be mistaken for theirs. */
function nextId() {
  const taken = [...Object.keys(orders.get()), ...ordersOf(store.getState()).map(({ orderId }) => orderId)];
  let number = 48_201;
  while (taken.includes(`ORD-${number}`)) number++;
  return `ORD-${number}`;
}

/**
 * Opens an order for any seller, in the edition's currency unless told otherwise,
 * and gives the backend's answer.
 */
export function createMockOrder(
  amount: number,
  onPaid?: ReturnType<typeof onOrderPaid>,
  details: Partial<Pick<MockOrder, 'currency' | 'description' | 'entityId'>> = {},
) {
  const id = nextId();
  const order: MockOrder = {
    id,
    amount,
    currency: mockCurrency(),
    state: 'new',
    changedAt: mockClock.now(),
    ...details,
    ...onPaid,
  };
  orders.update({ [id]: order });
  return orderAnswer(order);
}

export const orderIdOfLink = (link: string) => link.slice(paymentLinks.start.length);

/**
 * What the bank does with an order. "refunded" takes the money and gives it
 * back, because the purchase failed.
 */
export function settleMockOrder(
  orderId: string,
  state: Exclude<MockOrderState, 'new'>,
  method = 'Test method',
) {
  const before = mockOrder(orderId);
  if (!before) throw new Error(`There is no order "${orderId}"`);
  const order = { ...before, state, changedAt: mockClock.now() };
  orders.update({ [orderId]: order });
  if (state === 'paid' || state === 'refunded') addCharge({ paidFor: orderId, amount: order.amount, method });
  if (state === 'paid') sellers.get(order.seller ?? '')?.(order);
}

const statuses = {
  new: ['NEW', 'FulfillmentPending'],
  pending: ['PENDING', 'FulfillmentPending'],
  paid: ['SUCCESS', 'FulfillmentSucceeded'],
  failed: ['FAILED', 'FulfillmentFailed'],
  refunded: ['SUCCESS', 'FulfillmentRefunded'],
} as const;

/** The answer of the order's status call. A refund takes a few seconds. */
export function orderStatusAnswer({ id, amount, state, changedAt, entityId }: MockOrder) {
  const [status, fulfilment] = statuses[state];
  const isRefunding = state === 'refunded' && mockClock.now() < changedAt + REFUND_MS;
  const refund = { amount, requestId: `refund-${id}`, status: isRefunding ? 'PENDING' : 'SUCCESS' };
  return {
    tag: 'PaymentStatus',
    status,
    amount,
    domainEntityId: entityId,
    paymentFulfillmentStatus: isRefunding ? 'FulfillmentRefundInitiated' : fulfilment,
    refunds: state === 'refunded' ? [refund] : [],
    bankErrorMessage: state === 'failed' ? 'The bank declined the payment' : undefined,
  };
}
