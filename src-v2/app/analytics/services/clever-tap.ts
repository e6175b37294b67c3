/*
 * Passes events, the rider's profile, location and notification choices to CleverTap. Where the
 * platform has no such service, each call does nothing. Choices about push, categories and
 * messages are all stored as profile fields, not through calls of their own.
 */
import { outsideServices } from '@/platform/outside-services/outside-services';
import type { Payload } from '../../log/app-monitor';
import { logger } from '../../log/logger';
import { getStringItem } from '../../storage/storage';
import { buildCategoryPushAttributes, type NotificationCategory } from './category-opt-ins';

const service = outsideServices.cleverTap;

export const cleverTapAnalytics = {
  isActive: () => service !== undefined,
  // Errors aren't caught here, so the caller has to handle them; logIn does its own catching.
  logEvent: (name: string, properties: Payload = {}) => service?.recordEvent(name, properties),
  setProfile: (fields: Payload) => service?.profileSet(fields),
  setLocation: (latitude: number, longitude: number) => service?.setLocation(latitude, longitude),

  setPushToken: (token: string) => service?.setFCMPushToken(token),
  setPushOptedIn: (isOn: boolean) => service?.profileSet({ 'MSG-push': isOn }),
  setCategoryOptIns: (chosen: readonly NotificationCategory[]) =>
    service?.profileSet(buildCategoryPushAttributes(chosen)),
  setCommsConsent: (isGiven: boolean) =>
    service?.profileSet({ 'MSG-email': isGiven, 'MSG-whatsapp': isGiven, 'MSG-sms': isGiven }),

  /** Tells who has signed in, and where to send notifications. */
  logIn(profile: Payload) {
    // A failure here is only logged, so it can't break the sign-in. The user is named before the
    // token is sent, and without a stored token that step is skipped.
    try {
      service?.onUserLogin(profile);
      const pushToken = getStringItem('FCM_TOKEN');
      if (pushToken) service?.setFCMPushToken(pushToken);
    } catch (error) {
      logger.warn('Error sending user data:', error);
    }
  },
};
