import { declareScreens } from '@/app/routes/declare-screens';
import type { JourneyDetailsParams } from '@/app/routes/go-to-journey-details';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    journeyDetails: JourneyDetailsParams;
    journeyOptions: undefined;
  }
}

export const planningScreens = declareScreens({
  journeyDetails: {
    navigator: 'ServicesTab',
    load: async () => (await import('./JourneyDetail')).JourneyDetail,
    options: { gestureEnabled: false },
    outsideParams: false,
  },
  journeyOptions: {
    navigator: 'HomeTab',
    load: async () => (await import('../options/JourneyOptions')).JourneyOptions,
  },
});
