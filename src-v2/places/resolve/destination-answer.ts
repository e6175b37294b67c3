/*
 * Turns one destination of a search answer into the shapes that a place record holds: navigation
 * points become pickup points with a geohash, and a postal address becomes typed components. Both
 * conversions depend only on their argument and leave out what is missing instead of filling it
 * in.
 */
import type { AddressResp, SearchDestinationsResp } from '@/api/entities/places/place-search';
import type { HotSpot } from '@/app/session/places';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';

const HOT_SPOT_PRECISION = 9;

type Destination = NonNullable<SearchDestinationsResp['destinations']>[number];

/** Where one can drive up to a destination, as suggested pickup points. */
export const hotSpotsOf = ({ navigationPoints }: Destination): HotSpot[] | undefined =>
  navigationPoints?.flatMap(({ location }) =>
    location
      ? [
          {
            centroidLatLong: fromLatLng(location),
            geoHash: encodeGeoHash(location.latitude, location.longitude, HOT_SPOT_PRECISION),
          },
        ]
      : [],
  );

/** A postal address as components, for answers that bring none. */
export function componentsOf({
  postalAddress,
  displayName,
}: NonNullable<Destination['primary']>): AddressResp[] {
  // The list runs from the building outwards. Of the address lines only the first is read, and it
  // counts as the route.
  const parts: [string | undefined, string[]][] = [
    [displayName?.text, ['premise']],
    [postalAddress?.addressLines?.[0], ['route']],
    [postalAddress?.sublocality, ['sublocality', 'sublocality_level_1', 'political']],
    [postalAddress?.locality, ['locality', 'political']],
    [postalAddress?.administrativeArea, ['administrative_area_level_1', 'political']],
    [postalAddress?.postalCode, ['postal_code']],
  ];
  // A missing or empty name yields no component, so an address with nothing but the locality
  // "Bengaluru" gives a single entry.
  return parts.flatMap(([name, types]) => (name ? [{ longName: name, shortName: name, types }] : []));
}
