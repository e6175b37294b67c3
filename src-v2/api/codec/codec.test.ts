/*
 * Pins down how the decoders turn JSON into typed values. A decoder gives `ok` with a value, or a
 * reason why it failed, and the reasons are compared word for word, so rewording one breaks a
 * test. The tests share the small enumerations and records declared first, and combine them into
 * larger records, lists and unions. Field readers are mostly tried inside a record, because the
 * record puts the field's name into the reason.
 */
import { enumerations } from './enumeration';
import { answerList, goodOnes, list } from './lists';
import { optional, record, reworded, withDefault } from './record';
import { alias, boolean, int, number, rawObject, text, texts } from './scalars';
import { inline, union, unionByKey } from './union';

/**
 * Each key names the functions made for it, as `RideStatus` gives `decodeRideStatus` and
 * `rideStatusToString`. `alias` maps further texts to a value. `other` is what unknown texts are
 * read as, and `otherAs` is what that is written as.
 */
const { Currency, RideStatus, Tier } = enumerations({
  Currency: ['INR', 'EUR'],
  RideStatus: { of: ['NEW', 'CANCELLED'], alias: { R_NEW: 'NEW' } },
  Tier: { of: ['AUTO_RICKSHAW', 'SUV'], other: 'UNKNOWN', otherAs: 'AUTO_RICKSHAW' },
});
/**
 * `price` needs both of its fields and `gate` needs none, so an empty object fails as the one and
 * passes as the other.
 */
const price = record({ amount: number, currency: Currency.decodeCurrency });
const gate = record({ name: optional(text), address: optional(text) });

const reasonOf = (result: { ok: boolean; reason?: string }) => (result.ok ? 'ok' : result.reason);

describe('a required field', () => {
  // Each row: the field, a good value, then the reasons for a missing, a null and a bad value.
  test.each([
    ['text', text, 'a', 'Panic! it not found', 'Panic! it not found', 7],
    ['number', number, 1.5, 'Panic! it not found', 'Panic! it not found', '1.5'],
    ['whole number', int, 3, 'Panic! it not found', 'Panic! it not found', 'three'],
    ['boolean', boolean, false, 'Panic! it not found', 'Panic! it not found', 'false'],
    ['texts', texts, ['a'], 'Panic! it not found', 'Panic! it not found', 'a'],
    ['raw object', rawObject, { a: 1 }, 'Panic! it not found', 'Panic! it not found', []],
    [
      'enumeration',
      Currency.decodeCurrency,
      'EUR',
      'it is coming as undefined',
      'it is coming as undefined',
      'eur',
    ],
    [
      'record',
      price,
      { amount: 1, currency: 'INR' },
      'Panic! it is not found',
      'it is coming as undefined',
      [],
    ],
    ['records', list(price), [], 'Panic! it is not of array', 'it is coming as undefined', [{}]],
    [
      'enumerations',
      list(Currency.decodeCurrency),
      ['INR'],
      'Panic! it not found',
      'it is coming as undefined',
      ['x'],
    ],
  ])('%s', (_, field, good, missing, bad, badValue) => {
    // The field is always called `it`, which is the name in the expected reasons. The cast only
    // quiets the types, as the rows hold decoders of different kinds.
    const decode = record({ it: field as typeof text });
    expect(decode({ it: good })).toEqual({ ok: true, value: { it: good } });
    // The fourth column is the reason when the key is left out, and the fifth the one for the bad
    // value in the last column.
    expect(reasonOf(decode({}))).toBe(missing);
    expect(reasonOf(decode({ it: badValue }))).toBe(bad);
  });

  test('null is missing for a plain value and a list, and an object without fields for a record', () => {
    expect(reasonOf(record({ it: text })({ it: null }))).toBe('Panic! it not found');
    expect(reasonOf(record({ it: list(price) })({ it: null }))).toBe('Panic! it is not of array');
    // The inner record fails for want of `amount`, but the outer one gives its own general reason
    // and not the inner text.
    expect(reasonOf(record({ it: price })({ it: null }))).toBe('it is coming as undefined');
    expect(record({ it: gate })({ it: null })).toEqual({ ok: true, value: { it: {} } });
  });
});

