import type { LegInfo } from '@/api/entities/transit/journeys';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { isBookingConfirmed, isLegCancelled } from '../legs/leg-status';

/** Whether there is a ticket for the leg that the edition lets riders cancel. */
export function selectMayCancelTicket(state: AppState, leg: LegInfo) {
  const { metroCancelEnable, busCancelEnable } = selectAppConfig(state).flowConfig.ticketCancelFlowConfig;
  const isOffered =
    (leg.travelMode === 'Metro' && metroCancelEnable) || (leg.travelMode === 'Bus' && busCancelEnable);
  return !!isOffered && isBookingConfirmed(leg) && !isLegCancelled(leg);
}
