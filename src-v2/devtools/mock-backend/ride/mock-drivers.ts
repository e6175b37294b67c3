import { drawnCity } from '../city/served-cities';
import { tierOfType } from './vehicle-tiers';

/** Men and women in turn, as the portraits are. */
const names = ['Ramesh Gowda', 'Anitha Rao', 'Imran Khan', 'Kavitha Shetty', 'Suresh Babu', 'Lakshmi Devi'];
const colours = ['White', 'Silver', 'Grey', 'Blue'];
const europeanModels = ['Škoda Octavia', 'Toyota Corolla', 'Volkswagen Touran'];

/** Number plates begin with the letters of their state. */
const stateLetters: Partial<Record<string, string>> = {
  ...{ 'Tamil Nadu': 'TN', 'West Bengal': 'WB', Delhi: 'DL', Maharashtra: 'MH', Telangana: 'TS' },
  ...{ Kerala: 'KL', Odisha: 'OD', Meghalaya: 'ML' },
};

const pick = <T>(list: readonly T[], number: number): T => list[number % list.length] as T;

/** The driver of a ride. Everything follows from the ride's id, so it stays the same. */
export function driverOf(rideId: string, tierType: string | undefined, isInIndia = true) {
  const digits = Number(rideId.replace(/\D/g, '').slice(-7)) || 1;
  const number = tierType === 'TESHVALI_OMRUN' && digits % 2 === 0 ? digits + 1 : digits;
  const tier = tierOfType(tierType);
  const isAuto = tier?.type === 'AUTO_RICKSHAW';
  const plate = String(1000 + ((number * 37) % 9000));
  return {
    name: pick(names, number),
    phone: `98450${String(10000 + (number % 90000))}`,
    rating: 4.5 + (number % 5) / 10,
    rides: 400 + (number % 3000),
    vehicleNumber: isInIndia
      ? `${stateLetters[drawnCity()?.state ?? ''] ?? 'KA'} 0${1 + (number % 5)} ${pick(['AB', 'HK', 'MC'], number)} ${plate}`
      : `${pick(['GZ', 'RJ', 'TX'], number)}-${plate.slice(1)}-B`,
    vehicleModel: pick(isInIndia ? (tier?.models ?? ['Maruti Suzuki Swift']) : europeanModels, number),
    vehicleColor: isAuto ? 'Green' : pick(colours, number),
    vehicleVariant: tierType === 'TESHVALI_OMRUN' ? 'EV_AUTO_RICKSHAW' : (tier?.type ?? 'SEDAN'),
    photoPath: `driver/portrait-${number % 2}.jpg`,
    startCode: String(1000 + ((number * 13) % 9000)),
  };
}
