/*
 * Derives the kind, texts and warning of a row from a search result, so that separate lists
 * describe it in the same words.
 */
import { getTranslationString } from '@/i18n/translate';
import type { SearchResultItem } from '../../network/search/result-items';
import { kindOfVehicle, withArrows } from '../search-results';
import { searchTexts } from '../search-texts';
import { stopLabelOf } from '../stop-locations';
import type { RowKind } from './ResultRow';

/** How a result reads in either list. */
export function rowFactsOf(item: SearchResultItem) {
  const { searchType, title, subtitle, vehicleType, hasActiveSchedule } = item;
  const kinds: Record<typeof searchType, RowKind> = {
    open: 'place',
    route: 'bus',
    station: kindOfVehicle(vehicleType),
  };
  // Only an explicit `false` brings the warning; an unknown schedule stays silent. A station
  // without a subtitle falls back to its stop label.
  return {
    kind: kinds[searchType],
    title,
    subtitle: withArrows(subtitle) || (searchType === 'station' ? stopLabelOf(vehicleType) : ''),
    isRoute: searchType === 'route',
    note: hasActiveSchedule === false ? getTranslationString(searchTexts.NoMoreBusesToday) : undefined,
  };
}
