/*
 * Prepares what the screen shows of the leg after the current one, and what its buttons do.
 * buildNextLegProps finds that leg and hands it to one of three builders, for a taxi or auto, a
 * walk, or public transport. The handlers they return close over the leg and context of that call,
 * so the props must be built anew when either changes. The functions at the end build props for
 * the small tracking strip and for rating a ride.
 */
import { getTranslationString as t } from '@/i18n/translate';
import type { MiniBusTrackingProps } from '../../../buses/strip/MiniBusTracking';
import {
  APPROACHING,
  goesBy,
  isBusSeen,
  isIn,
  type LiveJourneyLeg,
  legAfter,
  MISSED,
  TAXI_MODES,
} from '../../../journey/live-leg';
import { modeOfTravel } from '../../../modes/modes';
import { liveTexts as texts } from '../../live-texts';
import type { JourneyHandlerContext } from '../handlers/handler-context';
import { onPressSkipAndTakeNext } from '../handlers/leg-handlers';
import {
  bookLegRide,
  navigateToLookingForRides,
  navigateToRideTracking,
  rebookSkippedLeg,
  switchBetweenAutoAndWalk,
} from '../handlers/ride-handlers';
import { openDirections } from '../handlers/screen-handlers';
import {
  destinationName,
  distanceText,
  getStopString,
  getUserLanguageStringsForMode,
  originEta,
  originName,
  timeIn,
} from './live-words';

/**
 * A state that is neither searching nor approaching counts as still planned, so a skipped ride
 * shows as "Inplan" and can be booked again.
 */
function autoStateOf(leg: LiveJourneyLeg): 'searching' | 'assigned' | 'Inplan' {
  if (leg.vehicleState === 'SEARCHINGFORVEHICLE') return 'searching';
  return isIn(leg, APPROACHING) ? 'assigned' : 'Inplan';
}

function buildNextLegAutoStatusProps(
  leg: LiveJourneyLeg,
  context: JourneyHandlerContext,
  hidesDescription: boolean,
) {
  const autoState = autoStateOf(leg);
  // The hint to start searching makes sense just while nothing is booked or being searched for.
  const hint =
    autoState === 'Inplan'
      ? texts.ThisIsTheRightTimeToStartSearchingAuto
      : texts.YouCanAccessInformationForYourNextTransit;
  // The literal mode lets TypeScript tell this shape from the walk and public ones in
  // NextLegProps. The vehicle's number is left empty until a ride is assigned, and a missing fare
  // shows as 0.
  return {
    mode: 'Taxi' as const,
    autoState,
    destination: destinationName(leg),
    vehicleIdentifier: getUserLanguageStringsForMode(leg.transitMode),
    vehicleNo: autoState === 'assigned' ? (leg.vehicleIdentifier ?? '') : '',
    transitMode: leg.transitMode,
    price: Math.round(leg.staticInfo.fare ?? 0),
    description: hidesDescription ? '' : t(hint),
    isLoading: leg.staticInfo.isLoading,
    handleOnTrackRidePress: () => navigateToRideTracking(context, leg),
    // A skipped leg has to go through rebooking; any other state books it as a new ride.
    handleOnBookPress: () => {
      if (leg.vehicleState === 'RIDESKIPPED') void rebookSkippedLeg(context, leg);
      else void bookLegRide(context, leg);
    },
    handleOnBoostRidePress: () => void navigateToLookingForRides(context, leg),
  };
}

/**
 * The distance is an empty text when it is missing or 0.
 */
const buildNextLegWalkStatusProps = (leg: LiveJourneyLeg, context: JourneyHandlerContext) => ({
  mode: 'Walk' as const,
  distance: distanceText(leg.distanceValue),
  destination: destinationName(leg),
  isLoading: leg.staticInfo.isLoading,
  onPressUseAuto: () => void switchBetweenAutoAndWalk(context, leg),
  onNextWalkLegCTAPress: () => openDirections(leg),
});

