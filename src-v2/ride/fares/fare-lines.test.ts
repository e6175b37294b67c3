/*
 * Checks the lines of estimates and invoices as the rider reads them, from fare items built out of
 * plain code and amount pairs. Tests that depend on the hour set a fake clock to a time in India,
 * which is put back after each test. Expected texts are in English, except where a test holds
 * Hindi ones for a moment.
 */
import { IST_OFFSET_MS } from '@/app/time/india-time';
import { holdTexts } from '@/i18n/held-texts';
import { type EstimateTerms, getEstimatesFares } from './estimate-lines';
import type { FareLine } from './fare-lines';
import { getFerroxInvoiceFareBreakdown, getInvoiceFare, getOfferAdjustedFare } from './invoice-lines';

/**
 * The plain amount is rounded and the one with currency is exact, so the texts can differ: 25.5
 * stays ₹25.50 in an estimate, while 12.5 is ₹13.00 on an invoice.
 */
const itemsOf = (amounts: Record<string, number>) =>
  Object.entries(amounts).map(([description, amount]) => ({
    description,
    amount: Math.round(amount),
    amountWithCurrency: { amount, currency: 'INR' as const },
  }));
/**
 * Notes have an empty key and are left out here.
 */
const rowsOf = (lines: FareLine[]) =>
  lines.filter(({ key }) => key).map(line => `${line.key} ${line.amountText}`);

/**
 * The window passes midnight: it starts at 81000 seconds and ends at 18000, so a plain check for
 * start < time < end would fail.
 */
const night = {
  NIGHT_SHIFT_CHARGE: 30,
  NIGHT_SHIFT_START_TIME_IN_SECONDS: 22.5 * 3600,
  NIGHT_SHIFT_END_TIME_IN_SECONDS: 5 * 3600,
};

afterEach(() => jest.useRealTimers());

/**
 * Date.UTC takes the hour as if it were UTC, and the offset moves it back: 23 o'clock in India is
 * 17:30 UTC.
 */
const inIndia = (day: number, hour: number) => new Date(Date.UTC(2025, 0, day, hour) - IST_OFFSET_MS);

describe('the lines of an estimate', () => {
  // 22 o'clock is still outside, as the night begins at half past.
  test.each([
    [22, false],
    [23, true],
    [2, true],
    [12, false],
  ])('at %i o’clock the night line is there: %s', (hour, isThere) => {
    jest.useFakeTimers({ now: inIndia(6, hour) });
    const notes = getEstimatesFares(itemsOf(night), {}).map(({ extraDetail }) => extraDetail);
    expect(notes).toEqual(isThere ? [expect.stringContaining('10:30 PM to 5:00 AM')] : []);
  });

  test('a ride for tomorrow before dawn has its night line already at noon', () => {
    jest.useFakeTimers({ now: inIndia(6, 12) });
    // The clock stays at noon, so only the pickup time can bring the line.
    const at = (hour: number) =>
      getEstimatesFares(itemsOf(night), { pickupTime: inIndia(7, hour).toISOString() }).length;
    expect([at(3), at(13)]).toEqual([1, 0]);
  });

  test.each([
    ['DISCOUNT', { key: '₹25 off', amountText: '-₹25.00', extraDetail: '' }],
    ['CASHBACK', { key: '', amountText: '', extraDetail: '₹25 off' }],
  ])('of the offers only a discount is taken off: %s', (offerType, line) => {
    const offer = { offerId: 'first', offerTitle: '₹25 off', offerType, amountSaved: 25, autoApply: true };
    const offerInfo = { offerListResp: [offer] } as unknown as EstimateTerms['offerInfo'];
    // An item of kind NONE gives no row but supplies the currency that the offer line needs.
    expect(getEstimatesFares(itemsOf({ NONE: 1 }), { offerInfo })).toMatchObject([line]);
  });

  // Listed against the order of display, so that the expected rows also prove the sorting.
  const items = itemsOf({
    BUSINESS_DISCOUNT: 25.5,
    PET_CHARGES: 50,
    PLANNED_PER_KM_CHARGE_ROUND_TRIP: 11,
    PLANNED_PER_KM_CHARGE: 14,
  });
  const rate = 'Distance charge ₹14.00/km';
  test.each<[EstimateTerms, string[]]>([
    [{}, [rate]],
    [{ isPetRide: true }, [rate, 'Pet charge ₹50.00']],
    [{ isRoundTrip: true }, ['Distance charge, round trip ₹11.00/km']],
    [{ selectedTripType: 'BUSINESS' }, [rate, 'Business discount ₹25.50']],
    [
      { selectedTripType: 'BUSINESS', businessDiscountInfo: { businessDiscountPercentage: 10 } },
      [rate, 'Business discount 10%'],
    ],
    [{ personalDiscountInfo: { personalDiscountPercentage: 5 } }, [rate, 'Personal discount 5%']],
    [{ isPetRide: true, rateCardVisibleKeys: ['PET_CHARGES'] }, ['Pet charge ₹50.00']],
  ])('follow %j', (terms, rows) => expect(rowsOf(getEstimatesFares(items, terms))).toEqual(rows));
});

