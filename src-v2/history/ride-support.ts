/*
 * Opens support with the ids of the ride or ticket in question. The result of openHelp is dropped,
 * so callers can't wait for it.
 */
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { type HelpRequest, openHelp } from '@/support/open-help';
import type { IssueCategory } from './entries/issue-rides';

/**
 * All fields are optional, and whatever the ride lacks goes to openHelp as undefined.
 */
type HelpedRide = Partial<Pick<RideAPIEntity, 'id' | 'driverNumber' | 'shortRideId'>>;

/** Asks support about a ride. */
export const openRideSupport = (
  from: HelpRequest['from'],
  ride: HelpedRide | undefined,
  category?: IssueCategory,
) =>
  void openHelp({
    from,
    category,
    rideId: ride?.id,
    shortRideId: ride?.shortRideId,
    driverNumber: ride?.driverNumber,
  });

/** Asks support about one ticket of a journey. */
export const openTicketSupport = (ticketId: string, category?: IssueCategory) =>
  void openHelp({ from: 'ticket', category, ticketId });
