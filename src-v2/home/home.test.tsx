/*
 * Drives the search, gate, tab, offer and app-state logic of home through the one shared store,
 * then checks the state or the requests that result. Plain functions such as `forgetOldSearch` and
 * `onTabPress` are called directly once `go` has set the stage. Hooks are mounted instead, and
 * woken by changing `appState` around a stretch of fake time. The tests share the store, so the
 * session is cleared before each, and `SEARCH_STAGE_SINCE` in the storage decides how old a search
 * seems.
 */
import { act } from '@testing-library/react-native';
import { setToken } from '@/app/rider/auth-slice';
import { selectSearchId } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { driverSearch } from '@/app/session/driver-search';
import type { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { setNumberItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { startSearch } from '@/places/search/start/start-search';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { forgetOldSearch, useSearchForgottenMeanwhile } from './forget-old-search';
import { selectRestriction } from './gate/select-restriction';
import { useHomeOffers } from './offers/use-home-offers';
import { onTabPress } from './tabs/on-tab-press';
import { useForegroundFlowStatusRecheck } from './use-foreground-flow-status-recheck';

const session = () => store.getState().session;
const go = (stage: BottomSheetStage) => dispatch(sessionActions.setBottomSheetStage({ stage }));
const place = { title: 'Home', lat: 1, lng: 1, serviceable: true };

beforeEach(() => {
  dispatch(setToken('rider'));
  dispatch(sessionActions.clearSession());
});

it('starts each search with nothing left of the one before', () => {
  // Each action leaves a trace that a new search could inherit: a stop, a product, a pickup time,
  // the pin flag and a position.
  for (const action of [
    sessionActions.updateSearchedStop({ index: 0, location: place }),
    sessionActions.setFareProductType('RENTAL'),
    sessionActions.setPickupTime('2026-01-01T10:00:00Z'),
    sessionActions.setSourceSetUsingPin(true),
    sessionActions.setCurrentLocationCoords({ coords: { latitude: 0, longitude: 77 } }),
  ]) {
    dispatch(action);
  }
  startSearch({ source: 'test' });
  // `searchedStops` must be a single empty stop, not an empty list.
  const fresh = { searchedStops: [null], fareProductType: null, pickupTime: null, sourceSetUsingPin: false };
  expect(session()).toMatchObject({ ...fresh, bottomSheetStage: 'Search', activeInput: 'Source' });

  // The latitude decides which input is active. With 0 above, the position counts as not known and
  // the rider starts at `Source`; with 12 the search moves on to `Destination`.
  dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: 12, longitude: 77 } }));
  startSearch({ source: 'test', product: 'AMBULANCE' });
  expect(session()).toMatchObject({ fareProductType: 'AMBULANCE', activeInput: 'Destination' });
});

it('a restart finds a search that has just begun, however long ago the one before it was', () => {
  // An hour is old enough to be forgotten, as the table of restarts below shows. The test passes
  // only if `startSearch` renews this time, otherwise `forgetOldSearch` would send the rider home.
  setNumberItem('SEARCH_STAGE_SINCE', Date.now() - 60 * 60_000);
  startSearch({ source: 'test' });
  forgetOldSearch();
  expect(session().bottomSheetStage).toBe('Search');
});

// Only the home tab drops a search, and only in a stage where no driver is asked. `ChooseRide`
// falls back to `Home` and loses its search id, unless a booking runs; `LookingForRides` keeps
// both even without the booking flag.
it.each([
  ['HomeTab', 'ChooseRide', false, 'Home', null],
  ['HomeTab', 'ChooseRide', true, 'ChooseRide', 'search-1'],
  ['HomeTab', 'LookingForRides', false, 'LookingForRides', 'search-1'],
  ['TicketsTab', 'ChooseRide', false, 'ChooseRide', 'search-1'],
] as const)('a press on %s in %s (booking: %s) leads to %s', (tab, stage, isBooking, next, searchId) => {
  dispatch(userActions.setSearchId({ id: 'rider', payload: 'search-1' }));
  go(stage);
  if (isBooking) dispatch(driverSearch.asked({ searchId: 'search-1' }));
  onTabPress(tab);
  expect([session().bottomSheetStage, selectSearchId(store.getState())]).toEqual([next, searchId]);
});

