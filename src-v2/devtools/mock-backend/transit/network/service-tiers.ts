import type { ApiEnum } from '@/api/enums/api-enums';

export type VehicleType = ApiEnum<'VehicleCategory'>;

interface Tier {
  name: string;
  description: string;
  /** Rupees for boarding, and for each kilometre. */
  baseFare: number;
  perKm: number;
}

interface BusTier extends Tier {
  kmh: number;
  /** Minutes between two buses in the rush hours. */
  headway: number;
  /** It calls at hubs and at few stops between them. */
  skipsStops?: boolean;
  /** Seats are booked ahead, so the planner takes it only when the rider asks for it. */
  isReserved?: boolean;
}

// biome-ignore format: a line each
const busTiers = {
  ORDINARY: { name: 'Ordinary', description: 'Calls at every stop', baseFare: 5, perKm: 1.2, kmh: 21, headway: 8 },
  NON_AC: { name: 'Non AC', description: 'Low floor, without air conditioning', baseFare: 6, perKm: 1.3, kmh: 21, headway: 12 },
  SPECIAL: { name: 'Deluxe', description: 'Cushioned seats', baseFare: 10, perKm: 1.8, kmh: 22, headway: 15 },
  AC: { name: 'AC', description: 'Air conditioned', baseFare: 12, perKm: 2.6, kmh: 23, headway: 10 },
  EXPRESS: { name: 'Express', description: 'Calls at the main stops only', baseFare: 10, perKm: 1.6, kmh: 26, headway: 15, skipsStops: true },
  EXECUTIVE: { name: 'Executive', description: 'Air conditioned, with room for luggage', baseFare: 50, perKm: 5, kmh: 32, headway: 20, skipsStops: true },
  PREMIUM: { name: 'Premium', description: 'A seat of your own', baseFare: 40, perKm: 4, kmh: 27, headway: 30, skipsStops: true, isReserved: true },
  SHUTTLE: { name: 'Shuttle', description: 'A seat to work and back', baseFare: 25, perKm: 3, kmh: 25, headway: 30, skipsStops: true, isReserved: true },
} satisfies Record<string, BusTier>;

const railTiers = {
  METRO: { name: 'Metro', description: 'Air conditioned', baseFare: 10, perKm: 2.4 },
  SECOND_CLASS: { name: 'Second Class', description: 'Unreserved coaches', baseFare: 5, perKm: 0.4 },
  FIRST_CLASS: {
    name: 'First Class',
    description: 'Cushioned seats, less crowded',
    baseFare: 25,
    perKm: 2.2,
  },
} satisfies Record<string, Tier>;

export type BusTierType = keyof typeof busTiers;
/** The metro has one class only, which the backend doesn't name. */
export type TierType = BusTierType | keyof typeof railTiers;

export const TRAIN_CLASSES = ['SECOND_CLASS', 'FIRST_CLASS'] as const;

export const serviceTiers: Record<TierType, Tier & Partial<BusTier>> = { ...busTiers, ...railTiers };

/** A tier as answers name it where they must name one. */
export const apiTierOf = (tier: TierType) => (tier === 'METRO' ? 'AC' : tier);

/** Air conditioned buses are electric, and the others of the newer fleet have a low floor. */
export const subTypesOf = (tier: TierType): ('EV' | 'LF')[] | undefined =>
  tier === 'AC' ? ['EV'] : tier === 'NON_AC' ? ['LF'] : undefined;
