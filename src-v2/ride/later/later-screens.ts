/*
 * Declares the screens for rides booked ahead, together with the types of their parameters. Each
 * component is imported only when its `load` runs, and `extendedBookingNavigator` is a second name
 * for the summary instead of a screen of its own.
 */
import { record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';
import type { FareLine } from '../fares/fare-line';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    extendedBookingNavigator: undefined;
    preBookRideSummary: undefined;
    /** An ISO time that was chosen before. */
    rentalsScreen: { pickupTime?: string } | undefined;
    /**
     * `openScheduledRide` passes only `bookingId`, so the ticket has to work without
     * `fareBreakups`.
     */
    scheduleRideSummary: { bookingId: string; fareBreakups?: readonly FareLine[] };
  }
}

const navigator = 'ServicesTab';

/** Rides for later, by the hour and out of town. */
export const laterScreens = declareScreens({
  extendedBookingNavigator: { sameAs: 'preBookRideSummary' },
  preBookRideSummary: {
    navigator,
    load: async () => (await import('./summary/PreBookRideSummary')).PreBookRideSummary,
  },
  rentalsScreen: {
    navigator,
    load: async () => (await import('./rentals/RentalScreenFlow')).RentalScreenFlow,
    options: { animation: 'none' },
  },
  scheduleRideSummary: {
    navigator,
    // From outside, only `bookingId` is decoded, and it has to be text.
    load: async () => (await import('./ticket/ScheduleRideSummary')).ScheduleRideSummary,
    outsideParams: record({ bookingId: text }),
  },
});
