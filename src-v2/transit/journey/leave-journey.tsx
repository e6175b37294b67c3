/*
 * Takes the rider away from a journey's page, either back to where they came from or on to another
 * search between the same places. Each of the three exits first asks whether a ride search is
 * running; if so, it only goes back and leaves the session as it is. Otherwise the session is set
 * up before the home screen is shown, because that screen is shared by the stages of a search.
 */
import { logEvent } from '@/app/analytics/log-event';
import type { JourneyDetailsParams } from '@/app/routes/go-to-journey-details';
import { goBack, navigate } from '@/app/routes/navigate';
import { forgetSearch } from '@/app/session/booking-flow-actions';
import { isSearchRunning } from '@/app/session/driver-search';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage, SearchInput, SearchType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { JourneyUnavailableToast } from './JourneyUnavailableToast';
import { type JourneyEnds, keepAsSearchedPlaces } from './journey-search';
import { planningTexts } from './planning-texts';

const TOAST_MS = 3500;

function goHomeTo(stage: BottomSheetStage, src: string) {
  gotoStage(stage, src);
  navigate('homeTab_homeScreen');
}

function searchRidesBetween(ends: JourneyEnds, src: string) {
  // The old search is forgotten before the places are kept, so that clearing it can't undo what is
  // set for the new one.
  forgetSearch();
  dispatch(sessionActions.setSearchFailed(false));
  dispatch(sessionActions.setSearchType(SearchType.TAXI));
  keepAsSearchedPlaces(ends);
  goHomeTo(BottomSheetStage.ChooseRide, src);
}

/** Leads back to where the rider came from: the fares of a ride, the opener, the universal search or home. */
export function leaveJourney(params: JourneyDetailsParams, ends: JourneyEnds, isOfRideSearch: boolean) {
  if (isOfRideSearch || isSearchRunning()) return goBack();
  const { fromUniversalSearch, returnsToOpener } = params;
  const state = store.getState();
  const cameForTransit =
    selectAppConfig(state).appType === 'multimodal' ||
    state.session.searchType === SearchType.PUBLIC_TRANSPORT;
  // Fares are offered only to a rider for whom none of the three holds. One flag or a transit
  // search is enough to take the way below.
  if (!fromUniversalSearch && !returnsToOpener && !cameForTransit)
    return searchRidesBetween(ends, 'mm_j_info');

  logEvent('VR_USER_QUIT_JOURNEY_INFO_PAGE');
  leaveSearch('mm_j_info');
  // The stage is set before going back, so the screen underneath already has it. An opener gets no
  // stage of its own.
  if (fromUniversalSearch) gotoStage(BottomSheetStage.UniversalSearch, 'mm_j_info_back');
  if (fromUniversalSearch || returnsToOpener) goBack();
  else navigate('homeTab_homeScreen');
}

/** Opens the place search again, with both places as they were. */
export function returnToSearch(ends: JourneyEnds) {
  if (isSearchRunning()) return goBack();
  forgetSearch();
  keepAsSearchedPlaces(ends);
  dispatch(sessionActions.setSearchType(SearchType.PUBLIC_TRANSPORT));
  // The cursor goes to the destination, though both places are filled in again.
  dispatch(sessionActions.setActiveInput(SearchInput.Destination));
  goHomeTo(BottomSheetStage.Search, 'mm_j_info_search');
}

/** No journey leads there: offers a ride to the same place instead. */
export function fallBackToRide(ends: JourneyEnds) {
  const tellUnavailable = () => showToast(planningTexts.JourneyUnavailable, { durationMs: TOAST_MS });
  if (isSearchRunning()) {
    tellUnavailable();
    return goBack();
  }
  // A ride needs both ends. With one missing there is nothing to search for, so the rider gets the
  // plain toast and the first stage of home.
  if (!ends.source || !ends.destination) {
    tellUnavailable();
    return goHomeTo(BottomSheetStage.Home, 'journey_no_data_fallback');
  }
  dispatch(sessionActions.setIsTransitEnabled(false));
  dispatch(sessionActions.setFareProductType('ONE_WAY'));
  // The text is empty because the component is what the toast shows.
  const toast = {
    visible: true,
    message: '',
    autoDismissAfter: TOAST_MS,
    customToast: <JourneyUnavailableToast />,
  };
  searchRidesBetween(ends, '');
  // Set last, once `searchRidesBetween` has forgotten the old search and changed the stage.
  dispatch(sessionActions.setToastProps(toast));
}
