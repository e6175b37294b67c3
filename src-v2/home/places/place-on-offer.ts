import type { LocationObject } from '@/app/session/places';
import { getAddressFromComponents } from '@/places/addresses/parse-address';

interface PlaceOnOffer {
  name: string;
  address?: string;
  lat?: number;
  lon?: number;
}

/** A place that the home screen advertises, as a destination; nothing for one without coordinates. */
export function placeOnOffer({ name, address, lat, lon }: PlaceOnOffer): LocationObject | undefined {
  if (!lat || !lon) return undefined;
  return {
    title: name,
    subtitle: address || undefined,
    lat,
    lng: lon,
    tag: 'AUTOCOMPLETE',
    addressComponents: getAddressFromComponents(address),
    serviceable: true,
  };
}
