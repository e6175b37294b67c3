/*
 * Tests how saving, moving and deleting favourites behaves when answers get lost, the network is
 * missing or the app closes halfway. Two conversion tests come first and need no app. The others
 * start from a signed-in rider with the places Home, Morning run and Work, and compare the list at
 * the mock backend with the one that the store shows, since the two can differ after a failure.
 */
import { act } from '@testing-library/react-native/pure';
import { syncPendingRequests } from '@/app/http/connection/pending-requests';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { savedPlaces } from '@/devtools/mock-backend/places/saved-place-routes';
import { backend, noNetwork } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass, settled } from '@/testing/time';
import { saveFavourite } from '../favourites/favourite-location';
import { selectFavouriteSavedLocations } from '../memory/memory-selectors';
import { deleteLocation, saveLocation, updateLocation } from './change-saved-locations';
import { getLocationFromSavedLoc, toSavedLocation } from './saved-place-location';
import { refetchSavedLocations, useFreshSavedLocations } from './use-saved-locations';

test('a saved place keeps its title', () => {
  const place = {
    lat: 1,
    lng: 2,
    title: 'Town Hall',
    addressComponents: { building: '12', street: 'JC Road' },
  };
  // The name "Hall" given on saving must not replace the title, and the subtitle is put together
  // from building and street.
  expect(getLocationFromSavedLoc(toSavedLocation(place, 'Hall'))).toMatchObject({
    title: 'Town Hall',
    subtitle: '12, JC Road',
  });
});

test('a place that was saved without an address goes by the rider’s name for it', () => {
  expect(getLocationFromSavedLoc({ tag: 'Gym', lat: 1, lon: 2 })).toMatchObject({ title: 'Gym' });
});

describe('changing saved places', () => {
  // Sorting makes the comparisons independent of the order in which places are listed.
  const tagsOf = (list?: { tag?: unknown }[] | null) => list?.map(({ tag }) => tag).sort();
  const atBackend = () => tagsOf(savedPlaces.get().list);
  const shown = () => tagsOf(selectFavouriteSavedLocations(store.getState()));
  const park = { tag: 'Park', lat: 1, lon: 2 };
  // Gives the message of the error, or undefined when the change succeeded, so toBeUndefined below
  // stands for success.
  const failureOf = (change: Promise<void>) => settled(change.catch((error: Error) => error.message));

  beforeEach(async () => {
    await signedInRider();
    // The list has to be loaded before a test starts, as the expectations on shown count on the
    // three places.
    await settled(refetchSavedLocations());
  });

  it('lists two favourites at one place, and deletes a name with a slash', async () => {
    // The slash and the question mark have a meaning in a URL, and deleting puts the tag into the
    // path, so the tag reaches the backend whole only if it is encoded.
    await settled(saveLocation({ ...park, tag: 'A/B?', placeId: 'mock_place_koramangala' }));
    expect(shown()).toEqual(['A/B?', 'Home', 'Morning run', 'Work']);
    await settled(deleteLocation('A/B?'));
    expect(atBackend()).toEqual(['Home', 'Morning run', 'Work']);
  });

  it('shows a change also when the list does not load after it', async () => {
    // With the list failing to load, the new state can only come from the change itself.
    backend.answer('GET /savedLocation/list', noNetwork);
    await settled(updateLocation('Morning run', park));
    expect(shown()).toEqual(['Home', 'Park', 'Work']);
  });

  it('shows what was changed on another device as soon as the app comes to the front', async () => {
    renderHookInApp(useFreshSavedLocations);
    await pass(1000);
    // The list is changed at the backend directly, so the app can learn of it only by fetching
    // again.
    savedPlaces.update({ list: [park] });
    act(() => void dispatch(sessionActions.setAppState('background')));
    await pass(20_000);
    act(() => void dispatch(sessionActions.setAppState('active')));
    await pass(1000);
    expect(shown()).toEqual(['Park']);
  });

  it('takes a place as saved or deleted whose answer got lost', async () => {
    // The backend carries this call out but the app hears nothing back, and the change still has
    // to count as done.
    callFaults.failNext('POST /savedLocation', 'answerLost');
    expect(await failureOf(saveLocation(park))).toBeUndefined();
    expect(shown()).toEqual(['Home', 'Morning run', 'Park', 'Work']);
    callFaults.failNext('DELETE /savedLocation/:tag', 'answerLost');
    expect(await failureOf(deleteLocation('Park'))).toBeUndefined();
    expect(shown()).toEqual(['Home', 'Morning run', 'Work']);
    // Here the call does not reach the backend, so the same deletion is reported as failed.
    callFaults.failNext('DELETE /savedLocation/:tag', 'noNetwork');
    expect(await failureOf(deleteLocation('Home'))).toBe('Failed to delete location');
  });

  it('writes the name by which another client calls a place into no address', async () => {
    const gym = { title: 'Gym', lat: 1, lng: 2, addressComponents: {} };
    await settled(saveFavourite(gym, { tag: 'Favourite', locationName: 'Club' }, 'gym_1'));
    // The title "Gym" must not end up as the building, although the place has no address
    // components.
    expect(backend.bodies('POST /savedLocation')).toEqual([expect.not.objectContaining({ building: 'Gym' })]);
  });

  it('keeps a place that is moved while the app is closed', async () => {
    backend.hold('POST /savedLocation');
    // The promise is not awaited, since it cannot settle while the call is held. The catch keeps a
    // later rejection from going unhandled.
    updateLocation('Morning run', { ...park, tag: 'Morning run' }).catch(() => undefined);
    await pass(2000);
    // Moving deletes the old place before it saves the new one, so at this moment the backend has
    // neither.
    expect(atBackend()).toEqual(['Home', 'Work']);
    // Only what the device has stored is there after a restart.
    backend.answer('POST /savedLocation');
    await settled(syncPendingRequests());
    expect(atBackend()).toEqual(['Home', 'Morning run', 'Work']);
  });

  // Each row holds the test's name, whether the rider tries again, and the tag expected at the
  // backend in the end.
  it.each([
    ['puts the old place back once there is a connection', false, 'Morning run'],
    ['does not put it back after the rider has tried again', true, 'Park'],
  ])('%s', async (_, triesAgain, tag) => {
    backend.answer('POST /savedLocation', noNetwork);
    expect(await failureOf(updateLocation('Morning run', park))).toBe('Failed to update location');
    // The deletion went through and the saving did not, so the backend lacks Morning run while the
    // rider still sees it.
    expect([atBackend(), shown()]).toEqual([
      ['Home', 'Work'],
      ['Home', 'Morning run', 'Work'],
    ]);

    backend.answer('POST /savedLocation');
    // A second try that succeeds has to cancel the pending return of the old place; otherwise the
    // sync below would bring Morning run back beside Park.
    if (triesAgain) await settled(updateLocation('Morning run', park));
    await settled(syncPendingRequests());
    expect(atBackend()).toEqual(['Home', tag, 'Work']);
  });
});
