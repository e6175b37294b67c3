/*
 * Plays the payment provider: it shows an order's amount with a button for each outcome, and
 * settles the order when one is pressed. The server's address must be set first, so that payment
 * links lead here.
 */
import { mockOrder, paymentLinks, settleMockOrder } from '@/devtools/mock-backend/payments/mock-orders';

const PATH = '/pay/';
const methods = { paid: 'Pay', failed: 'Let the bank decline it', pending: 'Leave it pending' };
type Method = keyof typeof methods;

const page = (text: string, status = 200) =>
  new Response(
    `<!doctype html><meta name="viewport" content="width=device-width"><title>Payment</title>${text}`,
    {
      status,
      headers: { 'Content-Type': 'text/html; charset=utf-8' },
    },
  );

/** From now on, orders are paid on this server. */
export const openPaymentPages = (server: string) => {
  paymentLinks.start = server + PATH;
};

/** The provider's page for an order, and what its buttons do. Every other request gives nothing. */
export function paymentPage({ url, method }: { url: string; method: string }): Response | undefined {
  // Node gives a request's url as a path alone, which URL can't parse without a base.
  const { pathname, searchParams } = new URL(url, 'http://localhost');
  if (!pathname.startsWith(PATH)) return undefined;
  const order = mockOrder(pathname.slice(PATH.length));
  if (!order) return page('<p>There is no such order.</p>', 404);
  const choice = searchParams.get('as') as Method;
  // A POST without a choice falls through and shows the buttons again.
  if (method === 'POST' && choice in methods) {
    settleMockOrder(order.id, choice);
    return page('<p>Done. You can close this page.</p>');
  }
  // The action holds just a query, so the form posts back to the same order's path.
  const buttons = Object.entries(methods).map(
    ([id, text]) => `<form method="post" action="?as=${id}"><button id="${id}">${text}</button></form>`,
  );
  return page(`<h1>${order.currency} ${order.amount}</h1>${buttons.join('')}`);
}
