export type DistanceUnit = 'Meter' | 'Kilometer' | 'Mile' | 'Yard';

export const metersPerUnit: Record<DistanceUnit, number> = {
  Meter: 1,
  Kilometer: 1000,
  Mile: 1609.34,
  Yard: 0.9144,
};

/** "850 m", "2.4 km", "12 km". Miles and yards stay what they are. */
export function formatDistance(value: number, unit: DistanceUnit = 'Meter'): string {
  const isMetric = unit === 'Meter' || unit === 'Kilometer';
  const [large, small, perLarge] = isMetric ? ['km', 'm', 1000] : ['mi', 'yd', 1760];
  const inSmall = isMetric ? value * metersPerUnit[unit] : (value * metersPerUnit[unit]) / metersPerUnit.Yard;
  if (Math.round(inSmall) < perLarge) return `${Math.round(inSmall)} ${small}`;
  const amount = inSmall / perLarge;
  return `${amount < 10 ? Math.round(amount * 10) / 10 : Math.round(amount)} ${large}`;
}
