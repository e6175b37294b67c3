/*
 * Checks the search from the ranking of single queries up to misspelt names in whole networks. A
 * small invented city supplies most cases, and its index is built once and shared, so tests must
 * not change it. The tests that go through `searchTransitWithTrieIndex` also share the one index
 * that module keeps, which is replaced whenever another snapshot or another dedupe setting is
 * asked for.
 */
import type { PublicTransportData, TransportStation } from '@/api/entities/transit/public-transport-data';
import { markFirstContentFrame } from '@/app/launch/first-frame';
import { snapshotOf } from '@/devtools/mock-backend/transit/answers/snapshot';
import { loadNetwork } from '@/devtools/mock-backend/transit/world';
import { misspeller } from '@/testing/misspelling';
import { fuzzySearchTransport } from './fuzzy-search';
import { searchDocumentsOf } from './search-documents';
import type { SearchFilter } from './search-filters';
import { buildTransitSearchIndex, buildTransitSearchIndexChunked } from './search-index';
import { searchTransitIndex } from './search-transit-index';
import { calculateSimilarityRatio, scoreTextMatch } from './text-match';
import { prewarmTransitSearchIndex, searchTransitWithTrieIndex } from './transit-search';

const stop = (code: string, name: string, more?: Partial<TransportStation>) => ({
  code,
  name,
  lat: 12.9,
  lon: 77.6,
  vehicleType: 'BUS',
  ...more,
});
/**
 * The routes share one long name, so a search for a word in it can match them all alike.
 */
const route = (shortName: string, vehicleType = 'BUS') => ({
  code: `r-${shortName}`,
  shortName,
  longName: 'Majestic To Kadugodi',
  vehicleType,
});

/**
 * The entries are chosen as rivals: two stops named Thippasandra of which just t2 has a route, a
 * metro station with its platform, and two names in "Mar" at different latitudes.
 */
const city: PublicTransportData = {
  publicTransportConfigVersion: '1',
  stations: [
    stop('IDN', 'Indiranagar', { vehicleType: 'METRO', locationType: '1' }),
    stop('IDN-1', 'Indiranagar', { vehicleType: 'METRO', parentStopCode: 'IDN' }),
    stop('t1', 'Thippasandra'),
    stop('t2', 'Thippasandra'),
    stop('k', 'Kempegowda Bus Station', { address: 'Gandhinagar' }),
    stop('m', 'M.G. Road'),
    stop('h', 'ಹೆಬ್ಬಾಳ'),
    stop('far', 'Market', { lat: 13.2 }),
    stop('near', 'Marina'),
    stop('27', '27th Main Road'),
  ],
  routes: [route('210'), route('21G'), route('21'), route('500-C'), route('500CH'), route('Purple', 'METRO')],
  routeStopMappings: [{ routeCode: 'r-21', stopCode: 't2', sequenceNum: 1 }],
};
const { docs } = searchDocumentsOf(city, true);
const index = buildTransitSearchIndex(docs);

// Each row gives the typed text, the best document and its tier. "ow" is shorter than a gram and
// must still be found inside a word. Swapped letters in "27th mian road" are forgiven, but "17th
// main road" finds nothing, although it is one character away from a listed name. "purple" finds
// nothing because metro lines don't become documents.
test.each([
  ['tipasandra', 'station:t2', 'exact'],
  ['mg rd', 'station:m', 'exact'],
  ['500 c', 'route:r-500-C', 'exact'],
  ['500ch', 'route:r-500CH', 'exact'],
  ['idn', 'station:IDN', 'codeExact'],
  ['KBS', 'station:k', 'acronym'],
  ['ಹೆಬ್', 'station:h', 'prefix'],
  ['id', 'station:IDN', 'codePrefix'],
  ['stat', 'station:k', 'tokenPrefix'],
  ['bus kempe', 'station:k', 'allTokens'],
  ['sandra', 'station:t2', 'infix'],
  ['ow', 'station:k', 'infix'],
  ['gandhi', 'station:k', 'subtitle'],
  ['indranagar', 'station:IDN', 'typo'],
  ['indira nagar', 'station:IDN', 'typo'],
  ['statiom kempegouda', 'station:k', 'typo'],
  ['27th mian road', 'station:27', 'typo'],
  ['17th main road', undefined, undefined],
  ['purple', undefined, undefined],
  [' -. ', undefined, undefined],
])('"%s" finds %s as %s', (text, id, tier) => {
  // Without a hit both values are undefined, which is what the last rows expect.
  const [best] = searchTransitIndex(index, text);
  expect([best?.doc.id, best?.tier]).toEqual([id, tier]);
});

/**
 * Stops are shown by their code and routes, which have no stop code, by their title.
 */
const codesFor = (searchText: string, filters: SearchFilter[] = [], more = {}) =>
  searchTransitWithTrieIndex({ data: city, searchText, filters: new Set(filters), ...more }).map(
    item => item.stopCode ?? item.title,
  );

