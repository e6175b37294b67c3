/*
 * Tests how the picker's lists are searched, laid out and opened, and how frequent destinations
 * are ranked. Two sections share a title and the stop Domlur but differ in route code, so a lookup
 * that went by title or stop alone would mix them up. Small builders make the stations, and the
 * searches build a new index for each call.
 */
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { StationSection } from '../../bus-boarding/station-sections';
import { frequentDestinations } from './frequent-destinations';
import {
  filterSections,
  indexSections,
  listItems,
  offsetOf,
  sectionKey,
  selectedIndex,
} from './station-list';

const station = (code: string, name = code): TransportStation => ({
  code,
  name,
  lat: 12,
  lon: 77,
  vehicleType: 'BUS',
});
/**
 * The code is the first three letters in capitals: Domlur gets DOM. Names used here must differ in
 * those letters, because stations are told apart by code.
 */
const named = (...names: string[]) => names.map(name => station(name.slice(0, 3).toUpperCase(), name));

// Two routes of one number have the same title, but not the same stops.
const up: StationSection = {
  title: '335E towards Majestic',
  stations: named('Domlur', 'Trinity', 'Majestic'),
  routeCode: 'up',
  type: 'Towards',
};
const down: StationSection = { ...up, stations: named('Domlur', 'Whitefield'), routeCode: 'down' };
const sections = [up, down];
const found = (query: string, source?: TransportStation) =>
  filterSections(sections, query, indexSections(sections), source).map(({ routeCode, stations }) => [
    routeCode,
    stations.map(({ name }) => name),
  ]);

// The first query is misspelt on purpose, so the search has to tolerate swapped letters. In the
// third case the source has Domlur's code, which removes the one match and with it both sections.
test.each([
  ['a stop only under the route that serves it', 'whitefeild', undefined, [['down', ['Whitefield']]]],
  [
    'a stop of both routes under both',
    'domlur',
    undefined,
    [
      ['up', ['Domlur']],
      ['down', ['Domlur']],
    ],
  ],
  ['never the stop where the rider boards', 'domlur', station('DOM'), []],
  ['the better match first', 'whi', undefined, [['down', ['Whitefield']]]],
])('a search offers %s', (_, query, source, expected) => expect(found(query, source)).toEqual(expected));

test('without a search every section stays, without the boarding stop', () => {
  expect(found('  ', station('DOM'))).toEqual([
    ['up', ['Trinity', 'Majestic']],
    ['down', ['Whitefield']],
  ]);
});

test('the list opens at the station where it was chosen', () => {
  const items = listItems(sections, { isShown: true });
  const at = (key?: string) => selectedIndex(items, { station: station('DOM'), sectionKey: key });
  // The two sections form one pair, hence a single direction line at index 0, then the first
  // title, then Domlur at index 2.
  expect(items.map(({ key }) => key).slice(0, 3)).toEqual(['direction-0', '0-0-title', '0-0-0']);
  expect([items[at()]?.key, items[at(sectionKey(down))]?.key]).toEqual(['0-0-0', '0-1-0']);
  // A section key that fits no line falls back to the first line with that station.
  expect(at('gone')).toBe(at());
  // The direction, the title, three stations and the gap, and the title of the second section.
  expect(offsetOf(items, at(sectionKey(down)))).toBe(54 + 32 + 3 * 56 + 16 + 32);
});

test('the rider’s usual destinations are those ahead, the most frequent first', () => {
  const booking = (toStopCode: string, frequency: number, day = 1, fromStopCode = 'DOM') => ({
    fromStopCode,
    toStopCode,
    frequency,
    updatedAt: `2026-01-0${day}T00:00:00Z`,
  });
  // From DOM, MAJ and TRI both have frequency 2, and TRI's booking is the later one. BEHIND is not
  // among the stops passed in, and the second MAJ must not list that stop twice.
  const recents = [
    ...[booking('MAJ', 2), booking('TRI', 2, 3), booking('BEHIND', 9), booking('MAJ', 1)],
    booking('TRI', 9, 1, 'ELSEWHERE'),
  ];
  const codes = (limit?: number) =>
    frequentDestinations(recents, station('DOM'), up.stations, limit).map(({ code }) => code);
  // A limit of 0 has to give an empty list rather than count as no limit.
  expect([codes(), codes(1), codes(0)]).toEqual([['TRI', 'MAJ'], ['TRI'], []]);
});
