import { act } from '@testing-library/react-native';
import { wait } from '@/app/async/wait';
import { forgetNotifications, getNotificationsSince } from '@/app/push/push-intake';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { sendPush } from '@/devtools/mock-backend/pushes/send-push';
import { friend } from '@/devtools/mock-backend/safety/mock-friend';
import { shakePhone } from '@/devtools/mock-backend/safety/mock-phone';
import type { PushData } from '@/platform/push/push-facility';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { phonePushes } from '@/testing/fake-notifications';
import { startStory } from '@/testing/fresh-app';
import { renderApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { SafetyListener } from '../SafetyListener';
import { learnFollowers } from './learn-followers';
import { SharedRides } from './sharers/SharedRides';

const openHome = () =>
  renderInApp(
    <>
      <SafetyListener />
      <SharedRides />
    </>,
  );

/** What the phone knew of the friend before it closed the app. */
const shares = {
  'in a ride': () => friend.sharesRide(),
  'on foot': () => friend.sharesLocation(),
};

beforeEach(async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  fakeLocationService();
  await startStory('safety');
});

describe.each(Object.entries(shares))('a friend %s raises an SOS while the app is closed', (_, share) => {
  beforeEach(async () => {
    share();
    const { unmount } = openHome();
    await pass(2000);
    expect(await rider.sees(/^Nila Menon has shared/)).toBe(true);
    unmount();
  });

  test.each([
    ['a line that carries nothing', noNetwork, 60_000],
    ['a backend in trouble', () => refusal(503), 15 * 60_000],
  ])('home says so as soon as %s is over, without any message', async (_line, answer, ms) => {
    friend.raisesSos();
    forgetNotifications();
    backend.answer('*', answer);
    openHome();
    await pass(ms);
    backend.answer('*');
    expect(await rider.sees(/^Nila Menon needs help$/, 10_000)).toBe(true);
  });

  test('home believes its message at once, until the backend says otherwise', async () => {
    backend.answer('*', noNetwork);
    friend.raisesSos();
    openHome();
    expect(await rider.sees(/^Nila Menon needs help$/, 1000)).toBe(true);
    await pass(60_000);
    expect(await rider.sees(/^Nila Menon needs help$/)).toBe(true);
    friend.isSafe();
    forgetNotifications();
    backend.answer('*');
    await pass(20_000);
    expect(await rider.sees(/needs help/)).toBe(false);
  });
});

test.each(Object.entries(shares))(
  'who is known to be safe %s isn’t in need again when the app starts without a line',
  async (_, share) => {
    share();
    friend.raisesSos();
    const { unmount } = openHome();
    expect(await rider.sees(/^Nila Menon needs help$/, 5000)).toBe(true);
    friend.isSafe();
    await pass(5000);
    expect(await rider.sees(/needs help/)).toBe(false);
    unmount();
    backend.answer('*', noNetwork);
    openHome();
    await pass(5000);
    expect(await rider.sees(/needs help/)).toBe(false);
  },
);

test('a friend whose shared location ends still needs help in their ride', async () => {
  friend.sharesLocation();
  friend.sharesRide();
  friend.raisesSos();
  openHome();
  expect(await rider.sees(/^Nila Menon needs help$/, 5000)).toBe(true);
  await pass(5000);
  backend.answer('*', noNetwork);
  const entity = { sosId: 'mock-sos-001', notificationKey: 'LIVE_TRACKING_STOPPED' };
  await act(async () =>
    sendPush({ type: 'SOS_RESOLVED', title: 'Nila', entity, entityIds: 'mock-contact-001' }),
  );
  await pass(5000);
  expect(await rider.sees(/^Nila Menon needs help$/)).toBe(true);
});

test('an SOS of a friend who had shared nothing shows before their name is known', async () => {
  backend.answer('*', noNetwork);
  friend.raisesSos();
  openHome();
  expect(await rider.sees(/^A friend needs help$/, 1000)).toBe(true);
  backend.answer('*');
  expect(await rider.sees(/^Nila Menon needs help$/, 10_000)).toBe(true);
});

test('a ride that is heard of only after its SOS is never called an ordinary one', async () => {
  friend.sharesRide();
  friend.raisesSos();
  backend.answer('POST /rideBooking/:id', noNetwork);
  openHome();
  await pass(2000);
  expect(await rider.sees(/needs help/)).toBe(true);
});

test('nobody is asked again once all is answered, or while the app is put away', async () => {
  friend.sharesRide();
  openHome();
  await pass(2000);
  backend.forgetSent();
  await pass(60_000);
  expect(backend.calls('GET /follow/ride')).toEqual([]);

  backend.answer('*', noNetwork);
  void learnFollowers();
  await pass(60_000);
  expect(backend.calls('GET /follow/ride').length).toBeGreaterThan(3);
  act(() => void dispatch(sessionActions.setAppState('background')));
  await pass(20_000);
  backend.forgetSent();
  await pass(60_000);
  expect(backend.calls('GET /follow/ride')).toEqual([]);
});

test.each(Object.entries(shares))(
  'whoever follows a friend %s from their call for help can call the police, though the line carries nothing',
  async (_, share) => {
    share();
    await renderApp();
    await pass(3000);
    backend.hold('*');
    friend.raisesSos();
    await pass(1000);
    await act(async () => store.getState().session.toastProps.buttons?.[0]?.onPress?.());
    expect(await rider.sees('banner_FollowRideSosOn', 5000)).toBe(true);
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(true);
    await pass(30_000);
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(true);

    backend.answer('*');
    friend.isSafe();
    await pass(45_000);
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(false);
    expect(await rider.sees('follow-ride')).toBe(true);
  },
);

