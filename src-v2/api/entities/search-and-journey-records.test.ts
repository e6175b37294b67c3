/*
 * Checks how decoders treat damaged or unfamiliar answers, which is where a small change to a
 * field's wrapper shows. Each test takes a good sample, spoils one part of it and looks at what
 * `outcome` gives back: a value with that part missing, defaulted or kept as it came, or the text
 * of the failure. The failure texts are compared word for word, so rewording one in a decoder
 * breaks these tests.
 */
import type { Decoder } from '../codec/decoder';
import { metroJourney } from '../samples/journeys';
import { mgRoadToMajestic, searchBegun, searchResults, suggestedEstimates } from '../samples/ride-search';
import { routesPassingStop, transitNetwork } from '../samples/transit';
import { decodeCumulativeOfferResp } from './money/combined-offers';
import { decodeOfferRes } from './rides/quotes';
import { decodeGetQuotesRes, decodeRouteInfo, decodeSearchResp } from './rides/ride-search';
import { decodeJourneyInfoResp, decodeLegInfo } from './transit/journeys';
import { decodeBusStopETA } from './transit/passing-vehicles';
import { decodePublicTransportData } from './transit/public-transport-data';

/** What a decoder makes of an answer: its value, or its reason. */
function outcome<T>(decode: Decoder<T>, json: unknown): T | string {
  // Value and reason share one return, so a test can compare either with a single `expect`. A
  // decoder whose value is itself a text would be ambiguous here.
  const result = decode(json);
  return result.ok ? result.value : result.reason;
}

test('a search answer keeps what is good and leaves out what is not', () => {
  const [auto, sedan] = searchResults.estimates;
  const withSuggestions = (alternateSuggestions: unknown) =>
    outcome(decodeGetQuotesRes, { ...searchResults, alternateSuggestions });

  // None of these is a plain object, so the optional field disappears. Without the object check in
  // its decoder, they would be read as an object without fields and come out with an empty
  // `alternates`.
  for (const odd of [null, [], 'none', 3]) {
    expect(withSuggestions(odd)).not.toHaveProperty('alternateSuggestions');
  }
  // Here the outer value is an object, so it is kept, and the unreadable list falls back to its
  // default. In the next case the list is readable, so only its two bad entries go and one of
  // three remains.
  expect(withSuggestions({ alternates: 'none' })).toHaveProperty('alternateSuggestions', { alternates: [] });
  expect(withSuggestions({ alternates: [{}, suggestedEstimates, 7] })).toHaveProperty(
    'alternateSuggestions',
    {
      alternates: [suggestedEstimates],
    },
  );

  // An unknown speed costs the route just that one segment, since the segments are read with
  // `goodOnes`.
  const [first, ...others] = mgRoadToMajestic.trafficSegments;
  const trafficSegments = [{ ...first, speed: 'TrafficFlying' }, ...others];
  expect(outcome(decodeRouteInfo, { ...mgRoadToMajestic, trafficSegments })).toHaveProperty(
    'trafficSegments',
    others,
  );

  // Three fields hold values that the app can't read, yet the estimate must survive: both entries
  // are still counted below.
  const newWords = {
    ...auto,
    serviceTierType: 'HOVERCRAFT',
    tripCategory: { tag: 'Flight' },
    isInsured: 'yes',
  };
  expect(outcome(decodeGetQuotesRes, { ...searchResults, estimates: [newWords, sedan] })).toHaveProperty(
    'estimates.length',
    2,
  );

  // A missing id is different: estimates are read with `each`, so one bad entry fails the list,
  // and the reason names the list, not the id. A search that has begun holds its results as
  // optional, so it only loses them.
  const results = { ...searchResults, estimates: [{ ...auto, id: null }] };
  expect(outcome(decodeGetQuotesRes, results)).toBe('estimates is coming as undefined');
  expect(outcome(decodeSearchResp, { ...searchBegun, results })).not.toHaveProperty('results');
});

test('an offer is chosen by the key that it holds', () => {
  const [rental, metro] = searchResults.quotes;
  expect(outcome(decodeOfferRes, metro)).toEqual(metro);
  // Lacks the `contents` that ONE_WAY needs, so the failure starts two levels down, though the
  // reason names just the outer key.
  const quote = { ...rental?.onRentalCab, quoteDetails: { fareProductType: 'ONE_WAY' } };
  // `constructor` is a name that every plain object inherits, so this case makes sure that such a
  // name isn't taken for a known kind of offer.
  const reasons: [unknown, string][] = [
    [{}, 'Invalid value'],
    ['metro', 'Invalid value'],
    [{ constructor: {} }, 'Invalid value'],
    [{ publicTransport: null }, 'publicTransport is coming as undefined'],
    [{ onDemandCab: quote }, 'onDemandCab is coming as undefined'],
  ];
  for (const [offer, reason] of reasons) expect(outcome(decodeOfferRes, offer)).toBe(reason);
});

test('a leg without a readable booking status and a stop without a time have one text for every failure', () => {
  const [leg] = metroJourney.legs;
  const { eta } = routesPassingStop[0]?.liveVehicles[0] ?? {};
  // Has the shape of a tag with contents, but must be refused like the plainly malformed values
  // beside it.
  const unknown = { tag: 'Initial', contents: 'BOOKING_DONE' };
  for (const bookingStatus of [undefined, null, 'BOOKING_PENDING', { tag: 'Taxi' }, unknown]) {
    expect(outcome(decodeLegInfo, { ...leg, bookingStatus })).toBe('Panic! bookingStatus not found');
  }
  // The answer spells the field `arrival_time_unix`, while the failure text uses
  // `arrivalTimeUnix`.
  for (const arrival_time_unix of [undefined, null, 'soon']) {
    expect(outcome(decodeBusStopETA, { ...eta, arrival_time_unix })).toBe('Panic! arrivalTimeUnix not found');
  }
});

test('free-form data stays as it came, and one bad stop costs the transit network only that stop', () => {
  // Null and 0 are in the list because a check for truthiness or for null would drop them.
  for (const metadata of [null, 0, { source: ['v2'] }]) {
    expect(outcome(decodeCumulativeOfferResp, { ...metroJourney.offer, metadata })).toHaveProperty(
      'metadata',
      metadata,
    );
  }
  // An object sent as `unifiedQRV2` comes out as its JSON text, not as an object.
  expect(outcome(decodeJourneyInfoResp, { ...metroJourney, unifiedQRV2: { tickets: [1] } })).toHaveProperty(
    'unifiedQRV2',
    '{"tickets":[1]}',
  );
  const stations = [{ code: 'nowhere' }, ...transitNetwork.stations];
  expect(outcome(decodePublicTransportData, { ...transitNetwork, stations })).toEqual(transitNetwork);
});
