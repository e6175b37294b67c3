import { textOf } from '../held-texts';

export type DistanceUnit = 'Meter' | 'Kilometer' | 'Mile' | 'Yard';

export const metersPerUnit: Record<DistanceUnit, number> = {
  Meter: 1,
  Kilometer: 1000,
  Mile: 1609.34,
  Yard: 0.9144,
};

/** "850 m", "2.4 km", "12 km", with the unit in the rider’s language. Miles and yards stay what they are. */
export function formatDistance(value: number, unit: DistanceUnit = 'Meter'): string {
  const isMetric = unit === 'Meter' || unit === 'Kilometer';
  const [large, small, perLarge] = isMetric ? ['Kilometer', 'Meter', 1000] : ['Mile', 'Yard', 1760];
  const inSmall = isMetric ? value * metersPerUnit[unit] : (value * metersPerUnit[unit]) / metersPerUnit.Yard;
  if (Math.round(inSmall) < perLarge) return `${Math.round(inSmall)} ${textOf(small)}`;
  const amount = inSmall / perLarge;
  return `${amount < 10 ? Math.round(amount * 10) / 10 : Math.round(amount)} ${textOf(large)}`;
}