test.each(Object.entries(shares))(
  'whoever opens the app by the call for help of a friend %s, which the phone has shown by itself, can call the police without a line',
  async (_, share) => {
    phonePushes.reset();
    share();
    const { unmount } = await renderApp();
    await pass(3000);
    unmount();
    friend.raisesSos();
    phonePushes.launchingTap = getNotificationsSince(1000).at(-1)?.payload;
    forgetNotifications();
    backend.answer('*', noNetwork);
    await renderApp();
    expect(await rider.sees('SafetyToolsCallPolice', 5000)).toBe(true);

    backend.answer('*');
    await pass(10_000);
    expect(await rider.sees('banner_FollowRideSosOn')).toBe(true);
    friend.arrives();
    await pass(10_000);
    expect(await rider.sees('banner_FollowRideSosOn')).toBe(false);
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(false);
  },
);

describe.each(Object.entries(shares))(
  'a friend %s needed help and was safe; without a line the rider taps a call for help',
  (_, share) => {
    const lastMessage = () => getNotificationsSince(1000).at(-1)?.payload;
    let earlier: PushData;
    beforeEach(async () => {
      phonePushes.reset();
      share();
      const { unmount } = await renderApp();
      await pass(3000);
      friend.raisesSos();
      earlier = { ...lastMessage(), received_at: String(Date.now()) };
      await pass(60_000);
      friend.isSafe();
      await pass(5000);
      unmount();
    });
    const openByTap = async (message: PushData) => {
      phonePushes.launchingTap = message;
      forgetNotifications();
      backend.answer('*', noNetwork);
      await renderApp();
      expect(await rider.sees('follow-ride', 10_000)).toBe(true);
    };

    test.each([
      ['the phone doesn’t know when it came', {}],
      ['it came since', { received_at: '4102444800000' }],
    ])('they need help again where %s', async (_, time) => {
      friend.raisesSos();
      await openByTap({ ...lastMessage(), ...time });
      expect(await rider.sees('banner_FollowRideSosOn')).toBe(true);
      expect(await rider.sees('SafetyToolsCallPolice')).toBe(true);
    });

    test('they are still safe where it was left from before', async () => {
      await openByTap(earlier);
      expect(await rider.sees('SafetyToolsCallPolice')).toBe(false);
    });
  },
);

describe('the call for help of a friend, of whose ride the phone hasn’t heard, opens the app without a line', () => {
  const SAID = /^They need help. Call them or the police$/;
  beforeEach(async () => {
    phonePushes.reset();
    const { unmount } = await renderApp();
    await pass(3000);
    unmount();
    friend.sharesRide();
    friend.raisesSos();
    phonePushes.launchingTap = getNotificationsSince(1000).at(-1)?.payload;
    forgetNotifications();
  });

  test.each([
    ['at once', noNetwork],
    ['after half a minute', () => wait(30_000).then(noNetwork)],
  ])(
    'where calls fail %s, home says so from the start, and the ride opens once it is loaded',
    async (_, answer) => {
      backend.answer('*', answer);
      await renderApp();
      expect(await rider.sees(SAID, 1000)).toBe(true);
      await pass(60_000);
      expect([await rider.sees(SAID), await rider.sees('follow-ride')]).toEqual([true, false]);
      backend.answer('*');
      expect(await rider.sees('SafetyToolsCallPolice', 40_000)).toBe(true);
      expect(await rider.sees(/^Following Nila Menon$/)).toBe(true);
    },
  );

  test('“Try again” says that there is no connection, and leads to the ride as soon as there is one', async () => {
    backend.answer('*', noNetwork);
    await renderApp();
    await rider.press('home_ride_in_need_retry');
    await pass(5000);
    expect(toasts()).toContain('UnableToConnectCheckInternetTryAgain');
    expect(await rider.sees(SAID)).toBe(true);
    backend.answer('*');
    await rider.press('home_ride_in_need_retry');
    expect(await rider.sees('SafetyToolsCallPolice', 2000)).toBe(true);
  });

  test.each([
    ['has raised an SOS of their own', async () => shakePhone(), 'safety_cancel_sos'],
    ['looks for a cab', () => rider.press('saved-place-Work'), 'confirm-pickup'],
  ])('whoever %s meanwhile isn’t led away from that', async (_, turnAway, sign) => {
    backend.answer('*', noNetwork);
    await renderApp();
    await pass(8000);
    expect(await rider.sees(SAID)).toBe(true);
    backend.answer('*');
    const asked = backend.hold('GET /follow/ride');
    await eventually(() => expect(asked.length).toBeGreaterThan(1), 20_000);
    void turnAway();
    expect(await rider.sees(sign, 5000)).toBe(true);
    const ride = { personId: 'mock-contact-001', bookingId: 'mock-friend-booking', name: 'Nila Menon' };
    for (const one of asked) one.answer([ride]);
    await pass(2000);
    expect([await rider.sees(sign), await rider.sees('follow-ride')]).toEqual([true, false]);
  });

  test('who is safe by then isn’t said to need help once the backend tells', async () => {
    backend.answer('*', noNetwork);
    await renderApp();
    await pass(5000);
    friend.arrives();
    forgetNotifications();
    backend.answer('*');
    await pass(20_000);
    expect(await rider.sees(/need help|needs help/)).toBe(false);
  });
});
