/*
 * Builds the overview card for the current leg: the rider's present step, the one that follows,
 * and the buttons that fit. Every rule goes through the same card builder, which fills in the
 * common props and two default steps, and then lets the rule replace some of them. The first
 * matching rule wins, so special situations stand before general ones. The final rule has no
 * conditions, which means that the overview has a card for any leg.
 */
import { serverNow } from '@/app/time/each-second';
import {
  APPROACHING,
  goesBy,
  isFinished,
  isIn,
  type LiveJourneyLeg,
  legAfter,
  PUBLIC_MODES,
  RIDING,
  TAXI_MODES,
  UNBOOKED,
} from '../../../journey/live-leg';
import { isLostOnFoot } from '../checks/verdicts';
import { endJourney } from '../handlers/complete-journey';
import type { JourneyHandlerContext } from '../handlers/handler-context';
import { markLegComplete, onPressCheckIn } from '../handlers/leg-handlers';
import {
  bookLegRide,
  navigateToLookingForRides,
  navigateToRideTracking,
  onDirectRidePress,
  rebookSkippedLeg,
  skipLegRide,
  switchBetweenAutoAndWalk,
  switchToAuto,
} from '../handlers/ride-handlers';
import { navigateToLiveJourneyDetail, showSafetyFeatures } from '../handlers/screen-handlers';
import { destinationName } from '../props/live-words';
import {
  buildOverviewTwoTransits,
  mapLegToOverviewUITransitType,
  type OverviewUITransitType,
} from '../props/overview-props';
import type { JourneyRule } from './match-rule';

/** NOTMOVING has its look, but nothing sets it: who stands still may as well be waiting, or in traffic. */
export type CurrentStatus = 'LIVE' | 'OFFTRACK' | 'NOTMOVING';

/**
 * The caller passes whether the walk's state is RIDESTARTED as `isFarToGo`, so a walk in another
 * state gets no such button.
 */
const shouldShowSwitchToAuto = (kind: string, isFarToGo: boolean) => kind === 'WALK' && isFarToGo;

/** An action that doesn't fit the current leg is left out, and so is its button. */
function buildOverviewCommonProps(leg: LiveJourneyLeg, context: JourneyHandlerContext) {
  // Wraps an action so that a press returns nothing, even if the action gives a promise. Where it
  // doesn't fit, the prop is undefined.
  const when = (fits: boolean, action: () => unknown) => (fits ? () => void action() : undefined);
  const isUnbooked = goesBy(leg, TAXI_MODES) && isIn(leg, UNBOOKED);
  // A skipped ride is one case of an unbooked one. It can be booked again or marked complete, but
  // not skipped a second time; switching to a walk stays possible.
  const isSkipped = isUnbooked && leg.vehicleState === 'RIDESKIPPED';
  // Timetable and check-in are offered only before boarding, and no longer once the leg is
  // finished.
  const isWaiting = goesBy(leg, PUBLIC_MODES) && leg.userState === 'WAITING' && !isFinished(leg);
  // The index is found by object identity: a copy of the current leg would give -1, so it has to
  // be the very object held in `allLegs`. The destination is that of the last leg, not of the
  // current one. Marking a leg complete is never offered on the last leg.
  return {
    entireJourney: context.allLegs.map(each => each.displayTransitType),
    currentLegIndex: context.allLegs.indexOf(leg),
    currentStatus: (leg.farawayTarget ? 'OFFTRACK' : 'LIVE') as CurrentStatus,
    destination: destinationName(context.allLegs.at(-1) ?? leg),
    isLoading: leg.staticInfo.isLoading,
    isOver: isFinished(leg),
    currentLegBookingId: isIn(leg, APPROACHING) ? leg.taxiBookingId : undefined,
    onPressDetails: () => navigateToLiveJourneyDetail(context),
    onPressSwitchToWalk: when(isUnbooked, () => switchBetweenAutoAndWalk(context, leg)),
    onPressSwitchToAuto: when(
      shouldShowSwitchToAuto(leg.transitMode, leg.vehicleState === 'RIDESTARTED'),
      () => switchToAuto(context, leg),
    ),
    onPressOtherVehicle: when(isUnbooked && !isSkipped, () => navigateToLiveJourneyDetail(context)),
    onPressSkipRide: when(isUnbooked && !isSkipped, () => skipLegRide(context, leg)),
    onRetryBooking: when(isSkipped, () => rebookSkippedLeg(context, leg)),
    onPressViewTimetable: when(isWaiting, () => context.showTimeTableForLeg?.(leg)),
    onPressCheckIn: when(isWaiting, onPressCheckIn),
    onPressMarkLegComplete: when(!leg.isLastLeg && (isSkipped || leg.userState === 'EXITSTATION'), () =>
      markLegComplete(context, leg.staticInfo.legOrder),
    ),
    onPressSafety: () => showSafetyFeatures(context),
    onDirectRidePress: () => void onDirectRidePress(context),
    onCompleteJourney: () => endJourney(context),
  };
}

