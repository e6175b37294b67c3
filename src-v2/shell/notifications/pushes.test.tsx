/*
 * Feeds push messages into the app through a fake phone and checks what the rider then sees, hears
 * or is led to. `phonePushes.receive` stands for a message that arrives and `phonePushes.tap` for
 * a notification that the rider presses; `PushHandler` has to be rendered for a test to see toasts
 * or routes come of them. The outcome is read back from the store, the toasts and the mocked route
 * functions. Handling goes on after the call returns, so a test lets time run with `pass` before
 * it checks. Each test starts with a signed-in rider and mocks without calls, while `push` is
 * started once for them all.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { AppState, DeviceEventEmitter } from 'react-native';
import { bookedTrip } from '@/api/samples/bookings';
import { appMonitor } from '@/app/log/app-monitor';
import { rideChatChannelId } from '@/app/push/chat-channels';
import { getNotificationsSince, onPush } from '@/app/push/push-intake';
import { defaultPayloadData } from '@/app/push/push-message';
import { setToken } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { selectCurrentFollower, selectReferralAmountToCollect } from '@/app/rider/user-selectors';
import { onClearFront } from '@/app/routes/hold-front';
import { navigate, popTo } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { openByName } from '@/app/routes/open-by-name';
import { RideChecksType } from '@/app/session/session-enums';
import { selectRideChecksType } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';
import { selectChatSessionWithId } from '@/chat/store/chat-slice';
import { mockRider } from '@/devtools/mock-backend/mock-rider';
import { pushDataOf } from '@/devtools/mock-backend/pushes/send-push';
import { closeOverlays, showOverlay } from '@/payments/sdk/PaymentOverlays';
import { documents } from '@/platform/documents/documents';
import { push } from '@/platform/push/push';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { backend, refusal } from '@/testing/backend';
import { phonePushes } from '@/testing/fake-notifications';
import { riderId, signedInRider, startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { journeyOpened } from '@/transit/live/followed-journey';
import { PushHandler } from '../navigation/PushHandler';

// The automock turns `navigate` and `popTo` into stubs that do nothing but record, so a test can
// compare the whole list of calls without a mounted navigator.
jest.mock('@/app/routes/navigate');
// It returns true, as if the screen had opened. `clearAllMocks` forgets calls but keeps this
// implementation, so the answer holds in every test.
jest.mock('@/app/routes/open-by-name', () => ({ openByName: jest.fn(() => true) }));
// No navigator gets ready here, so the action runs at once and the condition in the first argument
// is ignored. Without this, routes that wait for the navigator might not be taken at all.
jest.mock('@/app/routes/run-when-navigation-ready', () => ({
  runWhenNavigationReady: (_: unknown, action: () => void) => action(),
}));

push.start();

/**
 * Builds data without a title or body, which is enough for taps. Tests that need `entity_ids`
 * spread the result and set it on top.
 */
const message = (type: string, entity?: object) => pushDataOf({ type, entity });
/**
 * Picks the log entries about routing. Their payload tells which source reported a tap and what
 * was decided.
 */
const decisions = () => appMonitor.history().filter(({ text }) => text === 'routed');

// The `/pure` entry of the testing library doesn't clean up by itself. Without this hook a
// `PushHandler` from one test would stay mounted and answer the messages of the next.
afterEach(cleanupAsync);
// The mocks are cleared after signing in, so that calls made on the way there don't count.
// Clearing keeps what a spy returns, which is why tests that fake the route in front restore their
// spies themselves.
beforeEach(async () => {
  await signedInRider();
  jest.clearAllMocks();
});

