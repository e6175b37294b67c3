import { popTo } from '@/app/routes/navigate';
import type { FareLine } from './ticket/fare-line';

/** Opens the ticket of a ride that is booked for later. `fareBreakups` is known only right after booking. */
export const openScheduledRide = (bookingId: string, fareBreakups?: readonly FareLine[]) =>
  popTo('scheduleRideSummary', { bookingId, fareBreakups });
