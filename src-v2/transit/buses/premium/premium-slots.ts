/*
 * Turns a serviceability answer into the bookable trips of premium buses, with the card, day group
 * and tracking state of each. buildPremiumBusData leads: trips with seats are taken in order of
 * start, given their times and tracking, then an expected or live arrival, and at last sorted for
 * display and cut to the limit. Cards, day groups and entries are built from that one final list
 * and refer to each other by slot id. Times are in seconds since the epoch until they are
 * formatted, and live ones depend on the clock at the moment of the build.
 */
import type {
  RouteServiceabilityResp,
  RouteWithLiveVehicle,
  ScheduledVehicleInfo,
} from '@/api/entities/transit/route-serviceability';
import { formatISTTime } from '@/app/time/india-time';
import type { TextKey } from '@/i18n/english';
import { getTranslationString as t } from '@/i18n/translate';
import { premiumTexts as texts } from './premium-texts';
import {
  dateLabelOf,
  dayText,
  durationText,
  getExpectedArrivalRange,
  istTimeOf,
  localTimeOf,
} from './premium-times';
import {
  etaAt,
  extractLiveETA,
  getPremiumSlotTrackingResult,
  getSourceStopArrivalForSlot,
  NO_TRIP_ID,
  nowUnix,
  type PremiumSlotTrackingResult,
  routesWith,
} from './slot-tracking';

/** A trip on which a seat can be booked. */
export interface PremiumBusSlot
  extends Pick<ScheduledVehicleInfo, 'vehicleNumber' | 'seatSelectionType' | 'vehicleTagNumber'> {
  /**
   * Bus number and position among the trips by start, such as "BUS1-0". It is unique within one
   * result but can name another trip in the next; withStableIds swaps it for a lasting key where
   * the trip has one.
   */
  id: string;
  /**
   * When the trip starts at its first stop, which can be earlier than the time at the boarding
   * stop.
   */
  time: string;
  firstStopTime: string;
  /**
   * Falls back to the start of the trip if the time at the boarding stop isn't known.
   */
  sourceStopTime: string;
  /** When the bus is due at the boarding stop, in seconds since the epoch. */
  boardsAt: number;
  seats: number;
  /**
   * NO_TRIP_ID if the schedule has none.
   */
  tripId: string;
  routeCode: string;
  sourceStopCode: string;
  destinationStopCode?: string;
}

interface PremiumSlotEntry {
  slot: PremiumBusSlot;
  dateLabel: string;
  tracking: PremiumSlotTrackingResult;
  /**
   * Set only while the bus isn't live.
   */
  scheduledFallbackText?: string;
}

export interface SlotQuery {
  serviceabilityData?: RouteServiceabilityResp;
  currentSelectedRouteCode?: string;
  /** Several routes in place of the selected one. */
  aggregateRouteCodes?: readonly string[];
  /**
   * A route with a boarding stop of its own overrides this.
   */
  sourceCode: string;
  sourceName?: string;
  destinationCode?: string;
  /** How long after its time at the boarding stop a trip can still be booked. */
  spotBookingWindowSecs: number;
  /** Only today's trips of this bus. */
  filterVehicleNumber?: string;
  /**
   * Without it there is no limit; zero or less gives no trips.
   */
  maxSlots?: number;
}

interface RawPremiumSlot {
  route: RouteWithLiveVehicle;
  schedule: ScheduledVehicleInfo;
  /**
   * Time at the first stop of the schedule, or 0 if there is none.
   */
  startsAt: number;
}

function tripsWithSeats(
  routes: readonly RouteWithLiveVehicle[],
  onlyBus: string | undefined,
): RawPremiumSlot[] {
  // Trips without seats, bus number or start are dropped, the 0 for a missing start included. The
  // order by start matters later: expectedArrival takes the first trip it finds for a bus as its
  // next one.
  return routes
    .flatMap(route =>
      route.schedules.map(schedule => ({
        route,
        schedule,
        startsAt: schedule.eta?.[0]?.arrival_time_unix ?? 0,
      })),
    )
    .filter(({ schedule, startsAt }) => schedule.availableSeats && schedule.vehicleNumber && startsAt)
    .filter(
      ({ schedule, startsAt }) =>
        !onlyBus || (schedule.vehicleNumber === onlyBus && dateLabelOf(startsAt) === 'Today'),
    )
    .sort((a, b) => a.startsAt - b.startsAt);
}

