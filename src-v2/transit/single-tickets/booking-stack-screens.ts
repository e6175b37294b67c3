import { optional, record, withDefault } from '@/api/codec/record';
import { boolean, text } from '@/api/codec/scalars';
import type { TransportRoute, TransportStation } from '@/api/entities/transit/public-transport-data';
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
    singleModeSearch:
      | {
          bookingType?: string;
          sourceStop?: TransportStation;
          /** The code of the rider's bus led nowhere, so they look for its number. */
          fallbackView?: boolean;
          otp?: string;
        }
      | undefined;
    metroSubwayBooking: {
      /** "METRO" or "SUBWAY". */
      vehicleType: string;
      /** Where the rider boards. */
      station?: TransportStation;
      triggerEditDestination?: boolean;
      fromUniversalSearch?: boolean;
    };
    singleModeTicketBooking: {
      routeCode: string;
      vehicleType?: 'BUS';
      selectedSourceStopCode?: string;
      selectedDestinationStopCode?: string;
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
      /** A different key makes an open screen start again with nothing chosen. */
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
      /**
       * When the bus is due at the boarding stop, in seconds since the epoch. Absent for a bus that is there.
       */
      boardsAt?: number;
      /** The booked journey that moves to this trip. Without it, the seats are bought. */
      journeyId?: string;
    };
  }
}

const navigator = 'ServicesTab';

/** The screens on which one ride is booked without planning a journey. */
export const bookingStackScreens = declareScreens({
  singleModeBookingNavigator: { sameAs: 'singleModeSearch' },
  singleModeSearch: {
    navigator,
    load: async () => (await import('./search/SingleModeSearch')).SingleModeSearch,
    outsideParams: record({ bookingType: optional(text), fallbackView: optional(boolean) }),
  },
  metroSubwayBooking: {
    navigator,
    load: async () => (await import('./rail/MetroSubwayBooking')).MetroSubwayBooking,
    outsideParams: record({ vehicleType: text }),
  },
  singleModeTicketBooking: {
    navigator,
    load: async () => (await import('./one-route/single/SingleModeTicketBooking')).SingleModeTicketBooking,
    outsideParams: record({
      routeCode: text,
      selectedSourceStopCode: optional(text),
      selectedDestinationStopCode: optional(text),
      selectedRouteShortName: optional(text),
      selectedServiceTier: optional(text),
      selectedServiceName: optional(text),
    }),
  },
  premiumBusSourceDestPicker: {
    navigator,
    load: async () => (await import('./premium/SourceDestPickerScreenFlow')).SourceDestPickerScreenFlow,
    outsideParams: record({
      selectedRouteCode: text,
      userSourceStop: optional(record({ stopCode: text })),
      vehicleNumber: optional(text),
    }),
  },
  busOTPViaTicketBookingFlow: {
    navigator: 'HomeTab',
    load: async () =>
      (await import('./one-route/by-code/PickSourceDestinationFlow')).PickSourceDestinationFlow,
    outsideParams: record({ otp: withDefault(text, ''), routeCode: optional(text) }),
  },
  SeatSelectionScreen: {
    navigator,
    load: async () => (await import('./seats/SeatSelectionFlow')).SeatSelectionFlow,
    outsideParams: false,
  },
});
