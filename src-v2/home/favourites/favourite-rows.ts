import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import { capitalized } from '@/i18n/formats/capitalized';
import { MOST_PLACES_IN_ROW } from '@/places/saved/use-saved-locations';

/**
 * What a pill of the favourites row stands for; the last three invite to save a place that is still missing.
 */
export type SavedLocType = 'HOME' | 'WORK' | 'FAV' | 'ADD_HOME' | 'ADD_WORK' | 'ADD_FAV';

export interface FavouriteRow {
  savedLocType: SavedLocType;
  /** The rider's name for the place; empty for a place to add. */
  name: string;
  place?: SavedReqLocationAPIEntity;
}

function assignTag(place: SavedReqLocationAPIEntity): FavouriteRow {
  const tag = place.tag.toLowerCase();
  const savedLocType = tag === 'home' ? 'HOME' : tag === 'work' ? 'WORK' : 'FAV';
  return { savedLocType, name: capitalized(place.locationName || place.tag), place };
}

/**
 * Home and work, the other favourites, then what is still to be saved. Home counts as saved if exactly one
 * place has that tag, and so does work.
 */
export function transformSavedList(saved: readonly SavedReqLocationAPIEntity[]): FavouriteRow[] {
  const rows = saved.map(assignTag);
  const isPriority = ({ savedLocType }: FavouriteRow) => savedLocType !== 'FAV';
  const priority = rows.filter(isPriority);
  const isOnlyOne = (type: SavedLocType) =>
    priority.filter(({ savedLocType }) => savedLocType === type).length === 1;
  const [hasHome, hasWork] = [isOnlyOne('HOME'), isOnlyOne('WORK')];
  const missing: SavedLocType[] = [
    ...(hasHome ? [] : (['ADD_HOME'] as const)),
    ...(hasWork ? [] : (['ADD_WORK'] as const)),
    ...(hasHome || hasWork || priority.length === 0 ? (['ADD_FAV'] as const) : []),
  ];
  return [
    ...priority,
    ...rows.filter(row => !isPriority(row)).slice(0, MOST_PLACES_IN_ROW),
    ...missing.map(savedLocType => ({ savedLocType, name: '' })),
  ];
}
