import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import { hourInCity } from '@/app/time/city-clock';
import { priorityTags } from '../saved/favourite-tag-rules';
import { favouriteOf, type PlaceRecord } from './place-record';
import { dayTypeOf } from './trip-routes';

type Group = 'home' | 'work' | 'other';

function groupOf(record: PlaceRecord): Group {
  const tag = favouriteOf(record)?.tag.toLowerCase();
  return priorityTags.find(priority => priority === tag) ?? 'other';
}

const inOrder = (records: readonly PlaceRecord[], groups: readonly Group[]) =>
  [...records].sort((a, b) => groups.indexOf(groupOf(a)) - groups.indexOf(groupOf(b)));

/** The rider's favourites: home first, then work, then the rest. */
export const buildFavourites = (records: readonly PlaceRecord[]) =>
  inOrder(records.filter(favouriteOf), [...priorityTags, 'other']);

const WORK_FIRST_FROM_HOUR = 5;
const WORK_FIRST_UNTIL_HOUR = 14;

function groupsAt(time: Date): Group[] {
  if (dayTypeOf(time.getTime()) === 1) return ['home', 'other', 'work'];
  const hour = hourInCity(time.getTime());
  const isWorkFirst = hour >= WORK_FIRST_FROM_HOUR && hour < WORK_FIRST_UNTIL_HOUR;
  return isWorkFirst ? ['work', 'home', 'other'] : ['home', 'work', 'other'];
}

/**
 * The favourites with the one in front that is likely to be gone to at this time.
 * @public No screen orders them so.
 */
export const buildSavedPlacesForTimeOfDay = (records: readonly PlaceRecord[], time: Date) =>
  inOrder(buildFavourites(records), groupsAt(time));

/** A favourite as the backend lists saved places; nothing for other places. */
function placeRecordToSavedLocation(record: PlaceRecord): SavedReqLocationAPIEntity | undefined {
  const favourite = favouriteOf(record);
  if (!favourite) return undefined;
  const { lat, lng, placeId, addressComponents = {} } = record;
  const { area, areaCode, building, city, country, door, state, street, ward } = addressComponents;
  const address = { area, areaCode, building, city, country, door, state, street, ward };
  return { tag: favourite.tag, locationName: favourite.locationName, lat, lon: lng, placeId, ...address };
}

export const toSavedLocations = (records: readonly PlaceRecord[]): SavedReqLocationAPIEntity[] =>
  records.flatMap(record => placeRecordToSavedLocation(record) ?? []);
