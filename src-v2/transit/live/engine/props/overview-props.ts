import { refsContext as refs } from '@/design/sheet/shared-refs/refs-context';
import {
  APPROACHING,
  goesBy,
  isFinished,
  isIn,
  type Legs,
  type LiveJourneyLeg,
  legAfter,
  PUBLIC_MODES,
  RIDING,
  type RouteStop,
  TAXI_MODES,
  UNBOOKED,
} from '../../../journey/live-leg';
import type { LegOrder } from '../../../legs/leg-order';
import type { VehicleState } from '../../../legs/vehicle-state';
import type { TransitMode } from '../../../modes/modes';
import type { JourneyHandlerContext } from '../handlers/handler-context';
import { onCheckInConfirmation } from '../handlers/leg-handlers';
import { destinationEta, minutesUntilNext, originEta, originName, timeIn, vehicleWordOf } from './live-words';

export type JourneyState = VehicleState;
export type StatusKind =
  | TransitMode
  | 'EXITSTATION'
  | 'DESTINATION'
  | 'WAITING'
  | 'FARAWAY'
  | 'NOTMOVING'
  | 'REFRESHING'
  | 'RELOADING';

/** One step as the overview and the journey's list show it. */
export interface OverviewUITransitType {
  type: StatusKind;
  /** Minutes: until the vehicle comes, or until the leg's end. None when no departure is known. */
  time?: number;
  timeKind: 'ETA' | 'DURATION';
  distance: number;
  vehicleDetail?: string;
  exitGate?: string;
  place: string;
  state: JourneyState;
  /** Of a ride that isn't known to be booked: drivers may have been asked all the same. */
  mayBeBooked?: boolean;
  NextLeg: TransitMode | 'DESTINATION';
  /** -1 where nobody knows. */
  NoOfStops: number;
  scheduledArrivalTime?: string;
  isJourneyComplete: boolean;
  /** The rider may say by hand that they are on this leg. */
  isShowUpdate: boolean;
  fromLocation?: string;
  toLocation?: string;
  legOrder: LegOrder;
  transitMode: TransitMode;
}

export function mapLegToOverviewUITransitType(
  leg: LiveJourneyLeg,
  legs: Legs,
  timeKind: OverviewUITransitType['timeKind'],
  override?: StatusKind,
): OverviewUITransitType {
  const { origin, destination, isLoading, selectedQuoteId, legOrder } = leg.staticInfo;
  const isReloading =
    override !== 'DESTINATION' && (isLoading || (goesBy(leg, TAXI_MODES) && !selectedQuoteId));
  const isAtOrigin =
    override === 'WAITING' || (override === 'FARAWAY' && leg.farawayTarget !== 'destination');
  const isAwaited = timeKind === 'ETA' && goesBy(leg, PUBLIC_MODES);
  const isDue = isAwaited && leg.realTimeInfo.originStopETAInMinutes !== undefined;
  return {
    type: isReloading ? 'RELOADING' : (override ?? leg.displayTransitType),
    time: isAwaited ? minutesUntilNext(leg) : destinationEta(leg),
    timeKind: isAwaited ? 'ETA' : 'DURATION',
    distance: leg.distanceValue,
    vehicleDetail: leg.vehicleIdentifier,
    exitGate: destination.exitGate,
    place: (isAtOrigin ? origin : destination).stationName ?? '',
    state: leg.vehicleState,
    mayBeBooked: leg.staticInfo.mayBeBooked && isIn(leg, UNBOOKED),
    NextLeg:
      override === 'WAITING'
        ? leg.displayTransitType
        : (legAfter(legs, leg)?.displayTransitType ?? 'DESTINATION'),
    NoOfStops: leg.realTimeInfo.remainingStops ?? -1,
    scheduledArrivalTime: isDue ? timeIn(originEta(leg)) : undefined,
    isJourneyComplete: isFinished(leg),
    isShowUpdate: false,
    fromLocation: origin.stationName,
    toLocation: destination.stationName,
    legOrder,
    transitMode: leg.transitMode,
  };
}

/** What the rider does now, and what follows. */
export function buildOverviewTwoTransits(
  leg: LiveJourneyLeg,
  legs: Legs,
  override?: StatusKind,
  next = legAfter(legs, leg),
) {
  return [
    mapLegToOverviewUITransitType(leg, legs, 'DURATION', override),
    next
      ? mapLegToOverviewUITransitType(next, legs, 'ETA')
      : mapLegToOverviewUITransitType(leg, legs, 'DURATION', 'DESTINATION'),
  ];
}

export interface BusFleetInfo {
  busFleetNumber?: string;
  busLegData?: LiveJourneyLeg;
}

/** The bus that the rider is on, where it is the journey's only public vehicle. */
export function getBusFleetInfo(legs: Legs): BusFleetInfo {
  const [only, ...others] = legs.filter(leg => goesBy(leg, PUBLIC_MODES));
  const isOnlyBus = only?.transitMode === 'BUS' && others.length === 0;
  return isOnlyBus ? { busFleetNumber: only.realTimeInfo.busFleetNumber, busLegData: only } : {};
}

/** Only legs after the last finished taxi ride and before the first one under way may be corrected. */
export function buildTrackLostJourneyProps(legs: Legs): OverviewUITransitType[] {
  const lastRidden = legs.findLastIndex(
    leg => goesBy(leg, TAXI_MODES) && isFinished(leg) && !!leg.taxiBookingId,
  );
  const firstBooked = legs.findIndex(
    leg => goesBy(leg, TAXI_MODES) && isIn(leg, [...APPROACHING, ...RIDING, 'SEARCHINGFORVEHICLE']),
  );
  return legs.map((leg, i) => ({
    ...mapLegToOverviewUITransitType(leg, legs, 'DURATION'),
    type: leg.displayTransitType,
    time: leg.durationInMinutes,
    place: originName(leg),
    isShowUpdate: i > lastRidden && (firstBooked < 0 || i < firstBooked),
  }));
}

export function buildTransitCheckInProps(leg: LiveJourneyLeg, context: JourneyHandlerContext) {
  const { possibleCheckInStations = [] } = leg.realTimeInfo;
  const onClosePress = () => refs.liveJourneyTransitCheckInModalRef.current?.dismiss();
  return {
    mode: vehicleWordOf(leg),
    vehicle: leg.vehicleIdentifier,
    onClosePress,
    onCheckInPress() {
      onClosePress();
      if (possibleCheckInStations.length > 1)
        refs.liveJourneyMetroConfirmLocationBottomSheetRef.current?.present();
      else onCheckInConfirmation(context, leg, possibleCheckInStations[0]);
    },
  };
}
export type TransitCheckInProps = ReturnType<typeof buildTransitCheckInProps>;

/** The station before the current one, that one, and the next three. */
export function getFilteredMetroStations(
  stations: readonly RouteStop[],
  current?: RouteStop,
  fallback: readonly RouteStop[] = [],
) {
  const at = stations.findIndex(({ stopCode }) => stopCode === current?.stopCode);
  if (at >= 0) return stations.slice(Math.max(at - 1, 0), at + 4);
  return fallback.length > 0 ? fallback : stations.slice(0, 5);
}

/** The mean gap between departures. @public No screen tells how often a bus runs yet. */
export function calculateScheduleFrequency(times: readonly number[]) {
  const [first = 0, last = 0] = [times[0], times.at(-1)];
  return times.length < 2 ? undefined : Math.round((last - first) / (times.length - 1));
}
