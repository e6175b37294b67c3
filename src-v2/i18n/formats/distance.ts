import type { TextKey } from '../english';
import { textOf } from '../held-texts';
import { formatExactly, formatNumber } from './numbers';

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

const withUnit = (amount: string, unit: TextKey) => `${amount} ${textOf(unit)}`;

const largerUnits = { Meter: ['Kilometer', 1000], Yard: ['Mile', 1760] } as const;

/**
 * "850 m", "2.4 km", "12 km", written the rider’s way. What is given in
 * kilometres or miles stays so: "0.4 km".
 */
export function formatDistance(value: number, unit: DistanceUnit = 'Meter'): string {
  if (unit === 'Kilometer' || unit === 'Mile') return withUnit(roundedAmount(value), unit);
  const [larger, perLarger] = largerUnits[unit];
  return Math.round(value) < perLarger
    ? withUnit(String(Math.round(value)), unit)
    : withUnit(roundedAmount(value / perLarger), larger);
}

/** "0.04 km", as it was given: for what may be too short for a rounded one. */
export const formatExactDistance = (value: number, unit: DistanceUnit) =>
  withUnit(formatExactly(value), unit);

/** "850 m" and "1.2 km", always with that decimal. */
export function formatDistanceWithUnit(value: number, unit: DistanceUnit): string {
  return unit === 'Meter' && value >= 1000
    ? withUnit(formatNumber(value / 1000, 1), 'Kilometer')
    : withUnit(formatNumber(Math.round(value)), unit);
}