describe('an invoice', () => {
  test('names its usual items in the rider’s language', () => {
    holdTexts('HINDI', { ServiceCharge: 'सेवा शुल्क' });
    expect(rowsOf(getInvoiceFare(itemsOf({ SERVICE_CHARGE: 10 }), 'velkaRombu'))).toEqual(['सेवा शुल्क ₹10.00']);
    // Later tests compare English labels, so the Hindi text must not stay.
    holdTexts('ENGLISH', {});
  });

  test('is sorted, names unknown items after their code, and has its night line by day too', () => {
    jest.useFakeTimers({ now: inIndia(6, 12) });
    // The item of 0 gets no row, and unknown codes follow the night charge in the order given.
    const items = itemsOf({ RIDE_TIP: 12.5, ROUNDING: -5, NOTHING: 0, ...night, BASE_FARE: 100 });
    expect(rowsOf(getInvoiceFare(items, 'velkaRombu'))).toEqual([
      'Base fare ₹100.00',
      'Night charge ₹30.00',
      'Ride Tip ₹13.00',
      'Rounding -₹5.00',
    ]);
  });

  test('folds charges into the base fare in the edition that wants it', () => {
    // 100 + 20 + 5 and the night charge of 30 make 155; the total itself adds nothing.
    const items = itemsOf({ BASE_FARE: 100, EXTRA_DISTANCE_FARE: 20, CGST: 5, TOTAL_FARE: 155, ...night });
    expect(rowsOf(getInvoiceFare(items, 'rombuDuzar'))).toEqual(['Base fare ₹155.00']);
  });

  test.each([
    [100, 79, 88],
    [10, 0, -2],
  ])('splits VAT and toll from a total of %i', (total, amountWithoutVat, amountWithVatOnly) => {
    // From 100, taking off 9, 2 and 10 leaves 79, and 88 with the ride's VAT. From 10 the first
    // would be -11 and is held at 0, while the second may fall to -2.
    const items = itemsOf({ RIDE_VAT: 9, TOLL_VAT: 2, TOLL_CHARGE: 10 });
    expect(getFerroxInvoiceFareBreakdown(items, total)).toMatchObject({
      amountWithoutVat,
      amountWithVatOnly,
      additionalFares: [{ amount: 2 }, { amount: 10 }],
    });
  });

  // Without a final price the estimate counts. A saving of 0 changes nothing, even with an offer
  // price of 0; otherwise a given offer price, here 105, wins over 140 - 30 = 110.
  test('takes offers off the fare', () => {
    expect(getOfferAdjustedFare(undefined, 120)).toBe(120);
    expect(getOfferAdjustedFare(140, 120, 0, 0)).toBe(140);
    expect(getOfferAdjustedFare(140, 120, 30)).toBe(110);
    expect(getOfferAdjustedFare(140, 120, 30, 105)).toBe(105);
  });
});
