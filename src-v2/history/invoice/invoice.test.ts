/*
 * Checks invoices from the booking to the printed markup, above all that rows, tax table and total
 * agree. Bookings come from `bookingOf` and journey legs from `legBy`; they run through the real
 * builders, such as `rideInvoiceOf`, `rideReceiptPdf` and `buildJourneyLegsData`. The language
 * held by `holdTexts` and the city in the store outlive a test, so a test that changes them puts
 * them back at its end.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { booked, legBy, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import { holdTexts } from '@/i18n/held-texts';
import { toReceiptBooking } from '@/ride/fares/bill/ride-bill';
import { getFerroxInvoiceFareBreakdown } from '@/ride/fares/invoice-lines';
import { getPriceOrCurrencyForJourney } from '@/transit/journey/journey-prices';
import { buildJourneyLegsData } from '../journey-legs';
import { buildReceiptView } from '../receipt/receipt-view';
import { refundTimeline } from '../refund/refund-timeline';
import { processFerroxInvoiceData } from './ferrox-invoice-data';
import { multimodalReceiptPdf, receiptName, rideReceiptPdf } from './receipt-pdfs';
import { rideInvoiceOf } from './ride-invoice';

const price = (amount: number) => ({ amount, currency: 'INR' as const });
const euros = (cents: number) => ({ amount: cents / 100, currency: 'EUR' });
/**
 * Keeps digits and points, so "₹1,234.50" gives 123450. The minus sign is lost, so a caller with
 * discounts among its rows has to add it again. A decimal comma is lost too: "€5,50" would give
 * 55000, so this suits amounts written in English.
 */
const centsOf = (text: string) => Math.round(Number(text.replace(/[^\d.]/g, '')) * 100);

/**
 * A completed booking estimated at €200 with one ride. `fields` is spread last and replaces whole
 * properties, so a test that passes `bookingDetails` has to bring its `contents` along.
 */
const bookingOf = (fields: object, ride: object) =>
  ({
    id: 'b',
    status: 'COMPLETED',
    estimatedFareWithCurrency: euros(20_000),
    fareBreakup: [],
    bookingDetails: { contents: {} },
    rideList: [{ id: 'r', ...ride }],
    ...fields,
  }) as unknown as BookingAPIEntity;

test('for 10,000 fares with VAT and tolls the rows add up to the total, to the cent', () => {
  // The fixed seed gives the same fares on each run, so a failure can be repeated. The product
  // stays below 2^53, which keeps the remainder exact, and with a prime modulus the seed can't
  // reach 0 and stick there.
  let seed = 1;
  const upTo = (limit: number) => {
    seed = (seed * 48_271) % 2_147_483_647;
    return seed % limit;
  };
  const wrong = Array.from({ length: 10_000 }, (_, i) => {
    // Every third fare, from the first on, has no toll. The 1 keeps the net fare above zero, since
    // `upTo` can give 0.
    const [net, toll] = [1 + upTo(30_000), i % 3 ? upTo(2500) : 0];
    // VAT is charged at 0 to 25 percent and rounded to a cent for the fare and the toll apart: 7%
    // of 1,050 is 73.5 and becomes 74. Such roundings are what could push the rows off the total.
    const parts = {
      BASE_FARE: net,
      RIDE_VAT: Math.round((net * upTo(26)) / 100),
      TOLL_CHARGE: toll,
      TOLL_VAT: Math.round((toll * upTo(26)) / 100),
    };
    const total = Object.values(parts).reduce((sum, cents) => sum + cents);
    const fareBreakup = Object.entries(parts).map(([description, cents]) => ({
      description,
      amountWithCurrency: euros(cents),
    }));
    const booking = bookingOf({ fareBreakup }, { computedPriceWithCurrency: euros(total) });
    const { rows, taxData, finalAmount } = rideInvoiceOf(booking, 'ORIGINAL', {
      appName: 'corvane',
      invoiceFormat: 'ferrox',
    });
    // Three roads to the same total: the rows, the tax table and the final amount. They are read
    // back from the written texts, so a slip in the formatting counts as well.
    const sums = [
      rows.map(row => row.amountText),
      taxData?.tableRows.map(row => row.total) ?? [],
      [finalAmount],
    ].map(texts => texts.reduce((sum, text) => sum + centsOf(text), 0));
    // A fare that passes gives an empty list and one that fails gives its parts, so `flat` leaves
    // the failures alone.
    return sums.every(sum => sum === total) && !taxData?.summary.grandTotal ? [] : [parts];
  }).flat();
  expect(wrong.slice(0, 3)).toEqual([]);
});

