/*
 * Registers the safety screens: which navigator each one sits in, which params it takes and where
 * its component comes from. The param types and the registration go by the same screen names, so a
 * new screen needs an entry in both. A component's module is imported when its load function runs,
 * not together with this registration.
 */
import { optional, record, withDefault } from '@/api/codec/record';
import { boolean, text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    safetyTab_homeScreen: undefined;
    /** Without a booking id it is about the ride that the rider has now, if any. */
    safetyTools: { bookingId?: string | null; isRideEnded?: boolean };
    safetyCentre: { bookingId: string };
    emergencyHelplines: undefined;
    liveLocationSharing: undefined;
  }
}

export const safetyScreens = declareScreens({
  safetyTab_homeScreen: {
    navigator: 'mainTabNavigation',
    load: async () => (await import('./tools/SafetyTools')).SafetyToolsTab,
    givesWayTo: 'nothing',
  },
  safetyTools: {
    navigator: 'SafetyTab',
    load: async () => (await import('./tools/SafetyTools')).SafetyTools,
    outsideParams: record({ bookingId: optional(text), isRideEnded: withDefault(boolean, false) }),
    givesWayTo: 'nothing',
  },
  safetyCentre: {
    navigator: 'SafetyTab',
    // Params from outside have to hold a booking id here, whereas safetyTools can do without one
    // and takes a missing isRideEnded as false.
    load: async () => (await import('./centre/SafetyCentre')).SafetyCentreScreen,
    outsideParams: record({ bookingId: text }),
    givesWayTo: 'nothing',
  },
  liveLocationSharing: {
    navigator: 'SafetyTab',
    load: async () => (await import('./sharing/views/LiveLocationSharingPanel')).LiveLocationScreen,
    givesWayTo: 'nothing',
  },
  emergencyHelplines: {
    navigator: 'SafetyTab',
    load: async () => (await import('./tools/EmergencyHelplines')).EmergencyHelplines,
    givesWayTo: 'nothing',
  },
});
