/*
 * Plays a ride through the rendered app and checks that silently replacing a driver who has
 * arrived puts the ride back to one with a driver on the way, both in the words on screen and in
 * the store's waiting rides.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { store } from '@/app/store/store';
import { selectWaitingRides } from '@/booking/rides';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';

afterEach(cleanupAsync);

test('when a driver who has arrived is replaced in silence, the ride has a driver on the way, on every screen', async () => {
  await startStory('driver-arrived');
  await renderApp();
  expect(await rider.sees(/^Your driver has arrived$/, 20_000)).toBe(true);
  expect(selectWaitingRides(store.getState())).toHaveLength(1);
  // This comes before the replacement, so the checks below see the time in between.
  await rider.turn('setNobodyAnswers', true);
  await rider.turn('replaceDriver', true);
  expect(await rider.sees(/^Your driver is on the way$/, 20_000)).toBe(true);
  expect(selectWaitingRides(store.getState())).toEqual([]);
  // The made-up driver doesn't stand where the real one waited.
  expect(await rider.sees(/^[2-9]\d\d m$/, 20_000)).toBe(true);
});
