/*
 * Plays one journey through the whole app, from the transit home through the search and the
 * pickup's pin to the list of legs, against a test backend. It shows that the point chosen on the
 * map is what the journey search is asked for.
 */
import { act } from '@testing-library/react-native/pure';
import { navigate } from '@/app/routes/navigate';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { setCurrentRegion } from '@/maps/map-slice';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';

test('a rider whose position nobody knows sets on the map where their journey begins', async () => {
  await startStory('transit');
  await renderApp();
  await pass(3000);
  // Position, place and searched source are all emptied before the search opens, so no origin is
  // left to fall back on.
  act(() => {
    dispatch(sessionActions.setCurrentLocationCoords({}));
    dispatch(sessionActions.setCurrentLocation(null));
    dispatch(sessionActions.setSearchedSource(null));
    navigate('universalSearchScreen');
  });
  await rider.type('plan_ride_destination', 'whitefield');
  await rider.press(/^Whitefield Metro Station/);
  expect(await rider.sees('confirm-pickup', 3000)).toBe(true);
  const payload = { region: { latitude: 12.9754, longitude: 77.6066 }, isGesture: true };
  // The id has to equal the mapId that ConfirmPickupScreen gives its map.
  act(() => void dispatch(setCurrentRegion({ id: 'ConfirmPickupMap', payload })));
  expect(await rider.sees(/^10th Cross Road$/, 3000)).toBe(true);
  expect(await rider.sees(/note for your driver/)).toBe(false);
  await rider.press('confirm-pickup');
  expect(await rider.sees('journey-legs', 10_000)).toBe(true);
  // An array here must match in length too, so exactly one search went out, with the region's
  // centre as origin.
  expect(backend.bodies('POST /multimodalSearch')).toMatchObject([
    { contents: { origin: { gps: { lat: 12.9754, lon: 77.6066 } } } },
  ]);
});
