import { useEffect, useEffectEvent } from 'react';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { refreshData, refreshJourney } from '@/ride/after/use-past-trip';
import { type BookingDetailCardProps, RideHistoryStatus } from '../entries/history-entry';

const UNFINISHED = [RideHistoryStatus.Active, RideHistoryStatus.Upcoming];

/** A card leads to screens where its ride or ticket can end, so unfinished ones are fetched again on the way back. */
export function useRefreshOnReturn(entries: readonly BookingDetailCardProps[]) {
  const isInFront = useIsInFront();
  const refresh = useEffectEvent(() => {
    for (const { rideStatus, bookingDetail, journeyId } of entries) {
      if (!UNFINISHED.includes(rideStatus)) continue;
      if (bookingDetail) void refreshData(bookingDetail.id);
      else if (journeyId) refreshJourney(journeyId);
    }
  });
  useEffect(() => {
    if (isInFront) refresh();
  }, [isInFront]);
}