// In the first case the parts come to 289, and the 43 saved brings them to the 246 paid. In the
// second they come to 246 already, so taking the offer off once more would leave 203.
test.each([
  ['before its offer', 279, [236, 43, 10], 246],
  ['after its offer', 246, [236, 10], 246],
])('the rows of a fare told %s add up to its total', (_, computed, parts, paid) => {
  const names = ['BASE_FARE', 'TOLL_CHARGES', 'BUYER_ADDITIONAL_AMOUNT'];
  // Names go by position: the 10 is a BUYER_ADDITIONAL_AMOUNT in the first case and a TOLL_CHARGES
  // in the second.
  const fareBreakup = parts.map((amount, i) => ({
    description: names[i],
    amountWithCurrency: price(amount),
  }));
  const selectedOffers = { totalAmountSaved: 43, totalPostOfferAmountV2: price(paid) };
  const ride = { computedPriceWithCurrency: price(computed), selectedOffers };
  const { rows, finalAmount } = rideInvoiceOf(
    bookingOf({ fareBreakup, estimatedFareWithCurrency: price(computed) }, ride),
    'ORIGINAL',
    { appName: 'velkaRombu', invoiceFormat: '' },
  );
  const cents = rows.map(({ amountText }) => centsOf(amountText) * (amountText.startsWith('-') ? -1 : 1));
  expect(cents.reduce((sum, each) => sum + each, 0)).toBe(centsOf(finalAmount));
});

test('a tax invoice in Dutch writes its amounts and rates as the total', () => {
  holdTexts('DUTCH', { InvoiceVatAt: 'Btw {0}%' });
  // €1.40 on €5.50 is 25.45%, expected as 25,5. A whole rate wouldn't fit: 25% would be €1.38 and
  // 26% €1.43.
  const fareBreakup = [
    { description: 'BASE_FARE', amountWithCurrency: euros(550) },
    { description: 'RIDE_VAT', amountWithCurrency: euros(140) },
  ];
  const booking = bookingOf(
    { fareBreakup, bookingDetails: { contents: {} } },
    { computedPriceWithCurrency: euros(690) },
  );
  const invoice = rideInvoiceOf(booking, 'ORIGINAL', { appName: 'corvane', invoiceFormat: 'ferrox' });
  expect(invoice.rows.map(({ key, amountText }) => [key, amountText])).toEqual([
    [expect.any(String), '€5,50'],
    ['Btw 25,5%', '€1,40'],
  ]);
  expect(rideReceiptPdf(invoice).markup).not.toMatch(/€\d+\.\d/);
  holdTexts('ENGLISH', {});
});

// A fee that cash would have covered is still due, so the receipt may not head its total with
// "Total paid". With UPI the instrument is named and the total counts as paid.
test.each([
  ['cash', 'Cash', 'With your next ride', false],
  ['UPI', 'UPI', 'Upi', true],
])(
  'the fee of a ride that was cancelled and would have been paid by %s',
  (_, instrumentType, how, isPaid) => {
    const fields = {
      status: 'CANCELLED',
      paymentInstrument: { instrumentType },
      bookingDetails: { contents: {} },
    };
    const booking = bookingOf(fields, { cancellationChargesOnCancel: 30 });
    const invoice = rideInvoiceOf(booking, 'ORIGINAL', { appName: 'velkaRombu', invoiceFormat: '' });
    expect([invoice.paymentMethod, rideReceiptPdf(invoice).markup.includes('Total paid')]).toEqual([
      how,
      isPaid,
    ]);
  },
);

test('a rental’s invoice tells what was booked and how much longer it took, and names no drop', () => {
  // From 09:00:00 to 11:48:30 are 10,110 seconds, 2,910 more than the two hours booked. That is
  // 48.5 minutes, of which the full 48 are told.
  const rental = bookingOf(
    {
      bookingDetails: { fareProductType: 'RENTAL', contents: { stopLocation: { area: 'Broadway' } } },
      estimatedDuration: 2 * 3600,
      estimatedDistance: 20_000,
      rideStartTime: '2026-11-02T09:00:00Z',
      rideEndTime: '2026-11-02T11:48:30Z',
    },
    {},
  );
  const invoice = rideInvoiceOf(rental, 'ORIGINAL', { appName: 'velkaRombu', invoiceFormat: '' });
  expect(invoice.rentalRows.map(({ key, amountText }) => [key, amountText])).toEqual([
    ['Rental', '2 hr · 20 km'],
    ['Extra time', '48 min'],
  ]);
  const { markup } = rideReceiptPdf(invoice);
  // With the `s` flag the dots cross line breaks, so this checks the order of the facts too.
  expect(markup).toMatch(/Last stop.*Broadway.*Rental.*20 km/s);
  expect(markup).not.toContain('Drop');
});

