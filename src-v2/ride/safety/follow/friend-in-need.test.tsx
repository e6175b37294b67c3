/*
 * Plays a friend's calls for help against a mock backend and reads what the rider sees. Three
 * sources can tell of an SOS: a push message, the backend, and what the store kept from before.
 * Each story cuts some of them off to prove the rest: `forgetNotifications` drops the messages,
 * `backend.answer('*', noNetwork)` ends the line and `backend.answer('*')` brings it back.
 * Unmounting and rendering again stands for closing and opening the app, while the store lives on.
 * `pass` moves the time, so the order of calls around it is part of each story.
 */
import { act } from '@testing-library/react-native';
import { wait } from '@/app/async/wait';
import { forgetNotifications, getNotificationsSince } from '@/app/push/push-intake';
import { changeRider } from '@/app/rider/change-rider';
import { selectFollowers } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { mockDocuments } from '@/devtools/mock-backend/chat/mock-documents';
import { sendPush } from '@/devtools/mock-backend/pushes/send-push';
import type { MockBooking } from '@/devtools/mock-backend/ride/mock-trip';
import { pastRides } from '@/devtools/mock-backend/ride/past-rides';
import { friend } from '@/devtools/mock-backend/safety/mock-friend';
import type { PushData } from '@/platform/push/push-facility';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { phonePushes } from '@/testing/fake-notifications';
import { startStory } from '@/testing/fresh-app';
import { renderApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { rideWay } from '@/testing/ways/ride-way';
import { SafetyListener } from '../SafetyListener';
import { followRideApi } from './follow-ride-api';
import { learnFollowers } from './learn-followers';
import { SharedRides } from './sharers/SharedRides';

/**
 * Renders the listener and the shared rides without the rest of the app. The result carries
 * `unmount`, with which a story closes the app.
 */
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

/** Presses "Follow" on the message. */
const follow = () => act(async () => store.getState().session.toastProps.buttons?.[0]?.onPress?.());

/** Opens the app, where she calls for help in a ride that she has just shared, and follows her. */
async function openAndFollow() {
  // The app has three seconds to settle before she shares, so both the ride and the SOS reach it
  // while it runs.
  await renderApp();
  await pass(3000);
  friend.sharesRide();
  friend.raisesSos();
  await pass(500);
  // `follow` presses the first button of the message in the store. Where no message is up it does
  // nothing, and the story fails only at a later expectation.
  await follow();
}

beforeEach(async () => {
  // The stories make calls fail on purpose, and the warnings about that would drown the test
  // output.
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  fakeLocationService();
  await startStory('safety');
});

// Runs the whole block twice, once with a shared ride and once with a shared location, since the
// two are told by different backend calls.
describe.each(Object.entries(shares))('a friend %s raises an SOS while the app is closed', (_, share) => {
  beforeEach(async () => {
    share();
    const { unmount } = openHome();
    await pass(2000);
    // Proves that the phone had heard of her before it closed. Without this, the stories below
    // could start from a phone that knows nothing and still seem to pass or fail for their own
    // reasons.
    expect(await rider.sees(/^Nila Menon has shared/)).toBe(true);
    unmount();
  });

  // The third column is how long the trouble lasts. Afterwards home has 10 seconds, so the pause
  // between attempts must not have grown beyond that, even after 15 minutes of 503.
  test.each([
    ['a line that carries nothing', noNetwork, 60_000],
    ['a backend in trouble', () => refusal(503), 15 * 60_000],
  ])('home says so as soon as %s is over, without any message', async (_line, answer, ms) => {
    friend.raisesSos();
    // Drops the message of the SOS before home opens, which leaves the backend as the one source
    // that can tell of it.
    forgetNotifications();
    backend.answer('*', answer);
    openHome();
    await pass(ms);
    backend.answer('*');
    expect(await rider.sees(/^Nila Menon needs help$/, 10_000)).toBe(true);
  });

  // The reverse of the story above: here the message is kept and the line is dead. A minute of
  // failing calls must not wear the SOS away, since a failure is no word that she is safe.
  test('home believes its message at once, until the backend says otherwise', async () => {
    backend.answer('*', noNetwork);
    friend.raisesSos();
    openHome();
    expect(await rider.sees(/^Nila Menon needs help$/, 1000)).toBe(true);
    await pass(60_000);
    expect(await rider.sees(/^Nila Menon needs help$/)).toBe(true);
    friend.isSafe();
    // The message that she is safe is dropped as well, so the change within 20 seconds has to come
    // from the backend.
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
    // The first opening lets the phone learn both that she needed help and that she is safe. The
    // second one has no line and must rely on what was kept.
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

// Both rows send `SOS_RESOLVED` for the SOS on foot and differ in the `notificationKey`. Neither
// message names a booking, so neither may end the need in the ride.
test.each([
  ['whose shared location ends', 'LIVE_TRACKING_STOPPED'],
  ['who is safe on foot', undefined],
])('a friend %s still needs help in their ride', async (_, notificationKey) => {
  friend.sharesLocation();
  friend.sharesRide();
  friend.raisesSos();
  openHome();
  expect(await rider.sees(/^Nila Menon needs help$/, 5000)).toBe(true);
  await pass(5000);
  // Cut off before the message goes out. With a line, the backend could put a wrongly cleared SOS
  // right again and hide the mistake.
  backend.answer('*', noNetwork);
  const entity = { sosId: 'mock-sos-001', notificationKey };
  await act(async () =>
    sendPush({ type: 'SOS_RESOLVED', title: 'Nila', entity, entityIds: 'mock-contact-001' }),
  );
  // Gives the message time to be handled. Looking at once could find the old state still standing.
  await pass(5000);
  expect(await rider.sees(/^Nila Menon needs help$/)).toBe(true);
});

test('an SOS on foot of which only her page tells shows there within half a minute, and on home until she is safe', async () => {
  const TRACKING = 'GET /sos/:sosId/tracking';
  // `status` is "Pending" both before and during the SOS, so the change from "LiveTracking" to
  // "SosActive" is what has to be noticed.
  const still = { currentLocation: { lat: 12.97, lon: 77.6 }, status: 'Pending' };
  await startStory('home');
  await renderApp();
  await pass(3000);
  backend.answer(TRACKING, { ...still, sosState: 'LiveTracking' });
  friend.sharesLocation();
  await pass(15_000);
  await rider.press('home_shared_location_book_now');
  // Fifteen minutes is past the 10 minutes of `CALM_AFTER_MS`. From there `pauseAfter` gives 30
  // seconds for a watched page, where an unwatched one would get 60.
  await pass(15 * 60_000);
  backend.forgetSent();
  // Waits until a question has just gone out and only then changes the answer. The SOS therefore
  // meets the longest wait, a whole pause of 30 seconds, and the 31 seconds below allow one more
  // for showing it.
  await eventually(() => expect(backend.calls(TRACKING)).toHaveLength(1));
  backend.answer(TRACKING, { ...still, sosState: 'SosActive' });
  expect(await rider.sees('banner_FollowRideSosOn', 31_000)).toBe(true);
  await rider.press('follow-ride-back');
  // One second is too short to count on another round of questions: what her page learnt has to be
  // there for home, too.
  expect(await rider.sees(/^Nila Menon needs help$/, 1000)).toBe(true);
  backend.answer(TRACKING, { ...still, sosState: 'SosActive', status: 'Resolved' });
  await pass(31_000);
  expect(await rider.sees(/needs help$/)).toBe(false);
});

test('a booking that always fails is asked for ever more rarely, but goes on being asked for', async () => {
  friend.sharesRide();
  backend.answer('POST /rideBooking/:id', refusal(500));
  openHome();
  // Long enough for the pauses to have grown to their full length before the counting starts.
  await pass(15 * 60_000);
  backend.forgetSent();
  await pass(3 * 60_000);
  const asked = backend.calls().filter(call => call.startsWith('POST /rideBooking'));
  // One question a minute makes three in three minutes. One more or less depends on where in a
  // pause the window begins.
  expect([2, 3, 4]).toContain(asked.length);
  backend.answer('POST /rideBooking/:id');
  friend.raisesSos();
  // With the message gone, the SOS can be found only by one of the rare questions, which is why a
  // whole minute is allowed.
  forgetNotifications();
  expect(await rider.sees(/^Nila Menon needs help$/, 60_000)).toBe(true);
});

// The phone has no name for her and no line to ask for it. The call for help must not wait for the
// name: it shows as "A friend" first and is renamed once the backend answers.
test('an SOS of a friend who had shared nothing shows before their name is known', async () => {
  backend.answer('*', noNetwork);
  friend.raisesSos();
  openHome();
  expect(await rider.sees(/^A friend needs help$/, 1000)).toBe(true);
  backend.answer('*');
  expect(await rider.sees(/^Nila Menon needs help$/, 10_000)).toBe(true);
});

test('an SOS on foot of a friend who has shared a ride has their name at once; that they are safe counts an hour later, too', async () => {
  friend.sharesRide();
  const { unmount } = openHome();
  await pass(5000);
  // Her ride ends before the SOS, which makes it one on foot. The name then has to come from the
  // ride that the phone had heard of earlier.
  friend.isLetOut();
  backend.answer('*', noNetwork);
  friend.raisesSos();
  expect(await rider.sees(/^Nila Menon needs help$/, 1000)).toBe(true);
  unmount();
  friend.isSafe();
  // Her word that she is safe came while nothing was mounted and is not forgotten here. It must
  // still be read after an hour, with no line to confirm it.
  await pass(3_600_000);
  openHome();
  await pass(1000);
  expect(await rider.sees(/needs help/)).toBe(false);
});

test.each([
  ['who was safe, and has called again since', 'their own'],
  ['whose SOS on foot is over', 'on foot'],
])('a friend in need %s, all while the app was closed for long, still is without a line', async (_, sos) => {
  friend.sharesRide();
  friend.raisesSos();
  const { unmount } = openHome();
  await pass(20_000);
  unmount();
  // This SOS has an id of its own. Its start and end form a closed pair that says nothing about
  // the one in her ride, though the person is the same.
  const entity = { personId: 'mock-contact-001', sosId: 'on-foot' };
  if (sos === 'on foot')
    for (const type of ['SOS_TRIGGERED', 'SOS_RESOLVED']) sendPush({ type, title: 'Nila', entity });
  else {
    // The order matters: safe first, then a new call. Read the other way round, the same two
    // messages would end with her being safe.
    friend.isSafe();
    friend.raisesSos();
  }
  await pass(35 * 60_000);
  // Cut only now, after 35 minutes closed, so the opening has the stored messages and the store to
  // go by.
  backend.answer('*', noNetwork);
  openHome();
  expect(await rider.sees(/^Nila Menon needs help$/, 2000)).toBe(true);
});

test('a ride that is heard of only after its SOS is never called an ordinary one', async () => {
  friend.sharesRide();
  friend.raisesSos();
  // Only the booking fails, the list still answers. The ride thus becomes known without its
  // details, the moment in which it could be taken for an ordinary one.
  backend.answer('POST /rideBooking/:id', noNetwork);
  openHome();
  await pass(2000);
  expect(await rider.sees(/needs help/)).toBe(true);
});

// Two halves: with all answered, a minute passes without a question; with no line, the questions
// go on until the app is put in the background.
test('nobody is asked again once all is answered, or while the app is put away', async () => {
  friend.sharesRide();
  openHome();
  await pass(2000);
  backend.forgetSent();
  await pass(60_000);
  expect(backend.calls('GET /follow/ride')).toEqual([]);

  backend.answer('*', noNetwork);
  // Not awaited, because without a line it goes on asking, as the count below shows.
  void learnFollowers();
  await pass(60_000);
  expect(backend.calls('GET /follow/ride').length).toBeGreaterThan(3);
  act(() => void dispatch(sessionActions.setAppState('background')));
  // Lets what was already under way run out before the record is cleared, so that the minute after
  // it counts new questions alone.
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
    // Held calls neither answer nor fail, so nothing that waits for a failure gets going. Her page
    // has to do with what the message and the store tell.
    backend.hold('*');
    friend.raisesSos();
    await pass(1000);
    await follow();
    expect(await rider.sees('banner_FollowRideSosOn', 5000)).toBe(true);
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(true);
    await pass(30_000);
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(true);

    backend.answer('*');
    friend.isSafe();
    await pass(45_000);
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(false);
    // That she is safe takes away the police button but not the page: the rider goes on following
    // her.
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
    // Picks the newest message as the tap that opens the app. It has to be read before the next
    // line forgets the messages.
    phonePushes.launchingTap = getNotificationsSince(1000).at(-1)?.payload;
    forgetNotifications();
    backend.answer('*', noNetwork);
    await renderApp();
    expect(await rider.sees('SafetyToolsCallPolice', 5000)).toBe(true);

    backend.answer('*');
    await pass(10_000);
    expect(await rider.sees('banner_FollowRideSosOn')).toBe(true);
    // Arriving ends the need as well, without a separate word that she is safe.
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
      // A copy of the first call for help, stamped with the time it came. She is safe a minute
      // later, so by its time this message is the older news.
      earlier = { ...lastMessage(), received_at: String(Date.now()) };
      await pass(60_000);
      friend.isSafe();
      await pass(5000);
      unmount();
    });
    const openByTap = async (message: PushData) => {
      phonePushes.launchingTap = message;
      // The tapped message is the one trace left: the others are forgotten and the backend can't
      // be asked.
      forgetNotifications();
      backend.answer('*', noNetwork);
      await renderApp();
      expect(await rider.sees('follow-ride', 10_000)).toBe(true);
    };

    // Without `received_at` nobody can tell whether the call is older than her being safe, and the
    // doubt counts as need. With a later time it plainly is a new call.
    test.each([
      ['the phone doesn’t know when it came', {}],
      ['it came since', { received_at: '4102444800000' }],
    ])('they need help again where %s', async (_, time) => {
      friend.raisesSos();
      await openByTap({ ...lastMessage(), ...time });
      expect(await rider.sees('banner_FollowRideSosOn')).toBe(true);
      expect(await rider.sees('SafetyToolsCallPolice')).toBe(true);
    });

    // The tap opens her page here as well, but the time of the message lies before her word that
    // she is safe, so it doesn't bring the need back.
    test('they are still safe where it was left from before', async () => {
      await openByTap(earlier);
      expect(await rider.sees('SafetyToolsCallPolice')).toBe(false);
    });
  },
);

/**
 * Names nobody, so it can show while her name and her ride are still unknown.
 */
const SAID = /^They need help. Call them or the police$/;
const front = () => navigationRef.getCurrentRoute()?.name;

describe('the call for help of a friend, of whose ride the phone hasn’t heard, opens the app without a line', () => {
  // The app is opened and closed before she shares. The order makes the tapped message the first
  // that the phone hears of the ride.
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

  // The second row lets each call hang for 30 seconds before it fails. The check after one second
  // then falls into the hanging, so her page can't be waiting for a failure.
  test.each([
    ['at once', noNetwork],
    ['after half a minute', () => wait(30_000).then(noNetwork)],
  ])(
    'where calls fail %s, her page says so from the start, and shows her ride once it is loaded',
    async (_, answer) => {
      backend.answer('*', answer);
      await renderApp();
      expect(await rider.sees(SAID, 1000)).toBe(true);
      await pass(60_000);
      expect([await rider.sees(SAID), await rider.sees('SafetyToolsCallPolice')]).toEqual([true, true]);
      backend.answer('*');
      // A call that began just before the line came back may still hang for its 30 seconds.
      // Another 10 remain for asking again and showing the ride.
      expect(await rider.sees(/^Following Nila Menon$/, 40_000)).toBe(true);
      expect([await rider.sees(SAID), await rider.sees('SafetyToolsCallPolice')]).toEqual([true, true]);
    },
  );

  // An empty list is a real answer, unlike a failure: it means that her ride can't be shown. The
  // rider is then told to call her, and the police button stays.
  test('where the list answers before her page is there, and doesn’t name her ride, the rider reads to call her', async () => {
    backend.answer('GET /follow/ride', []);
    await renderApp();
    expect(await rider.sees(/^We can’t see their ride. Please call them/, 12_000)).toBe(true);
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(true);
  });

  test('whoever has left her page stays where they are once her ride is loaded; home says so, too, and leads back', async () => {
    backend.answer('*', noNetwork);
    await renderApp();
    await act(async () => navigate('homeTab_homeScreen'));
    expect(await rider.sees(SAID, 1000)).toBe(true);
    await rider.press('home_ride_in_need');
    expect(await rider.sees('SafetyToolsCallPolice', 1000)).toBe(true);
    await act(async () => navigate('homeTab_homeScreen'));
    backend.answer('*');
    expect(await rider.sees(/^Nila Menon needs help$/, 20_000)).toBe(true);
    // Loading the ride finishes something that began on her page. It may change what home says,
    // but must not take the rider back there.
    expect(front()).toBe('homeTab_homeScreen');
  });

  test('who is safe by then isn’t said to need help once the backend tells', async () => {
    backend.answer('*', noNetwork);
    await renderApp();
    await pass(5000);
    friend.arrives();
    forgetNotifications();
    backend.answer('*');
    await pass(20_000);
    // Two things are kept apart here: nobody claims any longer that she needs help, yet the rider
    // still reads to call her, as her ride can't be seen.
    expect(await rider.sees(/need help|needs help/)).toBe(false);
    expect(await rider.sees(/^We can’t see their ride. Please call them/)).toBe(true);
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(true);
  });

  test('who is safe before her ride is loaded is said to be', async () => {
    backend.answer('*', noNetwork);
    await renderApp();
    expect(await rider.sees(SAID, 1000)).toBe(true);
    // Both messages come while there is no line and are not forgotten, so her page can learn
    // within two seconds that she is safe.
    friend.isSafe();
    friend.isLetOut();
    await pass(2000);
    expect([await rider.sees('banner_FollowRideSosSafe'), await rider.sees(SAID)]).toEqual([true, false]);
    backend.answer('*');
    await pass(20_000);
    // The ride is over and can no longer be loaded. That must not replace the good news with the
    // request to call her.
    expect([await rider.sees('banner_FollowRideSosSafe'), await rider.sees(/Please call them/)]).toEqual([
      true,
      false,
    ]);
    await act(async () => navigate('homeTab_homeScreen'));
    await pass(1000);
    expect(await rider.sees('home-activity')).toBe(false);
  });
});

// The number says how many steps of booking a ride are taken first, and the sign is what the rider
// must find again on coming back. With 2, the first two steps are walked and the slider to book
// has to be there.
test.each([
  ['types a place', 0, 'stop-input-0'],
  ['confirms the pickup', 1, 'confirm-pickup'],
  ['chooses a ride', 2, /^Slide to book \w/],
  ['looks for a driver', 3, 'looking-for-rides'],
] as const)(
  'whoever %s and presses “Follow” sees her page at once on a line that carries nothing, and goes on afterwards',
  async (_, steps, sign) => {
    await startStory('home');
    await renderApp();
    await rider.press('home_where_are_you_going');
    for (const { before, go, seen } of rideWay.steps.slice(0, steps)) {
      await before?.(rider);
      await go?.(rider);
      expect(await rider.sees(seen, 20_000)).toBe(true);
    }
    // Held after the steps, since those need answers. From here the line carries nothing.
    backend.hold('*');
    friend.sharesRide();
    friend.raisesSos();
    await pass(1000);
    expect(await rider.sees('at-hand-friend-in-need')).toBe(true);
    await follow();
    expect([await rider.sees(SAID, 500), await rider.sees('SafetyToolsCallPolice')]).toEqual([true, true]);
    await rider.press('follow-ride-back');
    expect(await rider.sees(sign, 1000)).toBe(true);
    // Going back doesn't lose her: the button lies over the booking and leads to her page again.
    await rider.press('at-hand-friend-in-need');
    expect(front()).toBe('followRide');
  },
);

describe('the phone still knows an older ride of a friend who calls for help', () => {
  // Words about a ride that has ended or can't be found. In these stories they could come only
  // from mixing up the older ride with the one she is in.
  const OVER = /has completed|was cancelled|not found/;
  beforeEach(async () => {
    await renderApp();
    await pass(3000);
    const [{ state }] = pastRides() as [MockBooking];
    const older = { personId: 'mock-contact-001', name: 'Nila Menon', bookingId: state.bookingId };
    // Written straight into the store, as if an earlier list had named this ride. No answer of the
    // backend is involved.
    changeRider.setFollowers([older]);
  });

  test.each([
    ['on a good line', 0],
    ['where answers take six seconds', 6000],
  ])('%s her page goes on to the new one', async (_, ms) => {
    backend.delay('*', ms);
    friend.sharesRide();
    friend.raisesSos();
    await pass(500);
    await follow();
    // Looks once a second for 40 seconds instead of once at the end, so that wrong words that show
    // only for a moment between two answers fail the story, too. With 6 seconds an answer, several
    // of them in a row fit in.
    for (let second = 0; second < 40; second++) {
      await pass(1000);
      expect([await rider.sees(SAID), await rider.sees(OVER)]).toEqual([true, false]);
    }
    expect(await rider.sees(/driven by/)).toBe(true);
  });

  test('her page shows the ride in which she needs help, also where the list still names the older one first', async () => {
    const older = selectFollowers(store.getState());
    friend.sharesRide();
    // The older ride comes first and belongs to the same person. Taking the first entry with her
    // `personId` would open the wrong one.
    backend.answer('GET /follow/ride', [
      ...older,
      { personId: 'mock-contact-001', bookingId: 'mock-friend-booking' },
    ]);
    await pass(1000);
    friend.raisesSos();
    await pass(5000);
    await follow();
    await pass(20_000);
    expect([await rider.sees(SAID), await rider.sees(OVER)]).toEqual([true, false]);
    expect(await rider.sees(/driven by/)).toBe(true);
  });

  test('while the list names only the older one, or none, she goes on needing help', async () => {
    const older = selectFollowers(store.getState());
    friend.sharesRide();
    friend.raisesSos();
    backend.answer('GET /follow/ride', older);
    await follow();
    // Three answers of 15 seconds each, 45 looks in all. `undefined` stands for the mock backend's
    // own answer, which at last names the new ride.
    for (const answer of [older, [], undefined]) {
      if (answer) backend.answer('GET /follow/ride', answer);
      else backend.answer('GET /follow/ride');
      for (let second = 0; second < 15; second++) {
        await pass(1000);
        expect([await rider.sees('SafetyToolsCallPolice'), await rider.sees(OVER)]).toEqual([true, false]);
      }
    }
    expect(await rider.sees(/driven by/)).toBe(true);
  });

  test('where the backend refuses her booking, her page stays, and doesn’t ask without end', async () => {
    // A refusal with an error code is the backend's own word, which `isGone` tells apart from a
    // server in trouble.
    backend.answer('POST /rideBooking/:id', refusal(403, 'ACCESS_DENIED'));
    friend.sharesRide();
    friend.raisesSos();
    await follow();
    await pass(2000);
    backend.forgetSent();
    await pass(20_000);
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(true);
    // A refused booking that set off the list, which set off the booking again, would go round far
    // more often than this in 20 seconds.
    expect(backend.sent('GET /follow/ride').length).toBeLessThan(15);
  });

  // The list is empty because the ride isn't shared, not because it is over. Reading one as the
  // other would tell the rider that she has arrived while she needs help.
  test('where the new one isn’t shared with the rider, nobody reads that she has arrived', async () => {
    friend.sharesRide();
    friend.raisesSos();
    backend.answer('GET /follow/ride', []);
    await follow();
    await pass(20_000);
    expect([await rider.sees(/^We can’t see their ride. Please call them/), await rider.sees(OVER)]).toEqual([
      true,
      false,
    ]);
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(true);
  });
});

test('who calls for help as her ride ends goes on needing it, though an answer from just before comes late', async () => {
  const BOOKING = 'POST /rideBooking/:id';
  const defaultFollower = { personId: 'mock-contact-001', bookingId: 'mock-friend-booking', name: 'Nila' };
  await renderApp();
  friend.sharesRide();
  await pass(2000);
  const { getFollowedBooking } = followRideApi.endpoints;
  // Fetched beforehand so that the late answer below has the full shape of a booking and differs
  // just in its `status`.
  const { data } = await settled(dispatch(getFollowedBooking.initiate(defaultFollower.bookingId)));
  // Set before her page opens, so the page's own question is caught. Lifting it later lets new
  // questions through, while those in `asked` stay open until they are answered by hand.
  const asked = backend.hold(BOOKING);
  await act(async () => navigate('followRide', { mode: 'RIDE', defaultFollower }));
  await pass(1000);
  backend.answer(BOOKING);
  friend.raisesSos();
  friend.isLetOut();
  await pass(1000);
  // This answer was asked for before the SOS but arrives after it. Being the last to come must not
  // make it count as the newest news.
  for (const one of asked) one.answer({ ...data, status: 'COMPLETED' });
  await pass(2000);
  expect([await rider.sees(SAID), await rider.sees(/has completed/)]).toEqual([true, false]);
  await act(async () => navigate('homeTab_homeScreen'));
  expect(await rider.sees(/needs help$/, 10_000)).toBe(true);
});

test('who is safe in a ride that the list doesn’t name is said to be', async () => {
  backend.answer('GET /follow/ride', []);
  await openAndFollow();
  await pass(12_000);
  expect(await rider.sees(/^We can’t see their ride. Please call them/)).toBe(true);
  // The list forgets her as soon as it is heard.
  backend.delay('GET /follow/ride', 300);
  friend.isSafe();
  await pass(7000);
  expect([await rider.sees('banner_FollowRideSosSafe'), await rider.sees(/Please call them/)]).toEqual([
    true,
    false,
  ]);
  // Her page doesn't show an SOS on foot.
  friend.isLetOut();
  // She was let out first, so this SOS is not in the ride that the page shows. The message has to
  // appear though her page is in front.
  friend.raisesSos();
  await pass(1000);
  expect(await rider.sees(/^Nila needs help$/)).toBe(true);
});

test('who was in need in an older ride, and whose word that she is safe got lost, doesn’t need help in the next one', async () => {
  const [{ state }] = pastRides() as [MockBooking];
  const bookingId = state.bookingId ?? '';
  const { data } = await settled(dispatch(followRideApi.endpoints.getFollowedBooking.initiate(bookingId)));
  // The older booking says that its SOS is over, while the store below still has `needsHelp` set.
  // This is the state that a lost message leaves behind.
  backend.answer(`POST /rideBooking/${bookingId}`, { ...data, sosStatus: 'Resolved' });
  changeRider.setFollowers([
    { personId: 'mock-contact-001', name: 'Nila Menon', bookingId, needsHelp: true },
  ]);
  friend.sharesRide();
  openHome();
  await pass(5000);
  // Both are needed: the new ride is announced, and the old need is not carried over to it by way
  // of the person.
  expect([await rider.sees(/^Nila Menon has shared/), await rider.sees(/needs help/)]).toEqual([true, false]);
});

test('who arrives straight out of an SOS is said to have', async () => {
  await openAndFollow();
  await pass(6000);
  // No `isSafe` comes before this, so her page goes straight from the open SOS to the completed
  // ride.
  friend.arrives();
  expect(await rider.sees(/has completed their ride/, 20_000)).toBe(true);
});

test('her page shows that her driver waits and what she writes, and has her number where nobody tells her name', async () => {
  const { personId, mobileNumber } = { personId: 'mock-contact-001', mobileNumber: '+919999922222' };
  const bookingId = 'mock-friend-booking';
  await renderApp();
  friend.sharesRide();
  await pass(2000);
  const { getFollowedBooking } = followRideApi.endpoints;
  const { data } = await settled(dispatch(getFollowedBooking.initiate(bookingId)));
  const driverArrivalTime = new Date().toISOString();
  // A ride that hasn't started and whose driver has an arrival time: together they make the driver
  // wait for her.
  const rideList = data?.rideList.map(ride => ({ ...ride, status: 'NEW', driverArrivalTime }));
  backend.answer('POST /rideBooking/:id', { ...data, rideList });
  // The answer leaves out the name, as does the follower passed to the page, so her number is all
  // that is left to call her by.
  backend.answer('GET /followRide/:rideId/customerDetails', { bookingId, personId });
  const said = jest.spyOn(screenReader, 'announce');
  await act(async () =>
    navigate('followRide', { mode: 'RIDE', defaultFollower: { personId, bookingId, mobileNumber } }),
  );
  await pass(3000);
  // Compares the whole list of calls, so an arrival that is announced twice fails as well. The
  // second check makes sure that the follower doesn't get the timer for the waiting.
  expect(said.mock.calls).toEqual([[`${rideList?.[0]?.driverName} has arrived`]]);
  expect([await rider.sees(`contact-${mobileNumber}`), await rider.sees('wait-timer-badge')]).toEqual([
    true,
    false,
  ]);

  // Takes the path that was listened to last for her chat, so this has to come after her page has
  // opened.
  const channel = mockDocuments.listenedPaths().at(-1) ?? '';
  const message = { message: 'I am at the back gate', sentBy: personId, timestamp: Date.now() };
  await act(async () => mockDocuments.write(channel, { message }));
  await pass(1000);
  await rider.press('floating-chat-bar-arrow-button');
  expect(await rider.sees('chat-input', 1000)).toBe(true);
  // With no name known, what is read out about her message has to carry the number.
  expect(said).toHaveBeenCalledWith(expect.stringContaining(mobileNumber));
});
