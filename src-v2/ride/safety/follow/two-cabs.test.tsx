/*
 * Plays stories of friends who change cabs, call for help and become safe, and checks what the
 * rider reads meanwhile. The mocked backend answers from `cabs`, so a story moves on by changing
 * that record, sending or tapping a message, and letting time pass. A plate serves as booking id
 * and vehicle number at once, which lets `page` tell which ride is shown. Each story runs with
 * quick and with slow answers, so its waits must be long enough for both.
 */
import { act, fireEvent, screen } from '@testing-library/react-native/pure';
import { goBack } from '@/app/routes/navigate';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { pushDataOf, sendPush } from '@/devtools/mock-backend/pushes/send-push';
import { friend } from '@/devtools/mock-backend/safety/mock-friend';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { phonePushes } from '@/testing/fake-notifications';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, putPhoneForward, settled } from '@/testing/time';
import { followRideApi } from './follow-ride-api';

const nila = { personId: 'mock-contact-001', name: 'Nila Menon', mobileNumber: '+919999922222' };
const omar = { personId: 'omar', name: 'Omar Khan', mobileNumber: '+919999933333' };

/**
 * An empty one is Nila's cab, under way and listed. The fields are also spread over the booking
 * that the backend gives, so `status` or `sosStatus` here replaces the one of the template.
 */
interface Cab {
  who?: typeof nila;
  status?: string;
  sosStatus?: string;
  rideEndTime?: string;
  supersededByBookingId?: string;
  /**
   * Follows from `status` if left out: a cab with a status is off the list, though its booking can
   * still be asked for.
   */
  isListed?: boolean;
}
/** What the backend tells of their cabs, by plate. */
let cabs: Record<string, Cab>;

/**
 * Only a person left out becomes Nila. Whatever else is given is sent as it is, so that a story
 * can also send a message that names nobody.
 */
const message = (type: string, entityIds = nila.personId) => ({ type, title: type, entityIds });
const tell = (type: string, personId?: string) => act(async () => sendPush(message(type, personId)));
/** Of a notification that Android has shown by itself, `sentAt` is when it came. */
const tap = (type: string, personId?: string, sentAt?: number) =>
  act(async () => phonePushes.tap(pushDataOf(message(type, personId)), sentAt));
/**
 * A chat message carries its sender in `entity`, not in `entityIds`, so `message` can't build it.
 */
function tapChat() {
  const entity = { source: 'USER', personId: nila.personId };
  return act(async () => phonePushes.tap(pushDataOf({ type: 'CHAT_MESSAGE', title: 'Nila', entity })));
}
const setAppState = (state: 'background' | 'active') =>
  act(async () => void dispatch(sessionActions.setAppState(state)));
const follow = () => rider.press('toast-button');

/** What her page shows: the plate, and whether she needs help. */
async function page() {
  // The pattern is anchored, so a plate counts only where it is the whole text, not where a
  // sentence mentions it.
  const plates = Object.keys(cabs).map(async plate => (await rider.sees(new RegExp(`^${plate}$`))) && plate);
  // Without a plate on the page the list is empty and `plate` is undefined. So [undefined, true,
  // true] reads: an SOS is open, the police can be called, and it isn't known from which cab.
  const [plate] = (await Promise.all(plates)).filter(Boolean);
  return [plate, await rider.sees('banner_FollowRideSosOn'), await rider.sees('SafetyToolsCallPolice')];
}

