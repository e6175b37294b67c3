import { inCurrency, servedCities } from '../city/served-cities';
import { addressOf } from '../profile/asset-address';

const PER_HOUR = 189;
const packages = [1, 2, 3, 4, 8];

const pictures: Readonly<Record<string, number>> = {
  Mysore: require('../events/pictures/palace.jpg'),
  Coorg: require('../events/pictures/safari.jpg'),
  Mahabalipuram: require('../events/pictures/temple.jpg'),
  Digha: require('../events/pictures/lake.jpg'),
};

const trips: Readonly<Record<string, [city: string, lat: number, lon: number, fare: number][]>> = {
  Bangalore: [
    ['Mysore', 12.2958, 76.6394, 2399],
    ['Coorg', 12.4244, 75.7382, 4299],
    ['Nandi Hills', 13.3702, 77.6835, 1499],
  ],
  Chennai: [
    ['Pondicherry', 11.9416, 79.8083, 2599],
    ['Mahabalipuram', 12.6208, 80.1945, 1299],
  ],
  Kolkata: [['Digha', 21.6266, 87.5074, 3199]],
};

/** The lowest fares of a city's rentals and out-of-town trips. Rentals differ a little between cities. */
export function faresOf(city: string) {
  const index = servedCities.findIndex(({ name }) => name === city);
  if (index < 0) return {};
  return {
    rentalsMininumFareResp: packages.map((hours, rentalPriority) => ({
      minimumFare: Math.round(inCurrency(hours * (PER_HOUR - 5 * index), servedCities[index]?.currency)),
      rentalElement: {
        rentalDistance: hours * 10_000,
        rentalDuration: hours * 3600,
        rentalImageUrl: 'zv_ic_service_rental',
        rentalPriority,
      },
    })),
    interCityMinimumFareResp: (trips[city] ?? []).map(([destinationCity, lat, lon, minimumFare]) => ({
      minimumFare,
      destinationItem: {
        destination: { lat, lon },
        destinationCity,
        destinationCityBannerImageUrl: pictures[destinationCity] && addressOf(pictures[destinationCity]),
      },
    })),
  };
}
