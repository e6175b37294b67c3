/*
 * Runs the storing of found journeys and the choice of a journey's places against the app's real
 * store. Each test first dispatches the rider, stage or location it depends on, since the store is
 * shared and keeps what earlier tests left in it. The results are then read back from the store's
 * search and session state.
 */
import { setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { searchActions } from '@/ride/search/record/search-slice';
import { journeyEndsOf, keepAsSearchedPlaces, storeJourneySearch } from './journey-search';

test('a day of planned journeys fills no memory, and leaves the search for a driver alone', () => {
  dispatch(setToken('rider'));
  dispatch(userActions.setSearchId({ id: 'rider', payload: 'for a driver' }));
  dispatch(searchActions.setCustomerTip({ id: 'for a driver', payload: 20 }));
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.LookingForRides }));
  const answer = { searchExpiry: '2030-01-01T00:00:00Z', journeys: [], showMultimodalWarning: false };
  // Nine plans go in and the last four stay, beside the driver's search. That one has to outlast
  // the loop although storeJourneySearch hands each plan's id to changeRider.setSearchId.
  for (let count = 1; count <= 9; count++)
    storeJourneySearch({ ...answer, searchId: `plan ${count}`, viaRoutes: [] });
  const { search } = store.getState();
  expect(Object.keys(search)).toEqual(['for a driver', 'plan 6', 'plan 7', 'plan 8', 'plan 9']);
  expect(search['for a driver']?.customerTip).toBe(20);
});

test.each([
  ['from where the rider had been leads to rides from where they are', 'here', 'there'],
  ['from a place that the rider has chosen leads to rides from there', 'office', 'office'],
])('a journey %s', (_, from, pickup) => {
  // A degree of latitude is about 111 km, so the rider's move from 1 to 2 is far too long to pass
  // for standing still.
  const places = { here: 1, there: 2, office: 3 };
  const at = (title: string) => ({ title, lat: places[title as keyof typeof places], lng: 1 });
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.Home }));
  dispatch(sessionActions.setCurrentLocation(at('here')));
  dispatch(sessionActions.setSearchedSource(at(from), from === 'here'));
  // The ends are taken before the rider moves, so keepAsSearchedPlaces must look up the position
  // anew instead of trusting the source in them.
  const ends = journeyEndsOf({});
  dispatch(sessionActions.setCurrentLocation(at('there')));
  keepAsSearchedPlaces(ends);
  expect(store.getState().session.searchedSource?.title).toBe(pickup);
});

test('rides in a journey’s place begin where the rider is, also while only their earlier address is known', () => {
  const earlier = { title: 'here', lat: 1, lng: 1 };
  dispatch(sessionActions.setCurrentLocation(earlier));
  // Only the coordinates move on; the stored address still belongs to latitude 1.
  dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: 2, longitude: 1 } }));
  keepAsSearchedPlaces({ source: earlier, destination: null, startsAtRider: true });
  expect(store.getState().session.searchedSource).toMatchObject({ lat: 2, lng: 1 });
});
