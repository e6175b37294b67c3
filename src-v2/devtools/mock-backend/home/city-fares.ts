/*
 * Works out the lowest fares that the home screen shows for a city. Rental fares come from the
 * same fixed quotes as a ride search, one search for each package of hours, while out-of-town
 * fares are read from a table. `faresOf` joins both into one answer.
 */
import { servedCities } from '../city/served-cities';
import { addressOf } from '../profile/asset-address';
import { fixedQuotesOf } from '../ride/fixed-quotes';
import { mockTrip } from '../ride/mock-trip';

/**
 * In hours. The position in this list becomes the package's `rentalPriority`, since `map` passes
 * the index as second argument: 1 hour gets 0, 8 hours get 4.
 */
const packages = [1, 2, 3, 4, 8];

/**
 * Keyed by destination. One without an entry, such as Nandi Hills, is sent without a banner
 * picture.
 */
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

/** A rental of so many hours, at the lowest fare that a search for one finds. */
async function lowestRental(hours: number, rentalPriority: number) {
  // Seconds and metres, at 10 km for each hour: 2 hours give 7200 and 20,000.
  const rental = { duration: hours * 3600, distance: hours * 10_000 };
  // A copy, so that asking for fares leaves the rider's current trip as it is.
  const trip = { ...mockTrip.get(), kind: 'RENTAL', rental } as const;
  const quotes = await fixedQuotesOf(trip, { name: 'happyPath', estimateId: null });
  // Quotes that aren't for a rental add nothing to the list. At least one must be, as `Math.min`
  // of no fares is `Infinity`.
  const fares = quotes.flatMap(({ onRentalCab }) => onRentalCab?.estimatedFareWithCurrency.amount ?? []);
  return {
    minimumFare: Math.min(...fares),
    rentalElement: {
      rentalDistance: rental.distance,
      rentalDuration: rental.duration,
      rentalImageUrl: 'zv_ic_service_rental',
      rentalPriority,
    },
  };
}

/** The lowest fares of a city's rentals and out-of-town trips. */
export async function faresOf(city: string) {
  // An unserved city gets an empty answer; a served one without trips in the table still gets its
  // rentals and an empty list.
  if (!servedCities.some(({ name }) => name === city)) return {};
  return {
    rentalsMininumFareResp: await Promise.all(packages.map(lowestRental)),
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
