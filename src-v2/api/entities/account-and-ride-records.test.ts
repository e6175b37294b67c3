/*
 * Pins down what the decoders make of backend answers: first of samples that must come through
 * unchanged, then of samples with parts removed, replaced or unknown to the app. The altered
 * inputs are spread copies, so the shared samples stay intact for the next test. `outcome` folds a
 * `Result` into its value or its reason, which lets one table hold both. The decoders are called
 * directly and not through `readAnswer`, so this is the strict first reading, without the rescue
 * that `isInNeed` turns on.
 */
import type { Decoder } from '../codec/decoder';
import { signedIn } from '../samples/account';
import { bookedTrip } from '../samples/bookings';
import { foundDestinations, servedPoint, stationPoint } from '../samples/places';
import { sampleAnswers } from '../samples/sample-answers';
import { decodePaymentInstrument } from './money/payments';
import { decodeGeoJsonOutline } from './places/geo-json';
import { decodeSearchDestinationsResp } from './places/place-search';
import { decodeServiceabilityRes } from './places/serviceability';
import { decodeAuthRes, decodeDisabilityArray } from './rider/account';
import { decodeProfileRes } from './rider/profile';
import { decodeBookingAPIDetails } from './rides/booking-details';
import { decodeBookingAPIEntity } from './rides/bookings';
import { decodeFeedbackFormItem } from './rides/feedback-form';
import { decodeGetPersonFlowStatusRes } from './rides/flow-status';
import { decodeTripCategory } from './rides/trip-category';
import { decodeFee } from './transit/ticket-places';

// A sample passes only if decoding changes nothing in it. One with a null that its decoder drops
// can't stand in `sampleAnswers`, because `toEqual` takes an undefined field for a missing one,
// but not a null.
test.each(sampleAnswers)('the sample of a %s decodes without losing a field', (_name, decode, answer) => {
  expect(decode(answer)).toEqual({ ok: true, value: answer });
});

/** What a decoder makes of an answer: its value, or its reason. */
function outcome<T>(decode: Decoder<T>, json: unknown): T | string {
  const result = decode(json);
  return result.ok ? result.value : result.reason;
}

test('the first bad field gives the reason, and a reason names the outermost field', () => {
  const [ride] = bookedTrip.rideList;
  const { fareBreakup: _, ...unpriced } = bookedTrip;
  const oneWay = bookedTrip.bookingDetails;
  // A field's reason is built from its own key, so the null `id` of a ride is reported as
  // `rideList`. The pairs show missing against bad: `contents: undefined` gives the "not found"
  // text, `contents: {}` the "coming as undefined" one. A null `currentStatus` counts as bad,
  // since a required record takes null as a given value.
  const cases: [Decoder<unknown>, unknown, string][] = [
    [decodeBookingAPIEntity, unpriced, 'Panic! fareBreakup is not of array'],
    [
      decodeBookingAPIEntity,
      { ...bookedTrip, rideList: [{ ...ride, id: null }] },
      'rideList is coming as undefined',
    ],
    [decodeBookingAPIDetails, { ...oneWay, contents: undefined }, 'Panic! contents is not found'],
    [decodeBookingAPIDetails, { ...oneWay, contents: {} }, 'contents is coming as undefined'],
    [
      decodeBookingAPIDetails,
      { ...oneWay, fareProductType: 'ONE_WAY_SPECIAL_ZONE' },
      'Invalid fareProductType value',
    ],
    [decodeTripCategory, { tag: 'OneWay', contents: 'RideOtp' }, 'contents is coming as undefined'],
    [decodeTripCategory, { tag: 'InterCity' }, 'contents is coming as undefined'],
    [decodePaymentInstrument, { instrumentType: 'cash' }, 'Invalid instrumentType value'],
    [decodePaymentInstrument, { instrumentType: 'Card' }, 'Panic! instrumentName is not found'],
    [decodeGetPersonFlowStatusRes, { status: 'IDLE' }, 'Panic! currentStatus is not found'],
    [decodeGetPersonFlowStatusRes, { currentStatus: null }, 'currentStatus is coming as undefined'],
    [decodeAuthRes, { ...signedIn, authType: 'Telepathy' }, 'authType is coming as undefined'],
    [decodeDisabilityArray, [{ tag: 'OTHER' }], 'error in parsing disability'],
    [decodeFee, { tag: 'flat', contents: 20 }, 'Invalid tag value'],
  ];
  // An input that decodes after all gives its value instead of a text, so `toBe` fails for it too.
  for (const [decode, json, reason] of cases) expect(outcome(decode, json)).toBe(reason);
});

