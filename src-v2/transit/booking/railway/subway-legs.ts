import type { LegInfo } from '@/api/entities/transit/journeys';
import type { ShowTicketRequest } from '@/platform/railway/uts-service';
import { legEnds } from '../../legs/leg-ends';
import { canBookLeg } from '../../tickets/ticket-status';

export interface SubwayBookingInput {
  sourceStationCode?: string;
  destinationStationCode?: string;
  providerRouteId?: string;
  ticketTypeCode?: string;
}

const ticketsOf = ({ legExtraInfo: { contents } }: LegInfo) =>
  ('tickets' in contents && contents.tickets) || [];

/** Whether a leg is ridden on a ticket that the app sells. */
export const isTicketLeg = ({ bookingAllowed, travelMode }: LegInfo) =>
  bookingAllowed && travelMode !== 'Walk' && travelMode !== 'Taxi';

/** What the railway is asked to authorise. Nothing for a leg that can't be booked or has no fare. */
export function getSubwayBookingInput(leg: LegInfo): SubwayBookingInput | undefined {
  const { legExtraInfo: info, bookingAllowed, estimatedMinFare, estimatedMaxFare } = leg;
  if (info.tag !== 'Subway' || !bookingAllowed || !estimatedMinFare || !estimatedMaxFare) return undefined;
  const { origin, destination } = legEnds(leg);
  const { providerRouteId, ticketTypeCode } = info.contents;
  return {
    sourceStationCode: origin?.stop?.code,
    destinationStationCode: destination?.stop?.code,
    providerRouteId,
    ticketTypeCode,
  };
}

export function getShowTicketRequest(leg: LegInfo): ShowTicketRequest {
  if (leg.legExtraInfo.tag !== 'Subway') return {};
  const { origin, destination } = legEnds(leg);
  const [from, to] = [origin?.stop, destination?.stop];
  return {
    sourceStationName: from?.name,
    destinationStationName: to?.name,
    sourceStationNameHindi: from?.hindiName ?? from?.name,
    destinationStationNameHindi: to?.hindiName ?? to?.name,
    sourceStationNameRegional: from?.regionalName ?? from?.name,
    destinationStationNameRegional: to?.regionalName ?? to?.name,
    ticketEncData: ticketsOf(leg)[0],
  };
}

/** @public No screen asks for all legs at once yet. */
export const hasSuburbanTicket = (legs: readonly LegInfo[]) =>
  legs.some(leg => leg.travelMode === 'Subway' && !!ticketsOf(leg)[0]);

/** @public No screen asks for all legs at once yet. */
export const allTicketsLoaded = (legs: readonly LegInfo[]) =>
  legs.filter(leg => isTicketLeg(leg) && canBookLeg(leg)).every(leg => ticketsOf(leg).length > 0);
