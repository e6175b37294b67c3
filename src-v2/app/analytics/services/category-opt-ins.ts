/** The kinds of notifications that riders can choose from. */
const notificationCategories = ['RIDE_RELATED', 'PROMOTIONAL', 'PAYMENTS', 'SAFETY', 'ACCOUNT'] as const;
export type NotificationCategory = (typeof notificationCategories)[number];

/** The rider's choice as one field for each category: {notif_safety: true, …}. */
export const categoryOptIns = (chosen: readonly NotificationCategory[]): Record<string, boolean> =>
  Object.fromEntries(
    notificationCategories.map(category => [`notif_${category.toLowerCase()}`, chosen.includes(category)]),
  );
