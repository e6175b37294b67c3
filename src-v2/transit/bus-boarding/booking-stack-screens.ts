import { declareScreens } from '@/app/routes/declare-screens';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    singleModeBookingNavigator: undefined;
    SeatSelectionScreen: {
      tripId: string;
      routeId: string;
      /** With the number that is painted on the bus, where it is known. */
      routeShortName: string;
      fromStopCode: string;
      toStopCode: string;
      vehicleNumber?: string;
      serviceTier?: string;
      /** The booked journey that moves to this trip. Without it, the seats are bought. */
      journeyId?: string;
    };
  }
}

const navigator = 'ServicesTab';

/** The screens on which one ride is booked without planning a journey. */
export const bookingStackScreens = declareScreens({
  singleModeBookingNavigator: { sameAs: 'journeyDetails' },
  SeatSelectionScreen: {
    navigator,
    load: async () => (await import('./seats/SeatSelectionFlow')).SeatSelectionFlow,
    outsideParams: false,
  },
});
