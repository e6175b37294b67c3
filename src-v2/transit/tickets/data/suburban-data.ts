/*
 * Gathers what a suburban ticket prints from a leg, with the phone number read from the device's
 * storage. Absent values become empty text, a cost of 0 or a validity of 1, so a layout gets a
 * complete record or, without a suitable leg, undefined.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { getStringItem } from '@/app/storage/storage';
import { formatDate, formatDateTime } from '@/i18n/formats/dates';

export interface StationNames {
  english: string;
  hindi: string;
  /** In the city's own language. */
  tamil: string;
}

export type SubUrbanData = NonNullable<ReturnType<typeof createSubUrbanData>>;

const namesOf = (stop: FRFSStationAPI | undefined): StationNames => ({
  english: stop?.name ?? '',
  hindi: stop?.hindiName ?? '',
  tamil: stop?.regionalName ?? '',
});

/** The first suburban leg, as the railway prints it on a ticket. */
export function createSubUrbanData(legs: readonly LegInfo[]) {
  const leg = legs.find(({ travelMode }) => travelMode === 'Subway');
  // Later legs aren't tried when the first Subway leg carries another tag.
  if (leg?.legExtraInfo.tag !== 'Subway') return undefined;
  const {
    routeInfo,
    selectedServiceTier: tier,
    ticketNo,
    ticketsCreatedAt,
    ticketValidityHours,
  } = leg.legExtraInfo.contents;
  const isNumbered = routeInfo.every(line => line.subOrder !== undefined);
  const lines = isNumbered
    ? [...routeInfo].sort((a, b) => Number(a.subOrder) - Number(b.subOrder))
    : routeInfo;
  return {
    trainType: tier?.trainTypeCode ?? '',
    trainClass: tier?.serviceTierName ?? '',
    cost: leg.totalFare?.amount ?? 0,
    date: leg.startTime ? formatDate(leg.startTime) : '',
    utsNumber: ticketNo?.[0] ?? '',
    phoneNumber: getStringItem('MOBILE_NUMBER') ?? '',
    time: ticketsCreatedAt?.[0] ? formatDateTime(ticketsCreatedAt[0], 'hh:mm A') : '',
    fromStation: namesOf(lines[0]?.originStop),
    toStation: namesOf(lines.at(-1)?.destinationStop),
    viaRoute: tier?.via ?? '',
    commencingHours: ticketValidityHours[0] ?? 1,
  };
}
