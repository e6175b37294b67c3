/*
 * Tests the chat from starting a session to the words on the screen: which channel and sender tag
 * a message gets, who is told of it, and what happens without a line, after a refusal or when the
 * driver changes. Messages go through the app's own store to mock documents, and requests go to a
 * mock backend. What a test expects of either needs a pass first, which gives the work time to
 * run. The rider is signed in anew before each test and the store purged after it.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { finishedTrip } from '@/api/samples/bookings';
import { changeRider } from '@/app/rider/change-rider';
import { selectEmergencyContacts, selectUserId, selectUserProfile } from '@/app/rider/user-selectors';
import { resetIds } from '@/app/session/booking-flow-actions';
import { dispatch, persistor, store } from '@/app/store/store';
import { bookingActions, forgetBooking } from '@/booking/store/booking-slice';
import { mockDocuments } from '@/devtools/mock-backend/chat/mock-documents';
import { documentStore } from '@/platform/document-store/document-store';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { goOverTo } from '@/ride/lifecycle/reallocation/swap-to-booking';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { lastTwoArePresentable, unreadCount } from './bar/use-chat-messages';
import { type ChatKind, chatKinds } from './chat-kinds';
import { offeredReplies } from './replies/offered-replies';
import { recordStageReplyChoice, reorderByStageFrequency } from './replies/reply-frequency';
import replyTexts from './replies/reply-texts.json';
import { sendMessage } from './send-message';
import { startChat } from './start-chat';
import { messagesPath } from './store/chat-message';
import { selectChatSessionWithId } from './store/chat-slice';
import { selectReadableMessages } from './store/readable-messages';
import { CardChat } from './view/CardChat';

/** The texts of the rows that were rendered. */
const mockRendered: string[] = [];
// Conversation is a memo component, whose type is the function inside. With the recorder put
// there, a row that memo skips isn't recorded, which the test of 500 messages relies on.
jest.mock('./view/Conversation', () => {
  const { Conversation } = jest.requireActual('./view/Conversation');
  const render = Conversation.type;
  Conversation.type = (props: { text: string }) => {
    // Jest moves this mock above the imports and lets its factory use an outer variable only if
    // the name begins with mock.
    mockRendered.push(props.text);
    return render(props);
  };
  return { Conversation };
});

/**
 * The id ends up in channel names and pushes, the number in the request that shares a ride.
 */
const mother = { contactPersonId: 'mother', mobileNumber: '9000000001', name: 'Meera' };
const setContacts = (...payload: (typeof mother & { shareTripWithEmergencyContactOption?: string })[]) =>
  changeRider.setEmergencyContacts(payload);
const me = () => selectUserId(store.getState());
const written = (channel: string) => Object.values(mockDocuments.read(messagesPath(channel)));
const shown = (id: string) => selectReadableMessages(store.getState(), id, 'en_us');
const driverChat = () => startChat({ kind: 'driver', subjectId: 'booking' });
/**
 * Fields given by a test win over the sender and time set here. The id is the key of the document,
 * and the channel is that of the chat for 'booking'.
 */
const arrives = (id: string, fields: object) =>
  mockDocuments.write(messagesPath('booking'), {
    [id]: { sentBy: 'Driver', timestamp: Date.now(), ...fields },
  });

async function openDriverChat() {
  renderInApp(<CardChat sessionId={driverChat()} partner={{ name: 'Imran Khan' }} />);
  await pass(500);
}

/**
 * The promise of sendMessage isn't awaited; the two seconds are for the write and the requests
 * that follow it. A test that waits for a repeated request adds a pass of its own.
 */
async function say(sessionId: string, message: string) {
  act(() => void sendMessage(sessionId, { message }));
  await pass(2000);
}

beforeEach(async () => {
  await signedInRider();
  setContacts(mother);
});
// The screen is taken down first, so that no mounted component renders from a purged store.
// Restoring the mocks ends the spies on documentStore.
afterEach(async () => {
  await cleanupAsync();
  persistor.purge();
  jest.restoreAllMocks();
});

