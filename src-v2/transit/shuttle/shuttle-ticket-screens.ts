/*
 * Declares the ticket screen in the TicketsTab navigator, with its params, and imports its
 * component when load runs.
 */
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    shuttleTicket: {
      /**
       * The whole journey travels in the params, not an id to look it up by.
       */
      journey: JourneyInfoResp;
      /** False when it is opened from the ticket history. */
      showHistory?: boolean;
    };
  }
}

export const shuttleTicketScreens = declareScreens({
  shuttleTicket: {
    navigator: 'TicketsTab',
    load: async () => (await import('./ticket-screen/ShuttleTicketScreen')).ShuttleTicketScreen,
    outsideParams: false,
    givesWayTo: 'nothing',
  },
});
