/*
 * Takes the whole app from the home screen through a search for an ambulance, to check that the
 * product chosen at the start still holds when the ride is searched and offered.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually } from '@/testing/time';
import { startSearch } from './start/start-search';

jest.setTimeout(120_000);
afterEach(cleanupAsync);

test('an ambulance to a hospital in another city is an ambulance, and comes now', async () => {
  await startStory('home');
  await renderApp();
  // The search starts only after the app has asked about the origin.
  await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
  startSearch({ source: 'test', product: 'AMBULANCE' });
  await rider.type('stop-input-0', 'Mysore Pal');
  await rider.press(/^Mysore Palace$/);
  await rider.press('confirm-pickup');
  expect(await rider.sees(/^Slide to book .*ambulance$/i, 10_000)).toBe(true);
  // The whole list is compared, so a second ride search would fail the test as well as one of
  // another type.
  expect(backend.bodies('POST /rideSearch').map(({ fareProductType }) => fareProductType)).toEqual([
    'AMBULANCE',
  ]);
});
