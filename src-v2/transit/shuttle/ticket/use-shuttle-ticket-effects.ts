import { useEffect, useEffectEvent } from 'react';
import { usePush } from '@/app/push/use-push';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useShuttleEtaPoll } from '../tracking/use-shuttle-eta-poll';
import type { BookedShuttle } from '../tracking/use-tracked-shuttle';
import type { useShuttleBooking } from './use-shuttle-booking';

/** Follows the shuttle, and has the booking fetched again when the rider returns or the backend changes it. */
export function useShuttleTicketEffects(
  shuttle: BookedShuttle,
  { refetch, refresh }: Pick<ReturnType<typeof useShuttleBooking>, 'refetch' | 'refresh'>,
) {
  useShuttleEtaPoll(shuttle);
  const isVisible = useIsVisible();
  const onReturn = useEffectEvent(() => void refetch());
  useEffect(() => {
    if (isVisible) onReturn();
  }, [isVisible]);

  usePush(({ type, journeyId }) => {
    if (type === 'TRIGGER_FCM' && journeyId && journeyId === shuttle.journeyId) void refresh();
  });
}
