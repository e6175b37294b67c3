import { formatDistance } from '@/i18n/formats/distance';

/** "240m" or "1.1km"; nothing for what is no distance. */
export function formatStopDistance(distance: number | undefined) {
  return distance !== undefined && distance >= 0 ? formatDistance(distance).replace(' ', '') : undefined;
}
