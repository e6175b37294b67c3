/*
 * Describes the pop-up that suits the current leg of a live journey. An ordered list of rules
 * pairs a condition with a handler, and the handler returns an id, a type and the props to draw.
 * Most ids hold the journey, the leg and the state shown, so dismissing one state leaves a later
 * one free to appear. Buttons go through one shared helper that dismisses the id before it acts.
 * Some rules look one leg ahead or behind, so the leg in the pop-up may not be the current one.
 */
import { serverNow } from '@/app/time/each-second';
import {
  APPROACHING,
  goesBy,
  isFinished,
  isIn,
  type Legs,
  type LiveJourneyLeg,
  legAfter,
  legBefore,
  MISSED,
  PUBLIC_MODES,
  TAXI_MODES,
} from '../../journey/live-leg';
import {
  hasSetOut,
  isComingToOrigin,
  isSeenAwayFromOrigin,
  stationLeftTooSoon,
} from '../../live/engine/checks/verdicts';
import type { JourneyHandlerContext } from '../../live/engine/handlers/handler-context';
import { onPressSkipAndTakeNext } from '../../live/engine/handlers/leg-handlers';
import {
  bookLegRide,
  navigateToRateRide,
  navigateToRideTracking,
  onDirectRidePress,
} from '../../live/engine/handlers/ride-handlers';
import {
  navigateToLiveJourneyDetail,
  navigateToPassesScreen,
} from '../../live/engine/handlers/screen-handlers';
import { mapTransitModeToAutoCab } from '../../live/engine/legs/leg-descriptions';
import { TIMETABLE_VEHICLE } from '../../live/engine/legs/travel-times';
import {
  destinationEta,
  destinationName,
  minutesUntilNext,
  originName,
  vehicleWordOf,
} from '../../live/engine/props/live-words';
import type { JourneyRule } from '../../live/engine/rules/match-rule';
import { ticketAction } from '../../live/engine/rules/preboarding-rules';
import { PopupDismissalTracker, rideCompletePopupId } from './popup-dismissal-tracker';

const STATUS_TYPES = { bus: 'BusStatus', metro: 'MetroStatus', train: 'SuburbanStatus' } as const;
const MISS_TYPES = {
  bus: 'UserWillMissBusWithNoOptions',
  metro: 'UserWillMissMetro',
  train: 'UserWillMissSuburban',
} as const;

type TransitPopupStatus =
  | 'userReachedPickupZone'
  | 'arrivingToPickupZone'
  | 'busArrivedToPickupZone'
  | 'metroArrivedToPickupZone'
  | 'trainArrivedToPickupZone'
  | 'getDownInNextStop'
  | 'arrivedDestination';

/** Every button of a pop-up also dismisses it, for good. */
function dismissing(id: string) {
  const onClosePress = () => PopupDismissalTracker.dismiss(id);
  // The dismissal comes first, so the pop-up is already marked as closed when the action opens
  // another screen. `void` drops the result: nothing here waits for an action that returns a
  // promise.
  const andClose = (action: () => unknown) => () => {
    onClosePress();
    void action();
  };
  return { onClosePress, andClose };
}

/**
 * The rider's state is asked before the vehicle's, as the same vehicle state means different
 * things on the platform and on board. A waiting rider with VEHICLEALMOSTARRIVED gets
 * 'arrivingToPickupZone', and with any state not named here 'userReachedPickupZone'.
 */
function statusOf(leg: LiveJourneyLeg): TransitPopupStatus {
  const arrived = `${vehicleWordOf(leg)}ArrivedToPickupZone` as const;
  if (leg.userState === 'WAITING') {
    if (leg.vehicleState === 'VEHICLEARRIVED') return arrived;
    return leg.vehicleState === 'VEHICLEALMOSTARRIVED' ? 'arrivingToPickupZone' : 'userReachedPickupZone';
  }
  if (leg.vehicleState === 'RIDECLOSETODESTINATION') return 'getDownInNextStop';
  // A rider who no longer waits falls back to the "arrived" status, so a metro leg in any other
  // vehicle state gives 'metroArrivedToPickupZone'.
  return leg.vehicleState === 'ARRIVEDATSTATIONPLATFORM' ? 'arrivedDestination' : arrived;
}

