/*
 * Narrows the loaded trips for a rider who is moving a booking, as the ticket config allows.
 */
import type { PremiumBusTicketConfig } from '@/config/editions/defaults/screen-config';
import type { PremiumBusData } from '../../buses/premium/premium-slots';
import type { RescheduleContext } from '../../journey/reschedule';

/** The trips that a booked ride can move to. */
export function withoutClosedTrips(
  data: PremiumBusData,
  booked: Pick<RescheduleContext, 'routeCode' | 'currentTripId'> | undefined,
  { rescheduleAllowDifferentRouteCode, rescheduleShowCurrentTrip }: PremiumBusTicketConfig,
): PremiumBusData {
  // Without a booking the same object comes back unfiltered.
  if (!booked) return data;
  const isOpen = (id: string) => {
    const slot = data.slotById[id]?.slot;
    return (
      (rescheduleAllowDifferentRouteCode || slot?.routeCode === booked.routeCode) &&
      (rescheduleShowCurrentTrip || slot?.tripId !== booked.currentTripId)
    );
  };
  // Both lists pass the same test, so they stay in step. A day that loses all its slots remains as
  // an empty group.
  return {
    ...data,
    arrivals: data.arrivals.filter(({ id }) => isOpen(id)),
    dateGroups: data.dateGroups.map(group => ({ ...group, slotIds: group.slotIds.filter(isOpen) })),
  };
}
