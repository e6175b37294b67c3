/*
 * Defines the wording of the journey list, its filter and its notices in one place, so that
 * components refer to a text by key.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * A {0} marks where a value goes: 'All {0} journeys' with 5 reads 'All 5 journeys'. Keep it when
 * rewording.
 */
export const optionTexts = defineTexts({
  FindingBestOptionsForTrip: 'Finding the best public transport for this trip',
  PublicTransitNotAvailableForRoute: 'Public transport is not available for this route',
  Dismiss: 'Dismiss',
  AllJourneysCounted: 'All {0} journeys',
  ViewJourney: 'View journey',
  ShowJourneyLegs: 'Show the legs',
  HideJourneyLegs: 'Hide the legs',
  JourneyOptionsTitle: 'Journeys',
  ChooseMode: 'Choose mode',
  SortJourneysBy: 'Sort by',
  WithoutMode: 'No {0}',
  FilterOpenButton: '{0} filter open button',
  FilterCloseButton: '{0} filter close button',
  MostRelevant: 'Most Relevant',
  Quickest: 'Quickest',
  LeastWalking: 'Least Walking',
  Cheapest: 'Cheapest',
  FewestTransfers: 'Fewest Transfers',
  NoJourneysWithModes: 'No journey goes by these modes alone',
  ShowAllModes: 'Show all modes',
});
