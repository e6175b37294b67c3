/*
 * Flattens legs into the plain texts and numbers that a ticket shows. Each leg is first paired
 * with its travel mode, and each pair then becomes a detail: kindOf fills the fields that differ
 * between rails and buses, the rest come from the leg's ends, fare and ticket. The leg itself
 * stays in the result, for steps that need more of it.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import { serverNow } from '@/app/time/each-second';
import { formatClock, formatClockOfDay } from '@/i18n/formats/dates';
import { legEnds, legLines } from '../../legs/leg-ends';
import { busExtrasOf, ticketExtrasOf } from '../../legs/leg-extras';
import { getRefundAmount } from '../../legs/leg-tickets';
import { modeOfTravel, type VehicleType } from '../../modes/modes';
import { expiryDateAndTime } from './validity';

export interface TransitTypeEntry {
  title: LegInfo['travelMode'];
  legInfo: LegInfo;
}

/** What a ticket says about one leg. */
export interface TransitDetail {
  mode: VehicleType;
  fromLocation: string;
  fromLocationSubText: string;
  destinationLocation: string;
  transitCost: number;
  /** "DIRECT" or "SWITCH" on rails; a bus's tier. */
  transitMetaInfo: string;
  transitMetaInfoDisplayName: string;
  /** A bus's number, or the first line's name. */
  busNo: string;
  busType: string;
  arrivalTime: string;
  /**
   * Taken from the leg's first ticket validity, and empty when there is none.
   */
  validity: string;
  platform: string;
  gateNumber?: string;
  refundAmount: number;
  legInfo: LegInfo;
}

export const mapLegInfoToTransitTypes = (legs: readonly LegInfo[]): TransitTypeEntry[] =>
  legs.map(legInfo => ({ title: legInfo.travelMode, legInfo }));

function kindOf(leg: LegInfo) {
  const lines = legLines(leg);
  if (lines) {
    // Two lines make a SWITCH. An empty list still counts as rails, and gives DIRECT with the name
    // "Metro Line".
    const kind = lines.length > 1 ? 'SWITCH' : 'DIRECT';
    const busNo = lines[0]?.lineColor ?? 'Metro Line';
    return { transitMetaInfo: kind, transitMetaInfoDisplayName: kind, busNo, busType: 'ORDINARY' };
  }
  const bus = busExtrasOf(leg);
  const busType = bus?.selectedServiceTier?.serviceTierType ?? 'ORDINARY';
  return {
    transitMetaInfo: busType,
    transitMetaInfoDisplayName: bus?.selectedServiceTier?.serviceTierName ?? 'ORDINARY',
    busNo: bus?.routeName ?? '',
    busType,
  };
}

export function mapTransitTypesToTransitDetails(
  entries: readonly TransitTypeEntry[],
  timeTable: readonly { time: number }[],
): TransitDetail[] {
  const now = serverNow();
  // The first entry after now is taken, so the timetable has to be in ascending order. At 1000,
  // the times 900, 1100 and 1200 give 1100. All details share this one arrival.
  const next = timeTable.find(({ time }) => time > now);
  return entries.flatMap(({ title, legInfo }) => {
    const mode = modeOfTravel(title)?.vehicleType;
    // The empty array makes flatMap drop a leg without a vehicle, so the result can be shorter
    // than the entries and mustn't be matched to them by index.
    if (!mode) return [];
    const { origin, destination } = legEnds(legInfo);
    const validTill = ticketExtrasOf(legInfo)?.ticketValidity?.[0];
    return {
      ...kindOf(legInfo),
      mode,
      fromLocation: origin?.stop?.name ?? '',
      fromLocationSubText: origin?.stop?.regionalName ?? '',
      destinationLocation: destination?.stop?.name ?? '',
      transitCost: legInfo.totalFare?.amount ?? 0,
      arrivalTime: next ? formatClock(next.time) : '',
      validity: validTill ? formatClockOfDay(expiryDateAndTime(validTill).expiryDate) : '',
      platform: legLines(legInfo)?.[0]?.platformNumber ?? '',
      refundAmount: getRefundAmount(legInfo),
      legInfo,
    };
  });
}
