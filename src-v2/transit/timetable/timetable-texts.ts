/*
 * Holds the timetable's English texts and wraps text keys as arguments, so that a phrase or a
 * mode's name can be put inside another text.
 */
import { defineTexts } from '@/i18n/define-texts';
import type { TranslationArg } from '@/i18n/translation-args';
import { getUIDisplayTravelMode } from '../modes/modes';

/**
 * Placeholders are filled by position. The two '{0} {1}' texts differ in what callers pass: the
 * mode comes first for the next departure and last for those after it. '{0}Arrives' has no space
 * because it is used without a mode, when {0} is empty.
 */
export const timetableTexts = defineTexts({
  ModeTimetable: '{0} timetable',
  RefreshDepartures: 'Refresh departures',
  TowardsStation: 'Towards {0}',
  OneThenOther: '{0}, then {1}',
  ModeArrivesAt: '{0} {1}',
  ArrivesAt: 'arrives at',
  InCaseYouMissPreviousMode: '{0} {1}',
  InCaseYouMissPrevious: 'In case you miss the previous',
  Now: 'Now',
  Mins: 'min',
  MinutesLeftLabel: '{0} min',
  CheckInOnBoard: 'I have boarded',
  ShowNextDeparture: 'Show the next departure',
  AroundNow: 'Around now',
  RestOfTheDay: 'Through the day',
  ModeArriveEveryMinutes: '{0} arrives every {1} minutes',
  ModeArrivesEveryMinutes: '{0}Arrives every {1} minutes',
  NoTimeTableAvailable: 'No timetable available',
  TimeSegmentLabel: '{0} to {1}. {2} arrives in every {3} minutes.',
  CurrentPeriod: 'Current period.',
});

export const textArg = (key: string | undefined): TranslationArg => ({ type: 'TRANSLATION', key });

/** A mode's name inside a text; empty without a mode. */
export const modeArg = (mode: string | undefined) => textArg(getUIDisplayTravelMode(mode));
