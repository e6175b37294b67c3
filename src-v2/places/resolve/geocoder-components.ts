/*
 * Converts the address that the phone's geocoder gives into typed components, and fills in a
 * missing postal code from the same geocoder. The conversion works only on the address passed in;
 * areas without a field of their own are read out of its formatted line. The postal code step is
 * separate and asynchronous, because it asks the geocoder itself.
 */
import type { AddressResp } from '@/api/entities/places/place-search';
import { type GeocoderAddress, reverseGeocode } from '@/platform/location/native-geocoder';
import { componentName } from '../addresses/address-components';
import { partsOf, stripPlusCode } from '../addresses/plus-codes';

const isKnown = (text?: string): text is string => !!text?.trim();
const HIGHEST_SUBLOCALITY_LEVEL = 5;

/** Parts of the address that stand before the named area and repeat nothing that is known already. */
function partsBeforeArea({ formattedAddress = '', subLocality, ...address }: GeocoderAddress): string[] {
  // The sublocality marks where the search in the line ends, so without it no part can be placed.
  if (!isKnown(subLocality)) return [];
  const names = [address.premises, address.thoroughfare, address.subThoroughfare, address.featureName].filter(
    isKnown,
  );
  const parts = partsOf(formattedAddress);
  const repeats = (part: string) => names.some(name => part.startsWith(name) || name.startsWith(part));
  // When the sublocality is not a part of its own, indexOf gives -1; raising that to 0 yields an
  // empty list, where slice(0, -1) would take nearly the whole line.
  return parts
    .slice(0, Math.max(0, parts.indexOf(subLocality.trim())))
    .filter(part => !repeats(part) && !/^\d+$/.test(part));
}

/** The phone's own address in the form in which maps answer. Nothing when it holds no part. */
export function synthesizeComponentsFromGeocoder(address: GeocoderAddress): AddressResp[] | undefined {
  const landmark = stripPlusCode(address.featureName ?? '');
  const extra = partsBeforeArea(address);
  const wanted: [name: string | undefined, types: string[], shortName?: string][] = [
    [address.subThoroughfare, ['street_number']],
    [address.thoroughfare, ['route']],
    [address.premises, ['premise']],
    [landmark, ['landmark']],
    ...extra.map((part, i): [string, string[]] => {
      // Levels fall towards the sublocality, which has level 1 itself: two extra parts get 3 and
      // 2. Parts that would go beyond 5 share level 5.
      const level = Math.min(extra.length - i + 1, HIGHEST_SUBLOCALITY_LEVEL);
      return [part, ['political', 'sublocality', `sublocality_level_${level}`]];
    }),
    [address.subLocality, ['political', 'sublocality', 'sublocality_level_1']],
    [address.locality, ['locality', 'political']],
    [address.subAdminArea, ['administrative_area_level_3', 'political']],
    [address.adminArea, ['administrative_area_level_1', 'political']],
    [address.countryName, ['country', 'political'], address.countryCode],
    [address.postalCode, ['postal_code']],
  ];
  // Blank names drop out here. The short name equals the long one unless a known one is given, as
  // the country code is for the country.
  const components = wanted.flatMap(([name, types, shortName]) =>
    isKnown(name) ? [{ longName: name, shortName: isKnown(shortName) ? shortName : name, types }] : [],
  );
  return components.length > 0 ? components : undefined;
}

/** Asks the phone for the postal code that the components lack. */
export async function enrichWithPincodeFromGeocoder(
  components: AddressResp[] | undefined,
  lat: number,
  lon: number,
): Promise<AddressResp[] | undefined> {
  if (componentName(components, 'postal_code')) return components;
  const code = (await reverseGeocode(lat, lon))?.postalCode;
  if (!isKnown(code)) return components;
  // A new list is built, so the caller's components stay unchanged.
  return [...(components ?? []), { longName: code, shortName: code, types: ['postal_code'] }];
}