describe.each([300, 5000])('where answers take %i ms', ms => {
  beforeEach(async () => {
    for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
    fakeLocationService();
    await startStory('home');
    friend.sharesRide();
    // Serves as the template for every cab. It has to be fetched before the answers are replaced
    // below, as from then on a booking that isn't in `cabs` is refused.
    const asked = dispatch(followRideApi.endpoints.getFollowedBooking.initiate('mock-friend-booking'));
    const booking = (await settled(asked)).data;
    cabs = {};
    backend.answer('GET /follow/ride', () =>
      Object.entries(cabs).flatMap(([bookingId, { who = nila, status, isListed = !status }]) =>
        isListed ? [{ ...who, bookingId }] : [],
      ),
    );
    // The cab's own fields come last and win over the template. A plate that isn't in `cabs` gets
    // a 404, as a booking that is gone.
    backend.answer('POST /rideBooking/:id', ({ call }) => {
      const id = call.split('/').at(-1) ?? '';
      const rideList = booking?.rideList.map(ride => ({ ...ride, id: `ride-${id}`, vehicleNumber: id }));
      return cabs[id] ? { ...booking, id, rideList, ...cabs[id] } : refusal(404, 'NO_BOOKING');
    });
    // The app starts with quick answers in both runs; the delay is set only once home has had
    // three seconds to settle.
    await renderApp();
    await pass(3000);
    backend.delay('*', ms);
  });

  test('who leaves a cab with their SOS open, and takes another, is followed there from home and from the message', async () => {
    cabs.KA01 = { sosStatus: 'Pending' };
    await tell('SHARE_RIDE');
    await tell('SOS_TRIGGERED');
    await pass(15_000);
    // Her first cab drops off the list because it has a status now, but its booking still says
    // that the SOS is open.
    cabs = { KA01: { sosStatus: 'Pending', status: 'COMPLETED' }, KA02: {} };
    await tell('SHARE_RIDE');
    await pass(15_000);
    await rider.press('home_shared_rides_view_all');
    await pass(6000);
    const [under] = screen.getAllByTestId('home_shared_rides_explore');
    if (under) fireEvent.press(under);
    await pass(12_000);
    // Her row in the sheet was chosen for the new ride, so the SOS left open in the old one must
    // not show here.
    expect(await page()).toEqual(['KA02', false, false]);
    await act(async () => goBack());
    await tap('SHARE_RIDE');
    await pass(12_000);
    expect(await page()).toEqual(['KA02', false, false]);

    cabs.KA02 = { sosStatus: 'Pending' };
    await tell('SOS_TRIGGERED');
    await follow();
    // The message tells of the SOS before any booking does, so the page shows the alarm without a
    // plate at first.
    expect(await page()).toEqual([undefined, true, true]);
    await pass(12_000);
    expect(await page()).toEqual(['KA02', true, true]);
    // As on home, the one whose SOS is open shows, also if she has left it.
    cabs.KA02 = { sosStatus: 'Resolved' };
    await pass(20_000);
    expect(await page()).toEqual(['KA01', true, true]);
    // With both SOS closed nothing holds the page at the cab that she has left, and it goes back
    // to the one under way.
    cabs.KA01 = { sosStatus: 'Resolved', status: 'COMPLETED' };
    await pass(20_000);
    expect(await page()).toEqual(['KA02', false, false]);

    // Nobody tells of the cab from which she calls now, and no other one's plate may stand beside "Call police".
    await tell('SOS_TRIGGERED');
    await follow();
    await pass(1000);
    expect(await page()).toEqual([undefined, true, true]);
    // No booking has an open SOS, so the banner goes in time. The way to the police stays, since
    // she did call and nobody has said that she is safe.
    await pass(25_000);
    expect(await page()).toEqual([undefined, false, true]);
  });

  test('who calls for help in the second of two cabs is never said to need it in the first', async () => {
    cabs = { KA01: {}, KA02: {} };
    await tell('SHARE_RIDE');
    await pass(12_000);
    cabs.KA02 = { sosStatus: 'Pending' };
    await tell('SOS_TRIGGERED');
    await follow();
    // Looks each second, as a wrong plate might show only for a moment between two answers. No
    // plate yet or the right one will do; KA01 never will.
    for (let second = 0; second < 20; second++) {
      await pass(1000);
      expect([
        [undefined, true, true],
        ['KA02', true, true],
      ]).toContainEqual(await page());
    }
    // The end of the ride takes it off the list, but must not end the alarm: KA01 is still under
    // way and would be the wrong page.
    cabs.KA02 = { sosStatus: 'Pending', status: 'COMPLETED' };
    await pass(30_000);
    expect(await page()).toEqual(['KA02', true, true]);
    cabs.KA02 = { sosStatus: 'Resolved', status: 'COMPLETED' };
    await pass(30_000);
    expect(await page()).toEqual(['KA01', false, false]);
    cabs.KA01 = { status: 'COMPLETED' };
    expect(await rider.sees(/^Nila Menon has completed/, 30_000)).toBe(true);
  });

  test('who has called from two cabs meanwhile is seen in the one that is under way', async () => {
    // Listed in spite of its status, so that both cabs are on the list with an open SOS. The one
    // that has ended also comes first, so taking the first would fail.
    cabs.KA01 = { sosStatus: 'Pending', status: 'COMPLETED', isListed: true };
    cabs.KA02 = { sosStatus: 'Pending' };
    await tap('SOS_TRIGGERED');
    await pass(12_000);
    expect(await page()).toEqual(['KA02', true, true]);
  });

  test('of two friends, a message that names nobody says of neither that all is well', async () => {
    cabs = { KA01: {}, KA02: { who: omar } };
    await tell('SHARE_RIDE');
    await pass(12_000);
    cabs.KA02 = { who: omar, sosStatus: 'Pending' };
    // Names neither friend, so only the bookings can tell that it is Omar who calls.
    await tell('SOS_TRIGGERED', '');
    await pass(20_000);
    await follow();
    await pass(12_000);
    expect(await page()).toEqual(['KA02', true, true]);
    // With no line, nothing can confirm the next message. As it doesn't say who is safe, Omar's
    // alarm has to stay.
    backend.answer('*', noNetwork);
    await tell('SOS_RESOLVED', '');
    await pass(12_000);
    expect(await page()).toEqual(['KA02', true, true]);
  });

  test('a call that names nobody is never taken for one of the friend whom an old list names', async () => {
    cabs.KA01 = { who: omar };
    await tell('SHARE_RIDE', omar.personId);
    await pass(12_000);
    // The app isn't told of this change: what it last heard names Omar alone, and he must not be
    // taken for the caller.
    cabs = { KA01: { who: omar, status: 'COMPLETED' }, KA02: { sosStatus: 'Pending' } };
    await tap('SOS_TRIGGERED', '');
    await pass(20_000);
    expect(await page()).toEqual(['KA02', true, true]);
    expect([await rider.sees(/^Following Nila Menon$/), await rider.sees(/Omar/)]).toEqual([true, false]);
  });

  test('a call that names nobody has the name and number of the only friend whose SOS is open, also once she has left the cab', async () => {
    cabs.KA01 = { sosStatus: 'Pending' };
    await tell('SHARE_RIDE');
    await pass(12_000);
    cabs.KA01 = { sosStatus: 'Pending', status: 'COMPLETED' };
    await tell('SHARE_RIDE');
    // Twice the 30 seconds for which a newly told ride is awaited, so the coming call finds no
    // such wait under way.
    await pass(60_000);
    await tap('SOS_TRIGGERED', '');
    await pass(20_000);
    expect(await rider.sees(/^Following Nila Menon$/)).toBe(true);
    expect(await rider.sees(`contact-${nila.mobileNumber}`)).toBe(true);
  });

  test('an SOS whose message got lost shows, also where the phone’s clock was put back since the one before', async () => {
    cabs.KA01 = {};
    await tell('SHARE_RIDE');
    await tell('SOS_RESOLVED');
    await pass(35_000);
    // One hour back. The message that she was safe now bears a time in the future, and must not
    // outweigh the SOS that follows.
    putPhoneForward(-3_600_000);
    cabs.KA01 = { sosStatus: 'Pending' };
    // No message tells of this SOS. Putting the app away and back makes it ask anew.
    for (const state of ['background', 'active'] as const) await setAppState(state);
    expect(await rider.sees(/^Nila Menon needs help$/, 12_000)).toBe(true);
  });

  test('who has followed a ride for long reads of an SOS within half a minute, though its message got lost', async () => {
    cabs.KA01 = {};
    await tell('SHARE_RIDE');
    await pass(12_000);
    await rider.press('home_shared_rides_book_now');
    await pass(15 * 60_000);
    // Forgets the earlier calls, so that the next one to the list marks the start of a round of
    // questions.
    backend.forgetSent();
    await eventually(() => expect(backend.calls('GET /follow/ride')).toHaveLength(1));
    // Lets that round end before the SOS is raised. This is the longest way to the news, since a
    // whole pause lies ahead before the next round.
    await pass(ms + 1000);
    cabs.KA01 = { sosStatus: 'Pending' };
    await pass(31_000);
    expect(await page()).toEqual(['KA01', true, true]);
  });

  test.each(['home', 'her message'])('a ride that the list names late is found from %s', async way => {
    // Not listed although it has no status: the message is ahead of the list.
    cabs.KA01 = { isListed: false };
    await tell('SHARE_RIDE');
    if (way === 'her message') await tap('SHARE_RIDE');
    await pass(10_000);
    cabs.KA01 = {};
    await pass(20_000);
    // The tapped message has opened her page already; from home it takes a press on the card,
    // which is there only once the ride is listed.
    if (way === 'home') await rider.press('home_shared_rides_book_now');
    await pass(6000);
    expect(await page()).toEqual(['KA01', false, false]);
  });

  test('who calls again about the cab that she has left, or first calls about it then, is seen there until she is safe', async () => {
    cabs.KA01 = {};
    await tell('SHARE_RIDE');
    await pass(12_000);
    cabs.KA01 = { status: 'COMPLETED' };
    // Coming back to the front makes the app ask again, so it knows that the ride is over before
    // she calls about it.
    await setAppState('background');
    await setAppState('active');
    await pass(12_000);
    cabs.KA01 = { status: 'COMPLETED', sosStatus: 'Pending' };
    await tell('SOS_TRIGGERED');
    await follow();
    await pass(12_000);
    expect(await page()).toEqual(['KA01', true, true]);
    await tell('SOS_TRIGGERED');
    // A second call about the same cab must not take the plate away, not even until the next
    // answer.
    for (let second = 0; second < 20; second++) {
      await pass(1000);
      expect(await page()).toEqual(['KA01', true, true]);
    }

    // It was a false alarm. Her page says no more that she has to be called, and goes on with her.
    cabs = { KA01: { status: 'COMPLETED', sosStatus: 'Resolved' }, KA02: {} };
    await setAppState('background');
    await setAppState('active');
    // Checked each second from the return on, since a call to the emergency number must not flash
    // up before the answers say that she is safe.
    for (let second = 0; second < 20; second++) {
      await pass(1000);
      expect(await rider.sees(/112/)).toBe(false);
    }
    expect(await page()).toEqual(['KA02', false, false]);
  });

  test.each([
    ['was seen open', 60_000],
    ['lasted seconds', 0],
  ])('an old call whose SOS %s, and is closed, opens her ride, which goes on', async (_, openMs) => {
    cabs.KA01 = {};
    await tell('SHARE_RIDE');
    await pass(12_000);
    // Kept for the tap twenty minutes later, which must count as a call from now and not from
    // then.
    const calledAt = Date.now();
    // With 0 the SOS is open and closed between two questions, so the app never hears of it as
    // open.
    if (openMs) cabs.KA01 = { sosStatus: 'Pending' };
    await pass(openMs);
    cabs.KA01 = { sosStatus: 'Resolved' };
    await pass(20 * 60_000);
    await tap('SOS_TRIGGERED', undefined, calledAt);
    await pass(12_000);
    expect(await page()).toEqual(['KA01', false, false]);
    expect(await rider.sees('banner_FollowRideSosSafe')).toBe(true);

    // One that was closed before she calls says nothing of where she is.
    await tell('SOS_TRIGGERED');
    await pass(30_000);
    expect(await page()).toEqual([undefined, false, true]);
  });

  test('a call that names nobody doesn’t read “Marked as safe”, nor has it the name of whoever shares a location', async () => {
    cabs.KA01 = { sosStatus: 'Resolved' };
    await tell('SHARE_RIDE');
    await tell('SOS_TRIGGERED');
    await pass(60_000);
    await tell('SOS_TRIGGERED', '');
    await follow();
    await pass(30_000);
    expect(await page()).toEqual([undefined, false, true]);

    cabs = {};
    backend.answer('GET /sos/trackingDetails/:sosId/', {
      personName: omar.name,
      mobileNumber: omar.mobileNumber,
    });
    // Omar only shares where he is: this state is no active SOS, so he isn't in need.
    backend.answer('GET /sos/:sosId/tracking', { status: 'Pending', sosState: 'LiveTracking' });
    const entity = { sosId: 'omars' };
    await act(async () => sendPush({ type: 'SHARE_RIDE', title: 'Omar', entity }));
    await pass(15_000);
    // The open page is of a call that named nobody. His shared location is no reason to put his
    // name on it.
    expect(await rider.sees(/Omar Khan/)).toBe(false);
  });

  test('a call that comes while her ride is first asked about, whose SOS was closed before, doesn’t read “Marked as safe”', async () => {
    cabs.KA01 = { sosStatus: 'Resolved' };
    await tell('SHARE_RIDE');
    // Half-way through the second answer: the list takes one delay, and the booking that it names
    // is asked for after it. At 300 ms the call comes after 450, at 5000 after 7500.
    await pass(ms * 1.5);
    await tell('SOS_TRIGGERED');
    await follow();
    await pass(30_000);
    expect(await page()).toEqual([undefined, false, true]);
  });

  test('who calls while the app is put away has a name and a number when the line is dead by the tap', async () => {
    await setAppState('background');
    cabs.KA01 = { sosStatus: 'Pending' };
    await tell('SOS_TRIGGERED');
    await pass(12_000);
    // From here on nothing can be asked, so name and number must have been learned while the app
    // was put away.
    backend.answer('*', noNetwork);
    await setAppState('active');
    await tap('SOS_TRIGGERED');
    expect(await rider.sees('SafetyToolsCallPolice')).toBe(true);
    expect(await rider.sees(`contact-${nila.mobileNumber}`)).toBe(true);
  });

  test('a call that the phone has shown by itself is news by its tap, though the app has heard a later message', async () => {
    const calledAt = Date.now();
    await pass(60_000);
    await tell('SHARE_RIDE', omar.personId);
    await pass(12_000);
    backend.answer('*', noNetwork);
    // The call is older than Omar's message, which the app has heard by now. It is still news, as
    // the app hears of it only by this tap.
    await tap('SOS_TRIGGERED', undefined, calledAt);
    expect(await page()).toEqual([undefined, true, true]);
  });

  test('an SOS that nobody ever closed is never said to be over', async () => {
    const calledAt = Date.now();
    cabs.KA01 = { sosStatus: 'Pending' };
    await tell('SHARE_RIDE');
    await tell('SOS_TRIGGERED');
    await pass(15_000);
    cabs.KA01 = { sosStatus: 'Pending', status: 'COMPLETED', rideEndTime: new Date().toISOString() };
    await setAppState('background');
    // More than a day, in which the ride is long over but its SOS was never closed.
    await pass(26 * 3_600_000);
    await setAppState('active');
    await tap('SOS_TRIGGERED', undefined, calledAt);
    await pass(12_000);
    // The old SOS no longer counts as a live alarm, yet "Marked as safe" would be untrue, so the
    // page says neither.
    expect(await page()).toEqual([undefined, false, true]);
    expect(await rider.sees('banner_FollowRideSosSafe')).toBe(false);
  });

  test('who writes in the evening is read in the ride of the evening, and not said to have arrived in the morning', async () => {
    cabs.KA01 = {};
    await tell('SHARE_RIDE');
    await pass(60_000);
    cabs = { KA01: { status: 'COMPLETED' }, KA02: {} };
    // No message has told of the second cab, so the chat has to find it by asking.
    await tapChat();
    for (let second = 0; second < 20; second++) {
      await pass(1000);
      // Either text would mean that the chat stands on the morning's ride, even if just for a
      // second.
      expect(await rider.sees(/has completed|^KA01$/)).toBe(false);
    }
    expect(await rider.sees('chat-input')).toBe(true);
    await rider.press('close-chat-button');
    await pass(1000);
    expect(await page()).toEqual(['KA02', false, false]);
  });

  test('whoever has her chat open when she changes cabs goes on to the next one’s, as does who taps her message on the old one’s page', async () => {
    cabs.KA01 = {};
    await tell('SHARE_RIDE');
    await pass(12_000);
    await tapChat();
    await pass(12_000);
    cabs = { KA01: { status: 'COMPLETED' }, KA02: {} };
    await tell('SHARE_RIDE');
    await pass(20_000);
    expect(await rider.sees('chat-input')).toBe(true);
    await rider.press('close-chat-button');
    await pass(1000);
    expect(await page()).toEqual(['KA02', false, false]);

    // The second part has no message about the third cab: after an hour put away, her page is
    // still that of KA02 when the chat is tapped.
    await setAppState('background');
    cabs = { KA02: { status: 'COMPLETED' }, KA03: {} };
    await pass(3_600_000);
    await setAppState('active');
    await tapChat();
    await pass(20_000);
    expect(await rider.sees('chat-input')).toBe(true);
    await rider.press('close-chat-button');
    await pass(1000);
    expect(await page()).toEqual(['KA03', false, false]);
  });

  test('a ride that gets another driver is said to, or followed there, also while the list still names it', async () => {
    cabs.KA01 = {};
    await tell('SHARE_RIDE');
    await pass(12_000);
    await rider.press('home_shared_rides_book_now');
    await pass(12_000);
    // KA01 has no status and so stays on the list, beside the ride that takes its place.
    cabs = { KA02: {}, KA01: { supersededByBookingId: 'KA02' } };
    await pass(20_000);
    expect(await page()).toEqual(['KA02', false, false]);
    // KA03 isn't in `cabs`, so its booking is refused. With no ride to go on to, the page says
    // that another driver is being sought.
    cabs = { KA02: { supersededByBookingId: 'KA03' } };
    expect(await rider.sees(/^This ride is getting another driver/, 20_000)).toBe(true);
  });

  test('who has just shared a ride is not said to have completed it, though the list names only the one before', async () => {
    cabs.KA01 = {};
    await tell('SHARE_RIDE');
    await pass(3_600_000);
    // Listed in spite of being over. Sent just now, the message must be about a newer ride, which
    // comes ten seconds later.
    cabs.KA01 = { status: 'COMPLETED', isListed: true };
    await tap('SHARE_RIDE', undefined, Date.now());
    await pass(10_000);
    cabs.KA02 = {};
    for (let second = 0; second < 20; second++) {
      await pass(1000);
      expect(await rider.sees(/has completed/)).toBe(false);
    }
    expect(await page()).toEqual(['KA02', false, false]);
  });

  test('her chat opens within seconds while calls hang', async () => {
    cabs.KA01 = {};
    await tell('SHARE_RIDE');
    await pass(12_000);
    // Holds back the answers to all calls, so her name has to come from what the app already
    // knows.
    backend.hold('*');
    await tapChat();
    expect(await rider.sees(/^(Following )?Nila Menon$/, 5000)).toBe(true);
  });

  test('“has shared a ride” says soon that the ride is over, and a new one still opens when it is listed late', async () => {
    const OVER = /^This ride is over/;
    await pass(30_000);
    // A day old, far beyond the 30 seconds in which a ride is awaited, so the page can say that it
    // is over as soon as the answer is there.
    await tap('SHARE_RIDE', undefined, Date.now() - 86_400_000);
    expect(await rider.sees(OVER, ms + 1000)).toBe(true);
    await pass(15_000);
    // Sent now, so the ride may yet be listed. The page gets some seconds more before it has to
    // say that it is over, and goes on looking after that.
    await tap('SHARE_RIDE', undefined, Date.now());
    expect(await rider.sees(OVER, ms + 6000)).toBe(true);
    // Omar's is awaited by itself.
    await tell('SHARE_RIDE', omar.personId);
    cabs.KA02 = { who: omar };
    await pass(6000 + ms);
    cabs.KA01 = {};
    await pass(8000 + 2 * ms);
    expect(await page()).toEqual(['KA01', false, false]);
  });

  test('nobody reads that she needs help half a minute after she is safe, though no message says so', async () => {
    cabs.KA01 = { sosStatus: 'Pending' };
    await tell('SHARE_RIDE');
    await tell('SOS_TRIGGERED');
    await pass(15_000);
    expect([await rider.sees(/^Nila Menon needs help$/), await rider.sees('toast-button')]).toEqual([
      true,
      true,
    ]);
    // Without a message, only the regular questions can bring this, and both home's card and the
    // toast have to go by it.
    cabs.KA01 = { sosStatus: 'Resolved' };
    await pass(30_000);
    expect([await rider.sees(/needs help$/), await rider.sees('toast-button')]).toEqual([false, false]);
  });
});
