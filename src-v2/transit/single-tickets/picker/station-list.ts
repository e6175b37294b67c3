import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { DESTINATION_METRO_STATION_TOTAL_ITEM_HEIGHT } from '@/config/shared-constants';
import type { StationSection } from '../../bus-boarding/station-sections';
import { createStationWithSectionFuse, searchStationsWithSection } from '../../network/search/station-search';

const HEIGHTS = {
  title: 32,
  direction: 54,
  gap: 16,
  station: DESTINATION_METRO_STATION_TOTAL_ITEM_HEIGHT,
};

/** Tells apart the sections that list the same station. */
export const sectionKey = ({ type, routeCode = '', title }: StationSection) =>
  `${type}::${routeCode}::${title}`;

export const indexSections = (sections: readonly StationSection[]) =>
  createStationWithSectionFuse<TransportStation>(
    sections.flatMap(section =>
      section.stations.map(station => ({ ...station, sectionKey: sectionKey(section) })),
    ),
  );

/** The sections with what matches the query in them, the one with the best match first. */
export function filterSections(
  sections: readonly StationSection[],
  query: string,
  index: ReturnType<typeof indexSections>,
  sourceStation?: Pick<TransportStation, 'code'>,
): StationSection[] {
  const offered = (stations: readonly TransportStation[]) =>
    stations.filter(({ code }) => code !== sourceStation?.code);
  if (!query.trim()) return sections.map(section => ({ ...section, stations: offered(section.stations) }));
  const found = searchStationsWithSection(index, query);
  return sections
    .flatMap(section => {
      const key = sectionKey(section);
      const matches = found.filter(match => match.sectionKey === key && match.code !== sourceStation?.code);
      const bestScore = Math.min(...matches.map(match => match.searchScore));
      return matches.length > 0 ? { bestScore, section: { ...section, stations: matches } } : [];
    })
    .sort((a, b) => a.bestScore - b.bestScore)
    .map(({ section }) => section);
}

interface Ends {
  start: string;
  end: string;
}

/** A line of the list. Their heights are fixed, so that the list can open at any of them. */
export type ListItem = { key: string; height: number } & (
  | { kind: 'direction'; index: number; ends: Ends }
  | { kind: 'title'; title: string }
  | { kind: 'station'; station: TransportStation; section: StationSection; index: number; listKey: string }
  | { kind: 'gap' }
);

function itemsOfSection(section: StationSection, listKey: string): ListItem[] {
  const { title, stations } = section;
  const gap: ListItem = { kind: 'gap', key: `${listKey}-gap`, height: HEIGHTS.gap };
  if (stations.length === 0) return [gap];
  return [
    ...(title ? [{ kind: 'title' as const, key: `${listKey}-title`, height: HEIGHTS.title, title }] : []),
    ...stations.map((station, index) => ({
      kind: 'station' as const,
      key: `${listKey}-${index}`,
      height: HEIGHTS.station,
      station,
      section,
      index,
      listKey,
    })),
    gap,
  ];
}

interface DirectionRows {
  isShown: boolean;
  /** Where the route begins, for a direction without its opposite. */
  routeStartStation?: string;
}

/**
 * The lines to show: where the rider often goes, then the others in pairs, as
 * the two directions of a line are.
 */
export function listItems(
  sections: readonly StationSection[],
  { isShown, routeStartStation }: DirectionRows,
): ListItem[] {
  const isFrequent = ({ type }: StationSection) => type === 'FrequentlyVisitedDestinations';
  const frequent = sections.find(isFrequent);
  const others = sections.filter(section => !isFrequent(section));
  const items = frequent ? itemsOfSection(frequent, 'frequentVisitDestinations') : [];
  for (let i = 0; i < others.length; i += 2) {
    const [there, back] = [others[i], others[i + 1]];
    const start = back ? back.stations.at(-1)?.name : routeStartStation;
    const end = there?.stations.at(-1)?.name;
    if (isShown && start && end)
      items.push({
        kind: 'direction',
        key: `direction-${i}`,
        height: HEIGHTS.direction,
        index: i,
        ends: { start, end },
      });
    if (there) items.push(...itemsOfSection(there, `${i}-0`));
    if (back) items.push(...itemsOfSection(back, `${i}-1`));
  }
  return items;
}

interface Selected {
  station?: Pick<TransportStation, 'code'>;
  sectionKey?: string;
}

/**
 * The line of the selected station: in the section in which it was chosen, else in the first that lists it.
 */
export function selectedIndex(items: readonly ListItem[], { station, sectionKey: wanted }: Selected) {
  const lists = (inSection?: string) =>
    items.findIndex(
      item =>
        item.kind === 'station' &&
        item.station.code === station?.code &&
        (!inSection || sectionKey(item.section) === inSection),
    );
  const chosen = wanted ? lists(wanted) : -1;
  return chosen >= 0 ? chosen : lists();
}

export const offsetOf = (items: readonly ListItem[], index: number) =>
  items.slice(0, index).reduce((sum, item) => sum + item.height, 0);
