import { declareScreens } from '@/app/routes/declare-screens';
import type { ShuttleDayTrip } from '../buses/premium/day-trips';
import type { ShuttleField } from './shuttle-slice';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    shuttleDestinationSearch: { editField?: ShuttleField } | undefined;
    shuttleMapPicker: undefined;
    shuttleTripSelection: undefined;
    shuttleConfirm: {
      routeCode: string;
      sourceStopCode: string;
      destinationStopCode: string;
      serviceTier: string;
      /** The chosen trip, and the next ones of its day. */
      dayTrips: readonly ShuttleDayTrip[];
      sourceName: string;
      destinationName: string;
      /** The trip that the rider has chosen on this screen. Without it, the first one. */
      selectedId?: string;
      /** The rider has named two stops, and no places from and to which they walk. */
      isBetweenStops?: boolean;
    };
  }
}

const navigator = 'ServicesTab';

/** The way from two places to a booked seat on a shuttle. */
export const shuttleBookingScreens = declareScreens({
  shuttleDestinationSearch: {
    navigator,
    load: async () => (await import('./search/ShuttleDestinationSearch')).ShuttleDestinationSearch,
  },
  shuttleMapPicker: {
    navigator,
    load: async () => (await import('./pin/ShuttleMapPicker')).ShuttleMapPicker,
    outsideParams: false,
  },
  shuttleTripSelection: {
    navigator,
    load: async () => (await import('./trips/ShuttleTripSelection')).ShuttleTripSelection,
    outsideParams: false,
  },
  shuttleConfirm: {
    navigator,
    load: async () => (await import('./confirm/ShuttleConfirm')).ShuttleConfirm,
    outsideParams: false,
  },
});
