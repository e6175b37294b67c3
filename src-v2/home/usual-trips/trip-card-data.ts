/*
 * Turns a suggested trip into plain data for the cards and rows. The bus builder reads live
 * answers, the metro builder a timetable, and the row builder nothing but the suggestion; all
 * three take mode and stop names from `endsOf`. Captions and footers are translated here, while
 * the button's label stays a key for the component to translate.
 */
import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import type { TimetableResponse } from '@/api/entities/transit/timetables';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { getTranslationString } from '@/i18n/translate';
import { routeRecordOf } from '@/transit/buses/open-bus-tracking';
import { MODES, type TransitType, typeOfVehicle } from '@/transit/modes/modes';
import {
  getNextTwoTimes,
  MINUTE_MS,
  type TimetableTime,
  toTimetableTimes,
} from '@/transit/network/departure-times';
import {
  checkIfCurrentTimeInSegment,
  groupTimesByInterval,
  type TimeSegment,
} from '@/transit/timetable/time-segments';
import type { QuickTripSuggestion } from '../quick-trips/quick-trip-suggestions';
import { toTitleCase } from '../quick-trips/upcoming-trip';
import { findRouteEta, hasEta, pickRouteEntry, type RouteEta, routesOf, timeLabel } from './route-eta';
import { usualTripTexts as texts } from './usual-trip-texts';

/** What the card of the next trip shows. */
export interface TripCardData extends RouteEta {
  testIdPrefix: string;
  /**
   * Picks the icon that the card shows when `routeNumber` is empty.
   */
  mode: TransitType;
  /** Empty for trips by rail. */
  routeNumber: string;
  chipCaption?: string;
  stopName: string;
  destination: string;
  otherRouteNumbers: string[];
  frequencyFooterText?: string;
  /** On the button. */
  trackLabelKey: DefinedTextKey;
}

type Trip = Pick<QuickTripSuggestion, 'directBooking'>;

/**
 * A vehicle type that `typeOfVehicle` doesn't know counts as a bus.
 */
const endsOf = ({ directBooking: { fromStop, toStop, vehicleType } }: Trip) => ({
  mode: typeOfVehicle(vehicleType) ?? 'bus',
  stopName: toTitleCase(fromStop.name),
  destination: toTitleCase(toStop.name),
});

interface BusAnswers {
  /** For the trip's two stops. */
  serviceability?: RouteServiceabilityResp;
  /** For the trip's route alone, where the first tells no time. */
  routeFallbackServiceability?: RouteServiceabilityResp;
}

export function buildNextBusTripCardData(
  trip: Trip,
  { serviceability, routeFallbackServiceability }: BusAnswers,
): TripCardData {
  const { fromStop, routeCode } = trip.directBooking;
  // Reads one answer. Without any routes, as before it has arrived, both `entry` and `eta` are
  // undefined.
  const etaIn = (answer: RouteServiceabilityResp | undefined) => {
    const entry = pickRouteEntry(routesOf(answer), routeCode, fromStop.code);
    return { entry, eta: entry && findRouteEta(entry, fromStop.code) };
  };
  const { entry, eta = {} } = etaIn(serviceability);
  // The second answer is read only if the first tells no time. Just the time and the tier name can
  // come from it: `entry`, and with it the route number, stays that of the first.
  const shown = hasEta(eta) ? eta : (etaIn(routeFallbackServiceability).eta ?? eta);
  // Other routes are named only beside an entry of the first answer. The list below leaves out the
  // entry's own code and codes for which no short name is known.
  const others = entry ? (serviceability?.alternateRouteCodes ?? []) : [];
  return {
    ...endsOf(trip),
    ...shown,
    testIdPrefix: 'drusk_next_bus_trip',
    trackLabelKey: texts.TrackTrip,
    routeNumber: entry?.routeShortName ?? routeRecordOf(routeCode)?.shortName ?? routeCode ?? '',
    otherRouteNumbers: others.flatMap(code =>
      code === entry?.routeCode ? [] : (routeRecordOf(code)?.shortName ?? []),
    ),
  };
}

