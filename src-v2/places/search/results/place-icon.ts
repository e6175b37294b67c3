import type { LocationObject } from '@/app/session/places';
import type { LineIconName } from '@/design/icons/line-icons';
import { favouriteTagOf } from './place-row-lines';

/** A line icon, the sign of a stop, or the icon of the favourite with that tag. */
export type PlaceIconChoice = LineIconName | 'transit-stop' | { favourite: string };

const rule = (icon: LineIconName, types: string, keywords: string) => ({
  icon,
  types: types.split(' '),
  keywords: new RegExp(`\\b(${keywords})\\b`, 'i'),
});

/** The first rule that fits counts: a "bus station" is no railway station. */
const iconRules = [
  rule('plane', 'airport', 'airport|aerodrome|luchthaven'),
  rule('bus', 'bus_station bus_stop', 'bus|depot'),
  rule('train', 'subway_station train_station light_rail_station transit_station', 'metro|railway|station'),
  rule('hospital', 'hospital doctor pharmacy health', 'hospital|clinic|ziekenhuis'),
  rule('school', 'school university library', 'school|college|university|institute'),
  rule('bag', 'shopping_mall supermarket store', 'mall|market|bazaar'),
  rule('cup', 'restaurant cafe bar food', 'restaurant|cafe|bakery'),
  rule('tree', 'park zoo', 'park|garden|lake'),
];
/** A road or an office park is only named after what its title holds. */
const excludedWords = ['road', 'rd', 'street', 'layout', 'tech', 'police'];
const ignoredTypes = ['establishment', 'point_of_interest', 'geocode', 'political'];
const MOST_TELLING_TYPES = 3;
const TRANSIT_STOP = 'VR_TRANSIT_STOP';

const iconOfType = (type = '') => iconRules.find(({ types }) => types.includes(type))?.icon ?? 'pin';

/** The icon that a keyword of the title earns, else that of the type. */
function getPinRegex(title: string, type?: string) {
  const isExcluded = title.split(' ').some(word => excludedWords.includes(word));
  const byKeyword = isExcluded ? undefined : iconRules.find(({ keywords }) => keywords.test(title));
  return byKeyword?.icon ?? iconOfType(type);
}

/** A place with a few types is what the first says. With none or many, its title tells more. */
function getSearchListIcon(allTypes: readonly string[], title: string): LineIconName {
  const types = allTypes.filter(type => !ignoredTypes.includes(type));
  const areTypesTelling = types.length > 0 && types.length <= MOST_TELLING_TYPES;
  return areTypesTelling ? iconOfType(types[0]) : getPinRegex(title.toLowerCase(), types[0]);
}

/** For search lists: says how a place came into the list, else what kind of place it is. */
export function getRecentSearchIcon({ tag, locationType = [], title = '' }: LocationObject): PlaceIconChoice {
  if (favouriteTagOf(tag) !== undefined || tag === 'PRIORITIZE_FAVOURITE') return 'heart';
  if (tag === 'RECENTS' || tag === 'PRIORITIZE_RECENT') return 'clock';
  return locationType.includes(TRANSIT_STOP) ? 'transit-stop' : getSearchListIcon(locationType, title);
}

/** For suggestions: the same, but home and work have their own icons. */
export function placeIconFor(place: LocationObject): PlaceIconChoice {
  const name = favouriteTagOf(place.tag);
  return name === undefined ? getRecentSearchIcon(place) : { favourite: name };
}
