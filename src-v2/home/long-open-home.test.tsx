/*
 * Checks that a home screen left open keeps up with what changes around it: newly stored trips and
 * the hours of an advertisement. Both tests start the `home` story and then move time on, without
 * mounting the screen or hook again.
 */
import { cleanupAsync } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { storeUsualTrips } from '@/devtools/mock-backend/transit/usual-trips';
import { START, startStory } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { HomeScreenUI } from './multimodal/HomeScreenUI';
import { useHomeAdvertisement } from './offers/use-home-advertisement';

// Unmounting comes first, so that resetting the shared config doesn't reach a screen that is still
// mounted.
afterEach(async () => {
  await cleanupAsync();
  setRemoteValue('app_system_config', '');
});

const HOUR_MS = 60 * 60_000;
const inHours = (hours: number) => new Date(START.getTime() + hours * HOUR_MS).toISOString();

test('a ticket that is bought while home is open is among the recent journeys', async () => {
  await startStory('home');
  dispatch(sessionActions.setAppName('pallenRombu'));
  renderInApp(<HomeScreenUI onAction={jest.fn()} />);
  await pass(5000);
  // The absence is checked first, which proves that the later appearance comes from the stored
  // trips.
  expect(await rider.sees('recent-journeys')).toBe(false);
  await settled(storeUsualTrips());
  expect(await rider.sees('recent-journeys', 1000)).toBe(true);
});

test('an advertisement comes and goes with its hours', async () => {
  await startStory('home');
  const showHomeAdvertisement = {
    enabled: true,
    title: 'Happy hour',
    activeWindows: [{ start: inHours(1), end: inHours(2) }],
  };
  const uiConfig = { homePromoCardPriority: [], showHomeAdvertisement };
  setRemoteValue('app_system_config', JSON.stringify({ default: { default: { uiConfig } } }));
  const { result } = renderHookInApp(useHomeAdvertisement);
  const titles = [];
  // Reads the title in the middle of each hour, at 0.5, 1.5 and 2.5, well clear of the edges. Only
  // 1.5 lies in the window from 1 to 2.
  for (let hour = 0; hour < 3; hour++) {
    await pass(HOUR_MS / 2);
    titles.push(result.current.advertisement?.title);
    await pass(HOUR_MS / 2);
  }
  expect(titles).toEqual([undefined, 'Happy hour', undefined]);
});
