import type { LocationObject, PlaceTag } from '@/app/session/places';

export const favouriteTagOf = (tag?: PlaceTag) => (typeof tag === 'object' ? tag.name : undefined);

/** A favourite shows the rider's name for it over its title, any other place its title over its address. */
export function placeRowLines({ tag, title, subtitle }: LocationObject) {
  const name = favouriteTagOf(tag);
  return name === undefined ? { heading: title, subheading: subtitle } : { heading: name, subheading: title };
}
