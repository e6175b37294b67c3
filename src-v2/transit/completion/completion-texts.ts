/*
 * Holds the English wording of the completion screens, under the keys that components give to
 * `Text` or the translator.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * `{0}` takes the first argument: `MinutesSavedShort` with [15] reads "15 min". Keep the
 * placeholder when rewording, or the value is lost.
 */
export const completionTexts = defineTexts({
  JourneyCompleteTitle: 'Journey complete',
  PayYourDriver: 'Pay your driver {0}',
  CloseCompletion: 'Close button',
  ShowTicketOfJourney: 'Show ticket button',
  PublicTransportFares: 'Public transport',
  AutoAndCabFares: 'Rides',
  JourneyTolls: 'Tolls',
  JourneySurcharges: 'Extra time and distance',
  FullJourneySummary: 'Full journey summary',
  JourneyNeedHelp: 'Need help?',
  LegToPlace: 'To {0}',
  LegWasSkipped: 'Skipped',
  LegWasCancelled: 'Cancelled',

  ThankYouForUsing: 'Thank you for using',
  PublicTransport: 'Public transport',
  SavedAgainstACab: 'Compared with a cab, you saved',
  MinutesSavedShort: '{0} min',
  ShareWithFriends: 'Share with friends',
  CheckOutMyJourneyCompleteCard: 'Check out my journey by public transport!',
  DownloadAppFrom: 'Download {0} from',
  SideViewOf: '{0} side view image',
});
