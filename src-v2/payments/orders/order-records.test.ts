/*
 * Checks how payment statuses are decoded and how product summaries are written and read back. The
 * three samples hold one valid status for each tag, and the cases change a single field to show
 * what is tolerated and what is refused.
 */
import { decodePaymentStatusResp } from './order-status';
import { generateProductSummary, readSummaryRows } from './product-summary';

const payment = {
  tag: 'PaymentStatus',
  status: 'NEW',
  paymentFulfillmentStatus: 'FulfillmentPending',
  refunds: [],
};
const notification = {
  tag: 'PDNNotificationStatusResp',
  trelvixProviedId: 'p',
  notificationId: 'n',
  notificationStatus: 'PENDING',
  sourceInfo: {},
};
const mandate = {
  tag: 'MandatePaymentStatus',
  mandateEndDate: 'e',
  mandateId: 'm',
  mandateMaxAmount: 5,
  mandateStartDate: 's',
  mandateStatus: 'ACTIVE',
  status: 'SUCCESS',
};

// An unknown `eventName` is dropped and the rest is still read, because that field is optional.
test.each([
  [payment, payment],
  [mandate, mandate],
  [{ ...notification, eventName: 'UNHEARD_OF' }, notification],
])('the status %j is read', (sent, value) => {
  expect(decodePaymentStatusResp(sent)).toEqual({ ok: true, value });
});

// A known tag with a broken body gives the union's own reason, which names `eventName` whatever
// field was at fault. Only an unknown tag gives the other reason.
test.each([
  [{ ...payment, refunds: undefined }, 'eventName is coming as undefined'],
  [{ ...notification, sourceInfo: undefined }, 'eventName is coming as undefined'],
  [{ ...payment, tag: 'Other' }, 'Invalid tag value'],
])('the status %j is refused', (sent, reason) => {
  expect(decodePaymentStatusResp(sent)).toEqual({ ok: false, reason });
});

const textsOf = (summary: string) =>
  readSummaryRows(summary)
    ?.flat()
    .flatMap(element => (element.type === 'text' ? element.text : []));

// Fifty characters fit. At 51, the first 49 and an ellipsis are kept, which makes 50 again.
test.each([
  ['ulvo', 'a'.repeat(50), ['a'.repeat(50), '']],
  ['ulvo', 'a'.repeat(51), [`${'a'.repeat(49)}…`, '']],
  ['pallenRombu', 'Central', ['Public transport', '₹0', 'Central', '']],
])('the summary of %s from %s', (appName, source, texts) => {
  expect(textsOf(generateProductSummary({ appName, source, totalPayableFare: 0 }))).toEqual(texts);
});

// The last three are valid JSON, yet not rows of elements, so parsing alone doesn't make a
// summary.
test.each(['Day pass', '12', '[1]', '[[null]]'])('the summary %s is a plain text', summary => {
  expect(readSummaryRows(summary)).toBeUndefined();
});
