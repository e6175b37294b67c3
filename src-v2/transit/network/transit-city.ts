import { cities } from '@/api/enums/cities';

/**
 * Whose stops and routes are wanted: also a city that the calls don't list has its
 * own. Empty while it isn't known.
 */
export function networkCityOf(name: string | undefined) {
  const listed = mapCityToFrfsCityType(name);
  if (listed !== 'AnyCity') return listed;
  return !name || name === 'default' ? '' : name.toLowerCase();
}

/** A city as the public-transport calls name it, from its name in any letter case. */
export function mapCityToFrfsCityType(name: string | undefined) {
  const wanted = name?.toLowerCase().replace('bhubaneswar', 'bhubaneshwar');
  return cities.PublicTransportDataCity.find(city => city.toLowerCase() === wanted) ?? 'AnyCity';
}
