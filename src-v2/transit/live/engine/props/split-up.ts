/*
 * Breaks the way to a vehicle into short steps: move, wait, board. A walk or taxi ride gives its
 * own step and, when a public vehicle follows, borrows the wait and boarding steps from that next
 * leg; a leg that is waited for gives only the latter two. The finished list is then wrapped
 * together with the leg's loading flag for display.
 */
import type { MultimodalTravelMode } from '@/api/enums/api-enums';
import type { TextKey } from '@/i18n/english';
import { getTranslationString as t } from '@/i18n/translate';
import { goesBy, type LiveJourneyLeg, legAfter, PUBLIC_MODES } from '../../../journey/live-leg';
import { checkTaxiLeg, MODES, type TransitMode, typeOfLiveMode } from '../../../modes/modes';
import { liveTexts as texts } from '../../live-texts';
import type { JourneyHandlerContext } from '../handlers/handler-context';
import { onPressCheckIn } from '../handlers/leg-handlers';
import {
  destinationEta,
  destinationName,
  distanceText,
  getUserLanguageStringsForMode,
  minutesText,
  originEta,
  originName,
  timeIn,
  vehicleName,
} from './live-words';

type LegItemType = MultimodalTravelMode | 'Wait' | 'Tick';

export interface LegSplitUpLink {
  textKey: TextKey;
  onPress(): void;
  isLoading?: boolean;
}

/** One step of the way to a vehicle. */
export interface LegSplitUpItem {
  type: LegItemType;
  durationInfo: string;
  description: string;
  isMarquee?: boolean;
  hyperlink?: LegSplitUpLink;
}

export interface CurrentLegSplitUpProps {
  orientation: 'horizontal' | 'vertical';
  legs: LegSplitUpItem[];
  isLoading: boolean;
}

/**
 * A mode without a known live type is drawn as a walk.
 */
const mapTravelModeToLegItemType = (mode: TransitMode): LegItemType =>
  MODES[typeOfLiveMode(mode) ?? 'walk'].travelMode;

/**
 * A subway rider with a known platform is told to walk to it; otherwise the text names the
 * platform, or the origin where no platform is known.
 */
function waitText(leg: LiveJourneyLeg) {
  if (leg.platformInfo && leg.transitMode === 'SUBWAY') return t(texts.WalkToCorrectPlatform);
  return t(texts.WaitAt, [leg.platformInfo ? t(texts.PlatformNumber, [leg.platformInfo]) : originName(leg)]);
}

/**
 * Zero or negative minutes show the `none` text, so a negative wait is not displayed.
 */
const waitItem = (leg: LiveJourneyLeg, minutes: number, none: TextKey): LegSplitUpItem => ({
  type: 'Wait',
  durationInfo: minutes > 0 ? minutesText(minutes) : t(none),
  description: waitText(leg),
});

/**
 * The clock time stays empty while the origin stop has no ETA in minutes.
 */
const boardItem = (leg: LiveJourneyLeg, description: string): LegSplitUpItem => ({
  type: leg.staticInfo.travelMode,
  durationInfo: leg.realTimeInfo.originStopETAInMinutes === undefined ? '' : timeIn(originEta(leg)),
  description,
  hyperlink: { textKey: texts.CheckIn, onPress: onPressCheckIn },
});

const takeText = (leg: LiveJourneyLeg) =>
  leg.transitMode === 'SUBWAY' ? t(texts.NextTrain) : t(texts.TakeVehicle, [vehicleName(leg)]);

export function buildWalkTaxiLegSplitUpItems(
  { allLegs, rideDistance }: JourneyHandlerContext,
  leg: LiveJourneyLeg,
  hyperlink?: LegSplitUpLink,
): LegSplitUpItem[] {
  const isTaxi = checkTaxiLeg(leg.transitMode);
  const minutes = destinationEta(leg);
  // A taxi prefers the context's ride distance and falls back to the leg's own when that is
  // missing or 0.
  const first = {
    type: mapTravelModeToLegItemType(leg.transitMode),
    durationInfo: minutes > 0 ? minutesText(minutes) : t(texts.Now),
    description: t(isTaxi ? texts.RideToDestination : texts.WalkToDestination, [
      distanceText((isTaxi && rideDistance) || leg.distanceValue),
      destinationName(leg),
    ]),
    hyperlink,
  };
  const next = legAfter(allLegs, leg);
  if (!next || !goesBy(next, PUBLIC_MODES)) return [first];
  // Minutes left at the stop: a departure in 10 with arrival in 7 leaves 3. At -1 or -2 the wait
  // step stays and says there is no wait; at -3 it is dropped, and boarding follows directly.
  const spare = originEta(next) - minutes;
  return [
    first,
    ...(spare >= -2 ? [waitItem(next, spare, texts.NoWait)] : []),
    boardItem(next, takeText(next)),
  ];
}

/**
 * The limit is stricter than after a walk: an ETA of 0 or -1 shows "now", while -2 already leaves
 * only the boarding step.
 */
export function buildWaitingLegSplitUpItems(leg: LiveJourneyLeg): LegSplitUpItem[] {
  const board = boardItem(
    leg,
    leg.transitMode === 'BUS' ? takeText(leg) : t(texts.ToDestination, [destinationName(leg)]),
  );
  return originEta(leg) > -2 ? [waitItem(leg, originEta(leg), texts.Now), board] : [board];
}

/** @public Every kind of leg has steps of its own today. */
export const buildFallbackLegSplitUpItem = (leg: LiveJourneyLeg): LegSplitUpItem => ({
  type: leg.staticInfo.travelMode,
  durationInfo: leg.durationInMinutes > 0 ? minutesText(leg.durationInMinutes) : '',
  description: `${getUserLanguageStringsForMode(leg.displayTransitType)} ${t(texts.To)} ${destinationName(leg)}`,
});

/** Names of stations need a phone's whole width, so the steps stand in a column. */
export const buildCurrentLegSplitUpProps = (
  leg: LiveJourneyLeg,
  legs: LegSplitUpItem[],
): CurrentLegSplitUpProps => ({
  orientation: 'vertical',
  legs,
  isLoading: leg.staticInfo.isLoading,
});
