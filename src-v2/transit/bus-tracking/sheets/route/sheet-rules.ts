/*
 * Turns the tracking model and the bus options into plain descriptions of what the route sheet
 * shows: the kind of content, heights, text lines and stop lists. The functions keep no state and
 * return text keys with arguments, so translating is left to the components. Missing data leads to
 * a fallback text, an undefined line or an index of 0. The list for a waiting rider is also the
 * base of the one for a riding rider, which overrides some of its fields.
 */
import type { AnyTextKey } from '@/i18n/translate';
import { sortRoutesByConfigOrder } from '../../../buses/premium/premium-routes';
import type { DetailContent } from '../../../buses/strip/DetailTracking';
import { stripTexts } from '../../../buses/strip/strip-texts';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import { formatTime } from '../../../network/departure-times';
import { stopsBefore } from '../../model/answer-routes';
import type { BusTrackingModel } from '../../model/derive-tracking';
import type { BusStopOption, RouteStop } from '../../model/records';
import { indexOfNextStop, indexOfStop, ridersStretch } from '../../model/rider-stops';
import { buildStopEtaByIndex, getBookedTripStartInfo } from '../../model/times';
import { isRiding } from '../../model/trip-phase';
import { shouldClearBusesForUnavailableRoute } from '../../model/view-state';

export interface TranslatedLine {
  textKey: AnyTextKey;
  args?: string[];
}

interface SheetFacts extends Pick<BusTrackingModel, 'trackingMode' | 'isPremiumPreviousTrip' | 'viewState'> {
  hasEndTripCard: boolean;
  currentRouteOptions: readonly BusStopOption[];
  similarRouteOptions: readonly BusStopOption[];
  selectedVehicle?: BusStopOption;
}

/**
 * A previous trip comes first, then a booked route whose buses have all yet to start; everything
 * else becomes rows. Both early cases need a booking, so a rider without one gets rows whatever
 * the options say.
 */
export function resolveBusSheetContent({
  currentRouteOptions: current,
  similarRouteOptions: similar,
  selectedVehicle: selected,
  ...facts
}: SheetFacts) {
  const isBooked = facts.trackingMode === 'PostBooking';
  // Tests for undefined and not for a falsy count: a bus with 0 stops left has arrived, and isn't
  // still to start.
  const isStillToStart = (option: BusStopOption) => option.stopsCount === undefined && !option.isMissed;
  if (isBooked && facts.isPremiumPreviousTrip) return { kind: 'previousTripBanner' } as const;
  // The length check is needed because `every` is true for an empty list, which would announce
  // future buses where there are none.
  if (isBooked && !facts.hasEndTripCard && current.length > 0 && current.every(isStillToStart))
    return { kind: 'allBusesFuture' } as const;
  // A selected bus gets the note or the strip, never both. One that is scheduled but has no
  // `scheduledTime` gets neither.
  return {
    kind: 'busRows',
    showCurrentRow: current.length > 0,
    showSimilarRow: similar.length > 0,
    showScheduledNote: !!selected?.isScheduled && !!selected.scheduledTime,
    showTrackingStrip: !!selected && !selected.isScheduled,
    showNoBusesText:
      current.length + similar.length === 0 &&
      facts.viewState !== 'route_AllSchedule' &&
      !facts.hasEndTripCard,
  } as const;
}
/**
 * Taken from the function's own result. The `as const` on each return keeps `kind` a literal, so
 * checking it narrows to the right shape.
 */
export type BusSheetContent = ReturnType<typeof resolveBusSheetContent>;

export const resolveBusSheetSnapPoints = ({
  hasSimilarRow,
  hasAd = false,
}: {
  /**
   * A similar row and an ad raise the top height to the same '63%'; having both adds nothing more.
   */
  hasSimilarRow: boolean;
  hasAd?: boolean;
}) => ['42%', '52%', hasSimilarRow || hasAd ? '63%' : '53%'];

/** Each route number once, in the order of the routes' codes. */
export const similarRoutesFromOptions = (
  options: readonly Pick<BusStopOption, 'routeCode' | 'routeShortName'>[],
) =>
  sortRoutesByConfigOrder(
    options
      .filter(({ routeCode, routeShortName }) => routeCode && routeShortName)
      .map(({ routeCode, routeShortName }) => ({ code: routeShortName, shortName: routeCode })),
    [],
  )
    .map(({ code: routeNumber, shortName: routeCode }) => ({ routeNumber, routeCode }))
    .filter(({ routeNumber }, i, all) => all.findIndex(other => other.routeNumber === routeNumber) === i);

export const shouldShowSimilarRoutesFooter = (
  similarRouteCount: number,
  model: BusTrackingModel,
  isAdShown: boolean,
) =>
  !isAdShown &&
  similarRouteCount > 0 &&
  model.hasReceivedInitialData &&
  !shouldClearBusesForUnavailableRoute(model.viewState);