/** Timetables are told to the minute. */
const SAME_TRAIN_MS = 120_000;

/**
 * A train's number is known of the planned one alone. Whoever has missed that, or whose train
 * doesn't run, waits for another.
 */
function calledVehicle({ transitMode, staticInfo, realTimeInfo, vehicleIdentifier = '' }: LiveJourneyLeg) {
  const { awaitedVehicle } = realTimeInfo;
  // With a planned departure at 10:00, a timetable train at 10:03 is 180,000 ms later and counts
  // as another one, so the number is dropped. One at 10:02 exactly is still the planned train.
  // Without a planned departure the limit is Infinity, so no train is later and the number stays.
  const isLaterTrain =
    transitMode === 'SUBWAY' &&
    awaitedVehicle?.vehicleId === TIMETABLE_VEHICLE &&
    awaitedVehicle.arrivesAt > (staticInfo.departsAt ?? Infinity) + SAME_TRAIN_MS;
  return isLaterTrain ? '' : vehicleIdentifier;
}

function transitStatus(leg: LiveJourneyLeg, context: JourneyHandlerContext) {
  const [type, status] = [STATUS_TYPES[vehicleWordOf(leg)], statusOf(leg)];
  const { legOrder, alternateRoutesNames = [] } = leg.staticInfo;
  // The status is part of the id: a rider who closes 'arrivingToPickupZone' can still be told
  // 'busArrivedToPickupZone'.
  const id = `${context.journeyId}-${legOrder}-${type}-${status}`;
  const { onClosePress, andClose } = dismissing(id);
  const [next, showTicket] = [legAfter(context.allLegs, leg), ticketAction(context)];
  // Optional buttons are passed as a falsy value when there is nothing to do, as with a missing
  // ticket action. The arrival at index 1 is the second upcoming one, since the first is the
  // vehicle already being awaited, and an unknown number of minutes at the origin becomes 0.
  const props = {
    status,
    mode: vehicleWordOf(leg),
    isWaiting: leg.userState === 'WAITING',
    vehicle: calledVehicle(leg),
    nextBuses: alternateRoutesNames,
    originStop: originName(leg),
    destinationStop: destinationName(leg),
    originTime: minutesUntilNext(leg) ?? 0,
    destinationTime: destinationEta(leg),
    nextTransitArrivalTime: leg.realTimeInfo.upcomingVehicleArrivals?.[1],
    exitGate: leg.staticInfo.destination.exitGate,
    destinationArrivedWalk:
      next?.transitMode === 'WALK'
        ? { minutes: next.durationInMinutes, place: destinationName(next) }
        : undefined,
    onClosePress,
    onShowTicketPress: showTicket && andClose(showTicket),
    // The journey's ticket is for another ride. Towards the end of this one, the next may need it.
    onVerifyPass:
      leg.hasApplicablePasses && status !== 'getDownInNextStop' && status !== 'arrivedDestination'
        ? andClose(navigateToPassesScreen)
        : undefined,
    onSecondaryOptionButtonPress: andClose(() => onPressSkipAndTakeNext(context, legOrder)),
    onTrackVehiclePress: andClose(() => navigateToLiveJourneyDetail(context)),
  };
  return { id, type, props };
}

/** After a gap, a rider who is in the train already still counts as waiting until their pace is known. */
const mayBeAtStop = (leg: LiveJourneyLeg) =>
  leg.userState !== 'WAITING' ||
  (!isSeenAwayFromOrigin(leg, serverNow()) && (!leg.isFirstLeg || isComingToOrigin(leg)));

/**
 * A rider who is still on their way can't see that they come too late. At the
 * stop, the screen behind tells it.
 */
