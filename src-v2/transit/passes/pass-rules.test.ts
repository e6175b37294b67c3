/*
 * Checks the rules for pass dates, status, caching, decoding and wording against passes built by
 * the mock backend. Most cases turn on midnight in India, which is 18:30 UTC on the day before, so
 * days are built with `day` rather than parsed as UTC. The expected dates assume that today is 26
 * December 2026; a test that needs another moment passes it in or moves the system clock.
 */
import { readAnswer } from '@/api/codec/read-answer';
import {
  decodePurchasedPassAPIEntity,
  decodePurchasedPassAPIEntityArray,
  type PassAPIEntity,
  type PurchasedPassAPIEntity,
} from '@/api/entities/transit/passes';
import { getTrustedTime } from '@/app/time/trusted-time';
import { passAnswer, transactionOf } from '@/devtools/mock-backend/passes/held-passes';
import { productOf } from '@/devtools/mock-backend/passes/passes-on-sale';
import { known } from '@/devtools/mock-backend/transit/network/network';
import { freshApp } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import {
  getCachedPurchasedPasses,
  savePurchasedPassesToCache,
  updatePassVerification,
  withBusOfDay,
} from './pass-cache';
import { candidateEndDate, endDateOf, formatDateToYYYYMMDD } from './pass-dates';
import { buildPassCardAccessibilityLabel, toPassDisplayData, toSpokenBodyText } from './pass-display';
import { freeStartDays, passAsOf } from './pass-rules';

/**
 * Midnight in India as epoch milliseconds: `day('2026-12-26')` is 25 December, 18:30 UTC.
 */
const day = (date: string) => Date.parse(`${date}T00:00:00+05:30`);
const gold = productOf('GOLD');

/** A gold pass with a period from each of these days. Today is 26 December 2026. */
function passFrom(...starts: string[]) {
  // The first start becomes the present period and later ones end up in `futureRenewals`, as the
  // tests below rely on.
  const periods = starts.map(start => ({ id: start, startsAt: day(start), boughtAt: 0, isPaid: true }));
  return known(passAnswer({ code: 'GOLD', periods, photoChanges: 0 }, false));
}

beforeEach(freshApp);

// A month ends on the day before the same date of the next month: 15 March gives 14 April. Where
// the next month lacks that date, it ends on that month's last day, so 31 January gives 28
// February. In the leap year 2028, 30 January gives the 29th, but 29 January gives the 28th,
// because 29 February exists.
test.each([
  ['2026-03-01', '2026-03-31'],
  ['2026-03-15', '2026-04-14'],
  ['2026-12-15', '2027-01-14'],
  ['2027-01-31', '2027-02-28'],
  ['2028-01-30', '2028-02-29'],
  ['2028-01-29', '2028-02-28'],
])('a month from %s ends on %s', (start, end) =>
  expect(formatDateToYYYYMMDD(candidateEndDate(day(start)))).toBe(end),
);

// Thirty days mean a calendar month: 26 December to 25 January is 31 days, counting both ends.
// Seven days are counted singly, the first included, so they end on 1 January. No `maxDays` is
// treated like 30.
test.each([
  [undefined, '2027-01-25'],
  [30, '2027-01-25'],
  [7, '2027-01-01'],
  [90, '2027-03-25'],
])('a pass for %s days from 26 December ends on %s', (maxDays, end) =>
  expect(formatDateToYYYYMMDD(endDateOf({ maxDays }, day('2026-12-26')))).toBe(end),
);

