import { cities } from '@/api/enums/cities';

/** A city as the public-transport calls name it, from its name in any letter case. */
export function mapCityToFrfsCityType(name: string | undefined) {
  const wanted = name?.toLowerCase().replace('bhubaneswar', 'bhubaneshwar');
  return cities.PublicTransportDataCity.find(city => city.toLowerCase() === wanted) ?? 'AnyCity';
}
