/*
 * Turns filtered live buses and timetable trips into the cards that the sheets show. One step
 * chooses and orders the entries, the next makes a card of each in the same order, and the
 * remaining helpers narrow the finished cards for a route or a stop. The clock is passed in as
 * milliseconds, while arrival times are in seconds. A live card without a stop count stands for a
 * bus that no longer comes to the rider's stop, and the helpers rely on that.
 */
import type { BusArrivalStatus } from '../../buses/strip/strip-note';
import { formatTime, minutesOf } from '../../network/departure-times';
import { limitItemsPerRoute, stopsBefore } from './answer-routes';
import type { BusStopOption, FilteredLiveVehicle, FilteredSchedule, ViewStateItem } from './records';
import { dueAtSource, splitSchedulesByRoute } from './schedules';
import { formatToIstTime, getEtaStringFromSeconds, secondsUntil } from './times';

const SHOWN_PER_ROUTE = { ghosts: 2, coming: 5, trips: 3 };
const AT_THE_STOP_SECONDS = 30;
const ALMOST_HERE_SECONDS = 120;

/**
 * The buses worth a card: those that have passed, the farthest first, then the
 * coming ones, then the timetable's.
 */
export function buildViewStateContent(
  live: readonly FilteredLiveVehicle[],
  schedules: readonly FilteredSchedule[],
  currentRouteCode?: string,
) {
  // A bus without any list of coming stops counts as passed too.
  const hasPassed = (bus: FilteredLiveVehicle) => stopsBefore(bus.vehicle, bus.effectiveSourceStopCode) < 0;
  const stopsLeft = (bus: FilteredLiveVehicle) => bus.vehicle.eta?.length ?? 0;
  // Most stops left means nearest behind the rider, so the limit keeps the two that passed last,
  // and the reversal below then puts the farther one first. With buses next due at D, F and G, D
  // and F are kept and shown as F, D.
  const passed = live.filter(hasPassed).sort((a, b) => stopsLeft(b) - stopsLeft(a));
  const buses = [
    ...limitItemsPerRoute(passed, SHOWN_PER_ROUTE.ghosts).reverse(),
    ...limitItemsPerRoute(
      live.filter(bus => !hasPassed(bus)),
      SHOWN_PER_ROUTE.coming,
    ),
  ];
  // Cards are told apart by their bus, so each bus has one.
  const seen = new Set(buses.map(bus => bus.vehicle.number));
  // Adding to a set returns the set, which is truthy, so this both keeps a trip and records its
  // vehicle. A trip of a bus that already has a card is dropped, as is a vehicle's second trip.
  const trips = splitSchedulesByRoute(schedules, currentRouteCode, SHOWN_PER_ROUTE.trips)
    .flat()
    .filter(({ schedule }) => !seen.has(schedule.vehicleNumber) && seen.add(schedule.vehicleNumber));
  const finalList: ViewStateItem[] = [
    ...buses.map(item => ({ type: 'live' as const, item })),
    ...trips.map(item => ({ type: 'schedule' as const, item })),
  ];
  return { finalList };
}

function statusOf(stopsCount: number, seconds: number, isRiding: boolean): BusArrivalStatus | undefined {
  // Zero stops means that the target is the bus's next call. Waiting, 20 seconds away gives "board
  // now" and 100 seconds "almost here"; while riding, the number of stops decides beyond this
  // point.
  if (stopsCount === 0 && seconds <= AT_THE_STOP_SECONDS) return isRiding ? 'reachedDestination' : 'boardNow';
  if (isRiding) return stopsCount <= 1 ? 'approachingDestination' : undefined;
  return seconds <= ALMOST_HERE_SECONDS ? 'almostHere' : undefined;
}

