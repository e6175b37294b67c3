/**
 * Sorts an hour into three parts; `NaN` fails each comparison and becomes morning.
 */
export type TripsPeriod = 'morning' | 'afternoon' | 'evening';

export function getTripsPeriod(hour: number): TripsPeriod {
  if (hour >= 12 && hour < 16) return 'afternoon';
  return hour >= 16 && hour < 24 ? 'evening' : 'morning';
}
