import type { GetQuotesRes } from '@/api/entities/rides/ride-search';
import { transformLocationApiEntityToLocation } from '@/places/addresses/location-transforms';
import { isAmbulance } from '../options/service-tiers';
import type { PricingItem, TripCategory } from '../pricing/pricing-item';

/** The places of a search, as its answer tells them. */
export function searchedPlaces({
  fromLocation,
  stops,
  toLocation,
}: Pick<GetQuotesRes, 'fromLocation' | 'stops' | 'toLocation'>) {
  const found = [...stops, toLocation].flatMap(place => transformLocationApiEntityToLocation(place) ?? []);
  return {
    searchedSource: transformLocationApiEntityToLocation(fromLocation),
    searchedStops: found.length > 0 ? found : [null],
  };
}

/** The session's names for the products. An ordinary ride has none. */
const productOfCategory: Partial<Record<TripCategory, string>> = {
  InterCity: 'INTERCITY',
  Rental: 'RENTAL',
  Ambulance: 'AMBULANCE',
};
const productOf = (item: PricingItem) =>
  isAmbulance(item) ? 'AMBULANCE' : productOfCategory[item.tripCategory];

/**
 * Which product a search was for that this phone doesn't know: the one that all its options are of. An
 * ordinary search may find some of each.
 */
export function productSearchedFor([first, ...others]: readonly PricingItem[]): string | null {
  const product = first && productOf(first);
  return product && others.every(item => productOf(item) === product) ? product : null;
}