function missedLeg(current: LiveJourneyLeg, legs: Legs) {
  // Only the leg right after the current one is looked at, and it counts only if it is public
  // transport in a missed state. A missed ride two legs ahead gives undefined.
  const leg = legAfter(legs, current);
  return goesBy(leg, PUBLIC_MODES) && isIn(leg, MISSED) ? leg : undefined;
}

function willMiss(current: LiveJourneyLeg, context: JourneyHandlerContext) {
  // The rule hands over the current leg, so the missed one is looked up again. The rule's
  // condition has already found it, and the fallback is there for the type.
  const leg = missedLeg(current, context.allLegs) ?? current;
  const { legOrder, alternateRoutesNames = [] } = leg.staticInfo;
  // Named alternatives decide before the mode does: a leg with at least one gets
  // 'UserWillMissBus', and only a leg with none is looked up by its mode.
  const type =
    alternateRoutesNames.length > 0 ? ('UserWillMissBus' as const) : MISS_TYPES[vehicleWordOf(leg)];
  // The vehicle state is in the id, so a rider who closed the warning is told again once the state
  // changes, such as to VEHICLEWASMISSED.
  const id = `${context.journeyId}-${legOrder}-${type}-${leg.vehicleState}`;
  const { onClosePress, andClose } = dismissing(id);
  // Two legs are mixed here on purpose: minutesToStop comes from the leg the rider is on, and the
  // vehicle, stops and next arrival from the leg they will miss. Swapping them would compare the
  // wrong times.
  const props = {
    journeyId: context.journeyId,
    legOrder,
    stopCodes: {
      startStopCode: leg.staticInfo.origin.stopCode ?? '',
      endStopCode: leg.staticInfo.destination.stopCode ?? '',
    },
    userHasMissed: leg.vehicleState === 'VEHICLEWASMISSED',
    mode: vehicleWordOf(leg),
    currentBusNumber: leg.vehicleIdentifier ?? '',
    destination: destinationName(leg),
    nextArrival: minutesUntilNext(leg),
    minutesToStop: destinationEta(current),
    onClosePress,
    onSkipAndTakeNextPress: andClose(() => onPressSkipAndTakeNext(context, legOrder)),
    onOtherOptionsPress: andClose(() => context.showOtherOptions?.()),
    bookDirectRide: andClose(() => onDirectRidePress(context)),
  };
  return { id, type, props };
}

/**
 * The current leg is tried first, then the one before, so the end of a ride can still be told when
 * the rider has moved on to the next leg. A finished taxi leg without a booking id doesn't count.
 */
const riddenTaxi = (leg: LiveJourneyLeg, legs: Legs) =>
  [leg, legBefore(legs, leg)].find(
    each => goesBy(each, TAXI_MODES) && isFinished(each) && !!each?.staticInfo.bookingId,
  );
/**
 * This looks the other way, to the leg after, so a taxi on its way is announced while the rider is
 * still on the leg before it.
 */
const comingTaxi = (leg: LiveJourneyLeg, legs: Legs) =>
  [leg, legAfter(legs, leg)].find(each => goesBy(each, TAXI_MODES) && isIn(each, APPROACHING));

/**
 * The leg is the taxi's, as picked by the rule, and may be a neighbour of the current one. Being
 * finished wins over both coming states, in the id as well as in the status, and the two must
 * agree or a dismissal would hide the wrong message.
 */
