/*
 * Puts a journey step into words. getTransitHeading returns a text key with its arguments and
 * leaves translation to the Text that receives them, while getTransitDesc returns a finished
 * string with a tone. The description is chosen by a chain of early returns, so the order of its
 * checks is what ranks one message above another. Waits that carry an ETA are handed on to
 * arrivalDesc.
 */
import type { Tone } from '@/design/theme/roles';
import type { TextKey } from '@/i18n/english';
import { getTranslationString as t } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import {
  distanceText,
  getUserLanguageStringsForMode,
  isLongWait,
  minutesText,
  timeIn,
} from '../../live/engine/props/live-words';
import type { JourneyState, OverviewUITransitType as Step } from '../../live/engine/props/overview-props';
import { liveTexts as texts } from '../../live/live-texts';
import { checkTaxiLeg } from '../../modes/modes';

const words = (textKey: TextKey, ...args: TranslationArg[]) => ({ textKey, args });

/**
 * Must cover each type that reaches the default case of getTransitHeading.
 */
const RIDES = { AUTO: texts.AutoToPlace, BIKE: texts.BikeToPlace, TAXI: texts.CabToPlace };

/**
 * The order of the arguments has to match the placeholders of each text.
 */
export function getTransitHeading({
  type,
  exitGate,
  state,
  time = 0,
  place,
  vehicleDetail = '',
  transitMode,
}: Step) {
  switch (type) {
    case 'BUS':
      return words(texts.BusToPlace, vehicleDetail, place);
    case 'WALK':
      // A walk of less than a minute still reads as 1 minute.
      return words(texts.WalkMinutesToPlace, Math.max(time, 1), place);
    case 'SUBWAY':
      return words(texts.TrainToPlace, place);
    case 'METRO':
      return words(texts.MetroToPlace, vehicleDetail || getUserLanguageStringsForMode(type), place);
    case 'EXITSTATION':
      // Leaving depends on the mode: a bus has a stop to get down at, a SUBWAY step names no gate,
      // and the rest name the gate if it is known and otherwise ask for the ticket scan.
      if (transitMode === 'BUS') return words(texts.GetDownAt, place);
      if (transitMode === 'SUBWAY') return words(texts.TakeAvailableExitGate);
      return exitGate ? words(texts.ExitFrom, exitGate) : words(texts.ScanTicketToExit);
    case 'DESTINATION':
      return words(
        state === 'RIDEREACHEDDESTINATION' ? texts.ReachedDestinationPlace : texts.DestinationPlace,
        place,
      );
    case 'WAITING':
      if (transitMode === 'BUS') return words(texts.WaitingForBusInPlace, vehicleDetail, place);
      return words(texts.WaitInPlaceFor, place, getUserLanguageStringsForMode(transitMode).toLowerCase());
    case 'FARAWAY':
      return words(texts.YouAreFarAwayFrom, place);
    case 'NOTMOVING':
      return words(texts.YouAreNotMovingInBetweenTransit);
    case 'REFRESHING':
      return words(texts.RefreshingToGetCurrentLocation);
    case 'RELOADING':
      return words(texts.ProcessingYourRequest);
    default:
      return words(state === 'RIDESKIPPED' ? texts.ReachOffline : RIDES[type], place);
  }
}

/**
 * A state missing here, such as a ride under way, falls through to the plain distance and minutes
 * in getTransitDesc.
 */
const TAXI_STATES: Partial<Record<JourneyState, [TextKey, Tone]>> = {
  VEHICLEBOOKINGPENDING: [texts.StepNotBooked, 'muted'],
  SEARCHINGFORVEHICLE: [texts.StepFindingDriver, 'info'],
  NODRIVERFOUND: [texts.StepNoDriver, 'danger'],
  RIDESKIPPED: [texts.StepRideSkipped, 'muted'],
  VEHICLEISARRIVING: [texts.StepDriverComing, 'success'],
  VEHICLEALMOSTARRIVED: [texts.StepDriverComing, 'success'],
  VEHICLEARRIVED: [texts.StepDriverHere, 'success'],
};

/**
 * A long wait is tested before the missed states, so it is told as a clock time even then. The
 * missed states come before the check for 0, so a vehicle arriving now that the rider can't catch
 * isn't announced as arriving in green. Without live data, 12 minutes reads 'Scheduled in 12 min'
 * in a muted tone.
 */
function arrivalDesc({ state, time }: Step): [string, Tone] {
  if (time === undefined) return [t(texts.StepNoDepartures), 'muted'];
  if (isLongWait(time)) return [t(texts.StepNextAt, [timeIn(time)]), 'warning'];
  if (state === 'VEHICLEWILLBEMISSED') return [t(texts.StepWillBeMissed, [time]), 'danger'];
  if (state === 'VEHICLEWASMISSED') return [t(texts.StepWasMissed, [time]), 'danger'];
  if (time === 0) return [t(texts.StepArrivesNow), 'success'];
  return state === 'NOLIVEDATA'
    ? [t(texts.StepScheduledIn, [time]), 'muted']
    : [t(texts.StepArrivesIn, [time]), 'success'];
}

/** Whether the line under the heading changes every few steps, which nobody wants to hear all the way. */
export const countsMetres = ({ transitMode }: Step) => transitMode === 'WALK' || checkTaxiLeg(transitMode);

/** The line under a step's heading, with its tone. */
export function getTransitDesc(step: Step): [string, Tone] {
  // Time defaults to 0 for the texts that need a number.
  const { type, state, time = 0, transitMode, NoOfStops, distance, place, vehicleDetail = '' } = step;
  if (type === 'DESTINATION' || type === 'RELOADING' || type === 'REFRESHING') return ['', 'muted'];
  if (type === 'EXITSTATION')
    return [transitMode === 'BUS' ? '' : t(texts.ReachedDestinationPlace, [place]), 'muted'];
  // Stands before the taxi states, so doubt about a booking hides what those would say.
  if (step.mayBeBooked) return [t(texts.StepMayBeBooked), 'warning'];
  // False for other modes and undefined for an unlisted state; both skip the next line.
  const taxi = checkTaxiLeg(transitMode) && TAXI_STATES[state];
  if (taxi) return [`${t(taxi[0], [vehicleDetail])} · ${distanceText(distance)}`, taxi[1]];
  if (transitMode === 'WALK') return [distanceText(distance), 'muted'];
  if (checkTaxiLeg(transitMode)) return [`${distanceText(distance)} · ${minutesText(time)}`, 'muted'];
  // Passes the step itself, not the defaulted time, because arrivalDesc must tell a missing time
  // from 0.
  if (step.timeKind === 'ETA') return arrivalDesc(step);
  // The state alone isn't enough: with 3 stops left the rider still gets the count.
  if (state === 'RIDECLOSETODESTINATION' && [0, 1].includes(NoOfStops))
    return [t(texts.StepGetDownNext), 'warning'];
  // With 3 stops and 6 minutes both numbers are shown. At 0 stops, or with no count, only the
  // minutes are.
  return [NoOfStops > 0 ? t(texts.StepStopsLeft, [NoOfStops, time]) : minutesText(time), 'muted'];
}
