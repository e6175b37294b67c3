/*
 * Starts an SOS by shake in the resting app and looks for the countdown right after a synchronous
 * act, so a countdown that first had to load would fail.
 */
import { act, screen } from '@testing-library/react-native';
import { activateSos } from '@/safety/sos/countdown';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { pass } from '@/testing/time';

test('an SOS shows its countdown in the same moment, also the first one after a start', async () => {
  await startStory('home');
  await renderApp();
  await pass(5000);
  act(() => activateSos('shake', { isRideEnded: false, passenger: 'rider' }));
  expect(screen.queryByTestId('sos-countdown')).toBeTruthy();
});
