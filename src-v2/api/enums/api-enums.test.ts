/*
 * Checks the decoders and encoders that `apiEnums` builds against the lists they are built from.
 * The first two tests run over all the declared enumerations, so a new entry in an imported family
 * is covered without a new test. The last two pin special cases by name: fallbacks, aliases, error
 * messages, and what is written for an unlisted text.
 */
import { account } from './account';
import { apiEnums } from './api-enums';
import { cities } from './cities';
import { payments } from './payments';
import { places } from './places';
import { rides } from './rides';
import { safety } from './safety';
import { support } from './support';
import { tickets } from './tickets';
import { transit } from './transit';
import { vehicles } from './vehicles';

type Declared = readonly string[] | { readonly of: readonly string[]; readonly other?: string };
type Codec = Record<string, (given: unknown) => { ok: boolean; value?: string; reason?: string }>;

const families = [account, cities, payments, places, rides, safety, support, tickets, transit, vehicles];
/**
 * Keeps the entries of each family apart, so a name declared twice appears twice here. In
 * `apiEnums` the spread lets the later one win, so the two lengths in the first test would differ.
 */
const declared = families.flatMap(family => Object.entries<Declared>(family));
const codecOf = (name: string) => (apiEnums as unknown as Record<string, Codec>)[name] as Codec;
/**
 * Encoder names have just their first letter lowered: `City` gives `cityToString`, and
 * `FRFSServiceTierType` gives `fRFSServiceTierTypeToString`.
 */
const encoderOf = (name: string) => codecOf(name)[`${name.charAt(0).toLowerCase()}${name.slice(1)}ToString`];

test('no two families declare the same enumeration', () => {
  expect(Object.keys(apiEnums)).toHaveLength(declared.length);
});

test('every text decodes to itself and is written back as it came; other texts match nothing', () => {
  for (const [name, enumeration] of declared) {
    // Tells the two forms of declaration apart. A plain array has no `of` property, since
    // `Array.of` belongs to the constructor.
    const { of: texts, other } = 'of' in enumeration ? enumeration : { of: enumeration, other: undefined };
    const decode = codecOf(name)[`decode${name}`];
    // A set drops duplicates, so a text listed twice makes it smaller than the list.
    expect(new Set(texts).size).toBe(texts.length);
    for (const text of texts) {
      expect([name, decode?.(text)]).toEqual([name, { ok: true, value: text }]);
      expect(encoderOf(name)?.(text)).toBe(text);
    }
    const refusal = other
      ? { ok: true, value: other }
      : { ok: false, reason: `failed to decode enum ${name}` };
    // The space shows that texts aren't trimmed. The last three names exist on ordinary objects,
    // so a plain property lookup would wrongly find them.
    for (const odd of ['', ` ${texts[0]}`, 'constructor', '__proto__', 'toString']) {
      expect(decode?.(odd)).toEqual(refusal);
    }
  }
});

// The columns are the enumeration, the raw input, the value or error it gives, and the text
// written back. Reading and writing needn't mirror each other: `HOVERCRAFT` becomes
// `UNKNOWN_SERVICE_TYPE`, which is written as `AUTO_RICKSHAW`.
test.each([
  ['ServiceTierType', 'HOVERCRAFT', 'UNKNOWN_SERVICE_TYPE', 'AUTO_RICKSHAW'],
  ['VehicleVariant', 'COMFY', 'UNKNOWN_VEHICLE_VARIANT', 'AUTO_RICKSHAW'],
  ['FRFSServiceTierType', 'ac', 'UNKNOWN', 'UNKNOWN'],
  ['RideStatus', 'R_COMPLETED', 'COMPLETED', 'COMPLETED'],
  ['BookingStatus', 'R_NEW', 'failed to decode enum BookingStatus', undefined],
  ['PolicyType', 7, 'failed to decode to PolicyType', undefined],
  ['PaymentFulfillmentStatus', null, 'failed to decode to pa type', undefined],
  ['SeatType', null, 'failed to decode to SeatType type', undefined],
])('%s reads %p as %p', (name, given, read, written) => {
  const result = codecOf(name)[`decode${name}`]?.(given);
  expect(result?.value ?? result?.reason).toBe(read);
  if (result?.ok) expect(encoderOf(name)?.(read)).toBe(written);
});

test('a text that no decoder gave is written as the last of one or two values, and not at all among more', () => {
  const written = (name: string) => encoderOf(name)?.('HOVERCRAFT');
  // With one or two values the last one serves as the default, so their order in the declaration
  // matters.
  expect([written('APISuccessResult'), written('OfferType')]).toEqual(['Success', 'CASHBACK']);
  expect([written('SeatType'), written('VehicleVariant')]).toEqual([undefined, undefined]);
});