describe('messages', () => {
  test('twenty in one tick reach each listener once and in order, even past a listener that fails', () => {
    const ids = Array.from({ length: 20 }, (_, index) => `m-${index}`);
    const heard: string[][] = [[], []];
    const stops = [
      onPush(({ ride }) => {
        if (ride === 'm-3') throw new Error('broken reader');
      }),
      ...heard.map(list => onPush(({ payload }) => list.push(payload.entity_ids))),
    ];
    // The phone reports each message twice: to the listener and to the background task.
    for (const id of ids.flatMap(id => [id, id]))
      phonePushes.receive({ notification_type: 'TRIP_UPDATED', entity_ids: id }, id);
    // These listeners belong to no component, so the cleanup after the test wouldn't remove them.
    for (const stop of stops) stop();

    expect(heard).toEqual([ids, ids]);
    // Only the newest ten messages are kept: of m-0 to m-19, that leaves m-10 to m-19.
    expect(getNotificationsSince(0).map(({ payload }) => payload.entity_ids)).toEqual(ids.slice(10));
  });

  test('those without a type are dropped; milestones are announced and stay recent for their time', async () => {
    renderInApp(<PushHandler />);
    // A minute goes by first, so that anything received earlier is older than the 30 seconds asked
    // for below.
    await pass(60_000);
    const announce = jest.spyOn(screenReader, 'announce');
    // An empty type and the text `{}` both count as no type. Neither may be announced or appear
    // among the recent messages.
    for (const notification_type of ['', '{}', 'TRIP_STARTED']) phonePushes.receive({ notification_type });

    expect(announce.mock.calls).toEqual([['Your trip started']]);
    // The limit is inclusive: after exactly 30 seconds the message is still recent, and one second
    // later it isn't. The fields that it didn't carry come back filled from `defaultPayloadData`.
    await pass(30_000);
    expect(getNotificationsSince(30_000).map(({ payload }) => payload)).toEqual([
      { ...defaultPayloadData, notification_type: 'TRIP_STARTED' },
    ]);
    await pass(1000);
    expect(getNotificationsSince(30_000)).toEqual([]);
  });

  test('a ride that a friend shares is told by name, once, to a rider who uses the app by ear', async () => {
    renderInApp(<PushHandler />);
    // `mockClear` drops whatever was announced during rendering, so the list below holds only what
    // the two messages cause.
    const announce = jest.spyOn(screenReader, 'announce').mockClear();
    // The same kind of message comes once in each state. The title carries the state, so the one
    // announcement shows which of the two was spoken.
    for (const state of ['background', 'active'] as const) {
      AppState.currentState = state;
      phonePushes.receive(pushDataOf({ type: 'SHARE_RIDE', title: `Nila shares a ride: ${state}` }));
      await pass(0);
    }
    expect(announce.mock.calls).toEqual([['Nila shares a ride: active']]);
  });

  test('only a rider who is elsewhere gets a notification, silent if they chose so', async () => {
    push.setPlaysSound(false);
    for (const state of ['active', 'background'] as const) {
      AppState.currentState = state;
      phonePushes.receive(pushDataOf({ type: 'TRIP_UPDATED', title: state }));
      await pass(0);
    }
    // For arrays `toMatchObject` also compares the length, so this proves that the message in the
    // active state showed no notification. The channel is the silent one because sound was turned
    // off above.
    expect(phonePushes.shown).toMatchObject([
      { content: { title: 'background' }, trigger: { channelId: 'silent-updates' } },
    ]);
  });

  test('a friend’s SOS and a doubtful ride are told also to a rider who uses the app, and lead there', async () => {
    renderInApp(<PushHandler />);
    // Reads the button from the store at the time of the press, so it works on whichever toast is
    // up by then. With no toast it does nothing, and the checks that follow it fail.
    const press = () => store.getState().session.toastProps.buttons?.[0]?.onPress();
    const closeSheet = jest.fn();
    // Stands for a sheet that is open in front. The toast alone has to leave it open; only
    // following the toast may close it, and only once.
    const stopListening = onClearFront(closeSheet);
    phonePushes.receive(
      pushDataOf({ type: 'SOS_TRIGGERED', title: 'Nila needs help', entity: { sosId: 's' } }),
    );
    await pass(500);
    expect(closeSheet).not.toHaveBeenCalled();
    press();
    await pass(500);
    expect(closeSheet).toHaveBeenCalledTimes(1);
    stopListening();
    // An SOS that carries a `sosId` opens in the mode `NONRIDE`. A shared ride opens in the mode
    // `RIDE` with a follower instead, as the tests of taps show.
    const params = { mode: 'NONRIDE', sosId: 's', shouldOpenChat: false };
    expect(openByName).toHaveBeenCalledWith({ screen: 'followRide', params });

    // The question about a doubtful ride needs a ride that is going on. The message has no title,
    // so the toast shows `IsYourRideSafe`.
    changeRider.addActiveBookingIds('b-1');
    phonePushes.receive(pushDataOf({ type: 'SAFETY_ALERT_DEVIATION' }));
    await pass(500);
    press();
    await pass(500);
    expect(navigate).toHaveBeenCalledWith('liveTab_homeScreen');
    expect(toasts()).toEqual(['Nila needs help', 'IsYourRideSafe']);
  });

  test('in the morning nobody reads that a friend needs help who is safe, nor is asked about a ride that is over', async () => {
    renderInApp(<PushHandler />);
    const isShown = () => store.getState().session.toastProps.visible;
    phonePushes.receive(
      pushDataOf({ type: 'SOS_TRIGGERED', title: 'Nila needs help', entity: { sosId: 's' } }),
    );
    expect(isShown()).toBe(true);
    // An update for the same `sosId` withdraws the toast. No time passes between the dispatch and
    // the check, so the toast must go by the change in the store and not by its own timeout.
    dispatch(sessionActions.setSosFollowerLastUpdatedAt({ sosId: 's', lastUpdatedAt: '2026-12-26' }));
    expect(isShown()).toBe(false);

    const ride = { ...bookedTrip, id: 'b-1', status: 'TRIP_ASSIGNED' } as never;
    dispatch(bookingActions.setBookingData({ id: 'b-1', payload: ride }));
    changeRider.addActiveBookingIds('b-1');
    phonePushes.receive(pushDataOf({ type: 'SAFETY_ALERT_DEVIATION' }));
    expect(isShown()).toBe(true);
    // The same booking id with a final status makes the question pointless. The booking stays in
    // the list of active ids, so it is the status that counts here.
    const payload = { ...(ride as object), status: 'COMPLETED' } as never;
    dispatch(bookingActions.setBookingData({ id: 'b-1', payload }));
    expect(isShown()).toBe(false);
  });

  test('a friend’s SOS that comes with other news is told again after them, until the rider follows it', async () => {
    renderInApp(<PushHandler />);
    const shown = () => store.getState().session.toastProps;
    phonePushes.receive(
      pushDataOf({ type: 'SOS_TRIGGERED', title: 'Nila needs help', entity: { sosId: 's' } }),
    );
    // The chat message takes the place of the SOS toast. It is still up after 5 seconds, and at 12
    // seconds the SOS is back.
    phonePushes.receive(pushDataOf({ type: 'CHAT_MESSAGE', title: 'Ravi', body: 'On my way' }));
    await pass(5000);
    expect(shown().message).toBe('Ravi: On my way');
    await pass(7000);
    expect(shown()).toMatchObject({ visible: true, message: 'Nila needs help' });
    // Following the SOS ends the repetition: 5 seconds later nothing is shown.
    shown().buttons?.[0]?.onPress();
    await pass(5000);
    expect(shown().visible).toBe(false);
  });

  test('of two friends’ SOS, the one that the rider has followed isn’t told again', async () => {
    renderInApp(<PushHandler />);
    const shown = () => store.getState().session.toastProps;
    // Omar's SOS arrives twice and last, so his toast is in front. Following it has to settle both
    // of his messages; if the second were kept as separate news, he and not Nila would be told
    // again.
    for (const [title, sosId] of [
      ['Nila needs help', 'nila'],
      ['Omar needs help', 'omar'],
      ['Omar needs help', 'omar'],
    ])
      phonePushes.receive(pushDataOf({ type: 'SOS_TRIGGERED', title, entity: { sosId } }));
    await pass(500);
    shown().buttons?.[0]?.onPress();
    await pass(5000);
    expect(shown()).toMatchObject({ visible: true, message: 'Nila needs help' });
    shown().buttons?.[0]?.onPress();
    await pass(5000);
    expect(shown().visible).toBe(false);
  });

  // The safe message names both the SOS and the person. In the first row the `sosId` matches; in
  // the second the SOS carried none, so only `nila` in `entityIds` links the two.
  test.each([
    ['outside a ride', { sosId: 's' }],
    ['in a ride, whose SOS named only them', {}],
  ])('a friend who is safe again %s is not told of any more', async (_, entity) => {
    renderInApp(<PushHandler />);
    const needsHelp = { type: 'SOS_TRIGGERED', title: 'Nila needs help', entity, entityIds: 'nila' };
    const isSafe = { type: 'SOS_RESOLVED', title: 'Nila is safe', entity: { sosId: 's' }, entityIds: 'nila' };
    phonePushes.receive(pushDataOf(needsHelp));
    phonePushes.receive(pushDataOf({ type: 'CHAT_MESSAGE', title: 'Ravi', body: 'On my way' }));
    phonePushes.receive(pushDataOf(isSafe));
    await pass(500);
    expect(toasts().at(-1)).toBe('Nila is safe');
    // Longer than the 12 seconds after which the earlier test sees an SOS return behind a chat
    // message, so a repetition that was still pending would show up here.
    await pass(15_000);
    expect([store.getState().session.toastProps.visible, toasts().at(-1)]).toEqual([false, 'Nila is safe']);
  });

  test('“your bus is near” reaches a rider who looks at something else, and leads to the bus', async () => {
    renderInApp(<PushHandler />);
    phonePushes.receive(pushDataOf({ type: 'BUS_APPROACHING_STOP', title: 'Your bus is near' }));
    await pass(500);
    expect(toasts()).toEqual(['Your bus is near']);
  });

  // The parameters of a follow screen that was opened for a person's ride, without a `sosId`.
  const followed = { defaultFollower: { personId: 'nila' } };
  // The last column is the number of toasts: 0 where the screen in front already shows the matter,
  // otherwise 1. Being on the right screen isn't enough, its parameters must fit too. Following
  // Nila's ride doesn't cover her SOS with the id `s`, but it does cover an SOS in a ride, which
  // has no id.
  test.each([
    ['a friend’s SOS', 'follows somebody else', 'followRide', { sosId: 'other' }, 1],
    ['a friend’s SOS', 'follows that friend', 'followRide', { sosId: 's' }, 0],
    ['a friend’s SOS', 'follows a ride of theirs', 'followRide', followed, 1],
    ['a friend’s SOS in a ride', 'follows that ride', 'followRide', followed, 0],
    ['a doubtful ride', 'looks at their journey', 'liveTab_homeScreen', { showsJourney: true }, 1],
    ['a doubtful ride', 'looks at the other ride', 'liveTab_homeScreen', { bookingId: 'b-1' }, 1],
    ['a doubtful ride', 'looks at that ride', 'liveTab_homeScreen', { bookingId: 'b-2' }, 0],
  ])('%s is told to a rider who %s', async (what, _, name, params, count) => {
    const running = { ...bookedTrip, status: 'TRIP_ASSIGNED' };
    // Both rides are running and the message names only `b-2`, so the parameter of the live screen
    // has to decide whether the rider is looking at the ride in question.
    for (const id of ['b-1', 'b-2']) {
      dispatch(bookingActions.setBookingData({ id, payload: { ...running, id } as never }));
      changeRider.addActiveBookingIds(id);
    }
    journeyOpened('j-1');
    renderInApp(<PushHandler />);
    // No navigator is mounted, so the ref is made to report itself ready and to name the screen
    // that counts as being in front.
    const isReady = jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
    const inFront = jest
      .spyOn(navigationRef, 'getCurrentRoute')
      .mockReturnValue({ key: name, name, params } as never);
    phonePushes.receive(
      what === 'a doubtful ride'
        ? pushDataOf({ type: 'SAFETY_ALERT_DEVIATION', entityIds: 'b-2' })
        : pushDataOf({
            type: 'SOS_TRIGGERED',
            entity: what === 'a friend’s SOS' ? { sosId: 's' } : {},
            entityIds: 'nila',
          }),
    );
    await pass(500);
    // Restored before the check, so that a failing expectation can't leave the faked route behind
    // for later tests.
    for (const spy of [isReady, inFront]) spy.mockRestore();
    expect(toasts()).toHaveLength(count);
  });

  test.each([
    ['a doubt about their ride', 'SAFETY_ALERT_DEVIATION'],
    ['their driver’s message', 'CHAT_MESSAGE'],
  ])('%s is told to a rider while a payment covers that ride', async (_, type) => {
    const ride = { ...bookedTrip, id: 'b-1', status: 'TRIP_ASSIGNED' } as never;
    dispatch(bookingActions.setBookingData({ id: 'b-1', payload: ride }));
    changeRider.addActiveBookingIds('b-1');
    renderInApp(<PushHandler />);
    const isReady = jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
    const name = 'liveTab_homeScreen';
    const inFront = jest
      .spyOn(navigationRef, 'getCurrentRoute')
      .mockReturnValue({ key: name, name } as never);
    // Returns the running total of toasts, not those of this message alone. The expected 0 and
    // then 1 therefore mean that only the second message was told.
    const receive = async () => {
      phonePushes.receive(pushDataOf({ type, title: 'Ravi', entityIds: 'b-1' }));
      await pass(500);
      return toasts().length;
    };
    const whileSeen = await receive();
    // The route stays the same while the overlay is up. The handler must take the overlay into
    // account, or it would think that the rider still sees the ride.
    act(() => void showOverlay(null));
    const whileCovered = await receive();
    // Closed before the check, for the same reason as the spies: an overlay left open would change
    // what later tests count as seen.
    act(closeOverlays);
    for (const spy of [isReady, inFront]) spy.mockRestore();
    expect([whileSeen, whileCovered]).toEqual([0, 1]);
  });

  test('a message reaches a rider who looks at something else, and leads to its chat', async () => {
    renderInApp(<PushHandler />);
    const wrote = { type: 'CHAT_MESSAGE', title: 'Ravi', body: 'I’m at the back gate', entityIds: 'b-1' };
    phonePushes.receive(pushDataOf(wrote));
    await pass(500);
    expect(toasts()).toEqual(['Ravi: I’m at the back gate']);
    store.getState().session.toastProps.buttons?.[0]?.onPress();
    await pass(500);
    expect(navigate).toHaveBeenCalledWith('liveTab_homeScreen');
    // The route only leads to the live screen. The wish to open the chat there travels separately,
    // as a flag in the session.
    expect(store.getState().session.shouldOpenDriverChatFromNotification).toBe(true);
  });

  // Both messages carry a title and a body, so the empty list in the second row comes from the
  // type and not from missing text.
  test.each([
    ['a refund', 'REFUND_PAID', ['Your refund: ₹70 is on its way']],
    ['the ride, which its screen shows', 'TRIP_STARTED', []],
  ])('news of %s reaches a rider who uses the app once', async (_, type, told) => {
    renderInApp(<PushHandler />);
    phonePushes.receive(pushDataOf({ type, title: 'Your refund', body: '₹70 is on its way' }));
    await pass(500);
    expect(toasts()).toEqual(told);
  });

  // As above, 0 means that the chat in front is the one written in. The last row has no
  // `issueReportId`, since a chat about a new report may not have one yet; it counts as the right
  // chat, so nothing is told.
  test.each([
    ['a friend', 'somebody else', 'followRide', { defaultFollower: { personId: 'mina' } }, 1],
    ['a friend', 'that friend', 'followRide', { defaultFollower: { personId: 'nila' } }, 0],
    ['support', 'another issue', 'reportIssueChatScreen', { issueReportId: 'other' }, 1],
    ['support', 'that issue', 'reportIssueChatScreen', { issueReportId: 'i' }, 0],
    ['support', 'an issue just reported', 'reportIssueChatScreen', {}, 0],
  ])('a message from %s reaches a rider in the chat about %s', async (who, _, name, params, count) => {
    renderInApp(<PushHandler />);
    const isReady = jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
    const inFront = jest
      .spyOn(navigationRef, 'getCurrentRoute')
      .mockReturnValue({ key: name, name, params } as never);
    // The friend's message is recognised by its `source` and person, the one from support by its
    // `issueReportId`.
    const entity = who === 'support' ? { issueReportId: 'i' } : { source: 'USER', personId: 'nila' };
    phonePushes.receive(pushDataOf({ type: 'CHAT_MESSAGE', title: 'Nila', entity }));
    await pass(500);
    for (const spy of [isReady, inFront]) spy.mockRestore();
    expect(toasts()).toHaveLength(count);
  });

  test('a reward updates what is to collect, and a new token reaches a profile that has none', async () => {
    renderInApp(<PushHandler />);
    // The sum to collect is 100 + 50 - 30 = 120. The message carries no amounts, so the app has to
    // read the rider again to arrive at it.
    mockRider.update({ referralEarnings: 100, referredByEarnings: 50, referralAmountPaid: 30 });
    phonePushes.receive(message('PAYOUT_REWARD'));
    await eventually(() => expect(selectReferralAmountToCollect(store.getState())).toBe(120));

    phonePushes.renewToken('abc-new-xyz');
    // `toEqual` on the whole list also checks that the profile is posted just once.
    await eventually(() =>
      expect(backend.bodies('POST /profile')).toEqual([
        { androidId: 'android-id', deviceToken: 'abc-new-xyz' },
      ]),
    );
  });
});

