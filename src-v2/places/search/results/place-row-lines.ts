import type { LocationObject, PlaceTag } from '@/app/session/places';
import { getTranslationString } from '@/i18n/translate';
import { kindOfTag } from '../../saved/favourite-tag-rules';

export const favouriteTagOf = (tag?: PlaceTag) => (typeof tag === 'object' ? tag.name : undefined);

const nameOverAddress = ({ title, subtitle }: LocationObject) => ({ heading: title, subheading: subtitle });

/** A favourite shows the rider's name for it over its title, any other place its title over its address. */
export function placeRowLines(place: LocationObject) {
  const name = favouriteTagOf(place.tag);
  if (name === undefined) return nameOverAddress(place);
  const kind = kindOfTag(name);
  return { heading: kind === 'Favourite' ? name : getTranslationString(kind), subheading: place.title };
}
