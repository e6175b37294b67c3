/*
 * Makes up the driver of a mock ride without storing one. The digits of the ride id become a
 * number, and that number picks the name, phone, rating, plate, model and colour from the lists of
 * the pickup's city. Asking again with the same id, tier and pickup therefore gives the same
 * driver.
 */
import type { LatLong } from '@/app/session/places';
import { cityAt, drawnCity } from '../city/served-cities';
import { localDrivers, pick } from './drivers-by-country';
import { tierOfType } from './vehicle-tiers';

const colours = ['White', 'Silver', 'Grey', 'Blue'];

/** The driver of a ride. Everything follows from the ride's id and its pickup, so it stays the same. */
export function driverOf(rideId: string, tierType: string | undefined, pickup?: LatLong) {
  // Without a pickup, the drawn city supplies the lists.
  const city = pickup ? cityAt(pickup) : drawnCity();
  const { names, portrait, phonePrefix, models, plate } = localDrivers(city);
  // The last seven digits count: mock-ride-472100 gives 472100, so 400 + 1100 = 1500 rides. An id
  // without digits gives 0, which becomes 1.
  const digits = Number(rideId.replace(/\D/g, '').slice(-7)) || 1;
  // For this tier an even number moves up by one, 472100 to 472101, so number % 2 is 1 and the
  // photo is the second of the two portraits.
  const number = tierType === 'TESHVALI_OMRUN' && digits % 2 === 0 ? digits + 1 : digits;
  const tier = tierOfType(tierType);
  const isAuto = tier?.type === 'AUTO_RICKSHAW';
  return {
    name: pick(names, number),
    phone: `${phonePrefix}${String(10000 + (number % 90000))}`,
    rating: 4.5 + (number % 5) / 10,
    rides: 400 + (number % 3000),
    vehicleNumber: plate(String(1000 + ((number * 37) % 9000)), number, city?.state),
    vehicleModel: pick(models ?? tier?.models ?? ['Maruti Suzuki Swift'], number),
    vehicleColor: isAuto ? 'Green' : pick(colours, number),
    vehicleVariant: tierType === 'TESHVALI_OMRUN' ? 'EV_AUTO_RICKSHAW' : (tier?.type ?? 'SEDAN'),
    photoPath: `driver/portrait-${portrait + (number % 2)}.jpg`,
    startCode: String(1000 + ((number * 13) % 9000)),
  };
}
