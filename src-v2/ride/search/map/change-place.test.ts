/*
 * Checks that a press on either end opens place search while a ride is being chosen, and changes
 * nothing at a later stage. The cases share one real store, so each sets up the ids, stops, input
 * and stage that it relies on.
 */
import { setToken } from '@/app/rider/auth-slice';
import { selectActiveRideSearchId, selectBookingId, selectSearchId } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { changePlace } from './change-place';

/** Waits until the store has told its listeners of the last changes. */
afterAll(() => new Promise(requestAnimationFrame));

// After the end and the stage come the expected stage, input and search id. In the last case
// `changePlace` returns early, so the input and search id from the setup survive.
test.each([
  ['source', BottomSheetStage.ChooseRide, BottomSheetStage.Search, 'Source', null],
  ['destination', BottomSheetStage.ChooseRide, BottomSheetStage.Search, 'Destination', null],
  ['destination', BottomSheetStage.LookingForRides, BottomSheetStage.LookingForRides, 'Source', 'search'],
] as const)('a press on the %s at stage %s leads to %s', (end, stage, next, input, searchId) => {
  dispatch(setToken('rider'));
  dispatch(userActions.setSearchId({ id: 'rider', payload: 'search' }));
  dispatch(userActions.setBookingId({ id: 'rider', payload: 'ride' }));
  dispatch(userActions.setActiveSearchId({ id: 'rider', payload: 'search of the running ride' }));
  dispatch(sessionActions.reorderAllSearchedStops([{ title: 'Shop' }, { title: 'Work' }]));
  dispatch(sessionActions.setActiveInput('Source'));
  dispatch(sessionActions.setBottomSheetStage({ stage, src: 'test' }));

  changePlace(end);
  const { bottomSheetStage, activeInput, selectedStopIndex } = store.getState().session;
  expect({ bottomSheetStage, activeInput }).toEqual({ bottomSheetStage: next, activeInput: input });
  expect(selectSearchId(store.getState())).toBe(searchId);
  // Forgetting the search must leave the running ride's own search id in place, in each of the
  // cases.
  expect(selectActiveRideSearchId(store.getState(), selectBookingId(store.getState()))).toBe(
    'search of the running ride',
  );
  // With two stops the destination is the last one, at index 2 - 1 = 1.
  if (input === 'Destination') expect(selectedStopIndex).toBe(1);
});
