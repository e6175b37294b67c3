/*
 * Decides what the detail screen shows before boarding: choosing a ride, a taxi on its way, a
 * walk, a missed vehicle, or the wait at a platform or bus stop. Most situations share one builder
 * for header and buttons, while choosing a ride and waiting for a train have views of their own.
 * Within a mode the narrow rules come first and the open ones last, because the first match
 * decides. A waiting leg that is already finished matches none of the public vehicle rules unless
 * its vehicle was missed, and goes on to the rules for being on board.
 */
import { serverNow } from '@/app/time/each-second';
import { getTranslationString as t } from '@/i18n/translate';
import {
  goesBy,
  isBusSeen,
  isFinished,
  type LiveJourneyLeg,
  legAfter,
  PUBLIC_MODES,
  RAIL_MODES,
  TAXI_MODES,
} from '../../../journey/live-leg';
import { isBookingStatusConfirmed } from '../../../legs/leg-status';
import { liveTexts as texts } from '../../live-texts';
import { isLostOnFoot, isNearOrigin } from '../checks/verdicts';
import type { JourneyHandlerContext } from '../handlers/handler-context';
import { onPressCheckIn, onPressSkipAndTakeNext } from '../handlers/leg-handlers';
import {
  bookLegRide,
  navigateToLookingForRides,
  navigateToRideTracking,
  rebookSkippedLeg,
  switchBetweenAutoAndWalk,
  switchToAuto,
} from '../handlers/ride-handlers';
import {
  hasTicket,
  lostTicketOf,
  navigateToPassesScreen,
  onPressBusOtpScreen,
  showTicket,
} from '../handlers/screen-handlers';
import {
  buildDetailedLiveHeaderProps,
  getBusPreboardingHeaderContent,
  getRideSkippedPreboardingHeaderContent,
  getVehicleMissedPreboardingHeaderContent,
  getWalkTaxiPreboardingHeaderContent,
  type LiveHeaderContent,
} from '../props/header-content';
import { destinationName, vehicleWordOf } from '../props/live-words';
import {
  buildCurrentLegSplitUpProps,
  buildWaitingLegSplitUpItems,
  buildWalkTaxiLegSplitUpItems,
} from '../props/split-up';
import { buildPlatformProps } from '../props/station-props';
import type { JourneyRule } from './match-rule';
import type { LiveJourneyViewData, PreboardingProps } from './view-data';

/**
 * Gives the handler itself rather than calling it. Without a ticket, or with a lost one, the
 * result is undefined. The rules for the ride use it too, so both screens agree on when a ticket
 * can be shown.
 */
export const ticketAction = (context: JourneyHandlerContext) =>
  hasTicket(context) && !lostTicketOf(context) ? showTicket : undefined;

/**
 * Collects the common props; `own` is spread last, so a rule's values win over the defaults.
 */
function preboarding(
  context: JourneyHandlerContext,
  status: PreboardingProps['status'],
  header: LiveHeaderContent,
  own: Partial<PreboardingProps> = {},
) {
  const { currentLeg: leg, allLegs } = context;
  // The public vehicle that the buttons are about: the current leg, or else the one right after
  // it. On a walk to a bus it is the bus, so its ticket and timetable are within reach during the
  // walk. With no public vehicle in either place it is undefined, and the ticket, tracking and
  // timetable buttons drop out.
  const awaited = [leg, legAfter(allLegs, leg)].find(each => goesBy(each, PUBLIC_MODES));
  const isBus = awaited?.transitMode === 'BUS';
  // The header says that the vehicle has arrived only if it belongs to the current leg, not while
  // the rider still walks to it. The OTP screen is offered for a bus with a confirmed booking and
  // a ticket that isn't lost, and only until a fleet number is known.
  const preboardingProps: PreboardingProps = {
    status,
    detailedLiveHeaderProps: buildDetailedLiveHeaderProps(
      leg,
      header,
      false,
      awaited === leg && leg.vehicleState === 'VEHICLEARRIVED' ? 'vehicleArrived' : undefined,
    ),
    mode: vehicleWordOf(awaited),
    isLiveTrackingNotAvailable: isBus && awaited.vehicleState === 'NOLIVEDATA',
    hasApplicablePasses: awaited?.hasApplicablePasses ?? false,
    isButtonLoading: leg.staticInfo.isLoading,
    onPressVerifyPass: navigateToPassesScreen,
    onPressViewTicketButton: awaited && ticketAction(context),
    onPressTrackMode:
      awaited && isBusSeen(awaited) ? () => context.showDetailedTransitTrackingForLeg?.(awaited) : undefined,
    onPressTimetable: awaited && (() => context.showTimeTableForLeg?.(awaited)),
    onPressBusOtpScreen:
      isBus &&
      isBookingStatusConfirmed(awaited.bookingStatus) &&
      !lostTicketOf(context) &&
      !awaited.realTimeInfo.busFleetNumber
        ? onPressBusOtpScreen(context)
        : undefined,
    ...own,
  };
  // Keeps the two modes as literal types; as plain strings they wouldn't fit the union of view
  // data that the rules must return.
  return { viewMode: 'preboarding', backgroundMode: 'map', preboardingProps } as const;
}

/**
 * No switch to an auto is offered when the walk is nearly over or finished; callers then get
 * undefined and leave out the button or link.
 */
function switchAction(leg: LiveJourneyLeg, context: JourneyHandlerContext) {
  if (leg.vehicleState === 'RIDECLOSETODESTINATION' || isFinished(leg)) return undefined;
  return () => switchToAuto(context, leg);
}

