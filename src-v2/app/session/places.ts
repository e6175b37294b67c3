/** One point as maps and the backend name it; `LatLngV2` is the same for place search and map views. */
export interface LatLong {
  lat: number;
  lon: number;
}
export interface LatLngV2 {
  latitude: number;
  longitude: number;
}

/** A suggested pickup point near a place. */
export interface HotSpot {
  centroidLatLong?: LatLong;
  geoHash: string;
  address?: LocationAddress;
}

/** An address in parts, each of which may be missing. */
export interface LocationAddress {
  door?: string;
  building?: string;
  street?: string;
  area?: string;
  areaCode?: string;
  ward?: string;
  city?: string;
  state?: string;
  country?: string;
  title?: string;
  placeId?: string;
  extras?: string;
  instructions?: string;
  /**
   * Which source resolved the address, with its whole answer. It travels to the
   * backend with each ride search.
   */
  placeResponse?: { source: string; payload: unknown };
}

/** How a place came into a list. */
export type PlaceTag =
  | 'AUTOCOMPLETE'
  | 'RECENTS'
  | 'PRIORITIZE_RECENT'
  | 'PRIORITIZE_FAVOURITE'
  | { tag: 'FAVOURITES'; name: string };

/** A place that the rider typed, pinned or picked. */
export interface LocationObject {
  lat?: number;
  lng?: number;
  placeId?: string;
  title?: string;
  subtitle?: string;
  formattedAddress?: string;
  tag?: PlaceTag;
  addressComponents?: LocationAddress;
  serviceable?: boolean;
  serviceabilityCity?: string;
  specialLocation?: SpecialLocation;
  locationType?: string[];
  distanceFromCurrentLocation?: string;
  nearest?: boolean;
  gateInfo?: PickupGate;
  hotSpotInfo?: HotSpot[];
}

interface ZonePolygon {
  coordinates: LatLong[];
}

export interface PickupGate {
  id: string;
  name: string;
  point: LatLong;
  address?: string;
  canQueueUpOnGate: boolean;
  defaultDriverExtra?: number;
  gateType?: string;
  gateTags?: string[];
  geoJson?: ZonePolygon;
}

/** An airport, a station, a mall: riders are picked up at one of its gates. */
export interface SpecialLocation {
  id: string;
  category: string;
  locationName: string;
  locationType: string;
  render?: string;
  fetchAllGateFareProduct?: boolean;
  geoJson?: ZonePolygon;
  gatesInfo: PickupGate[];
}

/** Where a place lies; nothing while it has yet to be looked up. */
export const latLongOf = (place: LocationObject | null | undefined): LatLong | undefined =>
  place?.lat && place.lng ? { lat: place.lat, lon: place.lng } : undefined;

const SAME_PLACE_DEGREES = 0.0001;

/** Whether two places are one: by their map ids, or by lying a few metres apart. */
export function isSamePlace(
  a: LocationObject | null | undefined,
  b: LocationObject | null | undefined,
): boolean {
  if (!a || !b) return false;
  if (a.placeId && a.placeId === b.placeId) return true;
  if (!a.lat || !a.lng || !b.lat || !b.lng) return false;
  return Math.abs(a.lat - b.lat) < SAME_PLACE_DEGREES && Math.abs(a.lng - b.lng) < SAME_PLACE_DEGREES;
}
