/*
 * Registers the screen that ends a journey and types its parameters, so a caller must give a
 * journey id.
 */
import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    multiTransitFeedback: { journeyId: string };
  }
}

export const completionScreens = declareScreens({
  multiTransitFeedback: {
    navigator: 'LiveTab',
    // Imported on demand, which keeps the flows out of the startup path.
    load: async () => (await import('./JourneyEnd')).JourneyEnd,
    outsideParams: false,
  },
});
