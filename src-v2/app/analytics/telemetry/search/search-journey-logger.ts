import type { Middleware } from '@reduxjs/toolkit';
import { logger } from '../../../log/logger';
import type { BottomSheetStage } from '../../../session/session-enums';
import { sessionActions } from '../../../session/session-slice';
import type { AppState } from '../../../store/store';
import { hasPendingSearchEntry, markSearchEntry, SearchEntrySource } from './search-journey';

const entryStages: readonly (BottomSheetStage | undefined)[] = ['Search', 'UniversalSearch', 'ConfirmPickup'];

/** How `src` begins for stage changes that start no search, such as going back or switching tabs. */
const comingBack = [
  'bckPress_',
  'autoSkip_',
  'flowStatusIdle',
  'tab_home',
  'search_handleOnPressBack',
  'universal_search_exit',
];

const entrySources = new Map<string, SearchEntrySource>([
  ['wryg_searchInput', SearchEntrySource.WhereAreYouGoing],
  ['single_click_ride', SearchEntrySource.OneClickRide],
  ['favourite_location', SearchEntrySource.SavedLocation],
  ['shortcut', SearchEntrySource.Shortcut],
  ['shortcut_clk', SearchEntrySource.Shortcut],
  ['specialZoneGateClick', SearchEntrySource.ServiceTile],
  ['serviceOptionCard', SearchEntrySource.ServiceTile],
  ['searchForRides_dest_confirm', SearchEntrySource.DeepLink],
]);

const { setBottomSheetStage, searchStarted } = sessionActions;

/** Notes where searches begin, by the way in which the home sheet comes to them. */
export const searchJourneyLogger: Middleware = store => next => action => {
  if (!setBottomSheetStage.match(action) && !searchStarted.match(action)) return next(action);
  const stageNow = () => (store.getState() as AppState).session.bottomSheetStage;
  const before = stageNow();
  const result = next(action);
  try {
    const { src = '' } = action.payload;
    // While a driver is looked for, the sheet stays where it is.
    const isEntry = entryStages.includes(stageNow()) && !entryStages.includes(before);
    if (isEntry && !comingBack.some(prefix => src.startsWith(prefix)) && !hasPendingSearchEntry())
      markSearchEntry(entrySources.get(src) ?? SearchEntrySource.Other, src || undefined);
  } catch (error) {
    logger.error('[searchJourneyLogger] failed to mark entry', error);
  }
  return result;
};
