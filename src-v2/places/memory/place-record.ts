import type { LocationAddress, LocationObject, PlaceTag } from '@/app/session/places';
import { encodeGeoHash } from '@/maps/geometry/geohash';

/** Characters of the map cells that tell places and starting points apart: some 38 by 19 metres. */
export const PLACE_GEOHASH_PRECISION = 8;

type PlaceDetails = Pick<
  LocationObject,
  'formattedAddress' | 'hotSpotInfo' | 'serviceabilityCity' | 'specialLocation' | 'locationType'
>;

/** A place as it is handed to the memory. */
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

/** What the rider has saved a place as. Empty for a place that was only used. */
interface PlaceFacets {
  favourite?: FavouriteFacet;
}
const NO_FACETS: PlaceFacets = {};

/** What the memory keeps of a place. */
export interface PlaceRecord extends PlaceInput {
  key: string;
  facets: PlaceFacets;
  /** Why the record is kept. */
  ownedBy?: 'favourite' | 'trip' | 'search';
  /** ISO time. */
  updatedAt: string;
}

const normaliseTitle = (title = '') =>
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
  if (typeof place?.lat !== 'number' || typeof place.lng !== 'number') return undefined;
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

/** Nothing also for records that were saved before there were facets. */
export const favouriteOf = ({ facets }: PlaceRecord): FavouriteFacet | undefined => facets?.favourite;

/**
 * The record after the place was used again. A ride's address says less than the search that
 * led there, and the address of a favourite is the one that the rider saved: favourites are
 * listed, and saved again, from here.
 */
export function upsertPlace(
  known: PlaceRecord | undefined,
  place: PlaceInput,
  now: string,
  origin: 'search' | 'trip',
): PlaceRecord {
  if (known && origin === 'trip') return { ...known, updatedAt: now };
  if (known && favouriteOf(known)) return { ...known, details: place.details, updatedAt: now };
  const { facets = NO_FACETS, ownedBy = origin } = known ?? {};
  return { ...place, key: placeKey(place), facets, ownedBy, updatedAt: now };
}

export const mergeFavourite = (
  known: PlaceRecord | undefined,
  place: PlaceInput,
  favourite: FavouriteFacet,
  now: string,
): PlaceRecord => ({
  ...place,
  details: known?.details,
  key: placeKey(place),
  facets: { ...known?.facets, favourite },
  ownedBy: 'favourite',
  updatedAt: now,
});

export const dropFavourite = (record: PlaceRecord, now: string): PlaceRecord => ({
  ...record,
  facets: NO_FACETS,
  updatedAt: now,
});

export const placeRecordToLocation = (place: PlaceInput, tag: PlaceTag): LocationObject => ({
  lat: place.lat,
  lng: place.lng,
  placeId: place.placeId,
  title: place.title,
  subtitle: place.subtitle,
  addressComponents: place.addressComponents,
  ...place.details,
  tag,
  serviceable: true,
});
