/*
 * Sorts service tiers by fixed lists into free waiting minutes and a vehicle category; a missing
 * tier is taken as an empty name, which falls to 'OTHER' as its category.
 */
import { AMBULANCE_SERVICE_TIERS } from '../search/options/service-tiers';

const AUTOS = ['AUTO_RICKSHAW', 'EV_AUTO_RICKSHAW', 'AUTO_PLUS', 'TESHVALI_OMRUN'];
const CABS = [
  ...['COMFY', 'ECO', 'PREMIUM', 'SUV', 'HATCHBACK', 'SEDAN', 'TAXI', 'TAXI_PLUS', 'PREMIUM_SEDAN'],
  ...['BLACK', 'BLACK_XL', 'SUV_PLUS', 'HERITAGE_CAB', 'AC_PRIORITY'],
];

/** What a ride's waiting costs, `waitingTermsOf` tells. */
export const getFreeWaitingMinutes = (tier = '') => (AMBULANCE_SERVICE_TIERS.includes(tier) ? 0 : 3);

export function getServiceTierVehicleCategory(tier = '') {
  if (AUTOS.includes(tier)) return 'AUTO';
  return CABS.includes(tier) ? 'CAB' : 'OTHER';
}