function taxiStatus(leg: LiveJourneyLeg, context: JourneyHandlerContext) {
  const { legOrder, otp, fare, bookingId } = leg.staticInfo;
  const coming =
    leg.vehicleState === 'VEHICLEARRIVED' ? ('driver-arrived' as const) : ('driver-assigned' as const);
  // The finished id comes from the exported builder, so code that has only the journey id and leg
  // order can form the same one. A different template here would break that match.
  const id = isFinished(leg)
    ? rideCompletePopupId(context.journeyId, legOrder)
    : `${context.journeyId}-${legOrder}-${coming}-AutoAndCabStatus`;
  const { onClosePress, andClose } = dismissing(id);
  const props = {
    status: isFinished(leg) ? ('ride-complete' as const) : coming,
    mode: mapTransitModeToAutoCab(leg.transitMode) ?? 'cab',
    otpValue: otp,
    vehicleNumber: leg.vehicleIdentifier,
    vehicleIconUrl: leg.vehicleIconUrl,
    fare,
    bookingId,
    onClosePress,
    onTripDetailsPress: andClose(() => navigateToRideTracking(context, leg)),
    onRateThisRidePress: andClose(() => navigateToRateRide(context, leg)),
    onGoToNextTransitPress: onClosePress,
  };
  return { id, type: 'AutoAndCabStatus' as const, props };
}

function startJourney(leg: LiveJourneyLeg, context: JourneyHandlerContext) {
  // No state is in this id, so one dismissal holds for the leg however its state changes.
  const id = `${context.journeyId}-${leg.staticInfo.legOrder}-StartJourney`;
  const { onClosePress, andClose } = dismissing(id);
  const showTicket = ticketAction(context);
  const props = {
    transportType: leg.transitMode.toLowerCase(),
    entireJourney: context.allLegs.map(each => each.displayTransitType),
    onClosePress,
    onShowTicketPress: showTicket && andClose(showTicket),
    onPressBookRide: andClose(() => bookLegRide(context, leg)),
  };
  return { id, type: 'StartJourney' as const, props };
}

/**
 * The props types are derived from the builders, so a field added to a builder reaches the
 * components' types without a second declaration.
 */
export type TransitStatusProps = ReturnType<typeof transitStatus>['props'];
export type WillMissProps = ReturnType<typeof willMiss>['props'];
export type AutoAndCabStatusProps = ReturnType<typeof taxiStatus>['props'];
export type StartJourneyProps = ReturnType<typeof startJourney>['props'];

/**
 * The `type` field tells the members of this union apart, and checking it narrows `props`.
 */
export type JourneyPopup = ReturnType<
  typeof transitStatus | typeof willMiss | typeof taxiStatus | typeof startJourney
>;
export type JourneyPopupRule = JourneyRule<JourneyPopup>;

/** What may interrupt the rider, the most pressing first. */
export const journeyPopupRules: readonly JourneyPopupRule[] = [
  { condition: (leg, legs) => !!missedLeg(leg, legs), handler: willMiss },
  {
    transitModes: PUBLIC_MODES,
    // Every one of these must hold. Missed legs are left out because this pop-up speaks of a
    // vehicle that can still be caught or is being ridden, and the two position checks use the
    // server's time, so the answer can change without the leg changing.
    condition: leg =>
      !isFinished(leg) &&
      !leg.farawayTarget &&
      !isIn(leg, MISSED) &&
      hasSetOut(leg) &&
      mayBeAtStop(leg) &&
      !stationLeftTooSoon(leg, serverNow()),
    handler: transitStatus,
  },
  {
    // Condition and handler make the same lookup, because a rule passes on the current leg and not
    // the one it found. Change both together.
    condition: (leg, legs) => !!riddenTaxi(leg, legs),
    handler: (leg, context) => taxiStatus(riddenTaxi(leg, context.allLegs) ?? leg, context),
  },
  {
    condition: (leg, legs) => !!comingTaxi(leg, legs),
    handler: (leg, context) => taxiStatus(comingTaxi(leg, context.allLegs) ?? leg, context),
  },
  {
    // Only the first leg qualifies, either as a ride whose booking is pending or as a walk that
    // has started. A ride that may be booked already is left out, so that the rider isn't asked to
    // book it twice.
    condition: leg =>
      leg.isFirstLeg &&
      !leg.staticInfo.mayBeBooked &&
      (leg.vehicleState === 'VEHICLEBOOKINGPENDING' ||
        (leg.transitMode === 'WALK' && leg.vehicleState === 'RIDESTARTED')),
    handler: startJourney,
  },
];
