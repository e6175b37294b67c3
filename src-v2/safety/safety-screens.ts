import { optional, record, withDefault } from '@/api/codec/record';
import { boolean, text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';
import type { EndInfo } from './follow/EndInfoScreen';
import type { Follower } from './follow/follow-ride-api';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    safetyTab_homeScreen: undefined;
    /** Without a booking id it is about the ride that the rider has now, if any. */
    safetyTools: { bookingId?: string | null; isRideEnded?: boolean };
    safetyCentre: { bookingId: string };
    emergencyHelplines: undefined;
    liveLocationSharing: undefined;
    /** Any mode but "RIDE" follows the live location of `sosId`. */
    followRide: { mode: string; defaultFollower?: Follower; sosId?: string; shouldOpenChat?: boolean };
    EndInfoScreen: EndInfo;
  }
}

export const safetyScreens = declareScreens({
  safetyTab_homeScreen: {
    navigator: 'mainTabNavigation',
    load: async () => (await import('./tools/SafetyTools')).SafetyToolsTab,
  },
  safetyTools: {
    navigator: 'SafetyTab',
    load: async () => (await import('./tools/SafetyTools')).SafetyTools,
    outsideParams: record({ bookingId: optional(text), isRideEnded: withDefault(boolean, false) }),
  },
  safetyCentre: {
    navigator: 'SafetyTab',
    load: async () => (await import('./centre/SafetyCentre')).SafetyCentreScreen,
    outsideParams: record({ bookingId: text }),
  },
  liveLocationSharing: {
    navigator: 'SafetyTab',
    load: async () => (await import('./sharing/views/LiveLocationSharingPanel')).LiveLocationScreen,
  },
  followRide: {
    navigator: 'SafetyTab',
    load: async () => (await import('./follow/FollowRideWrapper')).FollowRideWrapper,
    outsideParams: record({
      mode: text,
      defaultFollower: optional(
        record({
          personId: text,
          bookingId: optional(text),
          name: optional(text),
          mobileNumber: optional(text),
        }),
      ),
      sosId: optional(text),
      shouldOpenChat: optional(boolean),
    }),
  },
  EndInfoScreen: {
    navigator: 'SafetyTab',
    load: async () => (await import('./follow/EndInfoScreen')).EndInfoScreen,
    outsideParams: false,
  },
  emergencyHelplines: {
    navigator: 'SafetyTab',
    load: async () => (await import('./tools/EmergencyHelplines')).EmergencyHelplines,
  },
});
