import { useEffect, useState } from 'react';
import type { TicketBookingDetails, TicketBookingStatus } from '@/api/entities/transit/ticket-bookings';
import { usePolling } from '@/app/async/use-polling';
import { logger } from '@/app/log/logger';
import { FETCH_TICKET_POLLING_INTERVAL } from '@/config/shared-constants';
import { type Standing, standingOf } from '@/payments/orders/follow-order';
import { useTicketBookingsTicketBookingShortIdDetailsGetMutation } from '../events-endpoints';
import { isVisitOver } from './ticket-list';

export const hasPendingServices = (details?: TicketBookingDetails) =>
  !!details?.services.some(({ status }) => status === 'Pending');

export const isTicketAwaitingConfirmation = (details?: TicketBookingDetails) =>
  details?.status === 'Pending' || (details?.status === 'Booked' && hasPendingServices(details));

/**
 * Whether a pending booking wasn't paid and can't be any more. The place may call it pending for good,
 * and some banks tell of a payment late: until the bank has declined it or the day of the visit is
 * over, its money may still come.
 */
export function useIsUnpaid(shortId: string, status: TicketBookingStatus, visitDate: string): boolean {
  const [standing, setStanding] = useState<Standing>();
  const isPending = status === 'Pending';
  useEffect(() => {
    if (isPending) void standingOf(shortId).then(setStanding);
  }, [isPending, shortId]);
  return isPending && standing?.is === 'unpaid' && (standing.wasDeclined || isVisitOver(visitDate));
}

interface Waiting {
  /** The booking to ask about; none for no asking. */
  shortId: string | undefined;
  details: TicketBookingDetails | undefined;
  onDetails(details: TicketBookingDetails): void;
  /** When this value changes, the booking is asked for at once. */
  nudge?: unknown;
}

/** Asks for a booking until it is known and confirmed. Returns whether it goes on asking. */
export function useAwaitConfirmation({ shortId, details, onDetails, nudge }: Waiting) {
  const [getDetails] = useTicketBookingsTicketBookingShortIdDetailsGetMutation();
  const isPolling = !!shortId && (!details || isTicketAwaitingConfirmation(details));
  usePolling({
    enable: isPolling,
    params: { ticketBookingShortId: shortId ?? '' },
    callApiFn: params => getDetails(params).unwrap(),
    pollingInterval: FETCH_TICKET_POLLING_INTERVAL,
    forceRefetchDeps: [shortId, nudge],
    postApiCall: onDetails,
    postApiCallError: error => logger.warn('Error polling ticket details:', error),
  });
  return isPolling;
}
