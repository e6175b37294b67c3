/*
 * Picks the title and the line of information that head a live leg, by its mode, its state and the
 * leg that follows. Times come as whole minutes from the legs' real-time info, where a missing ETA
 * reads as 0 through originEta and destinationEta. Where unknown and "now" must differ, the code
 * looks at the raw field first. Waits of more than an hour are told by the clock, shorter ones
 * mostly in minutes. buildDetailedLiveHeaderProps then joins such a text with the leg's icon and
 * stop count.
 */
import type { MultimodalTravelMode } from '@/api/enums/api-enums';
import { getTranslationString as t } from '@/i18n/translate';
import {
  goesBy,
  isFinished,
  type Legs,
  type LiveJourneyLeg,
  legAfter,
  PUBLIC_MODES,
} from '../../../journey/live-leg';
import { minutesUntil } from '../../../network/departure-times';
import { liveTexts as texts } from '../../live-texts';
import {
  destinationEta,
  destinationName,
  distanceText,
  formatTime,
  getUserLanguageStringsForMode,
  isLongWait,
  minutesText,
  minutesUntilNext,
  modeWord,
  originEta,
  timeIn,
  vehicleName,
} from './live-words';

export interface LiveHeaderContent {
  title: string;
  info: string;
}

/**
 * A header's text with what is needed to draw it. status is left out when nothing special is to be
 * marked.
 */
export interface DetailedLiveHeaderProps extends LiveHeaderContent {
  isInTransitHeader: boolean;
  icon: MultimodalTravelMode;
  /** -1 when there is no count. */
  noOfStops: number;
  isLoading: boolean;
  status?: 'vehicleArrived' | 'closeToDestination' | 'exitStation';
}

/** A vehicle that is this many minutes ahead of the rider can still be caught. */
const CATCHABLE = -2;

/**
 * Zero and negative minutes become the words for "a few", so no header shows "0" or "-1".
 */
const minutesOrFew = (minutes: number) => (minutes > 0 ? minutes : t(texts.NextFew));

/**
 * A missing ETA reads as 0 here and so gives the "almost there" text.
 */
const reachText = (leg: LiveJourneyLeg) =>
  destinationEta(leg) > 0
    ? t(texts.YouWillReachIn, [minutesText(destinationEta(leg))])
    : t(texts.YouAreAlmostThere);

/**
 * For a rider whose ride was skipped and who gets to the leg's end on their own. The title names
 * that place, and the info tells of the vehicle that goes on from there.
 */
export function getRideSkippedPreboardingHeaderContent(leg: LiveJourneyLeg, legs: Legs): LiveHeaderContent {
  const [next, place] = [legAfter(legs, leg), destinationName(leg)];
  const title = t(texts.RideSkippedPleaseReachOffline, [place]);
  // A walk has no vehicle to wait for, nor has the end of the journey, so the rider's own arrival
  // is told. With no arrival time either, a direct ride is suggested.
  if (!next || next.transitMode === 'WALK')
    return { title, info: destinationEta(leg) ? reachText(leg) : t(texts.BookDirectRideTo, [place]) };
  // An unknown wait becomes 0 and is then told as "a few" minutes.
  const minutes = minutesUntilNext(next) ?? 0;
  if (isLongWait(minutes)) return { title, info: t(texts.StepNextAt, [timeIn(minutes)]) };
  const args = [getUserLanguageStringsForMode(next.transitMode), place, minutesOrFew(minutes)];
  return { title, info: `${t(texts.VehicleArrivesAtDestinationIn, args)} ${t(texts.Mins)}` };
}

export const getVehicleMissedPreboardingHeaderContent = (leg: LiveJourneyLeg): LiveHeaderContent => ({
  title: t(texts.NoVehicleAvailablePleaseReachOffline, [vehicleName(leg), destinationName(leg)]),
  info: t(texts.CheckTimetableForNextArrival, [modeWord(leg)]),
});

/** How the rider's arrival fits the next vehicle's. Until a departure is known, nothing is said of it. */
function connectionText(leg: LiveJourneyLeg, next: LiveJourneyLeg | undefined) {
  // Having neither a timetable nor an ETA means not known yet, which must not be mistaken for the
  // missed last vehicle below.
  if (!next || (!next.staticInfo.timetable && next.realTimeInfo.originStopETAInMinutes === undefined))
    return reachText(leg);
  const [first] = next.realTimeInfo.upcomingVehicleArrivals ?? [];
  // Departures are known by now, so an empty list means that none is left to catch.
  if (first === undefined) return t(texts.YouWillMissLastScheduledVehicle, [modeWord(next)]);
  if (isLongWait(first)) return t(texts.StepNextAt, [timeIn(first)]);
  // A vehicle due in 12 minutes and a rider who arrives in 9 leave 3 to spare. From 0 down to -2
  // the rider is just in time; at -3 the next vehicle is named instead.
  const spare = originEta(next) - destinationEta(leg);
  if (spare > 0) return t(texts.YouWillReachMinsBefore, [spare, modeWord(next)]);
  return spare >= CATCHABLE
    ? t(texts.YouWillReachJustInTimeFor, [modeWord(next)])
    : t(texts.NextVehicleScheduledIn, [modeWord(next), first]);
}

