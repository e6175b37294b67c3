import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { isPremiumBusJourney } from '../buses/premium/premium-routes';
import { combineSplitLegs, sortLegs } from '../legs/connected-legs';
import { busExtrasOf, transitLegsOf } from '../legs/leg-extras';
import { isLegCancelled, isLegCompleted } from '../legs/leg-status';
import { getTicketsFromLegs } from '../legs/leg-tickets';
import { sumOf } from '../legs/passengers/totals';
import { mapLegInfoToTransitTypes, type TransitTypeEntry } from '../tickets/data/transit-details';
import { checkInAction, trackBusAction } from './ticket-exits';

/** The app's ticket sheet, a sheet of the ticket's own, or a block inside a screen. */
export type RenderType = 'bottomSheetModal' | 'bottomSheet' | 'normal';

export interface TicketData {
  journeyId: string;
  journeyStatus: JourneyInfoResp['journeyStatus'];
  journeyLegs: readonly LegInfo[];
  transitTypes: readonly TransitTypeEntry[];
  /** The texts of the QR codes. */
  legTickets: { metro: string[]; bus: string[] };
  /** One code for all legs. */
  unifiedQR?: string;
  /** No screen shows it today. */
  comboTicketText?: string;
  ticketFare: number;
  paymentDetailsData: { orderId: string; totalAmount: string };
  /** The departures of the first leg that rides on a ticket. */
  timeTable: readonly { time: number }[];
  metroQrSize: number;
  isPremiumBus: boolean;
  renderType: RenderType;
  onClose?(): void;
  /** Follows the bus that the rider takes next. */
  onTrackBus?(): void;
  /** Leads to the bus's code, which activates a bus ticket. */
  onCheckIn?(): void;
}

export interface TicketUIProps {
  tag: 'SINGLEMODE' | 'MULTIMODAL';
  data: TicketData;
}

interface Presentation extends Pick<TicketData, 'renderType' | 'timeTable' | 'onClose'> {
  legsInfoFromRedux: readonly LegInfo[];
  metroQrSize?: number;
}

/** An activation or a cancellation on this phone reaches the store before it reaches any list. */
export function withNewsFromStore(legs: readonly LegInfo[], legsInfoFromRedux: readonly LegInfo[]) {
  const stored = combineSplitLegs(legsInfoFromRedux);
  return legs.map(leg => {
    const kept = stored.find(({ order }) => order === leg.order);
    if (!kept || isLegCancelled(leg)) return leg;
    return isLegCancelled(kept) || (busExtrasOf(kept)?.fleetNo && !busExtrasOf(leg)?.fleetNo) ? kept : leg;
  });
}

export function _deriveTicketUIProps(
  journey: JourneyInfoResp,
  { legsInfoFromRedux, metroQrSize = 230, ...presentation }: Presentation,
): TicketUIProps | undefined {
  const { journeyId, journeyStatus } = journey;
  const journeyLegs = withNewsFromStore(sortLegs(journey.legs), legsInfoFromRedux);
  const rides = transitLegsOf(journeyLegs);
  if (rides.length === 0) return undefined;
  const withCodes = rides.filter(leg => leg.travelMode !== 'Subway');
  const busLegs = rides.filter(leg => busExtrasOf(leg) && !isLegCancelled(leg) && !isLegCompleted(leg));
  const nextBusLeg = busLegs.find(leg => !busExtrasOf(leg)?.fleetNo);
  const ticketFare = sumOf(rides, leg => leg.totalFare?.amount ?? 0);
  return {
    tag: rides.length === 1 && withCodes.length === 1 ? 'SINGLEMODE' : 'MULTIMODAL',
    data: {
      ...presentation,
      journeyId,
      journeyStatus,
      journeyLegs,
      ticketFare,
      metroQrSize,
      transitTypes: mapLegInfoToTransitTypes(journeyLegs),
      legTickets: getTicketsFromLegs(journeyLegs),
      unifiedQR: journey.unifiedQRV2,
      comboTicketText: withCodes.length < 2 ? 'Ticket' : undefined,
      paymentDetailsData: { orderId: journey.paymentOrderShortId ?? '', totalAmount: String(ticketFare) },
      isPremiumBus: isPremiumBusJourney(journey),
      onTrackBus: busLegs[0] && trackBusAction(journeyId, busLegs[0]),
      onCheckIn: nextBusLeg && checkInAction(journeyId, nextBusLeg),
    },
  };
}

export const getTicketUIPropsFromJourneyInfoResp = (
  journeyInfo: JourneyInfoResp,
  renderType: RenderType,
  timeTable: TicketData['timeTable'],
  legsInfoFromRedux: readonly LegInfo[],
  metroQrSize?: number,
) => _deriveTicketUIProps(journeyInfo, { renderType, timeTable, legsInfoFromRedux, metroQrSize });
