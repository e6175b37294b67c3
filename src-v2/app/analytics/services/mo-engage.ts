/*
 * Passes the rider's identity, location, push settings and events to MoEngage. Nearly every call
 * runs through one wrapper, which does nothing where the platform has no such service and turns an
 * exception into a warning, so callers needn't guard against either. Events have two ways in: one
 * sends whatever it is given, the other only those on a fixed list.
 */
import { type OutsideServices, outsideServices } from '@/platform/outside-services/outside-services';
import { buildSetting } from '@/platform/settings/build-settings';
import type { Payload } from '../../log/app-monitor';
import { logger } from '../../log/logger';
import { buildCategoryPushAttributes, type NotificationCategory } from './category-opt-ins';

type Service = NonNullable<OutsideServices['moEngage']>;

const service = outsideServices.moEngage;

/** The events that start campaigns. MoEngage charges for each event, so it gets only these. */
const campaignEvents = new Set([
  'USER_LOGIN',
  'VR_USER_ENTERED_APP',
  'VR_USER_SOURCE_AND_DESTINATION',
  'VR_RIDER_REQUEST_QUOTE',
  'VR_USER_RIDE_CANCELLED_BY_USER',
  'VR_RIDER_RIDE_COMPLETED',
  'TICKET_PAYMENT_SUCCESSFUL',
]);

/**
 * The failure text opens the warning, so it should say which call went wrong.
 */
function withMoEngage(failure: string, action: (service: Service) => void) {
  try {
    if (service) action(service);
  } catch (error) {
    logger.warn(failure, error);
  }
}

export const moEngageAnalytics = {
  isActive: () => service !== undefined,

  initialize: () =>
    withMoEngage('Error initializing MoEngage:', to => to.start(buildSetting('MOENGAGE_APP_ID'))),

  /** For single events that are meant for this service alone. */
  logEvent: (name: string, properties: Payload = {}) =>
    withMoEngage('Error logging event to MoEngage:', to => to.logEvent(name, properties)),
  // An event that isn't on the list is dropped without a trace. A new campaign event must be added
  // to the set above, or it won't arrive by this way.
  logCampaignEvent(name: string, properties: Payload) {
    if (campaignEvents.has(name)) moEngageAnalytics.logEvent(name, properties);
  },

  setUserIdentity: (id: string, name?: string, mobileNumber?: string) =>
    withMoEngage('Error setting user identity in MoEngage:', to => {
      // The id goes first, and the name and number follow as further details. Each is sent only if
      // it is there, so an empty one doesn't overwrite what MoEngage already has.
      to.identifyUser(id);
      if (name) {
        to.setUserName(name);
        to.identifyUser({ u_n: name });
      }
      if (mobileNumber) {
        to.setUserContactNumber(mobileNumber);
        to.identifyUser({ u_mb: mobileNumber });
      }
    }),
  setUserLocation: (lat: number, lng: number) =>
    withMoEngage('Error setting user location in MoEngage:', to => to.setLocation(lat, lng)),
  passFcmPushToken: (token: string) =>
    withMoEngage('Error passing FCM push token to MoEngage:', to => to.passFcmPushToken(token)),
  setPushOptedIn: (isOn: boolean) =>
    withMoEngage('Error setting push opt-in attribute in MoEngage:', to =>
      to.setUserAttribute('push_promotional_opted_in', isOn),
    ),
  setCategoryOptIns: (chosen: readonly NotificationCategory[]) =>
    withMoEngage('Error setting category opt-in attributes in MoEngage:', to => {
      // Writes all five categories, not just the chosen ones, so that a choice taken back becomes
      // false. With only SAFETY chosen, notif_safety is true and the other four are false.
      for (const [name, isOn] of Object.entries(buildCategoryPushAttributes(chosen)))
        to.setUserAttribute(name, isOn);
    }),
  logout: () => withMoEngage('Error logging out from MoEngage:', to => to.logout()),
};