function trackedSlots(routes: readonly RouteWithLiveVehicle[], query: SlotQuery) {
  const { serviceabilityData: answer, spotBookingWindowSecs } = query;
  return tripsWithSeats(routes, query.filterVehicleNumber).flatMap(
    ({ route, schedule, startsAt }, position) => {
      // The default applies only where the route has no stop of its own, so trips of several
      // routes in one result can board at different stops.
      const { routeCode, routeTag, overrideSourceStopCode: sourceStopCode = query.sourceCode } = route;
      const destinationStopCode = route.overrideDestinationStopCode ?? query.destinationCode;
      const {
        vehicleNumber,
        seatSelectionType,
        vehicleTagNumber,
        tripId = NO_TRIP_ID,
        availableSeats: seats = 0,
      } = schedule;
      // Either time stays undefined if the answer has none for that stop. The texts and cards then
      // leave it out instead of showing the start time.
      const [atSource, atDestination] = [sourceStopCode, destinationStopCode].map(
        stop => getSourceStopArrivalForSlot(answer, routeCode, tripId, stop)?.timeUnix,
      );
      const time = localTimeOf(startsAt);
      const slot: PremiumBusSlot = {
        id: `${vehicleNumber}-${position}`,
        time,
        firstStopTime: time,
        sourceStopTime: localTimeOf(atSource ?? startsAt),
        boardsAt: atSource ?? startsAt,
        seats,
        tripId,
        vehicleNumber,
        seatSelectionType,
        vehicleTagNumber,
        routeCode,
        sourceStopCode,
        destinationStopCode,
      };
      const tracking = getPremiumSlotTrackingResult(
        answer,
        routeCode,
        slot,
        sourceStopCode,
        spotBookingWindowSecs,
      );
      // An empty list makes flatMap drop a trip for which tracking gives no result. The positions
      // were counted before that, so the ids can have gaps.
      return tracking
        ? { slot, tracking, routeTag, startsAt, atSource, atDestination, dateLabel: dateLabelOf(startsAt) }
        : [];
    },
  );
}
/**
 * Taken from the function's result, so a field added there reaches the later steps by itself.
 */
type Tracked = ReturnType<typeof trackedSlots>[number];

/**
 * When the bus of a trip that hasn't begun will reach the
 * boarding stop. Known only for the next trip of a bus.
 */
function expectedArrival(trip: Tracked, all: readonly Tracked[], routes: readonly RouteWithLiveVehicle[]) {
  const { tracking, slot } = trip;
  if (tracking.isLive) return undefined;
  // An estimate that tracking has found for this very trip goes before the search by bus below.
  if (tracking.upcomingTripEta) return tracking.upcomingTripEta.arrival_time_unix;
  const bus = routes
    .flatMap(route => route.liveVehicles)
    .findLast(each => each.isUpcomingTrip && each.number === slot.vehicleNumber);
  // The list is still ordered by start, so this is the bus's earliest trip today. With trips at
  // 9:00 and 11:00, only the one at 9:00 can get the estimate.
  const next = all.find(each => each.slot.vehicleNumber === slot.vehicleNumber && each.dateLabel === 'Today');
  // Compares object identity, so the trip must come from the same array as the list. A bus that is
  // still on a current trip gives no estimate.
  return trip === next && !bus?.currentTripId
    ? etaAt(bus, slot.sourceStopCode)?.arrival_time_unix
    : undefined;
}

/**
 * The live time is in seconds from now, unlike expectedAt, which is a point in time. It is null
 * for a trip that isn't live.
 */
type Timed = Tracked & { expectedAt?: number; liveEta: number | null };

interface ScheduledTexts {
  at: TextKey;
  withoutTime: TextKey;
}

/**
 * The keys must match the labels from dateLabelOf; a label not found here is worded as another
 * day.
 */
const scheduledTexts: Record<string, ScheduledTexts> = {
  Today: { at: texts.ScheduledTodayAt, withoutTime: texts.ScheduledAtStop },
  Tomorrow: { at: texts.ScheduledTomorrowAt, withoutTime: texts.ScheduledTomorrowAtStop },
};
const onAnotherDay: ScheduledTexts = { at: texts.ScheduledOnDayAt, withoutTime: texts.ScheduledOnDayAtStop };

function scheduledText({ dateLabel, atSource, expectedAt }: Timed, sourceName = t(texts.YourBoardingStop)) {
  const time = atSource === undefined ? undefined : istTimeOf(atSource);
  // The times are compared as the rider would read them, so an estimate that reads the same as the
  // timetable keeps the scheduled text. If the timetable has no time for the stop, any estimate is
  // shown.
  if (expectedAt !== undefined && istTimeOf(expectedAt) !== time)
    return t(texts.BusIsExpectedAround, [getExpectedArrivalRange(expectedAt)]);
  const { at, withoutTime } = scheduledTexts[dateLabel] ?? onAnotherDay;
  const day = dayText(dateLabel);
  return time === undefined ? t(withoutTime, [sourceName, day]) : t(at, [sourceName, time, day]);
}

function seatColorOf(seats: number) {
  // Six seats give green, five down to one give orange.
  if (seats > 5) return '#20AB0E';
  return seats > 0 ? '#FF9B04' : '#CC4E00';
}