export type ItineraryCardProps = ReturnType<typeof buildOverviewCommonProps> & {
  twoTransits: OverviewUITransitType[];
};
type Handler = JourneyRule<ItineraryCardProps>['handler'];

/**
 * Makes a handler from the part that a rule adds. `own` is spread last and therefore wins over
 * both the common props and the default steps. A rule without a part of its own gets the plain
 * card.
 */
const card =
  (own: (...args: Parameters<Handler>) => Partial<ItineraryCardProps> = () => ({})): Handler =>
  (leg, context) => ({
    ...buildOverviewCommonProps(leg, context),
    twoTransits: buildOverviewTwoTransits(
      leg,
      context.allLegs,
      leg.userState === 'EXITSTATION' ? 'EXITSTATION' : undefined,
    ),
    ...own(leg, context),
  });

/**
 * The order carries meaning. A reached destination comes first and shows a single step. A public
 * vehicle that is waited for comes before the general faraway rule, because it shows the same leg
 * twice: first the wait, then the ride with its planned duration. With 6 route stops that ride
 * counts 5, or -1 where the stops are lacking.
 */
export const overviewRules: readonly JourneyRule<ItineraryCardProps>[] = [
  {
    vehicleStates: ['RIDEREACHEDDESTINATION'],
    handler: card((leg, { allLegs }) => ({
      twoTransits: [mapLegToOverviewUITransitType(leg, allLegs, 'DURATION', 'DESTINATION')],
    })),
  },
  {
    transitModes: TAXI_MODES,
    vehicleStates: ['VEHICLEBOOKINGPENDING', 'NODRIVERFOUND'],
    handler: card((leg, context) => ({
      // When drivers may already have been asked, the press opens the detail screen instead of
      // booking another ride. Otherwise it books directly.
      onPressDetails: () =>
        leg.staticInfo.mayBeBooked ? navigateToLiveJourneyDetail(context) : void bookLegRide(context, leg),
    })),
  },
  {
    transitModes: TAXI_MODES,
    vehicleStates: ['SEARCHINGFORVEHICLE'],
    handler: card((leg, context) => ({ onPressDetails: () => void navigateToLookingForRides(context, leg) })),
  },
  {
    transitModes: TAXI_MODES,
    vehicleStates: [...APPROACHING, ...RIDING],
    // Tracking needs a booking id. A rider already on board with more legs to come falls through
    // to the later rules, whose button opens the journey's details.
    condition: leg => !!leg.taxiBookingId && (leg.userState === 'WAITING' || leg.isLastLeg),
    handler: card((leg, context) => ({ onPressDetails: () => navigateToRideTracking(context, leg) })),
  },
  {
    transitModes: PUBLIC_MODES,
    userStates: ['WAITING'],
    handler: card((leg, { allLegs }) => ({
      twoTransits: [
        mapLegToOverviewUITransitType(leg, allLegs, 'ETA', leg.farawayTarget ? 'FARAWAY' : 'WAITING'),
        {
          ...mapLegToOverviewUITransitType(leg, allLegs, 'DURATION'),
          time: leg.durationInMinutes,
          NoOfStops: leg.staticInfo.lacksStops ? -1 : leg.staticInfo.onRouteStops.length - 1,
          state: 'RIDESTARTED',
        },
      ],
    })),
  },
  {
    // Nobody who is in the metro by now is sent back to it, on foot or by auto.
    transitModes: ['WALK'],
    // Stands before the faraway rule, so a walk that fits both shows REFRESHING. The time is read
    // when the rules are matched, so the answer can change without any change to the leg.
    condition: leg => isLostOnFoot(leg, serverNow()),
    handler: card((leg, { allLegs }) => ({
      twoTransits: buildOverviewTwoTransits(leg, allLegs, 'REFRESHING'),
      onPressSwitchToAuto: undefined,
    })),
  },
  {
    // Takes the remaining legs that are off track, whatever their mode. The first step names the
    // origin, unless the faraway target is the destination.
    condition: leg => !!leg.farawayTarget,
    handler: card((leg, { allLegs }) => ({ twoTransits: buildOverviewTwoTransits(leg, allLegs, 'FARAWAY') })),
  },
  {
    // The walk between two vehicles is passed over: what matters on board is the next vehicle.
    transitModes: PUBLIC_MODES,
    userStates: ['INVEHICLE'],
    // For metro, walk, bus the second step is the bus. If the walk is the last leg, this rule
    // doesn't fit and the default card shows the walk itself.
    condition: (leg, legs) => legAfter(legs, leg)?.transitMode === 'WALK' && !legAfter(legs, leg)?.isLastLeg,
    handler: card((leg, { allLegs }) => ({
      twoTransits: buildOverviewTwoTransits(
        leg,
        allLegs,
        undefined,
        legAfter(allLegs, legAfter(allLegs, leg)),
      ),
    })),
  },
  { handler: card() },
];
