/*
 * Registers the two screens that following a friend leads to, and adds their params to the
 * app-wide `ScreenParams`. Values that reach `followRide` from outside are described by a decoder,
 * while `EndInfoScreen` takes none.
 */
import { optional, record } from '@/api/codec/record';
import { boolean, text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';
import type { Follower } from './calls-for-help';
import type { EndInfo } from './EndInfoScreen';

/**
 * The types vanish at run time, so `outsideParams` below describes `followRide` a second time. A
 * param added in one place belongs in the other, too.
 */
declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    /** Any mode but "RIDE" follows the live location of `sosId`. */
    followRide: { mode: string; defaultFollower?: Follower; sosId?: string; shouldOpenChat?: boolean };
    EndInfoScreen: EndInfo;
  }
}

export const followScreens = declareScreens({
  followRide: {
    navigator: 'SafetyTab',
    // Importing inside the function leaves the screen's module unloaded by this file until `load`
    // runs.
    load: async () => (await import('./FollowRideWrapper')).FollowRideWrapper,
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
    givesWayTo: 'nothing',
  },
  EndInfoScreen: {
    navigator: 'SafetyTab',
    load: async () => (await import('./EndInfoScreen')).EndInfoScreen,
    outsideParams: false,
  },
});