function arrivalOf({ slot, tracking, routeTag, atSource, atDestination, expectedAt, liveEta }: Timed) {
  // Splits a time such as "09:30 AM" at the space into clock and meridiem. An unknown time gives
  // an empty list, so both parts are undefined, or '' for the end of the trip.
  const clock = (time?: number) => (time === undefined ? [] : formatISTTime(time * 1000).split(' '));
  const [startTime, startMeridiem] = clock(atSource);
  const [endTime = '', endMeridiem = ''] = clock(atDestination);
  const [expectedTime, expectedMeridiem] = clock(expectedAt);
  // A live bus without a known delay counts as 0 seconds late.
  const { isLive, status, delaySecs = 0 } = tracking;
  return {
    id: slot.id,
    busTagNumber: slot.vehicleTagNumber,
    routeTag,
    isLive,
    status,
    startTime,
    startMeridiem,
    endTime,
    endMeridiem,
    expectedTime,
    expectedMeridiem,
    expectedArrivalRange: expectedAt === undefined ? undefined : getExpectedArrivalRange(expectedAt),
    eta: liveEta === null ? '' : durationText(liveEta),
    delayLabel: isLive ? durationText(delaySecs) : '',
    seats: slot.seats,
    seatColor: seatColorOf(slot.seats),
  };
}

/** What a slot's card shows. */
export type PremiumBusArrival = ReturnType<typeof arrivalOf>;

export interface PremiumBusData {
  arrivals: PremiumBusArrival[];
  dateGroups: { label: string; slotIds: string[] }[];
  slotById: Record<string, PremiumSlotEntry | undefined>;
}

/**
 * Takes the tracking result as well as a finished card, since both carry the status.
 */
const hasCrossed = ({ status }: Pick<PremiumBusArrival, 'status'>) => status === 'busCrossed';

/** The bookable trips of a route: buses that have just passed first, then the others as they will come. */
export function buildPremiumBusData(query: SlotQuery): PremiumBusData {
  const { serviceabilityData: answer, aggregateRouteCodes, maxSlots = Number.POSITIVE_INFINITY } = query;
  // An empty list of routes counts as none, and the selected route is used.
  const routes = routesWith(
    answer,
    aggregateRouteCodes?.length ? aggregateRouteCodes : [query.currentSelectedRouteCode],
  );
  // Gives a point in time to sort by. A live bus 300 seconds away at 1000 comes at 1300, before
  // one expected at 1500. A live time of zero or less says nothing about the future, so the
  // estimate, the timetable or the start stands in, in that order.
  const comesAt = ({ liveEta, expectedAt, atSource, startsAt }: Timed) =>
    liveEta && liveEta > 0 ? nowUnix() + liveEta : (expectedAt ?? atSource ?? startsAt);

  // Expected arrivals are worked out before the sort and the cut, because they need the trips in
  // order of start and the earlier trips of the same bus.
  const shown = trackedSlots(routes, query)
    .map((trip, _, all): Timed => {
      const { routeCode, vehicleNumber, sourceStopCode, tripId } = trip.slot;
      const liveEta = trip.tracking.isLive
        ? extractLiveETA(answer, routeCode, vehicleNumber, sourceStopCode, tripId)
        : null;
      return { ...trip, liveEta, expectedAt: expectedArrival(trip, all, routes) };
    })
    .sort(
      (a, b) => Number(hasCrossed(b.tracking)) - Number(hasCrossed(a.tracking)) || comesAt(a) - comesAt(b),
    )
    .slice(0, Math.max(0, maxSlots));

  const entryOf = (trip: Timed): PremiumSlotEntry => {
    const { slot, dateLabel, tracking } = trip;
    return {
      slot,
      dateLabel,
      tracking,
      scheduledFallbackText: tracking.isLive ? undefined : scheduledText(trip, query.sourceName),
    };
  };
  // The set keeps the order in which the labels first appear, so the day groups follow the sorted
  // trips.
  return {
    arrivals: shown.map(arrivalOf),
    dateGroups: [...new Set(shown.map(trip => trip.dateLabel))].map(label => ({
      label,
      slotIds: shown.filter(trip => trip.dateLabel === label).map(trip => trip.slot.id),
    })),
    slotById: Object.fromEntries(shown.map(trip => [trip.slot.id, entryOf(trip)])),
  };
}

/**
 * Relies on crossed buses being sorted to the front. If all have crossed, the count is the whole
 * length, and an empty list gives 0.
 */
export function countLeadingCrossed(arrivals: readonly PremiumBusArrival[]) {
  const firstComing = arrivals.findIndex(arrival => !hasCrossed(arrival));
  return firstComing < 0 ? arrivals.length : firstComing;
}

/**
 * If all buses have crossed, the first one is taken; an empty list gives undefined.
 */
export const pickDefaultArrival = (arrivals: readonly PremiumBusArrival[]) =>
  arrivals.find(arrival => !hasCrossed(arrival)) ?? arrivals.at(0);
