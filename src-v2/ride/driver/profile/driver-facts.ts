/** "Ramesh" of "Ramesh Kumar". */
export const truncateDriverName = (name = '') => name.split(' ')[0] ?? '';

const smallVehicles = [
  'AUTO_RICKSHAW',
  'EV_AUTO_RICKSHAW',
  'E_RICKSHAW',
  'AUTO_PLUS',
  'BIKE',
  'BIKE_PLUS',
  'DELIVERY_BIKE',
];

/**
 * Whatever isn't listed counts as a cab, including an unknown variant and a missing one. The match
 * is exact, so case matters: "bike" would be a cab.
 */
export const isVehicleTypeCab = (variant = '') => !smallVehicles.includes(variant);

const FEEDBACK_EMOJI_MAP: Partial<Record<string, string>> = {
  'Clean vehicle': '✨',
  'On time': '⏱️',
  'Polite driver': '😊',
  'Safe ride': '🛡️',
  'Skill Driver': '🏅',
  'Smooth ride': '🚗',
};

/**
 * Only undefined brings in the default "Skill Driver" tag; an empty list stays empty. A label
 * without an emoji of its own gets a star.
 */
export const mapFeedbackPillsToTags = (labels: readonly string[] = ['Skill Driver']) =>
  labels.map(label => ({ emoji: FEEDBACK_EMOJI_MAP[label] ?? '⭐', label }));

/** The whole years since a date, or the whole months during the first year. */
export function calculateTimeWithVR(since: string | number, today = new Date()) {
  const start = new Date(since);
  // Ignores the day of the month, so 31 January to 1 February counts as one month until the next
  // step corrects it.
  const calendarMonths =
    12 * (today.getFullYear() - start.getFullYear()) + today.getMonth() - start.getMonth();
  // From 20 March 2023 to 10 March 2024 there are 12 calendar months, less one because the 10th
  // comes before the 20th: 11, so the result stays in months. The maximum turns a future date into
  // 0, and the final "|| 0" does the same for the NaN of an unreadable date.
  const months = Math.max(0, calendarMonths - (today.getDate() < start.getDate() ? 1 : 0)) || 0;
  return months >= 12
    ? ({ value: Math.floor(months / 12), unit: 'years' } as const)
    : ({ value: months, unit: 'months' } as const);
}
