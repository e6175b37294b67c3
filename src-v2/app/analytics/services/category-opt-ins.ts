/** The kinds of notifications that riders can choose from, in the order in which they are shown. */
export const ALL_NOTIFICATION_CATEGORIES = [
  'RIDE_RELATED',
  'PROMOTIONAL',
  'PAYMENTS',
  'SAFETY',
  'ACCOUNT',
] as const;
export type NotificationCategory = (typeof ALL_NOTIFICATION_CATEGORIES)[number];

/** The rider's choice as one field for each category: {notif_safety: true, …}. */
export const buildCategoryPushAttributes = (
  chosen: readonly NotificationCategory[],
): Record<string, boolean> =>
  Object.fromEntries(
    ALL_NOTIFICATION_CATEGORIES.map(category => [
      `notif_${category.toLowerCase()}`,
      chosen.includes(category),
    ]),
  );
