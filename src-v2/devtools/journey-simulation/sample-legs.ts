/*
 * Provides a decoded sample journey and small builders for stops, route details, booking states
 * and legs. The builders fill in what a test doesn't care about and let it override the rest.
 */
import {
  decodeJourneyInfoResp,
  type JourneyBookingStatus,
  type LegInfo,
} from '@/api/entities/transit/journeys';
import type { LegRouteInfo } from '@/api/entities/transit/transit-bookings';
import { metroJourney } from '@/api/samples/journeys';
import { answer } from '@/app/http/answer';

/** Legs for tests: a walk, a metro ride and a walk, and what it takes to make others of them. */
export const sampleJourney = answer(decodeJourneyInfoResp)(metroJourney);

/**
 * All stops share one point, so they differ by code and name but not by distance.
 */
export const stopNamed = (name: string) => ({ code: name, name, lat: 12.9, lon: 77.6 });

/**
 * `more` is spread last and so wins: line(2, 'A', 'B') has the code line-2 unless `more` brings
 * another routeCode.
 */
export const line = (
  subOrder: number,
  from: string,
  to: string,
  more?: Partial<LegRouteInfo>,
): LegRouteInfo => ({
  allAvailableRoutes: [],
  routeCode: `line-${subOrder}`,
  originStop: stopNamed(from),
  destinationStop: stopNamed(to),
  subOrder,
  ...more,
});

/**
 * 'Initial BOOKING_PENDING' becomes the tag Initial with the contents BOOKING_PENDING; a single
 * word leaves the contents undefined.
 */
export const booked = (status: string) => {
  const [tag, contents] = status.split(' ');
  return { tag, contents } as JourneyBookingStatus;
};

/**
 * `more` replaces whole fields of the leg and isn't merged into them. The cast means that the
 * compiler won't notice contents that don't fit the tag.
 */
export const legBy = (tag: LegInfo['travelMode'], order: number, contents: object, more?: Partial<LegInfo>) =>
  ({
    bookingStatus: booked('Initial BOOKING_PENDING'),
    travelMode: tag,
    order,
    legExtraInfo: { tag, contents: tag === 'Bus' ? { alternateShortNames: [], ...contents } : contents },
    ...more,
  }) as LegInfo;
