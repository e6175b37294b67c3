import type { TransportRoute } from '@/api/entities/transit/public-transport-data';
import { declareScreens } from '@/app/routes/declare-screens';

export interface PremiumRouteStop {
  routeCode: string;
  stopCode: string;
  /** From 1. */
  sequenceNum: number;
  stopName: string;
  lat?: number | null;
  lon?: number | null;
}

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    singleModeBookingNavigator: undefined;
    singleModeTicketBooking: {
      routeCode: string;
      vehicleType?: 'BUS';
      selectedSourceStopCode?: string;
      selectedRouteShortName?: string;
      selectedServiceTier?: string;
      selectedServiceName?: string;
      fromUniversalSearch?: boolean;
    };
    premiumBusSourceDestPicker: {
      busData?: TransportRoute;
      selectedRouteCode: string;
      userSourceStop?: { stopCode: string } | null;
      /** Of the bus that the rider is on. */
      vehicleNumber?: string;
      /** The stops of that bus. */
      preloadedRouteStops?: readonly PremiumRouteStop[];
    };
    busOTPViaTicketBookingFlow: {
      /** The code of the bus. Empty for a route that was chosen by name. */
      otp: string;
      routeCode?: string;
      /** Another one begins anew. */
      resetKey?: string;
    };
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
  singleModeTicketBooking: {
    navigator,
    load: async () => (await import('./one-route/single/SingleModeTicketBooking')).SingleModeTicketBooking,
    outsideParams: false,
  },
  premiumBusSourceDestPicker: {
    navigator,
    load: async () => (await import('./premium/SourceDestPickerScreenFlow')).SourceDestPickerScreenFlow,
    outsideParams: false,
  },
  busOTPViaTicketBookingFlow: {
    navigator: 'HomeTab',
    load: async () =>
      (await import('./one-route/by-code/PickSourceDestinationFlow')).PickSourceDestinationFlow,
    outsideParams: false,
  },
  SeatSelectionScreen: {
    navigator,
    load: async () => (await import('./seats/SeatSelectionFlow')).SeatSelectionFlow,
    outsideParams: false,
  },
});
