/*
 * Registers the live journey's screen, adds its `journeyId` to the app-wide parameter types, and
 * loads its code on demand.
 */
import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    liveJourneyDetail: { journeyId: string };
  }
}

export const liveJourneyScreens = declareScreens({
  liveJourneyDetail: {
    navigator: 'LiveTab',
    load: async () => (await import('./detail/LiveJourneyDetailFlow')).LiveJourneyDetailFlow,
    outsideParams: false,
    givesWayTo: 'rides',
  },
});