export function getWalkTaxiPreboardingHeaderContent(
  leg: LiveJourneyLeg,
  legs: Legs,
  rideDistance?: number,
): LiveHeaderContent {
  // A finished leg has one text for all modes, and getInTransitHeaderContent holds it.
  if (isFinished(leg)) return getInTransitHeaderContent(leg, legs);
  const words = [
    getUserLanguageStringsForMode(leg.transitMode),
    distanceText(rideDistance ?? leg.distanceValue),
    t(texts.To),
    destinationName(leg),
  ];
  // A distance that is missing or 0 gives an empty text, which is filtered out so that no double
  // space is left.
  return { title: words.filter(Boolean).join(' '), info: connectionText(leg, legAfter(legs, leg)) };
}

/**
 * The text for a bus that isn't seen live. A wait of 90 minutes is told by the clock, one of 12 in
 * minutes, and one of 0 or less by the booked time if there is one, else as "a few" minutes.
 */
function scheduledBusText(leg: LiveJourneyLeg) {
  const booked = leg.staticInfo.isPremiumBus ? leg.staticInfo.bookedStopETA?.[0] : undefined;
  // The booked time steps in when no positive ETA is at hand. A premium bus with a positive ETA
  // goes by that ETA.
  const isBookedTime = !!booked && originEta(leg) <= 0;
  const minutes = isBookedTime ? minutesUntil(Date.parse(booked)) : (minutesUntilNext(leg) ?? 0);
  if (isLongWait(minutes)) return t(texts.BusIsScheduledToArriveAt, [timeIn(minutes)]);
  if (minutes > 0) return t(texts.BusIsScheduledToArriveIn, [minutesText(minutes)]);
  return booked
    ? t(texts.BusIsScheduledToArriveAt, [formatTime(booked)])
    : t(texts.BusIsScheduledToArriveIn, [`${t(texts.NextFew)} ${t(texts.Mins)}`]);
}

export function getBusPreboardingHeaderContent(leg: LiveJourneyLeg): LiveHeaderContent {
  const bus = leg.vehicleIdentifier ?? '';
  // Used both for a bus that has almost arrived and for one still on its way with live data.
  const arrives = t(texts.BusArrivesIn, [minutesOrFew(originEta(leg))]);
  if (leg.vehicleState === 'VEHICLEALMOSTARRIVED')
    return { title: t(texts.BusIsArrivingToYourStop, [bus]), info: arrives };
  if (leg.vehicleState === 'VEHICLEARRIVED')
    return { title: t(texts.BusHasArrivedAtYourStop, [bus]), info: '' };
  // Every other state ends here, and just NOLIVEDATA takes its time from the schedule.
  return {
    title: t(texts.TakeBusToDestination, [bus, destinationName(leg)]),
    info: leg.vehicleState === 'NOLIVEDATA' ? scheduledBusText(leg) : arrives,
  };
}

/** @public Waiting on a platform has a screen of its own today. */
export function getMetroTrainPreboardingHeaderContent(leg: LiveJourneyLeg): LiveHeaderContent {
  const mode = getUserLanguageStringsForMode(leg.transitMode);
  // The wording says whether the time comes from live data or from the schedule.
  const due = leg.vehicleState === 'NOLIVEDATA' ? texts.VehicleScheduledToArriveAt : texts.VehicleArrivesAt;
  return {
    title: t(texts.WaitAtPlatformTakeTowards, [
      leg.platformInfo ?? '',
      leg.vehicleIdentifier ?? '',
      leg.staticInfo.towardsStation ?? destinationName(leg),
    ]),
    info:
      originEta(leg) <= CATCHABLE
        ? t(texts.NoVehicleAvailable, [mode])
        : t(due, [mode, timeIn(originEta(leg))]),
  };
}

export function getInTransitHeaderContent(leg: LiveJourneyLeg, legs: Legs): LiveHeaderContent {
  if (isFinished(leg))
    return {
      title: t(texts.ReachedDestinationPlace, [destinationName(leg)]),
      info: t(texts.YouHaveReachedYourDestination),
    };
  const next = legAfter(legs, leg);
  // Looks two legs ahead, since a walk often lies between two vehicles. With bus, walk, metro it
  // finds the metro.
  const onward = [next, legAfter(legs, next)].find(each => goesBy(each, PUBLIC_MODES));
  // Checked on the raw field because originEta would turn an unknown time into 0 and announce a
  // vehicle for right now.
  const isKnown = onward?.realTimeInfo.originStopETAInMinutes !== undefined;
  const then =
    onward && isKnown ? `. ${t(texts.TakeNextVehicleAt, [modeWord(onward), timeIn(originEta(onward))])}` : '';
  return { title: t(texts.GetDownAt, [destinationName(leg)]), info: reachText(leg) + then };
}

/**
 * Without a count of stops, -1 is given during the ride and 0 before it.
 */
export const buildDetailedLiveHeaderProps = (
  leg: LiveJourneyLeg,
  content: LiveHeaderContent,
  isInTransitHeader: boolean,
  status?: DetailedLiveHeaderProps['status'],
): DetailedLiveHeaderProps => ({
  ...content,
  isInTransitHeader,
  status,
  icon: leg.staticInfo.travelMode,
  noOfStops: leg.realTimeInfo.remainingStops ?? (isInTransitHeader ? -1 : 0),
  isLoading: false,
});