test('an optional field is absent when it is missing, null or bad; only a bad element of a list fails', () => {
  const decode = record({
    id: text,
    fare: optional(price),
    tier: optional(Currency.decodeCurrency),
    stops: optional(list(price)),
    seats: withDefault(int, 4),
  });
  // `fare` lacks its currency, `tier` is no known text and `stops` is no list, so all three are
  // left out. `seats` is missing and takes its default of 4, and the undeclared `other` is
  // dropped.
  expect(decode({ id: 'a', fare: { amount: 1 }, tier: 'x', stops: 'none', other: 1 })).toEqual({
    ok: true,
    value: { id: 'a', seats: 4 },
  });
  // The text '2' is read as the number 2, so the default isn't used.
  expect(decode({ id: 'a', fare: null, tier: null, stops: null, seats: '2' })).toEqual({
    ok: true,
    value: { id: 'a', seats: 2 },
  });
  // Here `stops` is a list, so `optional` doesn't hide the bad element, and the whole record
  // fails.
  expect(reasonOf(decode({ id: 'a', stops: [{}] }))).toBe('stops is coming as undefined');
});

test('the first field that fails gives the reason, and a value that is no object has no fields', () => {
  const decode = record({ a: text, b: number, c: boolean });
  // Fields are read in the order of their declaration: `b` is bad too, but the missing `a` comes
  // first.
  expect(reasonOf(decode({ b: 'x' }))).toBe('Panic! a not found');
  expect(reasonOf(decode({ a: 'x', b: 'x' }))).toBe('Panic! b not found');
  // Lists, texts and numbers are treated like an empty object, so they fail only where a field is
  // required.
  for (const odd of [null, undefined, [], 'text', 3]) {
    expect(reasonOf(price(odd))).toBe('Panic! amount not found');
    expect(gate(odd)).toEqual({ ok: true, value: {} });
  }
});

test('what came is left as it is, and unread fields are dropped at every depth', () => {
  const trip = record({ id: text, price, stops: list(gate) });
  const json = { id: '1', price: { amount: 1, currency: 'INR', extra: 1 }, stops: [{ name: 'a', extra: 1 }] };
  // Taken before decoding, to show afterwards that the input wasn't changed.
  const before = JSON.stringify(json);
  expect(trip(json)).toEqual({
    ok: true,
    value: { id: '1', price: { amount: 1, currency: 'INR' }, stops: [{ name: 'a' }] },
  });
  expect(JSON.stringify(json)).toBe(before);
});

test('whole numbers are cut toward zero and wrap at 32 bits', () => {
  // 2147483648 is one more than the largest signed 32-bit number and wraps to the smallest, and 2
  // ** 32 + 1 goes once around to 1. Texts count only when they hold a whole number, so '42' is
  // read and '4.2' is not.
  const cases: [unknown, number | undefined][] = [
    [12.9, 12],
    [-12.9, -12],
    [2147483648, -2147483648],
    [2 ** 32 + 1, 1],
    ['42', 42],
    ['4.2', undefined],
    [true, undefined],
  ];
  // `read` gives the bare value, or undefined where it can't, without a result around it.
  for (const [given, read] of cases) expect(int.read(given)).toBe(read);
});

