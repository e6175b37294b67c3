import type { LocationObject, PlaceTag } from '@/app/session/places';

export const favouriteTagOf = (tag?: PlaceTag) => (typeof tag === 'object' ? tag.name : undefined);

const nameOverAddress = ({ title, subtitle }: LocationObject) => ({ heading: title, subheading: subtitle });

/** A favourite shows the rider's name for it over its title, any other place its title over its address. */
export function placeRowLines(place: LocationObject) {
  const name = favouriteTagOf(place.tag);
  return name === undefined ? nameOverAddress(place) : { heading: name, subheading: place.title };
}
