import { declareScreens } from '@/app/routes/declare-screens';
import type { JourneyDetailsParams } from './go-to-journey-details';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    journeyDetails: JourneyDetailsParams;
  }
}

export const planningScreens = declareScreens({
  journeyDetails: {
    navigator: 'ServicesTab',
    load: async () => (await import('./JourneyDetail')).JourneyDetail,
    options: { gestureEnabled: false },
    outsideParams: false,
  },
});