// `undefined` for `isServed` means that the answer isn't there yet, which must not restrict
// anyone. A block wins over an unserved place, and neither may cover `LookingForRides`, where
// drivers are already being asked.
it.each([
  ['unknown', undefined, false, 'Home', undefined],
  ['served', true, false, 'Home', undefined],
  ['unserved', false, false, 'Home', 'LOCATION_UNSERVICEABLE'],
  ['unserved during a search', false, false, 'LookingForRides', undefined],
  ['unserved and blocked', false, true, 'ChooseRide', 'ACCOUNT_BLOCKED'],
  ['blocked while drivers are asked', true, true, 'LookingForRides', undefined],
] as const)('the gate for a rider who is %s', (_, isServed, isBlocked, stage, restriction) => {
  dispatch(sessionActions.setIsCurrentLocationServiceable(isServed));
  // The cast lets the profile hold just the two fields that matter here.
  dispatch(userActions.setProfile({ id: 'rider', payload: { id: 'rider', isBlocked } as never }));
  go(stage);
  expect(selectRestriction(store.getState())).toBe(restriction);
});

it.each([
  ['a search of just now', 'ConfirmPickup', 0, 'ConfirmPickup'],
  ['the search of an hour ago', 'ConfirmPickup', 60, 'Home'],
  ['a trip out of town planned an hour ago', 'IntercitySearchDetails', 60, 'Home'],
  ['a wait for a driver, however long', 'LookingForRides', 60, 'LookingForRides'],
] as const)('a restart finds %s', (_, stage, minutesAgo, next) => {
  go(stage);
  // Written after the stage is set, so that this time is the one read even if the change of stage
  // stores its own.
  setNumberItem('SEARCH_STAGE_SINCE', Date.now() - minutesAgo * 60_000);
  forgetOldSearch();
  expect(session().bottomSheetStage).toBe(next);
});

// The limit lies somewhere between the two rows: 29 minutes away keep the choice of a ride, nine
// hours don't.
it.each([
  [29, 'ChooseRide'],
  [540, 'Home'],
])('a rider who comes back after %d minutes finds %s', async (minutes, stage) => {
  await signedInRider();
  renderHookInApp(useSearchForgottenMeanwhile);
  go('ChooseRide');
  await act(async () => void dispatch(sessionActions.setAppState('background')));
  // Jest's fake clock moves `Date.now()` along with the timers, so the hook sees the minutes as
  // really gone.
  await act(() => jest.advanceTimersByTimeAsync(minutes * 60_000));
  await act(async () => void dispatch(sessionActions.setAppState('active')));
  expect(session().bottomSheetStage).toBe(stage);
});

it('asks for new offers when the app comes back after a night', async () => {
  await signedInRider();
  const OFFERS = 'GET /offers/list/v2';
  renderHookInApp(useHomeOffers);
  const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  await wait(1000);
  await act(async () => void dispatch(sessionActions.setAppState('background')));
  await wait(8 * 60 * 60_000);
  // Still the one request from the start: eight hours in the background must not cause another.
  // The second comes with the return.
  expect(backend.sent(OFFERS)).toHaveLength(1);
  await act(async () => void dispatch(sessionActions.setAppState('active')));
  await wait(1000);
  expect(backend.sent(OFFERS)).toHaveLength(2);
});

it('asks for a driver found meanwhile when the app comes back, and not too often', async () => {
  await signedInRider();
  let currentStatus: object = { status: 'IDLE' };
  const FLOW = 'GET /frontend/flowStatus';
  // The answer is a function, so it reads `currentStatus` at each request and the test can change
  // it between two returns.
  backend.answer(FLOW, () => ({ currentStatus, isValueAddNP: false }));
  const comeBackAfter = (ms: number) =>
    act(async () => {
      dispatch(sessionActions.setAppState('background'));
      await jest.advanceTimersByTimeAsync(ms);
      dispatch(sessionActions.setAppState('active'));
      // These 50 ms give the request and its answer time to pass before the test looks at the
      // state.
      await jest.advanceTimersByTimeAsync(50);
    });
  renderHookInApp(() => useForegroundFlowStatusRecheck({ enabled: true }));
  await comeBackAfter(1000);
  // An `IDLE` answer is asked for but changes nothing, so `recallFlowStatus` stays false.
  expect([backend.sent(FLOW).length, session().recallFlowStatus]).toEqual([1, false]);

  currentStatus = {
    status: 'WAITING_FOR_DRIVER_ASSIGNMENT',
    bookingId: 'b',
    validTill: '2026-01-01T10:00:00Z',
  };
  // Sixteen seconds on, a second request is allowed, and the waiting booking in its answer raises
  // `recallFlowStatus`.
  await comeBackAfter(16_000);
  expect([backend.sent(FLOW).length, session().recallFlowStatus]).toEqual([2, true]);
});
