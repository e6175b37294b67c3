import type { ServiceTierType } from '@/api/enums/api-enums';
import type { PricingItem } from '../pricing/pricing-item';

/** The names of the cards that stand for several options. */
export const BOOK_ANY = 'Book Any';
export const AMBULANCE_SERVICE = 'Ambulance Services';

export const AMBULANCE_SERVICE_TIERS: readonly string[] = [
  'AMBULANCE_TAXI',
  'AMBULANCE_TAXI_OXY',
  'AMBULANCE_AC',
  'AMBULANCE_AC_OXY',
  'AMBULANCE_VENTILATOR',
];

type Tier = PricingItem['serviceTierType'];

/** Whether this version of the app knows the tier. */
const isServiceTierTypeAvailable = (tier: Tier): tier is ServiceTierType =>
  tier !== undefined && tier !== 'UNKNOWN_SERVICE_TYPE' && tier !== 'UNKNOWN_VEHICLE_VARIANT';

export const getValidServiceTierType = (tier: Tier, fallback: ServiceTierType = 'SEDAN'): ServiceTierType =>
  isServiceTierTypeAvailable(tier) ? tier : fallback;

export const isAmbulance = ({ serviceTierType }: PricingItem) =>
  AMBULANCE_SERVICE_TIERS.includes(serviceTierType ?? '');

/** An option without a tier can be booked; one of a tier that the app doesn't know can't. */
export const canBeBooked = ({ serviceTierType }: PricingItem) =>
  serviceTierType === undefined || isServiceTierTypeAvailable(serviceTierType);

export const isWomenDriverTier = ({ serviceTierType }: PricingItem) => serviceTierType === 'TESHVALI_OMRUN';
