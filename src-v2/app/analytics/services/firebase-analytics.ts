import { shortHash } from '@/platform/ids/short-hash';
import { outsideServices } from '@/platform/outside-services/outside-services';
import { quietly } from '../../async/quietly';
import type { Payload } from '../../log/app-monitor';

const service = outsideServices.firebaseAnalytics;
const LONGEST_NAME = 40;

/**
 * Makes a name that Firebase accepts: up to 40 letters, digits and underscores. A changed name ends in a
 * hash of the original, so that different names stay different.
 */
export function sanitizeFirebaseEventName(name: string): string {
  const allowed = name.replace(/\W/g, '_').replace(/^(?![a-z])/i, 'e_');
  if (allowed === name && name.length <= LONGEST_NAME) return name;
  const mark = `_${shortHash(name).toString(36)}`;
  return allowed.slice(0, LONGEST_NAME - mark.length) + mark;
}

export const firebaseAnalytics = {
  isActive: () => service !== undefined,
  logEvent: (name: string, properties: Payload = {}) =>
    service?.logEvent(sanitizeFirebaseEventName(name), properties),
  setUserProperty: (name: string, value: string) =>
    quietly('Firebase took no user property:', () => service?.setUserProperty(name, value)),
  setAnalyticsUserId: (id: string) => quietly('Firebase took no user id:', () => service?.setUserId(id)),
  getFirebaseAppInstanceId: async () =>
    (await quietly('Firebase gave no instance id:', () => service?.getAppInstanceId())) ?? undefined,
};
