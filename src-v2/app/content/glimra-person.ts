import { GlimraAPI } from '@glimra';
import {
  buildCategoryPushAttributes,
  type NotificationCategory,
} from '../analytics/services/category-opt-ins';

/** Tells the content package who is signed in, and where their push messages go. */
export function glimraLogin(personId: string, pushToken = '') {
  GlimraAPI.setPersonId(personId);
  if (pushToken) GlimraAPI.setDeviceToken(pushToken);
}

/** The content service takes its tags as texts. */
export function setCategoryOptIns(enabled: readonly NotificationCategory[]) {
  const tags = Object.entries(buildCategoryPushAttributes(enabled)).map(([name, isOn]) => [
    name,
    String(isOn),
  ]);
  GlimraAPI.setTags(Object.fromEntries(tags));
}