describe('whom words reach', () => {
  type Row = [channel: string, tag: string, pushSource: string | undefined, isShared: boolean];
  // ME stands for the rider's id, which is known only after signing in. A missing push source
  // means that nobody is pushed. The Record type makes a new chat kind without a row here a type
  // error.
  const rows: Record<ChatKind, Row> = {
    driver: ['it', 'customer', undefined, false],
    contact: ['it$mother', 'ME', 'USER', true],
    contactInAlarm: ['it$mother', 'ME', 'USER', true],
    followed: ['it$mother', 'ME', 'USER', false],
    follower: ['it$ME', 'ME', 'TRUSTED_CONTACT', false],
    sosSharer: ['sos$it$mother', 'ME', 'USER', false],
    sosFollower: ['sos$it$ME', 'ME', 'TRUSTED_CONTACT', false],
  };

  test.each(Object.keys(chatKinds) as ChatKind[])('%s, while the rider also follows a ride', async kind => {
    const [pattern, tag, source, isShared] = rows[kind];
    // The replacement heeds case, so 'it$ME' gets the rider's id while the letters in 'customer'
    // stay as they are.
    const [channelId, sentBy] = [pattern, tag].map(text => text.replace('ME', me() ?? '')) as [
      string,
      string,
    ];
    changeRider.setCurrentFollower({ personId: 'brother' });
    // A second chat is open beside the one under test. A message that went to its channel by
    // mistake would add a path to the list below.
    startChat({ kind: 'follower', subjectId: 'other-ride', partnerId: 'brother' });

    await say(startChat({ kind, subjectId: 'it', partnerId: 'mother' }), 'qr_call_me');

    expect(mockDocuments.paths()).toEqual([`Chats/${channelId}/messages`]);
    expect(written(channelId)).toEqual([{ message: 'qr_call_me', sentBy, timestamp: expect.any(Number) }]);
    // The document holds the id of the quick reply, 'qr_call_me', while the push carries its
    // words.
    const push = { title: 'Message from Asha Rao', body: 'Please call me', showNotification: true };
    expect(backend.bodies('POST /triggerFCM/message')).toEqual(
      source ? [{ ...push, channelId, chatPersonId: 'mother', source }] : [],
    );
    expect(backend.bodies('POST /share/ride')).toEqual(
      isShared ? [{ emergencyContactNumbers: ['9000000001'] }] : [],
    );

    // One listener belongs to this chat and one to the followed ride. Purging the store has to end
    // both, or they would outlive the sessions that they feed.
    expect(mockDocuments.listenedPaths()).toHaveLength(2);
    persistor.purge();
    expect(mockDocuments.listenedPaths()).toEqual([]);
  });

  test('a friend is told of a message although the first call fails', async () => {
    const ask = 'POST /triggerFCM/message';
    backend.answer(ask, noNetwork, { result: 'Success' });
    await say(startChat({ kind: 'sosSharer', subjectId: 'it', partnerId: 'mother' }), 'Come here');
    await pass(1000);
    // Two calls with one distinct id: the repeat goes out under the id of the first, which lets a
    // receiver tell it from a second message.
    const ids = backend.sent(ask).map(({ headers }) => headers.get('x-client-request-id'));
    expect([ids.length, new Set(ids).size]).toEqual([2, 1]);
  });

  test('so is one of a second message, when the line comes back just then', async () => {
    const ask = 'POST /triggerFCM/message';
    const chat = startChat({ kind: 'sosSharer', subjectId: 'it', partnerId: 'mother' });
    backend.answer(ask, noNetwork);
    await say(chat, 'Come here');
    await pass(3000);
    // Drops the calls of the first message from the count, so the two expected below belong to the
    // second: one that failed and its repeat.
    backend.forgetSent();
    backend.answer(ask, noNetwork, { result: 'Success' });
    await say(chat, 'Please hurry');
    await pass(1000);
    expect(backend.calls(ask)).toHaveLength(2);
  });

  test('a contact counts as shared with only once the backend has said so', async () => {
    const chat = startChat({ kind: 'contact', subjectId: 'ride', partnerId: 'mother' });
    const isShared = () => selectEmergencyContacts(store.getState())[0]?.enableForShareRide;
    // The refusal meets message 'one', which leaves the contact unshared, so 'two' asks again and
    // succeeds. Message 'three' needs no further call, which makes two in all.
    backend.answer('POST /share/ride', refusal(500), { result: 'Success' });
    await say(chat, 'one');
    expect(isShared()).toBeUndefined();
    await say(chat, 'two');
    await say(chat, 'three');
    expect(isShared()).toBe(true);
    expect(store.getState().session.liveSharingEmergencyContacts).toMatchObject([{ isRideShared: true }]);
    expect(backend.calls('POST /share/ride')).toHaveLength(2);

    // The next ride is shared with nobody yet.
    resetIds('ride');
    expect(store.getState().session.liveSharingEmergencyContacts).toBeUndefined();
    await say(startChat({ kind: 'contact', subjectId: 'next', partnerId: 'mother' }), 'four');
    // The third call shows that the answer given for 'ride' doesn't count for 'next', although the
    // contact is the same.
    expect(backend.calls('POST /share/ride')).toHaveLength(3);
  });

  // A contact who is set to ALWAYS_SHARE costs no request once the ride has started. Before the
  // start, or with time constraints, the first message still has to ask for it.
  test.each([
    ['ALWAYS_SHARE', true, 0],
    ['ALWAYS_SHARE', false, 1],
    ['SHARE_WITH_TIME_CONSTRAINTS', true, 1],
  ])(
    'a contact set to %s, ride started %s, is shared with %i times',
    async (option, hasRideStarted, times) => {
      setContacts({ ...mother, shareTripWithEmergencyContactOption: option });
      await say(
        startChat({ kind: 'contact', subjectId: 'ride', partnerId: 'mother', hasRideStarted }),
        'hello',
      );
      expect(backend.calls('POST /share/ride')).toHaveLength(times);
    },
  );

  test('the channel that a push has named wins, also when the chat is started again', async () => {
    driverChat();
    startChat({ kind: 'driver', subjectId: 'booking', channelId: 'pushed' });
    // This start names no channel, yet the session keeps 'pushed' and doesn't go back to the
    // booking's id. The listener on the first channel has to be gone as well.
    await say(driverChat(), 'hello');
    expect(mockDocuments.paths()).toEqual([messagesPath('pushed')]);
    expect(mockDocuments.listenedPaths()).toEqual([messagesPath('pushed')]);
  });

  test('the next driver of a booking gets nothing in the channel of the one who has left', async () => {
    startChat({ kind: 'driver', subjectId: 'booking', channelId: 'first-driver' });
    // Forgetting the booking must also drop the channel kept for it, so that the next start falls
    // back to the booking's id.
    dispatch(forgetBooking({ id: 'booking' }));
    await say(driverChat(), 'hello');
    expect(mockDocuments.paths()).toEqual([messagesPath('booking')]);
  });

  test('a driver who takes over the same booking isn’t written to in the last one’s channel', async () => {
    const chat = { kind: 'driver', subjectId: 'booking' } as const;
    startChat({ ...chat, rideId: 'first', channelId: 'first-driver' });
    // For the same ride the named channel stays, although this call leaves it out. A different
    // rideId under the same booking gives it up, and the listener moves along with it.
    startChat({ ...chat, rideId: 'first' });
    expect(mockDocuments.listenedPaths()).toEqual([messagesPath('first-driver')]);
    await say(startChat({ ...chat, rideId: 'second' }), 'hello');
    expect(mockDocuments.paths()).toEqual([messagesPath('booking')]);
    expect(mockDocuments.listenedPaths()).toEqual([messagesPath('booking')]);
  });
});

