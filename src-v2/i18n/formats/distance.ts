import type { TextKey } from '../english';
import { textOf } from '../held-texts';
import { formatNumber } from './numbers';

export type DistanceUnit = 'Meter' | 'Kilometer' | 'Mile' | 'Yard';

const metersPerUnit: Record<DistanceUnit, number> = {
  Meter: 1,
  Kilometer: 1000,
  Mile: 1609.34,
  Yard: 0.9144,
};

export const convertDistance = (value: number, from: DistanceUnit, to: DistanceUnit): number =>
  from === to ? value : (value * metersPerUnit[from]) / metersPerUnit[to];

/** "2.4", "3" or "12.3", and in Dutch "2,4": a decimal only where there is one. */
function roundedAmount(amount: number) {
  const rounded = Math.round(amount * 10) / 10;
  return formatNumber(rounded, Number.isInteger(rounded) ? 0 : 1);
}

/** "850 m", "2.4 km", "12 km", written the rider’s way. Miles and yards stay what they are. */
export function formatDistance(value: number, unit: DistanceUnit = 'Meter'): string {
  const isMetric = unit === 'Meter' || unit === 'Kilometer';
  const [large, small, perLarge] = isMetric
    ? (['Kilometer', 'Meter', 1000] as const)
    : (['Mile', 'Yard', 1760] as const);
  const inSmall = convertDistance(value, unit, small);
  return Math.round(inSmall) < perLarge
    ? `${Math.round(inSmall)} ${textOf(small)}`
    : `${roundedAmount(inSmall / perLarge)} ${textOf(large)}`;
}

const withUnit = (amount: string, unit: TextKey) => `${amount} ${textOf(unit)}`;

/** "850 m" and "1.2 km", always with that decimal. */
export function formatDistanceWithUnit(value: number, unit: DistanceUnit): string {
  return unit === 'Meter' && value >= 1000
    ? withUnit(formatNumber(value / 1000, 1), 'Kilometer')
    : withUnit(formatNumber(Math.round(value)), unit);
}