/** A live bus on its way to the rider's stop or, while they ride it, to their destination. */
function liveOption(entry: FilteredLiveVehicle, now: number, isRiding: boolean): BusStopOption {
  const { vehicle, routeCode, routeShortName, isMissed = false } = entry;
  const bus = {
    vehicleId: vehicle.number,
    routeCode,
    routeShortName,
    isMissed,
    isScheduled: false,
    isSelected: false,
    serviceTier: vehicle.serviceTierType,
    serviceTierFullName: vehicle.serviceTierName,
    towards: vehicle.eta?.at(-1)?.stopName,
  };
  const stopsCount = stopsBefore(
    vehicle,
    isRiding ? entry.effectiveDestinationStopCode : entry.effectiveSourceStopCode,
  );
  // The stop count is left out here on purpose of the upcoming check, which reads its absence as a
  // bus that isn't coming.
  if (stopsCount < 0)
    return {
      ...bus,
      infoType: 'info',
      destinationTime: '',
      busArrivalStatus: isRiding ? 'passedDestination' : undefined,
    };
  // The count of stops before the target is also the target's index in the list.
  const seconds = secondsUntil(vehicle.eta?.[stopsCount], now) ?? 0;
  return {
    ...bus,
    stopsCount,
    infoType: 'time',
    minsToReachStop: minutesOf(seconds),
    timeOrInfo: getEtaStringFromSeconds(seconds),
    destinationTime: formatTime(now + seconds * 1000),
    busArrivalStatus: statusOf(stopsCount, seconds, isRiding),
  };
}

function scheduledOption(entry: FilteredSchedule, now: number): BusStopOption {
  const { schedule, routeCode, routeShortName } = entry;
  // A due time of 0 means that none is known: the card then has no scheduled time and no minutes.
  const due = dueAtSource(entry) * 1000;
  const time = due ? formatTime(due) : undefined;
  const first = schedule.eta?.[0];
  const isStillToStart = !!first && first.arrival_time_unix * 1000 > now;
  return {
    vehicleId: schedule.vehicleNumber,
    routeCode,
    routeShortName,
    isMissed: false,
    isScheduled: true,
    isSelected: false,
    serviceTier: schedule.serviceTierType,
    serviceTierFullName: schedule.serviceTierName,
    towards: schedule.eta?.at(-1)?.stopName,
    infoType: 'time',
    scheduledTime: time,
    destinationTime: time ?? '',
    minsToReachStop: due ? minutesOf((due - now) / 1000) : undefined,
    ...(isStillToStart && {
      busFirstStopName: first.stopName,
      originDepartureTime: formatToIstTime(first.arrival_time_unix * 1000),
    }),
  };
}

export const optionsOf = (items: readonly ViewStateItem[], now: number, isRiding = false) =>
  items.map(entry =>
    entry.type === 'live' ? liveOption(entry.item, now, isRiding) : scheduledOption(entry.item, now),
  );

/**
 * Compared with undefined because 0 is a valid count, that of a bus whose next call is the rider's
 * stop. Trips have no count and pass by being scheduled.
 */
export const isUpcoming = ({ isMissed, isScheduled, stopsCount }: BusStopOption) =>
  !isMissed && (isScheduled || stopsCount !== undefined);

/**
 * A card without minutes sorts as 0, so it comes first.
 */
const soonestFirst = (options: readonly BusStopOption[]) =>
  options.filter(isUpcoming).sort((a, b) => (a.minsToReachStop ?? 0) - (b.minsToReachStop ?? 0));

export const buildBusRoutesForBusRouteSearch = (
  options: readonly BusStopOption[],
  currentRouteCode: string | undefined,
) => ({
  currentRouteOptions: options.filter(option => option.routeCode === currentRouteCode),
  similarRouteOptions: limitItemsPerRoute(
    soonestFirst(options.filter(option => option.routeCode !== currentRouteCode)),
    2,
  ),
});

/** Each route through a stop, with its next bus. */
export const buildBusRoutesForStop = (options: readonly BusStopOption[]) =>
  limitItemsPerRoute(soonestFirst(options), 1);

export const markSelectedVehicle = (options: readonly BusStopOption[], vehicleId: string | undefined) =>
  options.map(option =>
    vehicleId && option.vehicleId === vehicleId ? { ...option, isSelected: true } : option,
  );