test('numbers, nearness and filters decide what is listed, and in which order', () => {
  // The exact number leads. By title alone 210 would come before 21G, so this order shows that a
  // letter after the number is preferred to a further digit.
  expect(codesFor('21')).toEqual(['21', '21G', '210']);
  // This search and the next differ in the origin alone, so nearness must be what turns the order
  // round.
  expect(codesFor('mar', [], { origin: { lat: 12.9, lon: 77.6 } })).toEqual(['near', 'far']);
  expect(codesFor('mar', [], { origin: { lat: 13.2, lon: 77.6 } })).toEqual(['far', 'near']);
  expect(codesFor('nagar', ['Metro Stations'])).toEqual(['IDN']);
  // A filter that fits no stop or route must give an empty list, not an unfiltered one.
  expect(codesFor('nagar', ['Destination'])).toEqual([]);
  // Without deduping, the platform is listed beside its station.
  expect(codesFor('indira', [], { dedupeStations: false })).toEqual(['IDN', 'IDN-1']);
});

// The city fills more than one chunk of three. This matters for the aborted build, because
// `shouldAbort` is first asked after a chunk is done.
test('building in chunks gives the same index, unless it is aborted', async () => {
  const chunking = { chunkSize: 3, yieldControl: async () => {}, shouldAbort: () => false };
  expect(await buildTransitSearchIndexChunked(docs, chunking)).toEqual(index);
  expect(
    await buildTransitSearchIndexChunked(docs, { ...chunking, shouldAbort: () => true }),
  ).toBeUndefined();
});

test('only the newest snapshot is indexed in the background, and a search then finds it ready', async () => {
  jest.useFakeTimers();
  const reads: string[] = [];
  // The key of a snapshot doesn't read the mappings, but making its documents does, so each
  // recorded read stands for one build.
  const watched = (version: string) =>
    Object.defineProperty({ ...city, publicTransportConfigVersion: version }, 'routeStopMappings', {
      get() {
        reads.push(version);
        return [];
      },
    });
  const newer = watched('newer');
  // The second call supersedes the first while that is still waiting, and the third returns at
  // once because its key is already being prewarmed.
  for (const data of [watched('older'), newer, newer]) void prewarmTransitSearchIndex(data);
  markFirstContentFrame();
  // The async variant also lets promises run between the timers, which the chain of waits needs.
  await jest.advanceTimersByTimeAsync(5000);
  expect(reads).toEqual(['newer']);
  expect(codesFor('market', [], { data: newer })).toEqual(['far']);
  // No second read means that the search used the index built in the background.
  expect(reads).toEqual(['newer']);
  jest.useRealTimers();
});

test.each([
  ['the city', false],
  ['a network of 10,000 stops', true],
])('in %s, 190 of 200 misspelt names find their stop among the first five', async (version, isLarge) => {
  const data = snapshotOf(await loadNetwork(isLarge), version);
  const { misspell, sample } = misspeller(1);
  // Names are made unique before sampling, so one shared by many stops isn't drawn more often.
  const missed = sample([...new Set(data.stations.map(({ name }) => name))], 200)
    .map(name => ({ name, typed: misspell(name) }))
    .filter(({ name, typed }) => {
      const hits = searchTransitWithTrieIndex({ data, searchText: typed, filters: new Set() });
      // Hits are compared by name, since of several stops with one name another may be the one
      // listed.
      return !hits.slice(0, 5).some(({ title }) => title === name);
    });
  // Up to ten misses are allowed. From the eleventh on, the failure shows the name and what was
  // typed.
  expect(missed.slice(10)).toEqual([]);
});

test('suggestions from plain lists put the exact number first and fill up with what is alike', () => {
  const titles = (text: string, kind?: 'routes' | 'stops') =>
    fuzzySearchTransport(text, undefined, kind, city.routes, city.stations).map(({ title }) => title);
  expect(titles('21')).toEqual(['21', '21G', '210']);
  expect(titles('2')).toEqual([]);
  // Two stops have this name, but it is suggested once.
  expect(titles('thipasandra', 'stops')).toEqual(['Thippasandra']);
  expect(titles('kadugodi', 'routes')).toHaveLength(5);
});

test('texts score by how they hold the query', () => {
  const scores = ['cubbon park', 'cubbon', 'park', 'ubbon', 'xyz'].map(query =>
    scoreTextMatch('Cubbon Park', query),
  );
  // In turn: the whole text, its beginning, the beginning of a later word, a part inside a word,
  // and nothing alike.
  expect(scores).toEqual([1, 0.9, 0.85, 0.8, 0]);
  // Three edits over the longer length of 7 leave 1 - 3/7.
  expect(calculateSimilarityRatio('kitten', 'sitting')).toBeCloseTo(4 / 7);
  // Eight edits exceed the bound of 6, so just the bonus of 0.3 for the shared beginning remains.
  expect(calculateSimilarityRatio('ab', 'abcdefghij')).toBe(0.3);
});
