/*
 * Drives the whole rendered app as a rider would, with scheduled rides switched off in the remote
 * config, and checks both the screen and the bodies sent to `POST /rideSearch`. Together the two
 * tests hold that a trip out of town keeps its pickup time and that this time doesn't leak into a
 * later ride within the city.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually } from '@/testing/time';

jest.setTimeout(120_000);

const scheduling = (isOn: boolean) =>
  JSON.stringify({ default: { default: { uiConfig: { enableScheduledRides: isOn } } } });

// The config is set before rendering, so the first render already has scheduling off. Waiting for
// the origin check keeps a test from pressing anything before that request is out.
beforeEach(async () => {
  await startStory('home');
  setRemoteValue('app_system_config', scheduling(false));
  await renderApp();
  await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
});
// The `pure` entry point registers no cleanup of its own. Unmounting comes first, so no mounted
// screen sees the config change.
afterEach(async () => {
  await cleanupAsync();
  setRemoteValue('app_system_config', '');
});

// Collecting the remaining bodies in `others` and expecting [] proves that exactly one search was
// sent.
test('a trip to another city is one, and is booked for the chosen time, where plain rides are only for now', async () => {
  await rider.press('home_where_are_you_going');
  expect(await rider.sees('schedule-pill')).toBe(false);
  await rider.type('stop-input-0', 'Mysore Pal');
  await rider.press(/^Mysore Palace$/);
  expect(await rider.sees(/^About .* one way$/, 10_000)).toBe(true);
  await rider.press('intercity-pickup-time');
  await rider.press('search_intercity_date_picker_done');
  await rider.press('intercity-view-fares');
  expect(await rider.sees(/^Slide to book Mini$/, 10_000)).toBe(true);
  await rider.slide('slide-to-confirm');
  expect(await rider.sees(/^Pickup on /, 10_000)).toBe(true);
  const [{ fareProductType, contents }, ...others] = backend.bodies('POST /rideSearch');
  expect([fareProductType, !!contents.startTime, others]).toEqual(['INTER_CITY', true, []]);
});

// The out of town trip comes first to leave a chosen time behind; `at(-1)` then reads the newest
// search, not that trip's.
test('a ride within the city that was a trip out of town before starts now, and says so', async () => {
  await rider.press('home_where_are_you_going');
  await rider.type('stop-input-0', 'Mysore Pal');
  await rider.press(/^Mysore Palace$/);
  await rider.press('intercity-pickup-time');
  await rider.press('search_intercity_date_picker_done');
  await rider.press('intercity-view-fares');
  expect(await rider.sees(/^Pickup \d/, 10_000)).toBe(true);
  await rider.press('stage-back');
  await rider.type('stop-input-0', 'Cubbon');
  await rider.press(/^Cubbon Park$/);
  await rider.press('confirm-pickup');
  expect(await rider.sees(/^Slide to book/, 10_000)).toBe(true);
  expect(backend.bodies('POST /rideSearch').at(-1)?.contents.startTime).toBeUndefined();
  expect(await rider.sees(/^Pickup \d/)).toBe(false);
});
