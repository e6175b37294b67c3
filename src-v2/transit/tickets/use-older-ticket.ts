import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { bookingListV2Api } from '@/app/endpoints/booking-list-v2';
import { refreshTicket } from './spread-journey';
import { requestFrom } from './use-ticket-data';

/**
 * Loads a booked seat's ticket by itself each time the list comes without it. The list's first page holds
 * only the newest tickets, and another bus may have taken over since the seat was booked.
 */
export function useOlderTicket(journeyId: string) {
  const { rideBookingListV2Get } = bookingListV2Api.endpoints;
  const { data, fulfilledTimeStamp } = rideBookingListV2Get.useQueryState(requestFrom(0));
  const isListed = data?.list.some(
    ({ tag, contents }) => tag === 'MultiModalRide' && contents.journeyId === journeyId,
  );
  const missingAt = isListed === false ? fulfilledTimeStamp : undefined;
  useEffect(() => {
    if (missingAt) void quietly('The older ticket was not loaded:', () => refreshTicket(journeyId));
  }, [journeyId, missingAt]);
}