test('a new pass starts after those of its kind, renewals included', () => {
  const firstFree = (product: PassAPIEntity, ...held: PurchasedPassAPIEntity[]) =>
    formatDateToYYYYMMDD(known(freeStartDays(product, held)[0]));
  // The held pass runs to 31 December, so 1 January is the first day whose month doesn't touch it.
  expect(firstFree(gold, passFrom('2026-12-01'))).toBe('2027-01-01');
  expect(firstFree(gold, passFrom('2026-12-01', '2027-01-01'))).toBe('2027-02-01');
  expect(firstFree(gold, passFrom('2026-12-26', '2027-01-26'))).toBe('2027-02-26');
  // Only passes with the same code block a day, so a gold pass leaves today free for a diamond
  // one.
  expect(firstFree(productOf('DIAMOND'), passFrom('2026-12-01'))).toBe('2026-12-26');
  // A pass that still waits for its photo is paid for, so its days are taken as well.
  expect(firstFree(gold, { ...passFrom('2026-12-01'), status: 'PhotoPending' })).toBe('2027-01-01');
  // A month from today would end on the first day of this pass, even if the server gives that day in UTC.
  const ahead = { ...passFrom('2027-01-25'), startDate: '2027-01-25T00:00:00Z' };
  // A gold pass bought today would run to 25 January, the first day of the held one. Each later
  // start up to 24 February overlaps too, which leaves the 25th.
  expect(firstFree(gold, ahead)).toBe('2027-02-25');
});

test('a pass whose trips are used up can be bought again for the same days', () => {
  // With no trips left, the present period no longer blocks its days, but the renewal from 1
  // February still does. A month from 26 December ends on 25 January, before it, so today is free.
  const usedUp = { ...passFrom('2026-12-01', '2027-02-01'), tripsLeft: 0 };
  expect(formatDateToYYYYMMDD(known(freeStartDays(gold, [usedUp])[0]))).toBe('2026-12-26');
});

test('on the next day, a pass no longer names the bus on which it was shown, until it is shown again', () => {
  const held = passFrom('2026-12-01');
  savePurchasedPassesToCache([held]);
  const busOn = (date: string) =>
    withBusOfDay(known(getCachedPurchasedPasses()?.data[0]), day(date)).lastVerifiedVehicleNumber;
  updatePassVerification(held.id, 'L1413');
  expect([busOn('2026-12-26'), busOn('2026-12-27')]).toEqual(['L1413', undefined]);
  // One second past midnight in India, when the showing of the 26th has become yesterday's.
  jest.setSystemTime(day('2026-12-27') + 1000);
  // The backend still tells the bus of the day before.
  savePurchasedPassesToCache([{ ...held, lastVerifiedVehicleNumber: 'L1413' }]);
  // The bus in the backend's answer doesn't count by itself: the last showing recorded on the
  // device was on the 26th.
  expect(busOn('2026-12-27')).toBeUndefined();
  updatePassVerification(held.id, 'L1413');
  expect(busOn('2026-12-27')).toBe('L1413');
});

// One millisecond before midnight the first period still has one day, as part of a day is rounded
// up. At midnight the renewal takes over with 31 days, its first and last included. On 1 February
// nothing is left.
test.each([
  [day('2027-01-01') - 1, 'Active', '2026-12-31', 1],
  [day('2027-01-01'), 'Active', '2027-01-31', 31],
  [day('2027-02-01'), 'Expired', '2027-01-31', 0],
])('a stored pass with a renewal is judged by the time (%#)', (now, status, lastDay, daysToExpire) => {
  const judged = passAsOf(passFrom('2026-12-01', '2027-01-01'), now);
  expect([judged.status, formatDateToYYYYMMDD(judged.expiryDate), judged.daysToExpire]).toEqual([
    status,
    lastDay,
    daysToExpire,
  ]);
});

test('a renewal begins at midnight in India, also where the backend gives its first day in UTC', () => {
  const { futureRenewals, ...pass } = passFrom('2026-12-01', '2027-01-01');
  // Midnight UTC is 05:30 in India, while the clock below stands at 00:01. Comparing the raw
  // instants would leave the renewal waiting for hours after its day began.
  const inUtc = futureRenewals.map(renewal => ({ ...renewal, startDate: '2027-01-01T00:00:00Z' }));
  expect(passAsOf({ ...pass, futureRenewals: inUtc }, day('2027-01-01') + 60_000).status).toBe('Active');
});

