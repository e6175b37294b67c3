import type { LegInfo } from '@/api/entities/transit/journeys';
import { getJourneyLegDestination } from '../legs/leg-places';
import { isBookingConfirmed, isFRFSBookingAndCancelled } from '../legs/leg-status';
import { mapModeToTransitType, type TransitType } from '../modes/modes';

/** Stands in place of the cost of a ticket that was cancelled. */
const CANCELLED_COST = -1;

export interface JourneySummaryItem {
  destination: string;
  totalCost: number;
  transitMode: TransitType;
  legOrder: number;
}

export const transitTypeOfLeg = ({ legExtraInfo: info }: Pick<LegInfo, 'legExtraInfo'>) =>
  mapModeToTransitType(info.tag, info.tag === 'Taxi' ? info.contents.serviceTierName : undefined);

function costOf(leg: LegInfo): number {
  if (!isBookingConfirmed(leg)) return isFRFSBookingAndCancelled(leg) ? CANCELLED_COST : 0;
  return Math.floor((leg.totalFare ?? leg.estimatedMaxFare ?? leg.estimatedMinFare)?.amount ?? 0);
}

function missingFareNote(leg: LegInfo): string {
  const standIn = (['estimatedMaxFare', 'estimatedMinFare'] as const).find(field => leg[field]?.amount);
  const remedy = standIn ? `using ${standIn}` : 'all fare fields null';
  return `Leg ${leg.order} (${leg.legExtraInfo.tag}): totalFare empty, ${remedy}`;
}

/** Each leg in a line, and a note for the log on the legs that have no final fare. */
export function mkDataForjourneySummary(legs: readonly LegInfo[] | null | undefined) {
  const journeySummary = (legs ?? []).map(
    (leg): JourneySummaryItem => ({
      destination: getJourneyLegDestination(leg),
      totalCost: costOf(leg),
      transitMode: transitTypeOfLeg(leg),
      legOrder: leg.order,
    }),
  );
  const withoutFare = (legs ?? []).filter(leg => !leg.totalFare?.amount);
  return { journeySummary, errorMessage: withoutFare.map(missingFareNote).join('; ') };
}

type RatedLeg = Pick<JourneySummaryItem, 'transitMode' | 'legOrder'>;

/** The legs that the rider is asked about: every auto, numbered, and each kind of public transport once. */
export function mkDataTranscitLegRatingProp(
  items: readonly RatedLeg[] | null | undefined,
): (RatedLeg & { count?: number })[] {
  const by = (mode: TransitType) =>
    (items ?? [])
      .filter(item => item.transitMode === mode)
      .map(({ transitMode, legOrder }) => ({ transitMode, legOrder }));
  return [
    ...by('auto').map((auto, index) => ({ ...auto, count: index + 1 })),
    ...(['metro', 'bus', 'train'] as const).flatMap(mode => by(mode).slice(0, 1)),
  ];
}
