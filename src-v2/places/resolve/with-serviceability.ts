/*
 * Builds the final place record from a place that has been looked up and from what the caller
 * knows of it. The serviceability is fetched first, then a missing postal code is asked of the
 * phone, and only then is the address parsed, so that the parser sees the added code. A failed
 * serviceability call rejects the whole build.
 */
import type { AddressResp } from '@/api/entities/places/place-search';
import type { ServiceabilityRes } from '@/api/entities/places/serviceability';
import type { HotSpot, LatLong, LocationAddress, LocationObject } from '@/app/session/places';
import { APP_CONFIG } from '@/config/running-edition';
import { getAddressFromComponents, getAddressFromComponentsV1 } from '../addresses/parse-address';
import { getLocationHeadings, stripPlusCode } from '../addresses/plus-codes';
import type { ActiveInput } from './autocomplete-session';
import { enrichWithPincodeFromGeocoder } from './geocoder-components';
import { fetchServiceability, servedFields } from './serviceability';

/** What the caller knows of a place before it is looked up. */
export interface PlaceHints {
  heading?: string;
  subHeading?: string;
  locationType?: string[];
  /**
   * Only "source" has the point checked as an origin; a missing input is treated as a destination.
   */
  input?: ActiveInput;
  /** Called when only the backend's word on the point is still missing. */
  onPoint?(point: LatLong): void;
}

export interface LocationObjectAndServiceability
  extends Pick<ServiceabilityRes, 'isMetroServiceable' | 'isSubwayServiceable' | 'ptRestrictedHours'> {
  /** Missing when nobody knows a place there. */
  location?: LocationObject;
}

export interface ResolvedPlace {
  /**
   * Becomes the position of the record and is also the point whose serviceability is checked.
   */
  point: LatLong;
  placeId?: string;
  formattedAddress?: string;
  addressComponents?: AddressResp[];
  hotSpotInfo?: HotSpot[];
  placeResponse: NonNullable<LocationAddress['placeResponse']>;
}

function titlesOf(formatted: string | undefined, { heading, subHeading }: PlaceHints) {
  // One hint is enough to set aside the titles from the address: with only the heading "Home" the
  // subtitle stays undefined.
  if (heading || subHeading) return { title: heading, subtitle: subHeading };
  const headings = getLocationHeadings(formatted ?? '');
  return { title: headings.heading, subtitle: headings.subHeading };
}

function parseAddress(
  formatted: string | undefined,
  placeId: string | undefined,
  components: AddressResp[] | undefined,
  heading: string | undefined,
) {
  // Any setting other than "v1" selects the second parser, the only one that is also given the
  // title.
  return APP_CONFIG.value.flowConfig.addressParsingVersion === 'v1'
    ? getAddressFromComponentsV1(formatted ?? '', placeId, components)
    : getAddressFromComponents(formatted, placeId, components, heading);
}

/** The place record itself, once it is known whether the place is served. */
export async function buildLocationWithServiceability(
  place: ResolvedPlace,
  hints: PlaceHints,
): Promise<LocationObjectAndServiceability> {
  const { lat, lon } = place.point;
  const formattedAddress = place.formattedAddress && stripPlusCode(place.formattedAddress);
  // This runs before the first await, so the caller has the point without waiting for the network.
  hints.onPoint?.(place.point);
  const served = await fetchServiceability(lat, lon, hints.input === 'source' ? 'Origin' : 'Destination');
  const fields = servedFields(served);
  const titles = titlesOf(formattedAddress, hints);
  const components = await enrichWithPincodeFromGeocoder(place.addressComponents, lat, lon);
  const address = parseAddress(formattedAddress, place.placeId, components, titles.title);
  // The order of the keys matters: fields brings a hotSpotInfo too, and the last line replaces it
  // with the place's own list if there is one. An empty list counts as one.
  const location: LocationObject = {
    lat,
    lng: lon,
    placeId: place.placeId,
    ...titles,
    formattedAddress,
    tag: 'AUTOCOMPLETE',
    ...fields,
    addressComponents: { ...address, placeResponse: place.placeResponse },
    locationType: hints.locationType,
    hotSpotInfo: place.hotSpotInfo ?? fields.hotSpotInfo,
  };
  const { isMetroServiceable, isSubwayServiceable, ptRestrictedHours } = served;
  return { location, isMetroServiceable, isSubwayServiceable, ptRestrictedHours };
}