const refund = (status: string, amount: number) => ({ status, amount });

test('a rate is the one that was charged, whatever rounding to cents made of the VAT', () => {
  const rateOf = (amountWithoutVat: number, rideVat: number) =>
    processFerroxInvoiceData({
      ...getFerroxInvoiceFareBreakdown([], 0),
      amountWithoutVat,
      rideVat,
    }).tableRows[0]?.vatRate;
  // 9% of 5.50 is 0.495 and is charged as 0.50, which divided back gives 9.09%; the rate to show
  // is still 9. For 1.23 on 10 no whole rate fits, since 12% would be 1.20, so the decimal stays.
  expect([rateOf(5.5, 0.5), rateOf(100, 14), rateOf(100, 25.5), rateOf(10, 1.23)]).toEqual([
    9, 14, 25.5, 12.3,
  ]);
});

test('what came back is a line of the one invoice, and off its total', () => {
  const booking = bookingOf(
    {
      refunds: [refund('SUCCESS', 50)],
      fareBreakup: [{ description: 'BASE_FARE', amountWithCurrency: price(407) }],
      estimatedFareWithCurrency: price(407),
      bookingDetails: { contents: {} },
    },
    { computedPriceWithCurrency: price(407) },
  );
  const edition = { appName: 'velkaRombu', invoiceFormat: '' };
  // The original is asked for, yet the refund is taken off: 407 less 50 is 357. Where the edition
  // has no separate documents, `rideInvoiceOf` builds the adjusted view whatever the mode.
  const invoice = rideInvoiceOf(booking, 'ORIGINAL', edition);
  expect([invoice.rows.map(row => row.amountText), invoice.finalAmount]).toEqual([
    ['₹407.00', '- ₹50.00'],
    '₹357.00',
  ]);
  // The same ride without its refund, and with the 407 still due, has to say so in place of a
  // payment method.
  const unpaid = rideInvoiceOf({ ...booking, refunds: [] }, 'ORIGINAL', edition, {
    due: 407,
    feesPaidHere: [],
  });
  expect(rideReceiptPdf(unpaid).markup).toContain('Not paid yet');
  expect(rideReceiptPdf(unpaid).markup).not.toContain('Total paid');
});
const cancelled = { status: 'CANCELLED' };

// The fare is the estimated 200 here, as the rides have no computed price. A pending refund takes
// nothing off: 200 less the settled 30 is 170, and with a pending one alone the receipt falls back
// to the original. For the cancelled ride, 200 less 175 leaves the fee of 25.
test.each([
  [
    'a settled and a pending refund',
    { refunds: [refund('SUCCESS', 30), refund('PENDING', 10)] },
    {},
    { mode: 'ADJUSTED', headlineAmount: 170, noticeKind: 'REFUNDED', noticeAmount: 30 },
  ],
  [
    'a pending refund alone',
    { refunds: [refund('PENDING', 10)] },
    {},
    { mode: 'ORIGINAL', headlineAmount: 200, noticeKind: 'INITIATED' },
  ],
  [
    'a prepaid ride that was cancelled',
    { ...cancelled, refunds: [refund('SUCCESS', 175)] },
    { cancellationChargesOnCancel: 25 },
    { previousTotal: 200, refundTotal: 175, newTotal: 25 },
  ],
  [
    'a waived fee',
    cancelled,
    { cancellationChargesOnCancel: 25, cancellationFeeStatus: 'WAIVED' },
    { headlineAmount: 0 },
  ],
])('the adjusted receipt of %s', (_, fields, ride, expected) => {
  expect(buildReceiptView(toReceiptBooking(bookingOf(fields, ride)), 'ADJUSTED')).toMatchObject(expected);
});

