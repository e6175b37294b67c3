import type { LocationObject } from '@/app/session/places';
import type { LineIconName } from '@/design/icons/line-icons';

/** The icon of a saved place by its tag. */
export function iconOfTag(tag: string): LineIconName {
  const icons: Record<string, LineIconName> = { home: 'home', work: 'briefcase' };
  return icons[tag.toLowerCase()] ?? 'star';
}

const iconsOfType: Record<string, LineIconName> = {
  airport: 'plane',
  subway_station: 'train',
  train_station: 'train',
  transit_station: 'train',
  bus_station: 'bus',
};

/** Says how a place came into the list, else what kind of place it is. */
export function placeIconFor({ tag, locationType }: LocationObject): LineIconName {
  if (typeof tag === 'object') return iconOfTag(tag.name);
  if (tag === 'RECENTS' || tag === 'PRIORITIZE_RECENT') return 'clock';
  if (tag === 'PRIORITIZE_FAVOURITE') return 'star';
  const type = locationType?.find(name => name in iconsOfType);
  return (type && iconsOfType[type]) || 'pin';
}
