import { fieldsOf } from '@/api/codec/decoder';
import {
  ALL_NOTIFICATION_CATEGORIES,
  type NotificationCategory,
} from '@/app/analytics/services/category-opt-ins';

export type Categories = readonly NotificationCategory[];

export const TRANSACTIONAL_NOTIFICATION_CATEGORIES: Categories = ['RIDE_RELATED', 'SAFETY'];

/** The known categories of a list, each once and in the order in which they are shown. */
export const normalizeNotificationCategories = (list: readonly unknown[]) =>
  ALL_NOTIFICATION_CATEGORIES.filter(category => list.includes(category));

export const toggleNotificationCategory = (list: Categories, category: NotificationCategory) =>
  list.includes(category) ? list.filter(other => other !== category) : [...list, category];

/** Drops the categories that the app doesn't know. */
export function dropUnknownNotificationCategories(answer: unknown): unknown {
  const preference = fieldsOf(fieldsOf(answer).notificationPreference);
  if (!Array.isArray(preference.enabledCategories)) return answer;
  const enabledCategories = preference.enabledCategories.filter(each =>
    ALL_NOTIFICATION_CATEGORIES.includes(each),
  );
  return { ...fieldsOf(answer), notificationPreference: { ...preference, enabledCategories } };
}
