/*
 * Plays two stories in the whole app to see when the rider is told how far they are from their
 * pickup. `moveNorth` writes a new position into the store, starting from the one that the store
 * holds, so the distances of several calls add up. The first test also follows the notice to the
 * screen where the pickup is edited.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { destinationPoint, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { rideWay } from '@/testing/ways/ride-way';
import { take } from '@/testing/ways/way';

jest.setTimeout(180_000);
// The `pure` entry of the testing library doesn't clean up by itself, so without this the app
// would stay mounted into the next test.
afterEach(cleanupAsync);

/** The phone finds out that the rider is so far north of where it had believed. */
async function moveNorth(metres: number, accuracy = 10) {
  const { latitude = 0, longitude = 0 } = store.getState().session.currentLocationCoords?.coords ?? {};
  const { lat, lon } = destinationPoint(fromLatLng({ latitude, longitude }), 0, metres);
  const coords = { latitude: lat, longitude: lon, accuracy };
  await act(async () => dispatch(sessionActions.setCurrentLocationCoords({ coords })));
  await pass(500);
}

test('whose position was wrong when they booked reads how far their pickup is, and can move it', async () => {
  await startStory(rideWay.story);
  await renderApp();
  const [pickup, fares, looking, onTheWay] = rideWay.steps;
  for (const step of [pickup, fares, looking]) if (step) await take(step, rider);
  await moveNorth(60);
  // 60 and 390 metres make 450, but this position is only accurate to 200 metres, and no notice
  // may come of it. The next call moves by 0: it sends the same place with an accuracy of 10, and
  // now the notice has to show, with 400 to 490 metres.
  await moveNorth(390, 200);
  expect(await rider.sees(/^Your pickup is/)).toBe(false);
  await moveNorth(0);
  expect(await rider.sees(/^Your pickup is 4\d0 m from you$/)).toBe(true);

  if (onTheWay) await take(onTheWay, rider);
  expect(await rider.sees(/^Your pickup is 4\d0 m from you$/, 5000)).toBe(true);
  await rider.press('far-pickup');
  await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('editPickup'));
});

test('so does the rider of a journey’s auto that was booked before the phone had found them', async () => {
  await startStory('live-auto');
  await renderApp();
  await rider.press('start-journey-button');
  expect(await rider.sees(/Your driver is/, 60_000)).toBe(true);
  expect(await rider.sees('far-pickup')).toBe(false);
  await moveNorth(700);
  expect(await rider.sees(/^Your pickup is \d+ m from you$/)).toBe(true);
});