interface Frequency {
  /**
   * Goes to `groupTimesByInterval`, which puts departures of a like rhythm into one segment.
   */
  toleranceForGroupingTimeSegments: number;
  /**
   * Goes to the check for which segment `now` falls into.
   */
  bufferMinutesForCurrentSegment: number;
}

/**
 * What changes for the rider when the present rhythm ends; nothing when trains
 * then come as often, or more so.
 */
function textOfRhythmsEnd(
  modeName: string,
  departures: readonly TimetableTime[],
  { endTimeTimestamp: end, interval }: TimeSegment,
  next: TimeSegment | undefined,
) {
  // The first match in list order is taken, so the departures have to run from early to late. A
  // train exactly at the end still belongs to the segment.
  const following = departures.find(({ time }) => time > end);
  // No train after the segment: its end is the last departure of all.
  if (!following) return getTranslationString(texts.LastTrainAt, [timeLabel(end)]);
  // Where no further segment follows, the gap to the next train stands in for its interval. If a
  // rhythm of 10 minutes ends at 21:00 and the next train is at 21:25, that is 25, and the rider
  // is told; 10 or less would give no text.
  const nextInterval = next?.interval ?? (following.time - end) / MINUTE_MS;
  return nextInterval > interval
    ? getTranslationString(texts.ModeLessFrequentAfter, [modeName, timeLabel(end)])
    : undefined;
}

export function buildNextMetroTripCardData(
  trip: Trip,
  timetable: TimetableResponse | undefined,
  frequency: Frequency,
  now: number,
): TripCardData {
  const ends = endsOf(trip);
  const modeName = getTranslationString(MODES[ends.mode].label);
  // A timetable that hasn't arrived counts as one without departures, while the stops and the
  // button are filled in all the same.
  const departures = toTimetableTimes((timetable?.timetable ?? []).map(({ timeOfArrival }) => timeOfArrival));
  const segments = groupTimesByInterval(
    departures,
    false,
    undefined,
    frequency.toleranceForGroupingTimeSegments,
  );
  // The first segment that matches wins, should the buffer make two of them fit.
  const current = segments.findIndex(({ startTimeTimestamp, endTimeTimestamp }) =>
    checkIfCurrentTimeInSegment(
      startTimeTimestamp,
      endTimeTimestamp,
      frequency.bufferMinutesForCurrentSegment,
      now,
    ),
  );
  // Without a match the index is -1 and this is undefined, which leaves out both caption and
  // footer. The footer also needs an end later than `now`, so that no change already past is
  // announced.
  const segment = segments[current];
  return {
    ...ends,
    testIdPrefix: 'drusk_next_metro_trip',
    trackLabelKey: texts.Book,
    routeNumber: '',
    etaMinutes: getNextTwoTimes(departures, now)[0],
    chipCaption: segment && getTranslationString(texts.EveryMins, [segment.interval]),
    frequencyFooterText:
      segment && segment.endTimeTimestamp > now
        ? textOfRhythmsEnd(modeName, departures, segment, segments[current + 1])
        : undefined,
    otherRouteNumbers: [],
  };
}

/** What a row shows of a trip after the first. */
export const buildSecondaryTripRowData = (trip: Trip, index: number) => ({
  ...endsOf(trip),
  testIdPrefix: `drusk_secondary_trip_${index}`,
  routeNumber:
    trip.directBooking.vehicleType === 'BUS'
      ? (routeRecordOf(trip.directBooking.routeCode)?.shortName ?? '')
      : '',
});
/**
 * Derived from the builder, so a field added there reaches the row without a second declaration.
 */
export type SecondaryTripRowData = ReturnType<typeof buildSecondaryTripRowData>;
