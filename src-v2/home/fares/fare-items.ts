import type { IntercityRecommendation } from '@/config/remote-defaults/screens/home-sections';
import type { FareCacheResp } from './fare-cache-endpoint';

export interface HourlyRentalItem {
  image: string;
  /** Hours. */
  duration: number;
  fare: number;
}

/** The packages that can be shown: those with a picture and a fare. */
export const hourlyRentalsOf = (fares: FareCacheResp | null | undefined): HourlyRentalItem[] =>
  (fares?.rentalsMininumFareResp ?? []).flatMap(({ minimumFare, rentalElement }) => {
    const { rentalDuration, rentalImageUrl } = rentalElement;
    if (!rentalDuration || !rentalImageUrl || minimumFare === undefined) return [];
    const duration = rentalDuration / 3600;
    return [{ image: rentalImageUrl, duration, fare: minimumFare }];
  });

export interface IntercityTrip {
  title: string;
  address: string;
  image: string;
  fare: number;
  lat: number;
  lon: number;
}

export const DEFAULT_PICTURE = 'zv_ic_service_intercity';

/**
 * Trips to other cities at today's lowest fares; where the backend knows none,
 * those that operators recommend.
 */
export function intercityTripsOf(
  fares: FareCacheResp | null | undefined,
  recommended: readonly IntercityRecommendation[],
): IntercityTrip[] {
  // No recommended trips while the fares load: the cards would change under the rider's finger.
  if (fares === undefined) return [];
  const priced = (fares?.interCityMinimumFareResp ?? []).flatMap(({ destinationItem, minimumFare = 0 }) => {
    const {
      destination,
      destinationCity: title,
      destinationCityBannerImageUrl: image,
    } = destinationItem ?? {};
    if (!destination || !title) return [];
    return [{ title, address: title, image: image || DEFAULT_PICTURE, fare: minimumFare, ...destination }];
  });
  if (priced.length > 0) return priced;
  return recommended.map(({ title, image, fare, rideData: { fullAddress: address, lat, lon } }) => ({
    title,
    image,
    fare,
    address,
    lat,
    lon,
  }));
}