describe('taps', () => {
  const ravi = { personId: 'ravi', bookingId: 'b-1' };
  const mina = { personId: 'mina' };
  // The columns are the answer of the backend, the entity of the message, the follower that should
  // open, the toasts, and optionally `entity_ids` and the type. A person can be named in the
  // entity or in `entity_ids`. Mina has no `bookingId`, so naming her tells that the ride is over.
  // An SOS opens even with an empty list, knowing just the person's id.
  test.each([
    ['the only shared ride', [ravi], {}, ravi, []],
    ['the ride of the person named', [mina, ravi], { personId: 'ravi' }, ravi, []],
    ['the ride of the person whom the message is about', [mina, ravi], {}, ravi, [], 'ravi'],
    ['nothing where two could be meant', [ravi, mina], {}, undefined, []],
    [
      'nothing for a person without a ride',
      [ravi, mina],
      { personId: 'mina' },
      undefined,
      ['FollowedRideIsOver'],
    ],
    ['nothing once it is over', [], {}, undefined, ['FollowedRideIsOver']],
    ['their page at once if they need help', [], {}, { personId: 'ravi' }, [], 'ravi', 'SOS_TRIGGERED'],
    ['nothing when the list fails', refusal(400), {}, undefined, ['SomethingWentWrongPleaseTryAgain']],
  ])(
    'a shared ride opens %s',
    async (_, list, entity, opened, told, entity_ids = '', type = 'SHARE_RIDE') => {
      backend.answer('GET /follow/ride', list);
      renderInApp(<PushHandler />);
      const closeTicket = jest.fn();
      const stopListening = onClearFront(closeTicket);
      phonePushes.tap({ ...message(type, entity), entity_ids });
      await pass(1000);
      stopListening();
      // What is open in front is cleared only when a page really opens. A tap that ends in a
      // toast, or in nothing, leaves it alone.
      expect(closeTicket).toHaveBeenCalledTimes(opened ? 1 : 0);

      const params = { mode: 'RIDE', defaultFollower: opened, shouldOpenChat: false };
      expect(jest.mocked(openByName).mock.calls).toEqual(opened ? [[{ screen: 'followRide', params }]] : []);
      // The store has to hold the same follower as the route parameters, and none if nothing
      // opened.
      expect(selectCurrentFollower(store.getState())).toEqual(opened);
      expect(toasts()).toEqual(told);
    },
  );

  test('the last known shared ride opens when the list fails; without one the rider is told, and can try again', async () => {
    backend.answer('GET /follow/ride', refusal(400));
    renderInApp(<PushHandler />);
    await pass(1000);
    phonePushes.tap(message('SHARE_RIDE'));
    await pass(1000);
    expect([jest.mocked(openByName).mock.calls, toasts()]).toEqual([
      [],
      ['SomethingWentWrongPleaseTryAgain'],
    ]);
    // The backend still refuses, so the retry can succeed only through the followers already in
    // the store.
    changeRider.setFollowers([ravi]);
    store.getState().session.toastProps.buttons?.[0]?.onPress();
    await pass(1000);
    phonePushes.tap({ ...message('SHARE_RIDE'), entity_ids: 'ravi' });
    await pass(1000);
    const params = { mode: 'RIDE', defaultFollower: ravi, shouldOpenChat: false };
    const opened = [{ screen: 'followRide', params }];
    // One call comes from the retry button and one from the second tap.
    expect(jest.mocked(openByName).mock.calls).toEqual([opened, opened]);
  });

  test('the tap that started the app counts once, though three sources tell it', async () => {
    const tapped = message('CHAT_MESSAGE');
    // Set before rendering, because it stands for a tap that happened before the handler existed.
    phonePushes.launchingTap = tapped;
    renderInApp(<PushHandler />);
    await pass(0);
    phonePushes.tap(tapped);
    // This source sends text with extra fields, `badge` and `sound`. The tap must still be
    // recognised as the same one, so comparing the whole data wouldn't do.
    DeviceEventEmitter.emit('onFCMTapped', JSON.stringify({ ...tapped, badge: 3, sound: null }));
    await pass(1000);

    expect(jest.mocked(navigate).mock.calls).toEqual([['liveTab_homeScreen']]);
    expect(store.getState().session.shouldOpenDriverChatFromNotification).toBe(true);
    // The newest routing entry is the one of the cold start, so the two repeats logged no routing
    // after it.
    expect(decisions().at(-1)?.payload).toMatchObject({ source: 'tap_cold_start', decision: 'navigated' });

    // No ride has come by then. The wish to open its chat has to end, or the next ride would open with its
    // chat.
    await pass(30_000);
    expect(store.getState().session.shouldOpenDriverChatFromNotification).toBe(false);
  });

  test('an alert that the ride has left its route asks whether the rider is safe, while there is a ride', async () => {
    renderInApp(<PushHandler />);
    // With no active ride there is nothing to ask about, so the tap must not lead to the live
    // screen.
    phonePushes.tap(message('SAFETY_ALERT_DEVIATION'));
    await pass(1000);
    expect(navigate).not.toHaveBeenCalled();

    changeRider.addActiveBookingIds('b-1');
    phonePushes.tap({ ...message('SAFETY_ALERT_DEVIATION'), entity_ids: 'b-1' });
    await pass(1000);
    expect(jest.mocked(navigate).mock.calls).toEqual([['liveTab_homeScreen']]);
    expect(selectRideChecksType(store.getState())).toBe(RideChecksType.RideDeviation);
  });

  test('an alert about a ride that the phone has yet to hear of asks, too', async () => {
    const running = { ...bookedTrip, id: 'b-1', status: 'TRIP_ASSIGNED' };
    // The store knows no booking; only the backend reports `b-1` as active. The tap has to wait
    // for that answer instead of being dropped like the one in the test before.
    backend.answer('GET /frontend/flowStatus', {
      currentStatus: { status: 'ACTIVE_BOOKINGS', list: [running] },
    });
    renderInApp(<PushHandler />);
    phonePushes.tap({ ...message('SAFETY_ALERT_RIDE_STOPPAGE'), entity_ids: 'b-1' });
    await pass(2000);
    expect(navigate).toHaveBeenLastCalledWith('liveTab_homeScreen');
    expect(selectRideChecksType(store.getState())).toBe(RideChecksType.RideStoppage);
  });

  test('the notification of a saved document opens it once, also when two sources report the tap', async () => {
    // The stub keeps a real document from being opened. The data has no message type, so
    // `keptDocument` alone has to lead here, and past `navigate`.
    const open = jest.spyOn(documents, 'open').mockResolvedValue();
    renderInApp(<PushHandler />);
    phonePushes.tap({ keptDocument: 'Insurance_Policy_1' });
    phonePushes.tap({ keptDocument: 'Insurance_Policy_1' });
    await pass(0);
    expect([open.mock.calls, jest.mocked(navigate).mock.calls]).toEqual([[['Insurance_Policy_1']], []]);
  });

  test('news of a ride leads to it, and other news only opens the app, with the ticket that is open in it', async () => {
    renderInApp(<PushHandler />);
    const closeTicket = jest.fn();
    const stopListening = onClearFront(closeTicket);
    const running = { ...bookedTrip, id: 'b-1', status: 'TRIP_ASSIGNED' };
    dispatch(bookingActions.setBookingData({ id: 'b-1', payload: running as never }));
    changeRider.addActiveBookingIds('b-1');

    // A ride is running, but the message names another booking. Leading to `b-1` would show news
    // under the wrong ride, so the app stays as it is and the ticket stays open.
    phonePushes.tap({ ...message('DRIVER_REACHING'), entity_ids: 'an earlier booking' });
    phonePushes.tap(message('SOS_RESOLVED'));
    await pass(1000);
    expect([closeTicket.mock.calls, jest.mocked(navigate).mock.calls]).toEqual([[], []]);

    phonePushes.tap({ ...message('DRIVER_REACHING'), entity_ids: 'b-1' });
    await pass(1000);
    expect(closeTicket).toHaveBeenCalledTimes(1);
    stopListening();
    expect(jest.mocked(navigate).mock.calls).toEqual([['liveTab_homeScreen']]);

    const tomorrow = new Date(Date.now() + 24 * 60 * 60 * 1000).toISOString();
    // A confirmed ride 24 hours ahead, with no rides in it yet. It opens its own summary through
    // `popTo`, although `b-1` is still running.
    const later = {
      ...bookedTrip,
      id: 'b-2',
      status: 'CONFIRMED',
      isScheduled: true,
      rideScheduledTime: tomorrow,
      rideList: [],
    };
    dispatch(bookingActions.setBookingData({ id: 'b-2', payload: later as never }));
    phonePushes.tap({ ...message('DRIVER_ASSIGNMENT'), entity_ids: 'b-2' });
    await pass(1000);
    expect(jest.mocked(popTo).mock.calls).toEqual([['scheduleRideSummary', { bookingId: 'b-2' }]]);
  });

  test('a message from the driver of a ride for later doesn’t open the chat with another ride’s driver', async () => {
    renderInApp(<PushHandler />);
    const running = { ...bookedTrip, id: 'b-1', status: 'TRIP_ASSIGNED' };
    const tomorrow = new Date(Date.now() + 24 * 60 * 60 * 1000).toISOString();
    const later = { ...running, id: 'b-2', isScheduled: true, rideScheduledTime: tomorrow };
    // Both bookings are active and have the same status, so only the schedule tells them apart.
    for (const booking of [running, later]) {
      dispatch(bookingActions.setBookingData({ id: booking.id, payload: booking as never }));
      changeRider.addActiveBookingIds(booking.id);
    }
    phonePushes.receive(pushDataOf({ type: 'CHAT_MESSAGE', title: 'Ravi', entityIds: 'b-2' }));
    await pass(500);
    expect(store.getState().session.toastProps.buttons?.[0]?.title).toBe('Open ride');
    phonePushes.tap({ ...message('CHAT_MESSAGE'), entity_ids: 'b-2' });
    await pass(1000);
    // The flag holds no booking id. If it were set, the live screen would open the chat of `b-1`,
    // whose driver didn't write.
    expect(store.getState().session.shouldOpenDriverChatFromNotification).toBe(false);
    expect(jest.mocked(popTo).mock.calls).toEqual([['scheduleRideSummary', { bookingId: 'b-2' }]]);
  });

  test.each([
    ['names that ride, while the next one comes', 'b-1', ['b-2']],
    ['names none', '', []],
  ])(
    'a message from the driver of a ride that was left, which %s, leads to that ride',
    async (_, named, next) => {
      renderInApp(<PushHandler />);
      const createdAt = new Date().toISOString();
      const put = (id: string, status: string) => {
        const payload = { ...bookedTrip, id, status, createdAt } as never;
        dispatch(bookingActions.setBookingData({ id, payload }));
        changeRider.addActiveBookingIds(id);
      };
      // The booking is first stored and then taken off the active ids, which leaves a finished
      // ride that the app still knows. In the row without a name, this is the ride that the
      // message must be traced to.
      put('b-1', 'COMPLETED');
      changeRider.removeActiveBookingId('b-1');
      // With `b-2` running, a message about `b-1` must not end up at the ride in progress or set
      // its chat to open.
      for (const id of next) put(id, 'TRIP_ASSIGNED');
      phonePushes.receive(pushDataOf({ type: 'CHAT_MESSAGE', title: 'Ravi', entityIds: named }));
      await pass(500);
      expect(store.getState().session.toastProps.buttons?.[0]?.title).toBe('Open ride');
      phonePushes.tap({ ...message('CHAT_MESSAGE'), entity_ids: named });
      await pass(1000);
      expect(navigate).toHaveBeenCalledWith('myRideDetails', expect.objectContaining({ bookingId: 'b-1' }));
      expect(store.getState().session.shouldOpenDriverChatFromNotification).toBe(false);
    },
  );

  test('a driver’s message opens the chat on the channel on which they wrote', async () => {
    renderInApp(<PushHandler />);
    const booking = { ...bookedTrip, id: 'b-1', status: 'TRIP_ASSIGNED' };
    dispatch(bookingActions.setBookingData({ id: booking.id, payload: booking as never }));
    changeRider.addActiveBookingIds(booking.id);
    phonePushes.tap({ ...message('CHAT_MESSAGE', { channelId: 'c-9' }), entity_ids: booking.id });
    await pass(1000);
    // The channel from the message is stored in the chat session under the booking id, so the chat
    // opens where the driver wrote.
    expect(selectChatSessionWithId(store.getState(), booking.id).channelId).toBe('c-9');
  });

  test('a message from a contact opens the ride that they follow, of two', async () => {
    renderInApp(<PushHandler />);
    for (const id of ['b-1', 'b-2']) {
      // Both bookings are copies of one sample, so their rides need ids of their own. Otherwise a
      // channel id couldn't point to one of them.
      const rideList = bookedTrip.rideList.map(ride => ({ ...ride, id: `ride-of-${id}` }));
      const running = { ...bookedTrip, id, rideList, status: 'TRIP_ASSIGNED' };
      dispatch(bookingActions.setBookingData({ id, payload: running as never }));
      changeRider.addActiveBookingIds(id);
    }
    // The message names no booking. The channel id is made from the ride id and the contact, so
    // matching it against the rides is the way to `b-2`.
    const channelId = rideChatChannelId('ride-of-b-2', 'mother');
    phonePushes.tap(message('CHAT_MESSAGE', { source: 'TRUSTED_CONTACT', channelId }));
    await pass(1000);
    expect(jest.mocked(navigate).mock.calls).toEqual([['taxiRideTracking', { bookingId: 'b-2' }]]);
  });

  test('a contact who writes after the ride is read, and their message leads to no empty trip', async () => {
    renderInApp(<PushHandler />);
    const entity = { source: 'TRUSTED_CONTACT' };
    const wrote = pushDataOf({ type: 'CHAT_MESSAGE', title: 'Meera', body: 'Are you home?', entity });
    phonePushes.receive(wrote);
    await pass(500);
    // No ride is left to open, so the toast has no button.
    expect(store.getState().session.toastProps.buttons).toBeUndefined();
    phonePushes.tap(wrote);
    await pass(1000);
    // The text appears twice: once on arrival and once for the tap, which tells the message again
    // instead of navigating.
    expect([toasts(), jest.mocked(navigate).mock.calls]).toEqual([
      ['Meera: Are you home?', 'Meera: Are you home?'],
      [],
    ]);
  });

  test('signed out, a tap is dropped', async () => {
    // Replaces the signed-in rider from `beforeEach` with the state of a first start.
    await startStory('first-start');
    renderInApp(<PushHandler />);
    phonePushes.tap(message('CHAT_MESSAGE'));
    await pass(1000);

    expect(navigate).not.toHaveBeenCalled();
    expect(store.getState().session.shouldOpenDriverChatFromNotification).toBe(false);
  });

  test('signed out, a friend’s SOS opens once the rider has signed in', async () => {
    // Read before signing out, since the same value is needed below to sign in again.
    const token = riderId();
    dispatch(setToken(null));
    renderInApp(<PushHandler />);
    phonePushes.tap(message('SOS_TRIGGERED', { sosId: 's' }));
    await pass(1000);
    expect(openByName).not.toHaveBeenCalled();

    // Unlike the chat message above, the SOS is kept while nobody is signed in. The change of
    // token has to release it, exactly once.
    act(() => void dispatch(setToken(token)));
    await pass(1000);
    const params = { mode: 'NONRIDE', sosId: 's', shouldOpenChat: false };
    expect(jest.mocked(openByName).mock.calls).toEqual([[{ screen: 'followRide', params }]]);
  });
});
