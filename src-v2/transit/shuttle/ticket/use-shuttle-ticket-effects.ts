import { useEffect, useEffectEvent } from 'react';
import { fieldsOf } from '@/api/codec/decoder';
import { safeJsonParse } from '@/app/log/safe-json-parse';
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

  usePush(({ notification_type, entity_data }) => {
    if (notification_type !== 'TRIGGER_FCM') return;
    const change = fieldsOf(safeJsonParse<unknown>(entity_data, undefined, 'shuttleTripDetailsPN'));
    if (change.notificationType === 'DETAILS_UPDATED' && change.journeyId === shuttle.journeyId)
      void refresh();
  });
}