test('a journey’s invoice holds what was paid: no ride that wasn’t booked, and of a cancelled ticket what didn’t come back', () => {
  const stops = { originStop: stopNamed('A'), destinationStop: stopNamed('B') };
  const bus = (order: number, status: string, refund?: object) =>
    legBy('Bus', order, { ...stops, refund }, { bookingStatus: booked(status), totalFare: price(35) });
  const taxi = { bookingStatus: booked('TaxiEstimate CANCELLED'), totalFare: price(90) };
  // A cancelled booking without a refund entry (order 2) counts as free, while a cancelled ticket
  // without one (order 5) counts in full. A refund that was itself cancelled, or that came to 0,
  // gives nothing back.
  const legs = [
    bus(0, 'FRFSTicket USED'),
    legBy('Taxi', 1, { origin: {}, destination: {} }, taxi),
    bus(2, 'FRFSBooking CANCELLED'),
    bus(3, 'FRFSBooking CANCELLED', { status: 'SUCCESS', amount: 30 }),
    bus(4, 'FRFSBooking CANCELLED', { status: 'REFUND_CANCELED', amount: 35 }),
    bus(5, 'FRFSTicket CANCELLED'),
    bus(6, 'FRFSTicket CANCELLED', { status: 'SUCCESS', amount: 0 }),
    // Nobody booked it before the journey was over.
    legBy('Taxi', 7, { origin: {}, destination: {} }, { bookingStatus: booked('TaxiEstimate NEW') }),
  ];
  // 35 for the used ticket, 5 left of the one refunded 30, and three times 35. The taxi's 90 stays
  // out, as it was an estimate.
  expect(getPriceOrCurrencyForJourney(legs).price).toBe('145');
  expect(buildJourneyLegsData(legs).map(({ mode, fare }) => [mode, fare])).toEqual([
    ['Bus', '₹35'],
    ['Bus • Cancelled', '₹5'],
    ['Bus • Cancelled', '₹35'],
    ['Bus • Cancelled', '₹35'],
    ['Bus • Cancelled', '₹35'],
  ]);
});

test('a metro line goes by its colour in the rider’s language, in the invoice as on the way', () => {
  holdTexts('DUTCH', { Purple: 'Paars', NamedLine: 'Lijn {0}' });
  const line = { originStop: stopNamed('A'), destinationStop: stopNamed('B'), lineColor: 'Purple Line' };
  const metro = legBy('Metro', 0, { routeInfo: [line] }, { bookingStatus: booked('FRFSTicket USED') });
  // The texts are made during this call, so it has to come before English is held again.
  const told = buildJourneyLegsData([metro]).flatMap(({ details }) => details.map(({ value }) => value));
  holdTexts('ENGLISH', {});
  // `told` is a list, so one value has to be exactly "Paars"; "Lijn Paars" wouldn't do.
  expect(told).toContain('Paars');
});

test('a journey’s receipt has its day in the rider’s language', () => {
  // The language is set before the receipt is built, since the markup holds finished texts.
  // English comes last below, which leaves it in place for the tests that follow.
  const receiptIn = (language: 'DUTCH' | 'ENGLISH') => {
    holdTexts(language, {});
    return multimodalReceiptPdf({
      journeyId: 'j-1',
      startTime: '2026-03-04T08:37:00Z',
      finalAmount: '€4,00',
      legs: [],
    }).markup;
  };
  expect(receiptIn('DUTCH')).toContain('wo 04 mrt 2026');
  expect(receiptIn('ENGLISH')).toContain('Wed, 04 Mar, 2026');
});

// 20:37 UTC is 02:07 on the 5th in Bangalore, five and a half hours ahead, and 21:37 on the 4th in
// Amsterdam, one hour ahead in March. The day stands before the month in the name.
test.each([
  ['bangalore', 'Invoice_20260503_0207'],
  ['amsterdam', 'Invoice_20260403_2137'],
])('a receipt is named by the day and the minute in %s', (city, name) => {
  dispatch(sessionActions.setOperatingCity(city));
  expect(receiptName('Invoice', '2026-03-04T20:37:00Z')).toBe(name);
  dispatch(sessionActions.setOperatingCity('default'));
});

test.each([
  ['REFUND_FAILURE', ['done', 'failed', 'pending']],
  ['MANUAL_REVIEW', ['done', 'pending', 'pending']],
  ['NOT_ELIGIBLE', []],
] as const)('the steps of a refund that is %s, none with a reference', (refundStatus, states) => {
  const steps = refundTimeline(
    { entityType: 'RIDE', entityId: 'b', refundDetails: [], refundStatus, arn: 'arn' },
    '24h',
  );
  // A step with a reference would show that in place of its state, so plain states prove that the
  // `arn` passed above reached none of them.
  expect(steps.map(({ state, rrn }) => rrn ?? state)).toEqual(states);
});
