import { useAppStore } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import type { ShuttleBooking } from '../ticket/shuttle-booking';
import { selectShuttleServiceability } from './shuttle-tracking-slice';
import { type TrackedShuttle, trackShuttle } from './track-shuttle';

export interface BookedShuttle {
  journeyId: string;
  booking: ShuttleBooking;
}

/** One fact about a booked shuttle. What shows it is drawn anew only when that fact changes. */
export function useTrackedShuttle<T extends string | number | boolean | undefined>(
  { journeyId, booking }: BookedShuttle,
  read: (tracked: TrackedShuttle) => T,
) {
  const store = useAppStore();
  return useEachSecond(() => {
    const response = selectShuttleServiceability(store.getState(), journeyId, booking);
    return read(trackShuttle(booking, response, serverNow()));
  });
}