test('enumerations: exact texts, aliases, catch-alls and texts that name object members', () => {
  const { decodeRideStatus, decodeRideStatusResult, rideStatusToString } = RideStatus;
  expect(decodeRideStatus('R_NEW')).toEqual({ ok: true, value: 'NEW' });
  expect(rideStatusToString('NEW')).toBe('NEW');
  // Case and spaces matter. The last two are names that every plain object inherits, so a simple
  // lookup in an object would take them for known values.
  for (const text of ['new', '', ' NEW', 'constructor', '__proto__']) {
    expect(reasonOf(decodeRideStatus(text))).toBe('failed to decode enum RideStatus');
  }
  // What isn't a text at all gets another reason than an unknown text.
  for (const odd of [null, undefined, 1, {}]) {
    expect(reasonOf(decodeRideStatus(odd))).toBe('failed to decode to RideStatus type');
  }
  // This form takes the object and the key, and a missing key fails like a value that is no text.
  expect(reasonOf(decodeRideStatusResult({}, 'status'))).toBe('failed to decode to RideStatus type');

  // The catch-all takes any unknown text, but not the number 4 below. Writing it back gives a
  // known tier, so the text that came is lost.
  expect(Tier.decodeTier('HOVERCRAFT')).toEqual({ ok: true, value: 'UNKNOWN' });
  expect(Tier.tierToString('UNKNOWN')).toBe('AUTO_RICKSHAW');
  expect(Tier.decodeTier(4).ok).toBe(false);
});

test('unions keep the form in which they came', () => {
  // The three forms of a variant: `null` has nothing but the tag, a plain decoder reads what lies
  // under `contents`, and `inline` reads fields that lie beside the tag.
  const trip = union('tag', 'contents', { OneWay: null, Rental: text, InterCity: inline(gate) });
  const same = [{ tag: 'OneWay' }, { tag: 'Rental', contents: 'x' }, { tag: 'InterCity', name: 'y' }];
  for (const json of same) expect(trip(json)).toEqual({ ok: true, value: json });

  // An unknown tag fails like a missing one, also in the wrong case or when it names an object
  // member such as 'toString'. Missing contents and bad contents have different reasons.
  const reasons: [unknown, string][] = [
    [{}, 'Invalid tag value'],
    [{ tag: 3 }, 'Invalid tag value'],
    [{ tag: 'rental' }, 'Invalid tag value'],
    [{ tag: 'toString' }, 'Invalid tag value'],
    [{ tag: 'Rental' }, 'Panic! contents is not found'],
    [{ tag: 'Rental', contents: 1 }, 'contents is coming as undefined'],
  ];
  for (const [json, reason] of reasons) expect(reasonOf(trip(json))).toBe(reason);

  // There is no tag here: the key that is present chooses the decoder. An empty `metro` passes
  // because a gate needs no field, and an empty `onDemandCab` fails because a price does.
  const offer = unionByKey({ onDemandCab: price, metro: gate });
  expect(offer({ metro: {} })).toEqual({ ok: true, value: { metro: {} } });
  expect(reasonOf(offer({}))).toBe('Invalid value');
  expect(reasonOf(offer({ onDemandCab: {} }))).toBe('onDemandCab is coming as undefined');
});

test('bare arrays, lists that keep their good elements, aliases and reworded fields', () => {
  // For answers that are a bare list. One bad element fails the whole answer, and the given name
  // appears in the reason.
  const prices = answerList('price', price);
  expect(prices([])).toEqual({ ok: true, value: [] });
  expect(reasonOf(prices({}))).toBe('response type is not array');
  expect(reasonOf(prices([{}]))).toBe('error in parsing price');
  // Unlike `answerList`, this drops the bad element and keeps the rest.
  expect(goodOnes(price)([{}, { amount: 2, currency: 'EUR' }])).toEqual({
    ok: true,
    value: [{ amount: 2, currency: 'EUR' }],
  });
  // The text '1' is no number, and the alias puts its own reason in place of the usual one.
  expect(reasonOf(alias(number, 'failed to decode highPrecMoney float')('1'))).toBe(
    'failed to decode highPrecMoney float',
  );
  // Only the reason for a bad value is replaced. Missing rows keep the usual one, as the last line
  // shows.
  const rows = record({ rows: reworded(list(texts), { bad: 'Panic! inner array decode failed' }) });
  expect(reasonOf(rows({ rows: ['x'] }))).toBe('Panic! inner array decode failed');
  expect(reasonOf(rows({}))).toBe('Panic! rows not found');
});
