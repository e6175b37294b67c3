/*
 * Plays rides in the whole rendered app against the mock backend and checks that news of a ride
 * doesn't take away the screen the rider is looking at. A story sets the start, `turn` and
 * `drivers` change what the backend reports, and toasts and the current route show what reached
 * the rider. The order matters: the app must show the story before the rider moves away, and the
 * rider must be away before the driver acts.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import type { ScreenTarget } from '@/app/routes/screen-params';
import { friend } from '@/devtools/mock-backend/safety/mock-friend';
import { activateSos } from '@/safety/sos/countdown';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';

// The `pure` entry registers no cleanup of its own, so without this an app would stay mounted into
// the next test.
afterEach(cleanupAsync);

const front = () => navigationRef.getCurrentRoute()?.name;

const safety: ScreenTarget = ['safetyTab_homeScreen'];
const tickets: ScreenTarget = ['ticketsTab_homeScreen'];
const friendsSos: ScreenTarget = ['followRide', { mode: 'sosTracking', sosId: 'mock-sos-001' }];
const support: ScreenTarget = ['reportIssueChatScreen', { rideId: 'mock-ride', sosClicked: true }];

const inCab = 'riding';
const onTheWay = 'driver-on-the-way';
const asked = 'looking-for-driver';

/**
 * The keys double as words of the test titles, so a row's second entry both names the event and
 * picks the action.
 */
const drivers = {
  'ends the ride': () => rider.turn('setPhase', 'RIDE_COMPLETED'),
  cancels: () => rider.turn('setPhase', 'DRIVER_CANCELLED'),
  'gives the ride back': () => act(async () => turn('replaceDriver')),
  async 'is found'() {
    turn('setNobodyAnswers', false);
    await rider.turn('advanceClock', 10_000);
  },
};

/**
 * What the driver does, what the rider looks at meanwhile, what tells of it
 * there, and what home leads to then.
 */
test.each([
  [inCab, 'ends the ride', safety, 'RideIsOverAtFare', 'reviewAndFeedback'],
  [inCab, 'ends the ride', friendsSos, 'RideIsOverAtFare', 'reviewAndFeedback'],
  [inCab, 'ends the ride', tickets, 'RideIsOverAtFare', 'reviewAndFeedback'],
  [inCab, 'ends the ride', support, 'RideIsOverAtFare', 'reviewAndFeedback'],
  [onTheWay, 'cancels', safety, 'YourDriverCancelled', 'homeTab_homeScreen'],
  [onTheWay, 'cancels', tickets, 'YourDriverCancelled', 'homeTab_homeScreen'],
  [
    onTheWay,
    'gives the ride back',
    safety,
    'YourdriverhascancelledPleasewaitwhilewerellocateanotherdriverforyou',
    'homeTab_homeScreen',
  ],
  [
    onTheWay,
    'gives the ride back',
    friendsSos,
    'YourdriverhascancelledPleasewaitwhilewerellocateanotherdriverforyou',
    'homeTab_homeScreen',
  ],
  [asked, 'is found', friendsSos, 'YourDriverIsOnTheWay', 'liveTab_homeScreen'],
  [asked, 'is found', tickets, 'YourDriverIsOnTheWay', 'liveTab_homeScreen'],
] as const)('%s: the driver %s, and %j stays in front', async (story, news, screen, told, next) => {
  await startStory(story);
  turn('setDriving', false);
  // `is found` switches this off again. In the other rows it stays on, so no next driver turns up
  // for a ride that is given back.
  turn('setNobodyAnswers', true);
  await renderApp();
  expect(await rider.sees(story === asked ? 'looking-for-rides' : 'ride_confirmed_safety', 20_000)).toBe(
    true,
  );
  friend.raisesSos();
  await act(async () => navigate(...(screen as ScreenTarget)));
  await pass(2000);

  await drivers[news]();
  // Long enough for a late change of screen to show, since the check is that none comes.
  await pass(20_000);
  expect(front()).toBe(screen[0]);
  expect(toasts()).toContain(told);
  await act(async () => navigate('homeTab_homeScreen'));
  await eventually(() => expect(front()).toBe(next));
});

test('while their SOS counts down, the rider reads no fare over the button that cancels it, and rates afterwards', async () => {
  await startStory(inCab);
  turn('setDriving', false);
  await renderApp();
  expect(await rider.sees('ride_confirmed_safety', 20_000)).toBe(true);
  await act(async () => activateSos('test', { isRideEnded: false, passenger: 'rider' }));
  await drivers['ends the ride']();
  // Text that is absent at once proves little, so the news gets time to arrive first.
  await pass(4000);
  expect(await rider.sees(/^Your ride is over/)).toBe(false);
  await rider.press('safety_cancel_sos');
  await rider.press('safety_back');
  await eventually(() => expect(front()).toBe('reviewAndFeedback'));
});

test('a driver who was found and has cancelled, both while the rider follows a friend’s SOS, isn’t shown as coming', async () => {
  await startStory('looking-for-driver');
  turn('setNobodyAnswers', true);
  await renderApp();
  expect(await rider.sees('looking-for-rides', 20_000)).toBe(true);
  friend.raisesSos();
  await act(async () => navigate(...friendsSos));
  await pass(2000);
  await drivers['is found']();
  // Waits until this news is told, so that the cancellation comes as a second one and not in its
  // place.
  await eventually(() => expect(toasts()).toContain('YourDriverIsOnTheWay'));
  turn('setDriving', false);
  await drivers.cancels();
  await eventually(() => expect(toasts()).toContain('YourDriverCancelled'));
  expect(front()).toBe('followRide');
  await act(async () => navigate('homeTab_homeScreen'));
  // In the table a found driver makes home lead to `liveTab_homeScreen`. Here the later
  // cancellation must win.
  expect(await rider.sees('search-again', 20_000)).toBe(true);
});
