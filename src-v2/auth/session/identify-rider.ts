/*
 * Passes the identity of a signed-in rider on to the analytics, engagement and monitoring
 * services. CleverTap is told in any case; the calls at the end need a personId and are skipped
 * without one.
 */
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import { moEngageAnalytics } from '@/app/analytics/services/mo-engage';
import { glimraLogin } from '@/app/content/glimra-person';
import { appMonitor } from '@/app/log/app-monitor';
import { getStringItem } from '@/app/storage/storage';

export interface RiderIdentity {
  personId?: string;
  name?: string;
  phoneNumber?: string;
  mobileCountryCode?: string;
  selectedLanguage?: string;
  /** Whether offers and news may be sent; unknown leaves it as it is. */
  commsConsent?: boolean;
}

/** Tells the analytics and engagement services who has signed in. */
export function identifyRider(rider: RiderIdentity) {
  const { personId, name, phoneNumber, mobileCountryCode, selectedLanguage, commsConsent } = rider;
  // Phone is added only if both parts are known: "+91" and "98765" give "+9198765", while a number
  // without its country code is left out.
  cleverTapAnalytics.logIn({
    Identity: personId,
    'Preferred Language': selectedLanguage ?? 'English',
    ...(phoneNumber && mobileCountryCode && { Phone: mobileCountryCode + phoneNumber }),
  });
  // A stored push token goes to MoEngage even if the rider has no personId.
  const pushToken = getStringItem('FCM_TOKEN');
  if (pushToken) moEngageAnalytics.passFcmPushToken(pushToken);
  if (commsConsent !== undefined) cleverTapAnalytics.setCommsConsent(commsConsent);
  if (!personId) return;
  glimraLogin(personId, pushToken);
  moEngageAnalytics.setUserIdentity(personId, name, phoneNumber);
  void appMonitor.replaceUserId(personId);
}
