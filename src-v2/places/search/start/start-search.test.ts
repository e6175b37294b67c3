/*
 * Checks that a second `startSearch` clears what an earlier search put into the session. It runs
 * against the real store: a place is resolved, a search is filled in, then a plain one begins.
 */
import { SearchType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { freshApp } from '@/testing/fresh-app';
import { startSearch } from './start-search';

test('a search begins where the rider stands, with nothing left of the ride that was booked before', () => {
  freshApp();
  const home = { title: 'Home', lat: 12.97, lng: 77.59 };
  const place = { isServiceable: true, isMetroServiceable: true, isSubwayServiceable: true };
  // This is the place that the second search must fall back to as its pickup.
  dispatch(
    sessionActions.sourceLocationResolved({
      ...place,
      isCurrentLocationServiceable: true,
      ptRestrictedHours: undefined,
      city: 'Bangalore',
      location: home,
    }),
  );
  startSearch({ source: 'test', product: 'AMBULANCE' });
  dispatch(sessionActions.setSearchedSource({ title: 'Jayanagar Park', lat: 12.93, lng: 77.58 }));
  dispatch(sessionActions.updateSelectedSearchedStop({ title: 'Hospital' }));
  dispatch(sessionActions.setIsPetRide(true));
  dispatch(sessionActions.setPickupTime('2026-12-27T10:10:00Z'));

  // No product is passed, so the earlier 'AMBULANCE' has to become null. The pickup returns from
  // 12.93, 77.58 to 12.97, 77.59, and one empty stop remains.
  startSearch({ source: 'test' });
  expect(store.getState().session).toMatchObject({
    searchedSource: home,
    searchedStops: [null],
    searchType: SearchType.TAXI,
    fareProductType: null,
    ambulanceServiceClicked: false,
    isPetRide: false,
    pickupTime: null,
  });
});