test('a bought pass is read leniently where the backend varies', () => {
  const { isAutoVerified: _, ...sent } = passFrom('2026-12-01', '2027-01-01');
  const read = (more: object) => decodePurchasedPassAPIEntity.read({ ...sent, ...more });
  // Without `isAutoVerified` the value of `isAutoActivated` is used, and false if both are
  // missing. An explicit false wins over it.
  expect(
    [read({}), read({ isAutoActivated: true }), read({ isAutoActivated: true, isAutoVerified: false })].map(
      pass => pass?.isAutoVerified,
    ),
  ).toEqual([false, true, false]);
  // The empty renewal can't be read and is dropped, while the good one beside it stays.
  expect(read({ futureRenewals: [{}, ...sent.futureRenewals] })?.futureRenewals).toHaveLength(1);
  // Called directly, the decoder rejects the whole list for one unknown status. The next test
  // reads through `readAnswer`, which accepts such a pass.
  expect(decodePurchasedPassAPIEntityArray([{ ...sent, status: 'Lost' }])).toEqual({
    ok: false,
    reason: 'error in parsing purchasedPassAPIEntity',
  });
});

test('a pass of whose documents or status only newer apps know is held, so its days aren’t sold again', () => {
  const sent = passFrom('2026-12-01', '2027-01-01');
  const passDetails = {
    ...sent.passEntity.passDetails,
    documentsRequired: ['StudentCard', 'ProfilePicture'],
  };
  // The unknown document is left out of the list, and the pass itself is kept.
  const held = readAnswer(decodePurchasedPassAPIEntityArray, [
    { ...sent, passEntity: { ...sent.passEntity, passDetails } },
  ]);
  expect(held).toHaveProperty('value.0.passEntity.passDetails.documentsRequired', ['ProfilePicture']);
  // An unknown status reads as 'Active', one of those that `freeStartDays` counts as paid, so the
  // days stay blocked.
  const list = readAnswer(decodePurchasedPassAPIEntityArray, [{ ...sent, status: 'Renewed' }, sent]);
  expect(list).toMatchObject({ ok: true, value: [{ status: 'Active' }, { status: sent.status }] });
  const [renewal] = sent.futureRenewals;
  const renewed = decodePurchasedPassAPIEntity.read({
    ...sent,
    futureRenewals: [{ ...renewal, status: 'Renewed' }],
  });
  expect(renewed?.futureRenewals).toEqual([{ ...renewal, status: 'PreBooked' }]);
});

test('a purchase is worded in India time, and spoken in rupees', () => {
  // Five minutes past midnight in India is still 4 January in UTC, so wording in the wrong zone
  // would show another day and time.
  const purchase = transactionOf('GOLD', {
    id: '',
    startsAt: day('2026-01-05'),
    boughtAt: day('2026-01-05') + 300_000,
    isPaid: true,
  });
  expect(toPassDisplayData(purchase)).toMatchObject({
    validityPeriod: "5' Jan - 4' Feb 26",
    purchaseDate: "5' Jan 2026",
    purchaseTime: '12:05am',
  });
  // One rupee is singular, the sign and doubled spaces disappear, and decimals stay as written.
  expect(toSpokenBodyText('Pay ₹ 1  or ₹20.50')).toBe('Pay 1 rupee or 20.50 rupees');
  expect(buildPassCardAccessibilityLabel(productOf('DIAMOND'))).toContain(
    'reduced from 2000 rupees to 1800 rupees',
  );
});

test.each([
  [
    'the device’s, when the date is unreadable',
    async () => new Response('', { headers: { date: 'soon' } }),
    undefined,
  ],
  ['the device’s after two seconds of silence', () => new Promise<Response>(() => {}), undefined],
  [
    'the server’s date',
    async () => new Response('', { headers: { date: 'Tue, 14 Nov 2023 22:13:20 GMT' } }),
    1_700_000_000_000,
  ],
])('trusted time is %s', async (_, respond, expected) => {
  jest.spyOn(globalThis, 'fetch').mockImplementationOnce(respond);
  const start = Date.now();
  const time = await settled(getTrustedTime());
  // Without a usable date from the server the device's clock counts. The two seconds of tolerance
  // cover the wait in the silent case.
  if (expected) expect(time).toBe(expected);
  else expect(Math.abs(time - start)).toBeLessThanOrEqual(2000);
});
