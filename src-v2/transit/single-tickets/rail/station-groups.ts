/*
 * Splits a city's stations into titled sections for the destination list, following the
 * suggestions stored on the source station.
 */
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { getTranslationString } from '@/i18n/translate';
import type { StationSection } from '../../bus-boarding/station-sections';
import { railTexts as texts } from './rail-texts';

/** The stations that can be reached from `source`: a group for each direction, then all other stations. */
export function stationGroups(
  stations: readonly TransportStation[],
  source: TransportStation | undefined,
  isTurned: boolean,
): StationSection[] {
  const place = isTurned ? 'toggableIndex' : 'index';
  const byCode = new Map(stations.map(station => [station.code, station]));
  // The copy keeps sort from reordering the station's own data. Without a source there are no
  // groups, and the last section holds all stations.
  const groups = [...(source?.suggestedDestination ?? [])].sort((a, b) => a[place] - b[place]);
  const named = new Set(groups.flatMap(group => group.stationsList));
  // A listed code without a station is skipped, while a direction whose station is unknown shows
  // its code in the title. The last section leaves out what a group has named.
  return [
    ...groups.map(({ towardsStation, stationsList }) => ({
      title: `Stations towards ${byCode.get(towardsStation)?.name || towardsStation}`,
      stations: stationsList.flatMap(code => byCode.get(code) ?? []),
      type: 'Towards' as const,
    })),
    {
      title: getTranslationString(groups.length > 0 ? texts.OtherStations : texts.AllStations),
      stations: stations.filter(({ code }) => !named.has(code)),
      type: 'Other',
    },
  ];
}
