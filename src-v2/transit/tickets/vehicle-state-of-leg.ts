/*
 * Picks the one vehicle state in which a leg starts to be followed, from its tracking status and
 * its booking status. The tests run from the most final to the least: finished, cancelled, a taxi
 * under way, anything else that was tracked, and last the booking alone. Each test relies on the
 * ones before it having returned, so their order matters.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import {
  getTrackingStatusForLeg,
  isBookingStatusCompleted,
  isLegCancelled,
  type TrackingStatus,
} from '../legs/leg-status';
import type { VehicleState } from '../legs/vehicle-state';
import { canBookLeg } from './ticket-status';

const BY_TRACKING: Record<Exclude<TrackingStatus, 'InPlan'>, VehicleState> = {
  Arriving: 'VEHICLEISARRIVING',
  AlmostArrived: 'VEHICLEALMOSTARRIVED',
  Arrived: 'VEHICLEARRIVED',
  Ongoing: 'RIDESTARTED',
  Finishing: 'RIDECLOSETODESTINATION',
  ExitingStation: 'ARRIVEDATSTATIONPLATFORM',
  Finished: 'RIDEREACHEDDESTINATION',
};

/** The state in which a leg starts to be followed: what was tracked of it, else what its booking says. */
export function mapLegToVehicleState(
  leg: Pick<LegInfo, 'bookingStatus' | 'legExtraInfo'>,
  subOrder?: number,
): VehicleState {
  const tracked = getTrackingStatusForLeg(leg, subOrder);
  const { tag, contents: status } = leg.bookingStatus;
  if (tracked === 'Finished' || isBookingStatusCompleted(leg.bookingStatus)) return 'RIDEREACHEDDESTINATION';
  // Whose driver has cancelled still wants a ride.
  if (isLegCancelled(leg))
    return tag === 'TaxiBooking' || tag === 'TaxiRide' ? 'VEHICLEBOOKINGPENDING' : 'RIDESKIPPED';
  // A taxi ride in progress counts as started even where tracking still says Arriving. Finishing
  // is let through, so that the table gives RIDECLOSETODESTINATION.
  if (tag === 'TaxiRide' && status === 'INPROGRESS' && tracked !== 'Finishing') return 'RIDESTARTED';
  if (tracked !== 'InPlan') return BY_TRACKING[tracked];

  // From here on tracking says InPlan, so the booking alone decides.
  if (tag === 'TaxiRide' || status === 'TRIP_ASSIGNED') return 'VEHICLEISARRIVING';
  if (status === 'RIDE_SEARCH_EXPIRED' || status === 'DRIVER_QUOTE_CANCELLED') return 'NODRIVERFOUND';
  if (tag === 'TaxiBooking') return 'SEARCHINGFORVEHICLE';
  if (canBookLeg(leg)) return 'VEHICLEBOOKINGPENDING';
  return tag === 'TaxiEstimate' ? 'SEARCHINGFORVEHICLE' : 'VEHICLEISARRIVING';
}