test.each(['the phone that had that chat', 'another phone'])(
  'on %s, what was written to and by the driver before doesn’t stand under the name of the next one',
  async phone => {
    const chat = { kind: 'driver', subjectId: 'booking' } as const;
    // The other phone never had a session for the first ride, so there the line between the two
    // drivers has to be drawn without one.
    if (phone !== 'another phone') startChat({ ...chat, rideId: 'first' });
    arrives('a', { message: 'In two minutes' });
    await pass(60_000);
    const [ride] = finishedTrip.rideList;
    // The second ride is created a minute after the first message and a minute before the next
    // one, so its createdAt lies between them. Both messages are in the same channel.
    const rideList = [
      { ...ride, id: 'first', status: 'CANCELLED' },
      { ...ride, id: 'second', status: 'NEW', createdAt: new Date().toISOString() },
    ];
    const payload = { ...finishedTrip, id: 'booking', rideList } as unknown as BookingAPIEntity;
    dispatch(bookingActions.setBookingData({ id: 'booking', payload }));
    await pass(60_000);
    arrives('b', { message: 'Which gate?' });
    // Started twice, because a repeat for the same ride must neither bring back the old message
    // nor lose the new one.
    for (let times = 0; times < 2; times++) startChat({ ...chat, rideId: 'second' });
    await pass(500);
    expect(shown('booking').map(({ message }) => message)).toEqual(['Which gate?']);
  },
);