/** The detail screen before the rider is in a public vehicle. */
export const preboardingRules: readonly JourneyRule<LiveJourneyViewData>[] = [
  {
    transitModes: TAXI_MODES,
    vehicleStates: ['VEHICLEBOOKINGPENDING', 'NODRIVERFOUND'],
    // Both states show the same chooser, and `hadNoDriver` tells it that a search ended without a
    // driver.
    handler: (leg, context) => ({
      viewMode: 'chooseRide',
      backgroundMode: 'map',
      chooseRideProps: {
        searchId: leg.staticInfo.searchId ?? '',
        selectedQuoteId: leg.staticInfo.selectedQuoteId,
        destination: destinationName(leg),
        isLoading: leg.staticInfo.isLoading,
        mayBeBooked: leg.staticInfo.mayBeBooked,
        hadNoDriver: leg.vehicleState === 'NODRIVERFOUND',
        onBook: quoteId => void bookLegRide(context, leg, quoteId),
        // Walking instead of riding changes the leg through the same switch that the overview
        // uses.
        onPressWalk: () => void switchBetweenAutoAndWalk(context, leg),
      },
    }),
  },
  {
    transitModes: TAXI_MODES,
    vehicleStates: ['RIDESKIPPED'],
    // Must precede the general taxi rule, which accepts a skipped ride as well.
    handler: (leg, context) =>
      preboarding(context, 'rideSkipped', getRideSkippedPreboardingHeaderContent(leg, context.allLegs), {
        onPressRebookSkippedLeg: () => void rebookSkippedLeg(context, leg),
      }),
  },
  {
    transitModes: TAXI_MODES,
    // Covers the taxi states left over by the two rules above. Once the ride is finished, only the
    // header remains, without steps or a details button.
    handler: (leg, context) =>
      preboarding(
        context,
        'taxiStarting',
        getWalkTaxiPreboardingHeaderContent(leg, context.allLegs, context.rideDistance),
        isFinished(leg)
          ? {}
          : {
              currentLegSplitUpProps: buildCurrentLegSplitUpProps(
                leg,
                buildWalkTaxiLegSplitUpItems(context, leg),
              ),
              onPressRideDetails: () => {
                // A ride with a booking id can be tracked; without one the press leads to the
                // search for drivers.
                if (leg.taxiBookingId) navigateToRideTracking(context, leg);
                else void navigateToLookingForRides(context, leg);
              },
            },
      ),
  },
  {
    transitModes: ['WALK'],
    // Comes before the other walk rules, which would give directions from a position that isn't
    // known well enough. A finished walk is exempt and keeps its normal header.
    condition: leg => !isFinished(leg) && isLostOnFoot(leg, serverNow()),
    handler: (_, context) =>
      preboarding(context, 'walking', { title: t(texts.RefreshingToGetCurrentLocation), info: '' }),
  },
  {
    transitModes: ['WALK'],
    // Only a walk that leads straight to a public vehicle gets the steps for waiting and boarding.
    condition: (leg, legs) => goesBy(legAfter(legs, leg), PUBLIC_MODES),
    handler(leg, context) {
      const onPress = switchAction(leg, context);
      // If no switch is possible the link is undefined too, and the walking step appears without
      // it.
      const link = onPress && { textKey: texts.SwitchMode, onPress, isLoading: leg.staticInfo.isLoading };
      return preboarding(context, 'starting', getWalkTaxiPreboardingHeaderContent(leg, context.allLegs), {
        currentLegSplitUpProps: buildCurrentLegSplitUpProps(
          leg,
          buildWalkTaxiLegSplitUpItems(context, leg, link),
        ),
      });
    },
  },
  {
    transitModes: ['WALK'],
    // Takes the other walks, such as the last one to the destination. With no steps to carry a
    // link, the switch to an auto is a button here.
    handler: (leg, context) =>
      preboarding(context, 'walking', getWalkTaxiPreboardingHeaderContent(leg, context.allLegs), {
        onPressSwitchToAuto: switchAction(leg, context),
      }),
  },
  {
    userStates: ['WAITING'],
    vehicleStates: ['VEHICLEWASMISSED'],
    // Has to stand before the two waiting rules below, as they don't exclude a missed vehicle. It
    // shares its status with a skipped taxi, but offers the next departure instead of a new
    // booking.
    handler: (leg, context) =>
      preboarding(context, 'rideSkipped', getVehicleMissedPreboardingHeaderContent(leg), {
        onPressTakeNext: () => onPressSkipAndTakeNext(context, leg.staticInfo.legOrder),
      }),
  },
  {
    transitModes: RAIL_MODES,
    userStates: ['WAITING'],
    // Without this check a rider whose leg is finished would still be shown waiting on the
    // platform.
    condition: leg => !isFinished(leg),
    // Trains get the platform view with its list of departures instead of the shared preboarding
    // props.
    handler: (leg, context) => ({
      viewMode: 'waitingStation',
      backgroundMode: 'inStationBackground',
      waitingStationProps: {
        ...buildPlatformProps(leg, context.allLegs),
        onPressShowTicket: ticketAction(context),
        onPressShowTimetable: () => context.showTimeTableForLeg?.(leg),
        onPressCheckIn,
      },
    }),
  },
  {
    transitModes: ['BUS'],
    userStates: ['WAITING'],
    condition: leg => !isFinished(leg),
    // The background is set after the spread because the shared builder has already chosen the
    // map. The bus scene replaces it only when the rider is near the origin.
    handler: (leg, context) => ({
      ...preboarding(context, 'waiting', getBusPreboardingHeaderContent(leg), {
        currentLegSplitUpProps: buildCurrentLegSplitUpProps(leg, buildWaitingLegSplitUpItems(leg)),
      }),
      backgroundMode: isNearOrigin(leg) ? 'inBusBackground' : 'map',
    }),
  },
];