test('words that the app does not know yet leave a running ride in sight', () => {
  const [ride] = bookedTrip.rideList;
  const newWords = {
    ...bookedTrip,
    status: 'TELEPORTED',
    sosStatus: 'Calm',
    tripCategory: { tag: 'Flight' },
    paymentInstrument: { instrumentType: 'Shells' },
    vehicleServiceTierType: 'HOVERCRAFT',
    rideList: [{ ...ride, status: 'HOVERING', driverArrivalStatus: 'DRIVER_ABOVE_YOU' }],
  };
  const booking = decodeBookingAPIEntity(newWords);
  expect(booking).toMatchObject({
    ok: true,
    value: {
      id: bookedTrip.id,
      vehicleServiceTierType: 'UNKNOWN_SERVICE_TYPE',
      // It mustn't pass for cash.
      paymentInstrument: { instrumentType: 'NotKnown' },
      rideList: [{ id: ride?.id }],
    },
  });
  // `toMatchObject` ignores keys that it isn't told of, so a `status` left in the booking would go
  // unnoticed above.
  expect(booking).not.toHaveProperty('value.status');
});

test('a profile says what every profile says, however little came', () => {
  // Covers an unknown text, a null and fields that never came. The wrong type of `firstName` must
  // not fail the profile either; what becomes of it isn't checked.
  expect(outcome(decodeProfileRes, { gender: 'ROBOT', isBlocked: null, firstName: 7 })).toMatchObject({
    gender: 'UNKNOWN',
    id: '',
    isBlocked: false,
    hasTakenRide: false,
  });
});

test('the outline of a zone comes from a text inside the answer, and none is no reason to refuse it', () => {
  const { specialLocation: station, geoJson: _, ...rest } = stationPoint;
  // The last point repeats the first: the ring comes closed, and the decoder must keep it so.
  const outline = {
    coordinates: [
      { lat: 12.9752, lon: 77.5695 },
      { lat: 12.9752, lon: 77.5735 },
      { lat: 12.9786, lon: 77.5735 },
      { lat: 12.9786, lon: 77.5695 },
      { lat: 12.9752, lon: 77.5695 },
    ],
  };
  expect(outcome(decodeServiceabilityRes, stationPoint)).toEqual({
    ...rest,
    specialLocation: { ...station, geoJson: outline },
  });
  // Fields that came as null are expected to be gone from the decoded answer, not kept as null.
  const known = Object.entries(servedPoint).filter(([, value]) => value !== null);
  expect(outcome(decodeServiceabilityRes, servedPoint)).toEqual(Object.fromEntries(known));

  const ring = [
    [1, 2],
    [3, 4],
  ];
  // The last two are JSON objects. One nests its points a level less deep than the other, whose
  // second ring has the text '5' in place of a number; the ring beside it doesn't save it.
  const unreadable = [
    7,
    '',
    'not JSON',
    '[]',
    JSON.stringify({ coordinates: [ring] }),
    JSON.stringify({ coordinates: [[ring, [['5', 6]]]] }),
  ];
  for (const text of unreadable) {
    expect(decodeGeoJsonOutline(text).ok).toBe(false);
    const specialLocation = { ...station, geoJson: text };
    // The same text that fails on its own becomes an outline without coordinates inside the
    // answer, which is still read.
    expect(outcome(decodeServiceabilityRes, { ...stationPoint, specialLocation })).toHaveProperty(
      'specialLocation.geoJson',
      { coordinates: [] },
    );
  }
});

test('destination search names the parts of an address as all others do, and passes on what it does not read', () => {
  const [found] = foundDestinations.destinations;
  const addressComponents = [{ longName: 'MG Road', shortName: 'MG Road', types: ['route'] }];
  expect(outcome(decodeSearchDestinationsResp, foundDestinations)).toEqual({
    destinations: [{ ...found, primary: { ...found?.primary, addressComponents } }],
  });
  // A 5 isn't an object, so it reads as a destination without fields instead of failing the list.
  expect(outcome(decodeSearchDestinationsResp, { destinations: [5] })).toEqual({ destinations: [{}] });
});

test('a question without answers is asked all the same, one with a bad answer fails the form', () => {
  const question = { question: 'Why?', questionId: 'why' };
  // In the first row one list is null and the other missing, and both come out empty. The other
  // two reasons name the item that failed, not the field as usual.
  const reasons: [unknown, unknown][] = [
    [{ badges: null }, { ...question, badges: [], questionTranslations: [] }],
    [{ badges: [{ key: 'so' }] }, 'badge item error'],
    [{ questionTranslations: [{ language: 'ELVISH', translation: 'Manen?' }] }, 'question translation error'],
  ];
  for (const [fields, expected] of reasons) {
    expect(outcome(decodeFeedbackFormItem, { ...question, ...(fields as object) })).toEqual(expected);
  }
});
