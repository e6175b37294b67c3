/*
 * Checks the phase that `searchPhase` reads from the real store for a set of sheet stages, with
 * and without a request or a cancellation under way.
 */
import { setToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { freshApp } from '@/testing/fresh-app';
import { searchActions } from '../../search/record/search-slice';
import { lookingForRidesActions } from './looking-for-rides-slice';
import { searchPhase } from './phase';

beforeEach(() => {
  freshApp();
  dispatch(setToken('rider'));
  // `phaseWith` writes its flag under this same id; under another one the current search would not
  // be seen as asking.
  changeRider.setSearchId('search-1');
});

test.each([
  ['Home', 'none', 'none'],
  ['ChooseRide', 'none', 'none'],
  ['LookingForRides', 'looking', 'callingOff'],
  ['SelectQuote', 'looking', 'callingOff'],
  ['RetryBoostedSearch', 'over', 'over'],
  ['SearchErrorStates', 'over', 'over'],
] as const)('at the stage %s a search is "%s", and "%s" while it is given up', (stage, phase, givenUp) => {
  const phaseWith = (isAsked: boolean, isCancelling: boolean) => {
    dispatch(searchActions.setEstimatesStarted({ id: 'search-1', payload: isAsked }));
    dispatch(lookingForRidesActions.searchCancelling(isCancelling));
    return searchPhase(store.getState());
  };
  dispatch(sessionActions.setBottomSheetStage({ stage }));
  expect([phaseWith(false, false), phaseWith(false, true)]).toEqual([phase, givenUp]);
  // A request without an answer outranks the stage and the cancellation, so even `Home` gives
  // "asking", because `searchPhase` tests it first.
  expect([phaseWith(true, false), phaseWith(true, true)]).toEqual(['asking', 'asking']);
});
