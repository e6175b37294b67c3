import type { LocationAddress, LocationObject, PlaceTag } from '@/app/session/places';
import { encodeGeoHash } from '@/maps/geometry/geohash';

/** Characters of the map cells that tell places and starting points apart: some 38 by 19 metres. */
export const PLACE_GEOHASH_PRECISION = 8;

type PlaceDetails = Pick<
  LocationObject,
  'formattedAddress' | 'hotSpotInfo' | 'serviceabilityCity' | 'specialLocation' | 'locationType'
>;

/** A place as whoever records it knows it. */
export interface PlaceInput {
  lat: number;
  lng: number;
  placeId?: string;
  title: string;
  subtitle?: string;
  addressComponents?: LocationAddress;
  details?: PlaceDetails;
}

export interface FavouriteFacet {
  /** "home", "work" or the name that the rider chose. */
  tag: string;
  locationName?: string;
}

/** What the memory keeps of a place. */
export interface PlaceRecord extends PlaceInput {
  key: string;
  favourite?: FavouriteFacet;
  /** ISO time. */
  updatedAt: string;
}

export const normaliseTitle = (title = '') =>
  title
    .toLowerCase()
    .replace(/[.,;:'"`]/g, '')
    .replace(/\s+/g, ' ')
    .trim();

/** The name under which a place is remembered; empty for one that can't be told from others. */
export function placeKey({ placeId, lat, lng, title }: LocationObject): string {
  if (placeId) return `pid:${placeId}`;
  if (lat === undefined || lng === undefined) return '';
  const name = normaliseTitle(title);
  return name
    ? `gh:${encodeGeoHash(lat, lng, PLACE_GEOHASH_PRECISION)}:${name}`
    : `ll:${lat.toFixed(5)},${lng.toFixed(5)}`;
}

/** Nothing for a place without a point: it could not be gone to again. */
export function locationToPlaceInput(place: LocationObject | null | undefined): PlaceInput | undefined {
  if (place?.lat === undefined || place.lng === undefined) return undefined;
  const { lat, lng, placeId, title = '', subtitle, addressComponents } = place;
  const { formattedAddress, hotSpotInfo, serviceabilityCity, specialLocation, locationType } = place;
  const { placeResponse: _, ...address } = addressComponents ?? {};
  return {
    lat,
    lng,
    placeId,
    title,
    subtitle,
    addressComponents: address,
    details: { formattedAddress, hotSpotInfo, serviceabilityCity, specialLocation, locationType },
  };
}

/** The record after the place was used again. What makes it a favourite stays. */
export const upsertPlace = (known: PlaceRecord | undefined, place: PlaceInput, now: string): PlaceRecord => ({
  ...place,
  key: placeKey(place),
  favourite: known?.favourite,
  updatedAt: now,
});

export const placeRecordToLocation = (record: PlaceRecord, tag: PlaceTag): LocationObject => ({
  lat: record.lat,
  lng: record.lng,
  placeId: record.placeId,
  title: record.title,
  subtitle: record.subtitle,
  addressComponents: record.addressComponents,
  ...record.details,
  tag,
  serviceable: true,
});
