import { useEffect, useEffectEvent } from 'react';
import { useIsVisible } from '@/app/session/use-is-visible';
import { refreshData, refreshJourney } from '@/ride/after/use-past-trip';
import { type BookingDetailCardProps, RideHistoryStatus } from '../entries/history-entry';

const UNFINISHED = [RideHistoryStatus.Active, RideHistoryStatus.Upcoming];

/**
 * A card leads to screens where its ride or ticket can end, so unfinished ones are
 * fetched again on the way back.
 */
export function useRefreshOnReturn(entries: readonly BookingDetailCardProps[]) {
  const isVisible = useIsVisible();
  const refresh = useEffectEvent(() => {
    for (const { rideStatus, bookingDetail, journeyId } of entries) {
      if (!UNFINISHED.includes(rideStatus)) continue;
      if (bookingDetail) void refreshData(bookingDetail.id);
      else if (journeyId) refreshJourney(journeyId);
    }
  });
  useEffect(() => {
    if (isVisible) refresh();
  }, [isVisible]);
}
