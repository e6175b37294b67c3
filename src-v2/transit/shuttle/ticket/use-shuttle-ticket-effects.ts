import { useFreshInView } from '@/app/http/connection/use-fresh-in-view';
import { usePush } from '@/app/push/use-push';
import { useShuttleEtaPoll } from '../tracking/use-shuttle-eta-poll';
import type { BookedShuttle } from '../tracking/use-tracked-shuttle';
import type { useShuttleBooking } from './use-shuttle-booking';

/**
 * Follows the shuttle, and has the booking fetched again when the rider returns or the backend changes it.
 */
export function useShuttleTicketEffects(
  shuttle: BookedShuttle,
  { refetch, refresh }: Pick<ReturnType<typeof useShuttleBooking>, 'refetch' | 'refresh'>,
) {
  useShuttleEtaPoll(shuttle);
  useFreshInView(refetch);

  usePush(({ type, journeyId }) => {
    if (type === 'TRIGGER_FCM' && journeyId && journeyId === shuttle.journeyId) void refresh();
  });
}
