/*
 * Runs the whole app on a mock ride and checks when the call to support is offered: out of town,
 * after signing in there, and with a number that the operator has blanked.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { freshApp, startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';

// Three minutes for each test, well above the 20 seconds that a single look may wait.
jest.setTimeout(180_000);
afterEach(async () => {
  // The `pure` import doesn't clean up by itself, so the rendered app has to be taken down here.
  await cleanupAsync();
  setRemoteValue('app_system_config', '');
});
const SUPPORT = 'ride_confirmed_call_support';

test('the support line of trips out of town stays with the rider out of town', async () => {
  await startStory('driver-on-the-way');
  startMockRide('DRIVER_ASSIGNED', { kind: 'INTER_CITY' });
  await renderApp();
  expect(await rider.sees(SUPPORT, 20_000)).toBe(true);
  // As on a highway, which belongs to no city.
  await act(async () => dispatch(sessionActions.setOperatingCity('default')));
  expect(await rider.sees(SUPPORT)).toBe(true);
});

test('who signs in out of town has the support line of the city where the trip began', async () => {
  await startStory('driver-on-the-way');
  startMockRide('DRIVER_ASSIGNED', { kind: 'INTER_CITY' });
  // Set before the first render, so the app starts out of town; in the test above the rider gets
  // there later.
  dispatch(sessionActions.setOperatingCity('default'));
  await renderApp();
  await act(async () => dispatch(sessionActions.setOperatingCity('default')));
  expect(await rider.sees(SUPPORT, 20_000)).toBe(true);
});

test('a ride goes on without a line whose number the operator has blanked', async () => {
  freshApp();
  await startStory('driver-on-the-way');
  setRemoteValue(
    'app_system_config',
    JSON.stringify({ velkaRombu: { bangalore: { uiConfig: { supportCallNumber: null } } } }),
  );
  await renderApp();
  expect(await rider.sees(/Your driver is/, 20_000)).toBe(true);
});
