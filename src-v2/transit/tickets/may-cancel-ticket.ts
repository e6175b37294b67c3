/*
 * Combines the edition's switches with the state of a leg's booking to tell whether its ticket can
 * be cancelled.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { isBookingConfirmed, isLegCancelled } from '../legs/leg-status';
import { modeOfTravel, type VehicleType } from '../modes/modes';

/** Whether there is a ticket for the leg that the edition lets riders cancel. */
export function selectMayCancelTicket(state: AppState, leg: LegInfo) {
  const { metroCancelEnable, busCancelEnable } = selectAppConfig(state).flowConfig.ticketCancelFlowConfig;
  // The full record makes the compiler ask for an entry when a vehicle type is added. SUBWAY is
  // refused whatever the configuration says.
  const isOffered: Record<VehicleType, boolean | undefined> = {
    BUS: busCancelEnable,
    METRO: metroCancelEnable,
    SUBWAY: false,
  };
  const vehicle = modeOfTravel(leg.travelMode)?.vehicleType;
  return !!vehicle && !!isOffered[vehicle] && isBookingConfirmed(leg) && !isLegCancelled(leg);
}
