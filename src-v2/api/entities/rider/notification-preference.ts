/*
 * Reads the answer about a rider's notification preferences, which may arrive with no preference
 * at all. Callers therefore have to handle `notificationPreference` being undefined before they
 * look at the categories or at the system permission.
 */
import type { Value } from '../../codec/decoder';
import { goodOnes } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

/**
 * The two timestamps stay text, so nothing here checks that they can be parsed as dates.
 */
const decodeNotificationPreferenceRespData = record({
  createdAt: text,
  enabledCategories: goodOnes(apiEnums.NotificationCategory.decodeNotificationCategory),
  osPermissionGranted: boolean,
  updatedAt: text,
});
export type NotificationPreferenceRespData = Value<typeof decodeNotificationPreferenceRespData>;

export const decodeNotificationPreferenceOnlyResp = record({
  notificationPreference: optional(decodeNotificationPreferenceRespData),
});
export type NotificationPreferenceOnlyResp = Value<typeof decodeNotificationPreferenceOnlyResp>;
