import { outsideServices } from '@/platform/outside-services/outside-services';
import type { Payload } from '../log/app-monitor';
import { clarity } from './services/clarity';
import { cleverTapAnalytics } from './services/clever-tap';
import { firebaseAnalytics, sanitizeFirebaseEventName } from './services/firebase-analytics';
import { moEngageAnalytics } from './services/mo-engage';

/** The services that take the app's events. `VelkaRombu` is the app monitor, which gets them all anyway. */
export const logInterfaces = ['CleverTap', 'Firebase', 'Meta', 'Clarity', 'MoEngage', 'VelkaRombu'] as const;
export type LogInterface = (typeof logInterfaces)[number];

interface Sink {
  /**
   * False without the service's key or native module: then it is left out, and nothing counts as sent to it.
   */
  isActive: () => boolean;
  logEvent: (name: string, properties: Payload, isScreen: boolean) => unknown;
}

const { meta } = outsideServices;

export const sinks: Partial<Record<LogInterface, Sink>> = {
  CleverTap: cleverTapAnalytics,
  Firebase: firebaseAnalytics,
  // Meta drops long names too, so it gets those made for Firebase.
  Meta: {
    isActive: () => meta !== undefined,
    logEvent: (name, properties) => meta?.logEvent(sanitizeFirebaseEventName(name), properties),
  },
  Clarity: { isActive: clarity.isActive, logEvent: (name, _, isScreen) => clarity.logEvent(name, isScreen) },
  MoEngage: { isActive: moEngageAnalytics.isActive, logEvent: moEngageAnalytics.logCampaignEvent },
};
