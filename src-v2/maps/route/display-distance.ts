/*
 * Turns metres into a translated phrase, by splitting the formatted distance at its space and
 * filling in both parts.
 */
import { formatDistance } from '@/i18n/formats/distance';
import { getTranslationString } from '@/i18n/translate';

/** A distance as a number and its unit. */
function calculateDisplayDistance(metres: number) {
  // Without a space in the formatted text, the unit falls back to 'm'.
  const [displayDistance = '0', displayUnit = 'm'] = formatDistance(metres).split(' ');
  return { displayDistance, displayUnit };
}

/** "350m away" */
export function distanceAwayText(metres: number): string {
  const { displayDistance, displayUnit } = calculateDisplayDistance(metres);
  return getTranslationString('DistanceAway', [displayDistance, displayUnit]);
}
