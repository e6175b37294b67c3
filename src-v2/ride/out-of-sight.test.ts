/*
 * Counts the requests that a ride sends in half a minute, first as usual, then under an SOS, then
 * with the app put away as well. The three states build on one another within one test, so their
 * order matters.
 */
import { act } from '@testing-library/react-native/pure';
import { activateSos } from '@/safety/sos/countdown';
import { backend } from '@/testing/backend';
import { putAway } from '@/testing/fake-app-state';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';

jest.setTimeout(120_000);

async function callsOfHalfAMinute() {
  // Five seconds pass before the count is cleared, so requests sent right at a change of state
  // stay out of it.
  await pass(5000);
  backend.forgetSent();
  await pass(30_000);
  return {
    driver: backend.calls('POST /ride/:id/driver/location').length,
    status: backend.calls('GET /rideBooking/v2/:id').length,
    rider: backend.calls('POST /sos/:id/tracking').length,
  };
}

test('under an SOS a ride is asked for its status only, and behind another app hardly for that; the rider’s position goes on', async () => {
  fakeLocationService();
  await startStory('riding');
  await renderApp();
  expect(await rider.sees('number-plate', 5000)).toBe(true);
  expect((await callsOfHalfAMinute()).driver).toBeGreaterThan(10);

  act(() => activateSos('button', { isRideEnded: false, passenger: 'rider' }));
  await pass(5000);
  const underSos = await callsOfHalfAMinute();
  expect(underSos.driver).toBe(0);
  // More than ten calls in thirty seconds means one in under three seconds on average.
  expect(underSos.status).toBeGreaterThan(10);

  act(putAway);
  const putAside = await callsOfHalfAMinute();
  expect([putAside.driver, putAside.status]).toEqual([0, 1]);
  expect(putAside.rider).toBeGreaterThan(0);
});
