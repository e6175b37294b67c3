import { record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';
import type { FareLine } from './ticket/fare-line';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    scheduleRideSummary: { bookingId: string; fareBreakups?: readonly FareLine[] };
  }
}

const navigator = 'ServicesTab';

/** Rides for later, by the hour and out of town. */
export const laterScreens = declareScreens({
  scheduleRideSummary: {
    navigator,
    load: async () => (await import('./ticket/ScheduleRideSummary')).ScheduleRideSummary,
    outsideParams: record({ bookingId: text }),
  },
});
