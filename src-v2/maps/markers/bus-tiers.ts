export interface BusTier {
  /** The marker's variant, and its picture's key in the vehicle layer. */
  variant: string;
  imageKey: string;
  /** The colour of the bus, and of its outline and roof. */
  paint: [body: string, outline: string, roof: string];
  /** What a caption adds to the route's name. */
  caption?: string;
  /** A ticket of one rank is good for the buses of the ranks below. */
  rank?: number;
}

export const PLAIN_BUS: BusTier = {
  variant: 'Bus',
  imageKey: 'bus',
  paint: ['#2F6FDE', '#1D4FA8', '#5B90EE'],
};

// biome-ignore format: a line each
export const BUS_TIERS: Readonly<Record<string, BusTier | undefined>> = {
  ORDINARY: { variant: 'OrdinaryBus', imageKey: 'ordinary_bus', paint: ['#F2A516', '#A86A00', '#F8C55F'], caption: 'ORD', rank: 1 },
  EXPRESS: { variant: 'ExpressBus', imageKey: 'express_bus', paint: ['#1F9D55', '#136B39', '#54BD81'], caption: 'EXP', rank: 2 },
  EXECUTIVE: { variant: 'DeluxeBus', imageKey: 'deluxe_bus', paint: ['#D6453D', '#992822', '#E8766F'], caption: 'DLX', rank: 3 },
  AC: { variant: 'AcBus', imageKey: 'ac_bus', paint: ['#13A4C4', '#0A6F86', '#58C4DB'], caption: 'AC', rank: 4 },
  PREMIUM: { variant: 'PremiumBus', imageKey: 'premium_bus', paint: ['#6B35C9', '#47208C', '#9468E0'], rank: 5 },
};

const tierOf = (type = '') => BUS_TIERS[type] ?? PLAIN_BUS;

export const getBusVariantonServiceTier = (type?: string) => tierOf(type).variant;
export const getServiceTierTypeImgKey = (type?: string) => tierOf(type).imageKey;

/**
 * What stands beside a bus on the map: "335E| ORD". `label` is the tag painted on a premium bus or a shuttle.
 */
export function getBusVariantonServiceTierCaption(
  type: string | undefined,
  shortName: string | undefined,
  vehicleNumber: string,
  label?: string,
) {
  const base = shortName?.toUpperCase() || vehicleNumber;
  const { caption } = tierOf(type);
  if (caption) return `${base}| ${caption}`;
  if (type === 'SHUTTLE') return label || base;
  return type === 'PREMIUM' && label ? `${base} (${label})` : base;
}
