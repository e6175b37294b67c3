/*
 * Renders whole homes, with their lazy parts, to check that what a rider must be able to find is
 * there on each of them. The first test puts a pass on the backend and an SOS into the store, then
 * looks for their signs. The second checks when the card of a live journey is shown.
 */
import { cleanupAsync } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import type { AppName } from '@/app/session/app-names';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { givePass } from '@/devtools/mock-backend/passes/passes-mock';
import { learnRides } from '@/ride/lifecycle/news/learn-rides';
import { riderId, startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { settled } from '@/testing/time';
import { HomeSections } from '../drusk/HomeSections';
import { AccessRestricted } from '../gate/AccessRestricted';
import { DruskLiveTrackingHost } from '../live-journey/DruskLiveTrackingHost';
import { HomeScreenUI } from '../multimodal/HomeScreenUI';

afterEach(cleanupAsync);

/**
 * An SOS shared by somebody else with the signed-in rider. It needs a started story, since riderId
 * is read when this is called.
 */
const sosOf = (personName: string) => ({
  sosId: 'sos',
  personId: riderId(),
  sharerPersonId: 'friend',
  personName,
  phoneNumber: '',
  lastUpdatedAt: undefined,
});
const SOS = 'home_shared_location_book_now';

// The third column lists the signs to look for. The transit home leaves out held-pass, because
// HeldTickets drops the pass where a tab leads to it.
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
  // A followed SOS is enough for RidersOwn to show the activity slot, even without a booking.
  dispatch(sessionActions.addSosFollower(sosOf('Meera')));
  renderInApp(home);
  for (const sign of wanted) expect([sign, await rider.sees(sign, 10_000)]).toEqual([sign, true]);
});

test.each([
  ['home', true],
  ['riding', false],
])(
  'the journey under way has its card on home, unless a ride has its pill there: %s',
  async (story, isShown) => {
    await startStory(story);
    // The rides are learnt before the host renders, so that the riding story's ride can take the
    // card's place.
    await settled(learnRides());
    dispatch(sessionActions.setAppName('ulvo'));
    dispatch(sessionActions.setLiveJourneyId('journey'));
    renderInApp(<DruskLiveTrackingHost />);
    expect(await rider.sees('drusk_live_tracking_card')).toBe(isShown);
  },
);
