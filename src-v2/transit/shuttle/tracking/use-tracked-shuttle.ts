import { useAppStore } from '@/app/store/hooks';
import type { store as appStore } from '@/app/store/store';
import { serverNow, useEachSecond } from '@/app/time/each-second';
import type { ShuttleBooking } from '../ticket/shuttle-booking';
import { selectShuttleServiceability } from './shuttle-tracking-slice';
import { type TrackedShuttle, trackShuttle } from './track-shuttle';

export interface BookedShuttle {
  journeyId: string;
  booking: ShuttleBooking;
}

/** Where a booked shuttle is, at this moment. */
export const trackNow = (
  { journeyId, booking }: BookedShuttle,
  state: ReturnType<typeof appStore.getState>,
) => trackShuttle(booking, selectShuttleServiceability(state, journeyId, booking), serverNow());

/** One fact about a booked shuttle. What shows it is drawn anew only when that fact changes. */
export function useTrackedShuttle<T extends string | number | boolean | undefined>(
  shuttle: BookedShuttle,
  read: (tracked: TrackedShuttle) => T,
) {
  const store = useAppStore();
  return useEachSecond(() => read(trackNow(shuttle, store.getState())));
}
