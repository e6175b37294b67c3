import { serverNow } from '@/app/time/each-second';
import { formatDistance } from '@/i18n/formats/distance';
import { getTranslationString as t } from '@/i18n/translate';
import type { LiveJourneyLeg } from '../../../journey/live-leg';
import { MODES, modeOfVehicle, type TransitMode, typeOfLiveMode, typeOfVehicle } from '../../../modes/modes';
import { formatTime as clockText, MINUTE_MS, minutesUntil } from '../../../network/departure-times';
import { nextOccurrence } from '../../../timetable/next-departures';
import { liveTexts as texts } from '../../live-texts';

/** "9:05 AM", as on a timetable, or "-:--pm" for a time that is missing or can't be read. */
export function formatTime(value: number | string | undefined) {
  const time = new Date(value ?? Number.NaN).getTime();
  return Number.isNaN(time) ? '-:--pm' : clockText(time);
}

/** To the nearest minute, since the wait is rounded, too: a metro of 5:30 leaves at 5:30. */
export const timeIn = (minutes: number) =>
  formatTime(Math.round(serverNow() / MINUTE_MS + minutes) * MINUTE_MS);

/** Such a wait is told by the clock: the last one of the night may have left. */
export const isLongWait = (minutes: number) => minutes > 60;

export const minutesText = (minutes: number) => `${minutes} ${t(minutes === 1 ? texts.Min : texts.Mins)}`;

export const distanceText = (metres: number | null | undefined) => (metres ? formatDistance(metres) : '');

export const getUserLanguageStringsForMode = (mode: TransitMode) =>
  t(MODES[typeOfLiveMode(mode) ?? 'bus'].label);

/** A leg's mode within a sentence. */
export const modeWord = (leg: LiveJourneyLeg) => getUserLanguageStringsForMode(leg.transitMode).toLowerCase();

/** "bus 335E", "Purple Line" */
export const vehicleName = (leg: LiveJourneyLeg) =>
  (modeOfVehicle(leg.transitMode)?.isCalledByLine && leg.vehicleIdentifier) ||
  `${modeWord(leg)} ${leg.vehicleIdentifier ?? ''}`.trim();

export const getStopString = (mode: TransitMode) => t((modeOfVehicle(mode) ?? MODES.metro).stopWord);

export const originName = (leg: LiveJourneyLeg) => leg.staticInfo.origin.stationName ?? '';
export const destinationName = (leg: LiveJourneyLeg) =>
  leg.staticInfo.destination.stationName ?? t(texts.End);

/** Minutes until the vehicle comes, and until the rider is at the leg's end. */
export const originEta = (leg: LiveJourneyLeg | undefined) => leg?.realTimeInfo.originStopETAInMinutes ?? 0;
export const destinationEta = (leg: LiveJourneyLeg) => leg.realTimeInfo.destinationStopETAInMinutes ?? 0;

/**
 * Minutes until the vehicle comes; after the day's last one, until tomorrow's first. Nothing as
 * long as no departure is known.
 */
export function minutesUntilNext({ realTimeInfo, staticInfo }: LiveJourneyLeg) {
  const [first] = staticInfo.timetable ?? [];
  if (realTimeInfo.originStopETAInMinutes !== undefined)
    return Math.max(realTimeInfo.originStopETAInMinutes, 0);
  return first && minutesUntil(nextOccurrence(first.time, serverNow()));
}

export const vehicleWordOf = (leg: LiveJourneyLeg | undefined) => typeOfVehicle(leg?.transitMode) ?? 'bus';
