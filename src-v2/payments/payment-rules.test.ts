/*
 * Checks two rules of payments: which instrument a saved method becomes for the backend, and that
 * reading an SDK event copes with bad input without leaking it into the log.
 */
import { appMonitor } from '@/app/log/app-monitor';
import { getPaymentInstrumentFromCustomerCard } from './payment-instrument';
import { parseVantaEventData } from './sdk/sdk-event';

// The id or the brand alone is enough for cash. "constructor" must fall back to a card, which a
// lookup in a plain object would get wrong by finding an inherited member.
test.each([
  ['cash', 'visa', { instrumentType: 'Cash' }],
  ['1', 'cash', { instrumentType: 'Cash' }],
  ['1', 'CASH', { instrumentType: 'Card', instrumentName: 'DefaultCardType' }],
  ['1', 'UPI', { instrumentType: 'UPI' }],
  ['1', 'Wallet', { instrumentType: 'Wallet', instrumentName: 'DefaultWalletType' }],
  ['1', 'constructor', { instrumentType: 'Card', instrumentName: 'DefaultCardType' }],
])('the saved method %s of brand %s', (cardId, brand, instrument) => {
  expect(getPaymentInstrumentFromCustomerCard({ cardId, brand })).toEqual(instrument);
  expect(getPaymentInstrumentFromCustomerCard(undefined)).toBeUndefined();
});

test('an event of the payment SDK is read, whatever comes, and never quoted in the log', () => {
  const data = { event: 'process_result', orderId: 'o-1' };
  expect(parseVantaEventData(JSON.stringify({ key: 'paymentPage', data }))).toEqual(data);
  for (const text of ['null', '{}', '[]', '', undefined]) expect(parseVantaEventData(text)).toEqual({});
  // The JSON is cut off in the middle of a card number. The log has to name the event's source,
  // but none of the digits.
  expect(parseVantaEventData('{"card":"4111', 'upiOnboarding')).toEqual({});
  expect(appMonitor.history().at(-1)?.text).toMatch(/upiOnboarding/);
  expect(appMonitor.history().at(-1)?.text).not.toMatch(/4111/);
});