/** When a bus that has not started yet will come. */
export function nextBusMessage(
  option: BusStopOption | undefined,
  { filteredSchedules, resolvedStops }: BusTrackingModel,
): TranslatedLine {
  const schedule = filteredSchedules[0]?.schedule;
  // The first entry is where the trip starts. The second is found by counting the stops before the
  // rider's source stop, so 3 stops before it means index 3. Without a schedule or its `eta`, the
  // optional chain stops before `stopsBefore` is called.
  const [first, atSource] = [
    schedule?.eta?.[0],
    schedule?.eta?.[stopsBefore(schedule, resolvedStops.sourceCode)],
  ];
  // The times are in seconds and `formatTime` gets milliseconds, so 1700000000 goes in as
  // 1700000000000. A missing or zero time passes through unformatted and makes its rule below
  // fail.
  const clock = (unix: number | undefined) => unix && formatTime(unix * 1000);
  // Tried from top to bottom: what the option itself says comes before the times of the first
  // schedule. Reordering the rows changes which message wins.
  const rules: [AnyTextKey, ...args: (string | 0 | undefined)[]][] = [
    [texts.BusScheduledToStartFromAtFn, option?.busFirstStopName, option?.originDepartureTime],
    [texts.NextBusArrivesAtBoardingPointAtFn, option?.destinationTime],
    [texts.NextBusArrivesAtBoardingPointAtFn, clock(atSource?.arrival_time_unix)],
    [texts.BusScheduledToStartFromAtFn, first?.stopName, clock(first?.arrival_time_unix)],
  ];
  // A rule applies only when all its arguments are known. With a `destinationTime` of '10:15' but
  // no first stop name, the first rule fails and the second gives ['10:15']. If none applies, the
  // empty array leaves the default key and no arguments.
  const [textKey = texts.NextBusYetToStart, ...args] =
    rules.find(([, ...known]) => known.every(Boolean)) ?? [];
  return { textKey, args: args.map(String) };
}

export function bookedTripStartLine({ tripStartTime, now }: BusTrackingModel): TranslatedLine | undefined {
  // 0 days ahead picks today's text and 1 picks tomorrow's; any other number finds no entry and
  // falls back to the text with a date. Time and date label are passed in each case, and without a
  // start there is no line.
  const start = getBookedTripStartInfo(tripStartTime, now);
  return (
    start && {
      textKey:
        [texts.BusTripStartsToday, texts.BusTripStartsTomorrow][start.daysAhead] ?? texts.BusTripStartsOn,
      args: [start.time, start.dateLabel],
    }
  );
}

/** The stops of a bus on its way to the rider: the list ends at their boarding stop. */
export function premiumDetailTrackingDataFrom(
  routeStops: readonly RouteStop[],
  nextStopIndex: number,
  boardingCode: string | undefined,
  noOfStops: number,
): DetailContent {
  // An unknown next stop comes in as a negative index and is treated as the first stop.
  const next = Math.max(nextStopIndex, 0);
  // A round trip calls at its first stop once more, and that is where the bus comes to.
  const ahead = routeStops.findIndex((stop, i) => i >= next && stop.stopCode === boardingCode);
  // On stops A, B, C, A with boarding stop A and the bus next at index 2, the search finds index
  // 3, not 0. If the boarding stop isn't ahead, its place in the whole list is used, and a
  // negative result becomes 0.
  const boarding = Math.max(ahead < 0 ? indexOfStop(routeStops, boardingCode) : ahead, 0);
  return {
    routeStops,
    noOfStops: routeStops.length > 0 ? noOfStops : 0,
    currentLocationStopIndex: next,
    boardingStopIndex: 0,
    boardingStopTitleTextKey: texts.BusStartsFrom,
    approachingDestinationStopIndex: Math.max(boarding - 1, 0),
    finalDestinationStopIndex: boarding,
    destinationStopTitleTextKey: stripTexts.BoardingPoint,
  };
}

/** The selected bus's stops: up to the boarding stop while the rider waits, then up to their destination. */
export function busDetailContent(model: BusTrackingModel, vehicleId: string | undefined): DetailContent {
  const { selectedBusRouteStops: stops, selectedBusStops, now } = model;
  // Live and scheduled entries are matched by the same vehicle number. For the stop times the live
  // one wins, and the schedule steps in only when the bus has no live entry.
  const live = model.filteredLiveVehicles.find(({ vehicle }) => vehicle.number === vehicleId)?.vehicle;
  const trip = model.filteredSchedules.find(({ schedule }) => schedule.vehicleNumber === vehicleId)?.schedule;
  const codes = stops.map(stop => stop.stopCode);
  const { source, destination } = selectedBusStops;
  // The model's own index goes first, and an index of 0 is kept since `??` skips only null and
  // undefined. Otherwise the next stop is worked out from the live times alone, not from the
  // schedule.
  const next = model.userNearestStopIndex ?? indexOfNextStop(codes, live?.eta);
  const toBoarding = {
    ...premiumDetailTrackingDataFrom(stops, next, source?.stopCode, 0),
    stopEtaByIndex: buildStopEtaByIndex(codes, (live ?? trip)?.eta, now),
  };
  if (!isRiding(model)) return toBoarding;
  const stretch = ridersStretch(stops, {
    sourceCode: source?.stopCode,
    destinationCode: destination?.stopCode,
  });
  // A destination that can't be found gives index 0, and the stop before it is held at 0 too, so
  // no index handed on is negative.
  const end = Math.max(stretch.destination, 0);
  // The spread has to come first. The fields after it replace the waiting rider's stretch, and the
  // two undefined titles clear the ones that speak of boarding.
  return {
    ...toBoarding,
    boardingStopIndex: Math.max(stretch.source, 0),
    approachingDestinationStopIndex: Math.max(end - 1, 0),
    finalDestinationStopIndex: end,
    boardingStopTitleTextKey: undefined,
    destinationStopTitleTextKey: undefined,
  };
}
