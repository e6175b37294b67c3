import type {
  BusLegExtraInfo,
  MetroLegExtraInfo,
  SubwayLegExtraInfo,
} from '@/api/entities/transit/journey-legs';
import type { LegInfo } from '@/api/entities/transit/journeys';

export type TicketExtras = MetroLegExtraInfo | SubwayLegExtraInfo | BusLegExtraInfo;

/** What a metro, suburban or bus leg tells of its tickets. Walks and taxis have none. */
export function ticketExtrasOf({
  legExtraInfo: info,
}: Pick<LegInfo, 'legExtraInfo'>): TicketExtras | undefined {
  return info.tag === 'Walk' || info.tag === 'Taxi' ? undefined : info.contents;
}

export const busExtrasOf = (leg: Pick<LegInfo, 'legExtraInfo'> | undefined) =>
  leg?.legExtraInfo.tag === 'Bus' ? leg.legExtraInfo.contents : undefined;

/** The legs that ride on a ticket. */
export const transitLegsOf = (legs: readonly LegInfo[]) => legs.filter(ticketExtrasOf);

/** The stop at which the first ride on a ticket begins. */
export function firstStopOf(legs: readonly LegInfo[]) {
  const [first] = legs.flatMap(leg => ticketExtrasOf(leg) ?? []);
  return first && 'originStop' in first ? first.originStop : first?.routeInfo[0]?.originStop;
}