describe('on a bad day', () => {
  test.each([
    ['the same booking', 'booking'],
    ['another booking', 'next'],
  ])(
    'what was written without a line to a driver who has left is back in the field, for the next one of %s',
    async (_, id) => {
      const chat = { kind: 'driver', subjectId: 'booking' } as const;
      turn('setSwitch', 'network', 'broken');
      for (const message of ['at gate 2', 'in a red coat'])
        await say(startChat({ ...chat, rideId: 'first' }), message);
      // For the same booking, the change of rideId in the next start has to be enough.
      if (id !== 'booking') goOverTo(id, 'booking');
      startChat({ ...chat, subjectId: id, rideId: 'second' });
      // The two waiting messages become one draft, in the order in which they were written, with a
      // space between.
      expect(selectChatSessionWithId(store.getState(), id).draft).toBe('at gate 2 in a red coat');
      // The set ignores how often the rider was told; no other toast may be among them.
      expect([shown(id), new Set(toasts())]).toEqual([[], new Set(['MessageNotSent'])]);
      turn('setSwitch', 'network', 'okay');
      await pass(2000);
      // With the line back, the old messages must not turn up in the chat as sent: they are a
      // draft now, and sending it is up to the rider.
      expect(shown(id)).toEqual([]);
    },
  );

  test('a message written offline shows as waiting, is saved, and goes out once', async () => {
    turn('setSwitch', 'network', 'broken');
    // The spaces around the words check that the text arrives in the channel untrimmed.
    await say(driverChat(), ' at gate 2 ');
    expect(shown('booking')).toMatchObject([{ isUnsent: true }]);
    expect(keyValueStore.getString('saved_state_chatSession')).toContain('at gate 2');

    // The spy begins after the message was written, so it would catch a second write. Neither
    // starting the chat again nor the return of the network may cause one; the first write goes
    // through by itself.
    const add = jest.spyOn(documentStore, 'add');
    driverChat();
    turn('setSwitch', 'network', 'okay');
    await pass(2000);
    expect(add).not.toHaveBeenCalled();
    expect(written('booking')).toMatchObject([{ message: ' at gate 2 ' }]);
    expect(shown('booking')).toMatchObject([{ isUnsent: false }]);
    // Once the message has arrived, its saved copy has to go, or it could be taken for one that
    // still waits.
    expect(keyValueStore.getString('saved_state_chatSession')).not.toContain('at gate 2');
  });

  test('a refused text is put back, and the rider is told', async () => {
    await openDriverChat();
    turn('setSwitch', 'chatWriteIsRefused', true);
    await rider.type('chat-input', 'Blue door');
    await rider.press('chat-send-button');
    // The field empties on sending, before the outcome is known. The refusal then has to bring the
    // text back.
    expect(screen.getByTestId('chat-input').props.value).toBe('');
    await pass(1000);
    expect(screen.getByTestId('chat-input').props.value).toBe('Blue door');
    expect(shown('booking')).toEqual([]);
    expect(toasts()).toEqual(['MessageNotSent']);
  });

  test('listening is tried again three times, then only when the chat is opened', async () => {
    turn('setSwitch', 'chatListeningFails', true);
    const listen = jest.spyOn(documentStore, 'listen');
    arrives('a', { message: 'Hello' });
    driverChat();
    await pass(17_000);
    // The first attempt and three more make four. Three of them fall within these 17 seconds and
    // the last in the minute after.
    expect(listen).toHaveBeenCalledTimes(3);
    await pass(60_000);
    expect(listen).toHaveBeenCalledTimes(4);

    turn('setSwitch', 'chatListeningFails', false);
    // Mounting the card is what sets off the next attempt, and it also has to fetch the message
    // written while listening failed.
    renderInApp(<CardChat sessionId="booking" partner={{ name: 'Imran Khan' }} />);
    await pass(500);
    expect(screen.getByLabelText('Message From Imran Khan:  Hello')).toBeTruthy();
  });

  test('documents of other apps are shown as text, whatever they hold', async () => {
    driverChat();
    // Plain objects inherit a property named constructor, so a careless lookup of this text among
    // the replies would find a function instead of nothing.
    arrives('a', { message: 'constructor', messageType: 'image', filePath: 'x', timestamp: 2 });
    arrives('b', { message: { text: 'odd' }, translatedText: 7, timestamp: 1 });
    await pass(500);
    // The timestamps decide the order, 1 before 2, although the documents arrived the other way
    // round. An object as message becomes an empty text, a number as translation is dropped, and
    // so is the file path 'x'.
    expect(shown('booking').map(one => [one.message, one.filePath, one.translatedText])).toEqual([
      ['', undefined, undefined],
      ['constructor', undefined, undefined],
    ]);
  });
});

