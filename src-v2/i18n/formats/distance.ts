import type { TextKey } from '../english';
import { getTranslationString } from '../translate';
import { formatNumber } from './numbers';
import { type DistanceUnit, metersPerUnit } from './short-distance';

interface Distance {
  value: number;
  unit: DistanceUnit;
}

const withUnit = (amount: string | number, unit: TextKey) => `${amount} ${getTranslationString(unit)}`;

export const convertDistance = (value: number, from: DistanceUnit, to: DistanceUnit): number =>
  from === to ? value : (value * metersPerUnit[from]) / metersPerUnit[to];

/** "2.5 km": metres and yards whole, the rest with a decimal where it counts. */
export function formatDistance(distance?: Distance | null, shownUnit = distance?.unit): string {
  if (!distance || !shownUnit) return '';
  const value = convertDistance(distance.value, distance.unit, shownUnit);
  const isSmallUnit = shownUnit === 'Meter' || shownUnit === 'Yard';
  return withUnit(isSmallUnit ? Math.round(value) : Math.round(value * 10) / 10, shownUnit);
}

/** "850 m" and "1.2 km", written the rider's way. */
export function formatDistanceWithUnit(value: number, unit: DistanceUnit): string {
  return unit === 'Meter' && value >= 1000
    ? withUnit(formatNumber(value / 1000, 1), 'Kilometer')
    : withUnit(formatNumber(Math.round(value)), unit);
}
