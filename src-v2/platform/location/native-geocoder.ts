import * as Location from 'expo-location';

/** What the phone itself knows of the address at a point. */
export interface GeocoderAddress {
  formattedAddress?: string;
  featureName?: string;
  premises?: string;
  thoroughfare?: string;
  subThoroughfare?: string;
  subLocality?: string;
  locality?: string;
  subAdminArea?: string;
  adminArea?: string;
  countryName?: string;
  countryCode?: string;
  postalCode?: string;
}

const known = (text: string | null) => text ?? undefined;

/** Nothing where the host has no geocoder, as in browsers, or where it knows no address. */
export async function reverseGeocode(
  latitude: number,
  longitude: number,
): Promise<GeocoderAddress | undefined> {
  try {
    const [found] = await Location.reverseGeocodeAsync({ latitude, longitude });
    if (!found) return undefined;
    return {
      formattedAddress: known(found.formattedAddress),
      featureName: known(found.name),
      thoroughfare: known(found.street),
      subThoroughfare: known(found.streetNumber),
      subLocality: known(found.district),
      locality: known(found.city),
      subAdminArea: known(found.subregion),
      adminArea: known(found.region),
      countryName: known(found.country),
      countryCode: known(found.isoCountryCode),
      postalCode: known(found.postalCode),
    };
  } catch {
    return undefined;
  }
}
