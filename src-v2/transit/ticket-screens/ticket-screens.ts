/*
 * Declares the two screens of the tickets tab and the parameters they take. The parameter types
 * are merged into the app-wide ScreenParams, while the declarations say which navigator a screen
 * belongs to and how its component is loaded. The dynamic imports put off loading a screen's
 * module until its load function runs.
 */
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    ticketHistory:
      | {
          /** The rider picks a ticket to get help with. */
          isHelpAndSupportScreen?: boolean;
          issueCategory?: {
            issueCategoryId?: string;
            label: string;
            category: string;
            maxAllowedRideAge?: number;
          };
        }
      | undefined;
    showTicketScreen: { journey: JourneyInfoResp; fromCancelledJourney: boolean };
  }
}

export const ticketScreens = declareScreens({
  ticketHistory: {
    navigator: 'TicketsTab',
    load: async () => (await import('./list/TicketHistoryFlow')).TicketHistoryFlow,
  },
  showTicketScreen: {
    navigator: 'TicketsTab',
    load: async () => (await import('./ShowTicketScreen')).ShowTicketScreen,
    outsideParams: false,
    givesWayTo: 'nothing',
  },
});
