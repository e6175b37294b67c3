import { optional, record } from '@/api/codec/record';
import { boolean } from '@/api/codec/scalars';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { declareScreens } from '@/app/routes/declare-screens';
import type { LatLong } from '@/app/session/places';
import type { LiveJourneyLeg } from '../journey/live-leg';

/** The booked leg whose ticket the bus's code activates. */
export interface TicketToActivate {
  legInfo: LegInfo | LiveJourneyLeg;
  journeyId: string;
  legOrder: number;
  /** The ticket's screen shows the activation by itself. */
  skipActivatedVideo?: boolean;
}

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    busOtpFlow:
      | {
          state?: 'Booking' | 'Activate';
          /** The ticket to activate; without one, the code leads to a new ticket. */
          params?: TicketToActivate;
          displaySearchBar?: boolean;
          /** The pass to show on the bus, and where the rider is. */
          activePassId?: string;
          locationData?: LatLong;
          /** Hides the keypad while the camera works. */
          isCameraOnly?: boolean;
          /** Offers the codes of the tourist buses. */
          isZazaBusFlow?: boolean;
        }
      | undefined;
    busOTPTab_homescreen: undefined;
  }
}

export const boardingScreens = declareScreens({
  busOtpFlow: {
    navigator: 'HomeTab',
    load: async () => (await import('./code/BusOtpFlow')).BusOtpFlow,
    outsideParams: record({
      displaySearchBar: optional(boolean),
      isCameraOnly: optional(boolean),
      isZazaBusFlow: optional(boolean),
    }),
  },
  busOTPTab_homescreen: {
    navigator: 'mainTabNavigation',
    // The bus stands at the stop while its code is typed.
    givesWayTo: 'urgent',
    load: async () => (await import('./code/BusOtpFlow')).BusOtpTab,
  },
});
