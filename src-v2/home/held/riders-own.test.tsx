import { cleanupAsync } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import type { AppName } from '@/app/session/app-names';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { givePass } from '@/devtools/mock-backend/passes/passes-mock';
import { riderId, startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { HomeSections } from '../drusk/HomeSections';
import { AccessRestricted } from '../gate/AccessRestricted';
import { DruskLiveTrackingHost } from '../live-journey/DruskLiveTrackingHost';
import { HomeScreenUI } from '../multimodal/HomeScreenUI';

afterEach(cleanupAsync);

const sosOf = (personName: string) => ({
  sosId: 'sos',
  personId: riderId(),
  sharerPersonId: 'friend',
  personName,
  phoneNumber: '',
  lastUpdatedAt: undefined,
});
const SOS = 'home_shared_location_book_now';

test.each<[string, AppName, string[], ReactElement]>([
  [
    'the notice that nobody rides here',
    'velkaRombu',
    [SOS, 'held-pass'],
    <AccessRestricted key="restricted" restrictionType="LOCATION_UNSERVICEABLE" />,
  ],
  [
    'the home for all ways of travelling',
    'pallenRombu',
    [SOS, 'held-pass'],
    <HomeScreenUI key="all" onAction={jest.fn()} />,
  ],
  ['the transit home, whose tabs lead to passes', 'ulvo', [SOS], <HomeSections key="transit" isRestricted />],
])('a friend’s SOS and the rider’s pass are found on %s', async (_, appName, wanted, home) => {
  await startStory('home');
  dispatch(sessionActions.setAppName(appName));
  dispatch(sessionActions.setOperatingCity('hubli'));
  givePass('GOLD', -9);
  dispatch(sessionActions.addSosFollower(sosOf('Meera')));
  renderInApp(home);
  for (const sign of wanted) expect([sign, await rider.sees(sign, 10_000)]).toEqual([sign, true]);
});

test('a ride doesn’t hide the way to the journey under way', async () => {
  await startStory('riding');
  dispatch(sessionActions.setAppName('ulvo'));
  dispatch(sessionActions.setLiveJourneyId('journey'));
  renderInApp(<DruskLiveTrackingHost />);
  expect(await rider.sees('drusk_live_tracking_card')).toBe(true);
});