function buildNextPublicLegInfo(leg: LiveJourneyLeg, context: JourneyHandlerContext) {
  const { travelMode, lineColor, platform, towardsStation, legOrder, isLoading } = leg.staticInfo;
  // Two legs of the same mode in a row, such as metro to metro, are a change of line, and then the
  // rider is told the line's colour, platform and direction.
  const isChange = context.currentLeg.transitMode === leg.transitMode;
  // arrivalTime stays undefined as long as no ETA is known, because originEta would read it as 0
  // and show the present time.
  return {
    mode: travelMode as 'Bus' | 'Metro' | 'Subway',
    origin: originName(leg),
    destination: destinationName(leg),
    arrivalTime: leg.realTimeInfo.originStopETAInMinutes === undefined ? undefined : timeIn(originEta(leg)),
    vehicleInfo: leg.vehicleIdentifier,
    switchLegProps: isChange
      ? { lineColor: lineColor?.[0], platformNo: platform, towards: towardsStation }
      : undefined,
    busState: isIn(leg, MISSED) ? 'missed' : 'onTime',
    trainOrMetroState: isIn(leg, APPROACHING) ? 'arriving' : 'scheduled',
    isTrackAvailableForBus: isBusSeen(leg),
    isLoading,
    // The screen may leave out this callback and the timetable one; pressing then does nothing.
    onTrackPress: () => context.showDetailedTransitTrackingForLeg?.(leg),
    onTimetablePress: () => context.showTimeTableForLeg?.(leg),
    onSwitchPress: () => onPressSkipAndTakeNext(context, legOrder),
  };
}

export type NextLegAutoStatusProps = ReturnType<typeof buildNextLegAutoStatusProps>;
export type NextLegWalkStatusProps = ReturnType<typeof buildNextLegWalkStatusProps>;
export type NextPublicLegInfo = ReturnType<typeof buildNextPublicLegInfo>;
/**
 * The mode field tells the three apart: "Taxi", "Walk", or the travel mode of a public leg.
 */
export type NextLegProps = NextLegAutoStatusProps | NextLegWalkStatusProps | NextPublicLegInfo;

/**
 * Undefined on the journey's last leg, which has nothing after it.
 */
export function buildNextLegProps(
  context: JourneyHandlerContext,
  hidesDescription: boolean,
): NextLegProps | undefined {
  const next = legAfter(context.allLegs, context.currentLeg);
  if (!next) return undefined;
  if (goesBy(next, TAXI_MODES)) return buildNextLegAutoStatusProps(next, context, hidesDescription);
  // What is neither a taxi mode nor a walk is treated as public transport.
  return next.transitMode === 'WALK'
    ? buildNextLegWalkStatusProps(next, context)
    : buildNextPublicLegInfo(next, context);
}

/**
 * A travel mode that isn't found falls back to "Bus".
 */
export const stripModeOf = ({ staticInfo: { travelMode } }: LiveJourneyLeg) =>
  modeOfTravel(travelMode)?.englishName ?? 'Bus';

/**
 * The values in more are spread last, so a caller can replace any default here. An ETA of 0 or
 * none gives an empty time, an unknown stop count gives -1, and an unknown current stop gives the
 * leg's origin.
 */
export const buildMiniBusTrackingProps = (
  leg: LiveJourneyLeg,
  more: MiniBusTrackingProps,
): MiniBusTrackingProps => ({
  mode: stripModeOf(leg),
  currentStop: leg.realTimeInfo.currentStop?.name ?? originName(leg),
  currentStopTitle: t(texts.CurrentStopName, [getStopString(leg.transitMode)]),
  destinationTime: originEta(leg) ? timeIn(originEta(leg)) : '',
  noOfStops: leg.realTimeInfo.remainingStops ?? -1,
  addTopPadding: true,
  ...more,
});

/**
 * The mode is in lower case because it is meant to stand within a sentence.
 */
export const buildRateTransitProps = (leg: LiveJourneyLeg) => ({
  transitMode: getUserLanguageStringsForMode(leg.transitMode).toLowerCase(),
  destination: destinationName(leg),
});
export type RateTransitProps = ReturnType<typeof buildRateTransitProps>;
