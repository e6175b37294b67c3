/*
 * Decides what the detail screen shows while a public vehicle is ridden and when its stop or
 * station is reached, plus the case of a walker whose bus is close. A matching rule picks the
 * header, the status and the scene, and passes them to one shared builder that adds the common
 * buttons and the next leg. The rules don't check the user state: waiting legs that aren't
 * finished are taken by the preboarding rules, which stand earlier in the detail screen's list.
 * Order matters here too, since the last rule names no vehicle state and would swallow the special
 * cases.
 */
import { getTranslationString as t } from '@/i18n/translate';
import { stripTexts } from '../../../buses/strip/strip-texts';
import {
  isConnected,
  isIn,
  type LiveJourneyLeg,
  legAfter,
  PUBLIC_MODES,
  RAIL_MODES,
  RIDING,
} from '../../../journey/live-leg';
import { modeOfVehicle } from '../../../modes/modes';
import { liveTexts as texts } from '../../live-texts';
import { endJourney } from '../handlers/complete-journey';
import type { JourneyHandlerContext } from '../handlers/handler-context';
import { markLegComplete, onPressExitStation } from '../handlers/leg-handlers';
import { navigateToPassesScreen } from '../handlers/screen-handlers';
import { parseExitGate } from '../legs/leg-descriptions';
import {
  buildDetailedLiveHeaderProps,
  getInTransitHeaderContent,
  getWalkTaxiPreboardingHeaderContent,
  type LiveHeaderContent,
} from '../props/header-content';
import {
  destinationEta,
  destinationName,
  formatTime,
  getStopString,
  getUserLanguageStringsForMode,
  modeWord,
  timeIn,
} from '../props/live-words';
import { buildMiniBusTrackingProps, buildNextLegProps, buildRateTransitProps } from '../props/next-leg';
import { buildInStationZoneProps, type InStationZoneProps } from '../props/station-props';
import { expectedArrival } from '../strategies/in-vehicle-strategies';
import type { JourneyRule } from './match-rule';
import { ticketAction } from './preboarding-rules';
import type { InTransitProps, LiveJourneyViewData } from './view-data';

type Rule = JourneyRule<LiveJourneyViewData>;

/**
 * Builds the common view data; `own` is spread last, so a rule can replace a default or remove it
 * by passing undefined. Without a scene the background is the map.
 */
function inTransit(
  context: JourneyHandlerContext,
  status: InTransitProps['status'],
  header: LiveHeaderContent,
  scene: InStationZoneProps['status'] | undefined,
  own: Partial<InTransitProps>,
): LiveJourneyViewData {
  const { currentLeg: leg, allLegs } = context;
  // Only these two statuses change the header's look; the others pass undefined.
  const headerStatus = status === 'closeToDestination' || status === 'exitStation' ? status : undefined;
  // Gate information is left out of the scene when the next leg is connected to this one, because
  // the rider then doesn't leave through an exit gate.
  return {
    viewMode: 'intransit',
    backgroundMode: scene ? 'inTransitBackground' : 'map',
    inStationZoneProps:
      scene && buildInStationZoneProps(leg, scene, !isConnected(leg, legAfter(allLegs, leg))),
    inTransitProps: {
      status,
      detailedLiveHeaderProps: buildDetailedLiveHeaderProps(leg, header, true, headerStatus),
      nextLegProps: buildNextLegProps(context, status === 'inTransit'),
      onShowTicketPress: ticketAction(context),
      // The handlers get the leg's order, not the leg object, to say which leg is meant.
      onPressExitStation: () => onPressExitStation(context, leg.staticInfo.legOrder),
      onMarkLegComplete: () => markLegComplete(context, leg.staticInfo.legOrder),
      onCompleteJourney: () => endJourney(context),
      ...own,
    },
  };
}

/**
 * A metro whose boarding was confirmed gets its arrival worked out from the boarding time. Other
 * vehicles, and a metro without that confirmation, use the current ETA at the destination.
 */
function arrivalTimeOf(leg: LiveJourneyLeg) {
  const boardedAt =
    leg.transitMode === 'METRO' && leg.realTimeInfo.confirmedBoardingData?.confimationTimestamp;
  return boardedAt ? formatTime(expectedArrival(leg, boardedAt)) : timeIn(destinationEta(leg));
}