test('in a chat of 500, typing renders no row and a new message at most two', async () => {
  const many = Array.from({ length: 500 }, (_, i) => [
    `m${i}`,
    { message: `No. ${i}`, sentBy: 'Driver', timestamp: i },
  ]);
  mockDocuments.write(messagesPath('booking'), Object.fromEntries(many));
  await openDriverChat();
  expect(mockRendered).toContain('No. 499');

  // Emptied in place, since the mock goes on writing to this same array. The rows of the first
  // load no longer count from here.
  mockRendered.length = 0;
  await rider.type('chat-input', 'On my w');
  expect(mockRendered).toEqual([]);
  arrives('new', { message: 'Here' });
  await pass(1000);
  // Besides the new row, the one before it may render again, as it is no longer the last. Sorting
  // leaves the order of the two renders out of the test.
  expect(mockRendered.sort()).toEqual(['Here', 'No. 499']);
});

describe('what is derived from the messages', () => {
  // R is a message of the rider; another letter is one of the partner.
  const said = (letters: string) => [...letters].map(letter => ({ isOwn: letter === 'R' }));

  // In 'RDD' the rider's last message has index 0, so 3 - 1 - 0 leaves 2 unread. Without an R the
  // index is -1, and 'D' gives 1 - 1 + 1 = 1. Where the end isn't worth showing, a count above
  // zero still brings up the bar.
  test.each([
    ['', 0, false],
    ['R', 0, true],
    ['D', 1, false],
    ['RR', 0, false],
    ['DR', 0, true],
    ['DDRD', 1, true],
    ['RDD', 2, false],
  ])('"%s" has %i unread, and its end is worth showing: %s', (letters, count, isPresentable) => {
    expect([unreadCount(said(letters)), lastTwoArePresentable(said(letters))]).toEqual([
      count,
      isPresentable,
    ]);
  });

  test('quick replies answer the other side’s last words, in the rider’s language', () => {
    const first = (...args: Parameters<typeof offeredReplies>) => offeredReplies(...args)[0]?.suggestion;
    const traffic = { isOwn: false, suggestionId: 'qr_in_traffic' };
    expect(first('driver', [], 'nl_nl')).toBe('Ik sta op het ophaalpunt');
    // The rider's own message comes later but isn't what gets answered: the offer still goes by
    // the partner's 'qr_in_traffic'.
    expect(first('driver', [traffic, { isOwn: true }], 'en_us')).toBe('OK, thanks');
    // Here the partner has written once more, without a suggestionId, so the answer to the traffic
    // no longer leads.
    expect(first('driver', [traffic, { isOwn: false }], 'en_us', true)).toBe('I’m on my way');
    // Dutch is asked for, but the row of sosSharer in chatKinds sets repliesLocale to en_us, which
    // wins.
    expect(first('sosSharer', [], 'nl_nl')).toBe('I need help');
    // The set merges equal texts, so two entries of one group with the same words would bring it
    // below 15.
    for (const texts of Object.values(replyTexts)) expect(new Set(Object.values(texts)).size).toBe(15);
  });

  test('a rider who is deaf isn’t offered to ask for a call', async () => {
    await openDriverChat();
    // Checked before the change, so that its absence afterwards is due to the profile and not to a
    // reply that was never offered.
    expect(await rider.sees(/Please call me/)).toBe(true);
    const profile = selectUserProfile(store.getState());
    act(() => {
      if (profile) changeRider.setProfile({ ...profile, hasDisability: true, disability: 'HEAR_IMPAIRMENT' });
    });
    // The other reply is still there, which shows that the call alone was taken out and the list
    // didn't vanish.
    expect([await rider.sees(/Please call me/), await rider.sees(/Where are you/)]).toEqual([false, true]);
  });

  test('replies that the rider chose at this point of a ride come first', () => {
    // Records 'a' once and 'c' three times, so 'c' goes before 'a'. The unchosen 'b' and 'd'
    // follow in their given order, which makes 'cabd'. Choices count for their own stage: another
    // one, or none, leaves 'abcd'.
    for (const id of 'accc') recordStageReplyChoice('driverOnTheWay', id);
    const order = (bucket?: 'driverOnTheWay' | 'driverAssigned') =>
      reorderByStageFrequency(
        [...'abcd'].map(id => ({ id })),
        bucket,
      )
        .map(({ id }) => id)
        .join('');
    expect([order('driverOnTheWay'), order('driverAssigned'), order()]).toEqual(['cabd', 'abcd', 'abcd']);
  });
});
