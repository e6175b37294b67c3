/*
 * Drives the app's store through session actions and checks what the session then holds. Nothing
 * is rendered: a test dispatches, then reads the state afresh through `session()`. The tests share
 * one store, so they lean on the reset before each of them. Within a test the order counts too, as
 * later steps build on the state that earlier ones left.
 */
import { keyValueStore } from '@/platform/storage/key-value-store';
import { getStringItem } from '../storage/storage';
import { dispatch, purge, store } from '../store/store';
import { clearAllUserData } from './clear-all-user-data';
import type { LocationObject } from './places';
import type { BottomSheetStage } from './session-enums';
import { sessionActions as actions } from './session-slice';

const session = () => store.getState().session;
const home: LocationObject = { title: 'Home', lat: 12.97, lng: 77.59, placeId: 'h' };
/**
 * 0.00004 degrees of latitude is between 4 and 5 metres, so this counts as the same place as
 * `home` despite its other title and `placeId`.
 */
const nextDoor = { title: 'Next door', lat: 12.97004, lng: 77.59, placeId: 'n' };
const work = { title: 'Work', lat: 12.93, lng: 77.62 };
const stops = () => session().searchedStops.map(stop => stop?.title ?? null);

// Both are needed: `clearSession` alone would keep a running share of the position, which `purge`
// ends. The operating city outlives both, so a test may still find the one an earlier test has
// set.
beforeEach(() => {
  dispatch(purge());
  dispatch(actions.clearSession());
});

test('stops never repeat their neighbours, and new ones go before the destination', () => {
  dispatch(actions.addSearchedStop(home));
  expect(stops()).toEqual(['Home', null]);
  dispatch(actions.addSearchedStop(nextDoor));
  expect(stops()).toEqual(['Home', null]);
  dispatch(actions.updateSearchedStop({ index: 1, location: work }));
  // A null stop opens an empty field. It lands at index 1, which moves Work to index 2, and the
  // text inputs grow to three along with the stops.
  dispatch(actions.addSearchedStop(null));
  expect([stops(), session().stopLocationsTextInput]).toEqual([
    ['Home', null, 'Work'],
    ['', '', ''],
  ]);
  // Index 1 is the empty field. Filling it with a neighbour of Home removes the field instead of
  // leaving Home there twice.
  dispatch(actions.setSelectedSearchedStopIndex(1));
  dispatch(actions.updateSelectedSearchedStop(nextDoor));
  expect(stops()).toEqual(['Home', 'Work']);
  // With -1 no stop is selected, so the update must change nothing.
  dispatch(actions.setSelectedSearchedStopIndex(-1));
  dispatch(actions.updateSelectedSearchedStop(home));
  expect(stops()).toEqual(['Home', 'Work']);
});

test('the home sheet keeps what a shortcut opened, and asks what is under way when a search is left', () => {
  const go = (stage: 'Home' | 'ConfirmPickup' | 'LookingForRides', src: string) =>
    dispatch(actions.setBottomSheetStage({ stage, src }));
  go('ConfirmPickup', 'shortcut');
  // An idle flow status may arrive after the rider has opened a shortcut; it must not close what
  // they opened.
  go('Home', 'flowStatusIdle');
  expect(session().bottomSheetStage).toBe('ConfirmPickup');

  // Starts from false, so that the last expectation can only be met by the second way of leaving
  // the search.
  dispatch(actions.setRecallFlowStatus(false));
  go('LookingForRides', 'confirmed');
  go('Home', 'tab_home');
  expect(session().recallFlowStatus).toBe(false);
  go('LookingForRides', 'confirmed');
  go('Home', 'elsewhere');
  expect(session().recallFlowStatus).toBe(true);
});

test('public transport is asked for among the fares, and no longer where the rider chooses the places again', () => {
  const asksAfter = (...stages: BottomSheetStage[]) => {
    dispatch(actions.clearSession());
    dispatch(actions.setIsTransitEnabled(true));
    for (const stage of stages) dispatch(actions.setBottomSheetStage({ stage }));
    return session().isTransitEnabled;
  };
  // `ConfirmPickup` on the way to the fares leaves the wish alone; the same stage ends it below,
  // once `ChooseRide` has come before.
  expect(asksAfter('Search', 'ConfirmPickup', 'ChooseRide', 'ChooseTripMode', 'ChooseRide')).toBe(true);
  expect(asksAfter('ChooseRide', 'ConfirmPickup')).toBe(false);
  expect(asksAfter('ChooseRide', 'LookingForRides', 'Search')).toBe(false);
});

test('a ride’s end keeps a running share of the position; a logout ends it and the trip, and keeps the city', () => {
  const share = { timestamp: 1, duration: 60, sosId: 's1' };
  dispatch(actions.setLocationSharingContext({ ...share, trackingUrl: 'https://t' }));
  // This update brings no `trackingUrl`; the one given before has to survive beside the new
  // duration of 90.
  dispatch(actions.setLocationSharingContext({ ...share, duration: 90 }));
  dispatch(actions.setOperatingCity('kochi'));
  dispatch(actions.setCurrentLocation(home));
  dispatch(actions.clearSession());
  expect(session()).toMatchObject({
    locationSharingContext: { duration: 90, trackingUrl: 'https://t', sosOrigin: null },
    currentLocation: home,
    operatingCity: 'kochi',
  });
  dispatch(actions.setIsPetRide(true));
  dispatch(purge());
  expect(session()).toMatchObject({
    locationSharingContext: null,
    currentLocation: null,
    isPetRide: false,
    operatingCity: 'kochi',
  });
});

test('a resolved source brings its city along, also for native code', () => {
  const answer = { isServiceable: true, isMetroServiceable: false, isSubwayServiceable: undefined };
  const rest = { ptRestrictedHours: undefined, isCurrentLocationServiceable: true };
  dispatch(actions.sourceLocationResolved({ city: 'chennai', location: home, ...answer, ...rest }));
  expect(session()).toMatchObject({
    operatingCity: 'chennai',
    currentLocation: home,
    lastKnownLocation: home,
  });
  // An unknown answer stays undefined and is not turned into a no.
  expect(session().isSubwayServiceable).toBeUndefined();
  expect(getStringItem('USER_CITY_KEY')).toBe('chennai');
});

test('the time up to which a chat was read never goes back', () => {
  const read = (timestamp: number) =>
    dispatch(actions.setNoRideChatAcknowledged({ sosId: 's', contactPersonId: 'c', timestamp }));
  read(20);
  // The earlier time arrives last, so 20 has to stand against 10.
  read(10);
  expect(session().noRideChatAcknowledged).toEqual({ s: { c: 20 } });
});

test('the end of a ride or a journey keeps the language; a journey’s end also takes what other slices have saved', () => {
  dispatch(actions.setUserLanguage('TAMIL'));
  dispatch(actions.setUserHasSetLanguage(true));
  dispatch(actions.clearSession());
  dispatch(actions.addSearchedStop(home));
  // Written straight to the storage, as a slice's saved state would be, to show that clearing
  // reaches beyond the session.
  keyValueStore.set('saved_state_ride', '{}');
  dispatch(clearAllUserData());
  expect(session()).toMatchObject({ userLanguage: 'TAMIL', userHasSetLanguage: true, searchedStops: [null] });
  expect(keyValueStore.contains('saved_state_ride')).toBe(false);
});