/** A walk that is under way while its bus is only stops away: the rider watches the bus come. */
export const busIsComingRule: Rule = {
  transitModes: ['WALK'],
  vehicleStates: RIDING,
  // Both checks look at the leg right after the walk. This rule has to come before the preboarding
  // rules, whose last walk rule accepts any walk and would hide the approaching bus.
  condition: (leg, legs) =>
    legAfter(legs, leg)?.transitMode === 'BUS' &&
    isIn(legAfter(legs, leg), ['VEHICLEALMOSTARRIVED', 'VEHICLEARRIVED']),
  // The header still speaks of the walk, while the tracking panel describes the next leg's bus.
  // Its target is the end of the walk, labelled as the boarding stop. The next-leg panel and the
  // exit button are removed, as the rider isn't on a vehicle yet.
  handler(leg, context) {
    // The condition has already made sure that a bus follows; the fallback to the walk itself only
    // satisfies the type.
    const bus = legAfter(context.allLegs, leg) ?? leg;
    return inTransit(
      context,
      'inTransit',
      getWalkTaxiPreboardingHeaderContent(leg, context.allLegs),
      undefined,
      {
        nextLegProps: undefined,
        onPressExitStation: undefined,
        miniBusTrackingProps: buildMiniBusTrackingProps(bus, {
          destination: destinationName(leg),
          destinationTitleTextKey: stripTexts.BoardingStop,
          destinationTitleArgs: [modeWord(bus)],
          handleOnPressViewDetails: () => context.showDetailedTransitTrackingForLeg?.(bus),
        }),
      },
    );
  },
};

/** The detail screen from boarding a public vehicle to leaving its stop or station. */
export const inTransitRules: readonly Rule[] = [
  {
    transitModes: ['BUS'],
    vehicleStates: ['ARRIVEDATSTATIONPLATFORM', 'RIDEREACHEDDESTINATION'],
    // With no leg after the bus, `isSingleMode` is true and the line about the next transit stays
    // undefined. Otherwise that line names the next mode and where it goes.
    handler(leg, context) {
      const next = legAfter(context.allLegs, leg);
      return inTransit(
        context,
        'destinationReached',
        { title: t(texts.ReachedDestinationPlace, [destinationName(leg)]), info: '' },
        undefined,
        {
          isSingleMode: !next,
          // Going on to the next transit means completing this bus leg.
          handleOnPressGoToNextTransit: () => markLegComplete(context, leg.staticInfo.legOrder),
          rateTransitProps: buildRateTransitProps(leg),
          nextTransitInfo:
            next &&
            t(texts.NextTransitIs, [getUserLanguageStringsForMode(next.transitMode), destinationName(next)]),
        },
      );
    },
  },
  {
    transitModes: RAIL_MODES,
    vehicleStates: ['ARRIVEDATSTATIONPLATFORM', 'RIDEREACHEDDESTINATION'],
    // Unlike a bus, a train leaves the rider inside a station, so the status asks for the exit and
    // carries the gate's number and side.
    handler(leg, context) {
      const title = `${t(texts.YouHaveReached)} ${destinationName(leg)}`;
      // The reminder to scan the ticket appears only for modes that have gates.
      const info = modeOfVehicle(leg.transitMode)?.hasGates ? t(texts.ScanTicketOnYourExit) : '';
      const { gateNo, gateSide } = parseExitGate(leg.staticInfo.destination.exitGate);
      return inTransit(context, 'exitStation', { title, info }, 'transitArrived', {
        exitGateNo: gateNo,
        exitGateSide: gateSide,
      });
    },
  },
  {
    transitModes: RAIL_MODES,
    vehicleStates: ['RIDECLOSETODESTINATION'],
    // Applies to rail only; a bus in this state falls through to the general rule below. The info
    // line offers leaving by hand, in case the rider is there before the state says so.
    handler(leg, context) {
      const header = {
        title: `${destinationName(leg)} ${t(texts.WillArriveSoon)}`,
        info: t(texts.IfYouHaveArrivedAlreadyYouCanManuallyExit),
      };
      return inTransit(context, 'closeToDestination', header, 'transitIsOneStopAway', {});
    },
  },
  {
    transitModes: PUBLIC_MODES,
    // The general case for the states that the rules above don't take, so it must stay last.
    handler(leg, context) {
      const next = legAfter(context.allLegs, leg);
      // Four remaining stops give 3 stops in between and 4 stops away. With 0 or an unknown number
      // neither count is passed on.
      const { remainingStops } = leg.realTimeInfo;
      // On a bus the map is shown instead of a drawn scene, because it tells more.
      const scene = leg.transitMode === 'BUS' ? undefined : 'inTransit';
      return inTransit(context, 'inTransit', getInTransitHeaderContent(leg, context.allLegs), scene, {
        hasApplicablePasses: leg.hasApplicablePasses,
        onVerifyPass: navigateToPassesScreen,
        miniBusTrackingProps: buildMiniBusTrackingProps(leg, {
          destination: destinationName(leg),
          destinationTitleTextKey: stripTexts.DestinationStop,
          destinationTitleArgs: [getStopString(leg.transitMode)],
          destinationTime: arrivalTimeOf(leg),
          // The last of the remaining stops is the destination itself.
          ...(remainingStops && { noOfStops: remainingStops - 1, stopsAway: remainingStops }),
          nextLegMetroLineColor: isConnected(leg, next) ? next?.staticInfo.lineColor?.[0] : undefined,
          // Details open only if the context offers the tracking view; otherwise the press does
          // nothing.
          handleOnPressViewDetails: () => context.showDetailedTransitTrackingForLeg?.(leg),
        }),
      });
    },
  },
];
