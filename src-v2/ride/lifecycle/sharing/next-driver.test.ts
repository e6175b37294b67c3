/*
 * Checks who can follow a ride when its driver, its booking or the contact list changes, and what
 * the rider reads about it. Some tests sign a rider in and act on the store directly, while others
 * start a story on the mock backend, render the app and press through it by id. What the backend
 * was asked is read from the bodies posted to the share endpoint, what went out as a link from the
 * mocked shareText, and what the rider was told from the toast keys. Much of the work runs on
 * after a step returns, so time has to pass before its effect is checked.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { emergencySettings } from '@/api/samples/safety';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { dispatch, store } from '@/app/store/store';
import { authValidation } from '@/auth/session/auth-validation';
import { loggingOutUser } from '@/auth/session/log-out';
import { hideToast, showToast } from '@/design/toast/show-toast';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { haveContacts, mockSettings } from '@/devtools/mock-backend/safety/emergency-settings';
import { shareText } from '@/platform/share/share-text';
import { backend, refusal } from '@/testing/backend';
import { signedInRider, startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { swapToBooking } from '../reallocation/swap-to-booking';
import { selectRideFollowers } from './followers';
import { handleShare } from './ride-sharing';

jest.mock('@/design/video/VideoPlayer', () => ({ VideoPlayer: () => null }));
// Resolving to 'shared' lets the sending count as done, and the recorded call keeps the message
// for the tests to read.
jest.mock('@/platform/share/share-text', () => ({ shareText: jest.fn(async () => 'shared') }));
// The `pure` entry of the testing library doesn't unmount by itself, so without this a rendered
// app would live on into the next test.
afterEach(cleanupAsync);

const SHARE = 'POST /share/ride';
/**
 * Both contacts have a contactPersonId, so handleShare asks the backend for them and doesn't send
 * a link.
 */
const mother = { name: 'Meera', mobileNumber: '9000000001', contactPersonId: 'mother' };
const father = { name: 'Arun', mobileNumber: '9000000002', contactPersonId: 'father' };

test('who follows the ride is let into that of the next driver too, or the rider is told', async () => {
  await signedInRider();
  changeRider.setEmergencyContacts([mother, father]);
  await settled(handleShare(mother));
  // keepFollowers hands back no promise and loads its code with a dynamic import, so the extra
  // second lets the sharing finish after the swap itself has settled.
  const goOver = async (from: string, to: string) => {
    await settled(swapToBooking(from, to, 'better_driver'));
    await pass(1000);
  };
  await goOver('first', 'second');
  const toMother = { emergencyContactNumbers: [mother.mobileNumber] };
  // One body comes from handleShare and the other from the swap. The father was never picked, so
  // his number is in neither.
  expect(backend.bodies(SHARE)).toEqual([toMother, toMother]);

  // The refusal has to be in place before the second swap, which then tries to share with the
  // mother again and fails.
  backend.answer(SHARE, refusal(500));
  hideToast();
  await goOver('second', 'third');
  expect(toasts().at(-1)).toBe('RideNoLongerShared');
  // A failed attempt also forgets the followers, so that no contact is still shown as following a
  // ride they can't see.
  expect(store.getState().session.liveSharingEmergencyContacts).toBeUndefined();
});

// The last column says whether the message has the start code. The passenger needs it to begin the
// ride, so it is sent to them and left out of the plain link.
test.each([
  ['a ride’s link', 'live-tracking-link', false],
  ['its passenger the ride’s link and start code', 'live-tracking-passenger', true],
])(
  'who has sent %s reads that it shows the earlier driver, and sends that of the next',
  async (_, share, hasCode) => {
    await startStory('driver-on-the-way');
    await renderApp();
    const sentLink = () => jest.mocked(shareText).mock.lastCall?.[0].message;
    // Read anew at each call, because replacing the driver changes the ride's id; `first` keeps
    // the one from before.
    const rideId = () => String(mockBookings.current().state.rideId);
    const first = rideId();
    for (const id of ['floating_menu_share', share, 'safety_card_close']) await rider.press(id);
    expect(sentLink()).toContain(first);
    // Whoever misses it the first time reads it again with the driver after that.
    for (const times of [1, 2]) {
      turn('replaceDriver');
      turn('setCalm', false);
      // Counts the warnings shown so far, so the second round waits for a second one and isn't
      // satisfied by the first.
      const told = () => toasts().filter(key => key === 'LinkShowsEarlierDriver');
      await eventually(() => expect(told()).toHaveLength(times), 60_000);
    }
    // Another message may take its place for a moment. A toast takes no presses while it comes in.
    act(() => showToast('YourDriverIsOnTheWay'));
    await pass(5000);
    await rider.press('toast-button');
    await eventually(() => expect(sentLink()).toContain(rideId()));
    // Without this, the check above would also pass if the driver had never been replaced and the
    // old link were still the last one sent.
    expect(rideId()).not.toBe(first);
    expect(/Start code: \d/.test(String(sentLink()))).toBe(hasCode);
  },
);

// Here the next driver comes from a new search and not from a reallocation, yet the warning about
// the old link has to appear just the same.
test('who searches again after their driver has cancelled reads that the link they sent shows that one', async () => {
  await startStory('driver-on-the-way');
  await renderApp();
  for (const id of ['floating_menu_share', 'live-tracking-link', 'safety_card_close']) await rider.press(id);
  await rider.turn('setPhase', 'DRIVER_CANCELLED');
  turn('setCalm', false);
  await rider.press('search-again');
  // The fares of the story's own search are asked for anew.
  await pass(5000);
  await rider.slide('slide-to-confirm');
  await eventually(() => expect(toasts()).toContain('LinkShowsEarlierDriver'), 60_000);
});

// The order makes the case: the swap's request is held open, the rider logs out, the next one
// signs in, and then the answer arrives.
test('a ride that goes over to its next driver during a log-out isn’t given to the next rider', async () => {
  await signedInRider();
  const held = backend.hold('POST /rideBooking/:id');
  void swapToBooking('first', 'second', 'better_driver');
  // Lets the swap get as far as its request, so that the log-out falls in the middle of it.
  await pass(0);
  loggingOutUser(dispatch);
  authValidation({ token: 'next', isPersonBlocked: false, person: { id: 'nila' } }, { channel: 'otp' });
  held[0]?.answer(refusal());
  await pass(1000);
  // A single held request shows that the refused one wasn't repeated in the next rider's session.
  expect(held).toHaveLength(1);
  expect(selectActiveBookingIds(store.getState())).toEqual([]);
});

test('who follows a ride is known for that ride alone, whatever becomes of another one', async () => {
  await signedInRider();
  changeRider.setEmergencyContacts([mother, father]);
  // Makes a booking both active and current, as the contact rows in the session belong to one ride
  // at a time.
  const bringToFront = (payload: string) => {
    changeRider.addActiveBookingIds(payload);
    changeRider.setBookingId(payload);
  };
  const followersOf = (bookingId: string) => selectRideFollowers(store.getState(), bookingId);
  bringToFront('now');
  await settled(handleShare(mother));
  // Resetting a booking other than the shared one must leave the followers alone.
  resetIds('tomorrow');
  expect(followersOf('now')).toEqual([mother.mobileNumber]);

  bringToFront('next');
  // The mother follows 'now', and that must not carry over to another booking that comes to the
  // front.
  expect(followersOf('next')).toEqual([]);
  await settled(handleShare(father));
  resetIds('now');
  expect(followersOf('next')).toEqual([father.mobileNumber]);
  // Resetting the booking that is shared does clear the rows, unlike the two resets before.
  resetIds('next');
  expect(store.getState().session.liveSharingEmergencyContacts).toBeUndefined();
});

const shareCard = 'fb9cd397-cad0-4bba-b549-d81e2e41d130';

/**
 * Fills in the form but doesn't save it, so that a test can first set how the backend will answer.
 */
async function addContact() {
  const steps = [shareCard, 'live-tracking-setup', 'add-first-contact', 'add-contact-manually'];
  for (const id of steps) await rider.press(id);
  await rider.type('mobile-number-input', '9999955551');
  await rider.type('name-input', 'Amma');
}

test.each([
  ['is let into it', true],
  ['can be, where that fails', false],
])('a contact who is added during a ride %s', async (_, isReached) => {
  await startStory('riding');
  turn('setDriving', false);
  await renderApp();
  // Set before the contact is saved, since saving is what sends the share request.
  if (!isReached) backend.answer(SHARE, refusal(500));
  await addContact();
  await rider.press('save-contact-button');
  await pass(3000);
  // The request goes out in both cases; they differ in what the card shows afterwards.
  expect(backend.bodies(SHARE)).toEqual([{ emergencyContactNumbers: ['9999955551'] }]);
  await act(async () => navigate('liveTab_homeScreen'));
  await rider.press(shareCard);
  await pass(1000);
  // A contact reads either as following or as one to share with, so the two answers must be
  // opposites.
  expect([await rider.sees(/Can follow your ride/), await rider.sees('share-with-contact')]).toEqual([
    isReached,
    !isReached,
  ]);
});

// The patterns are anchored at both ends, as the shorter text is also the beginning of the longer
// one.
test.each([
  ['driver-arrived', 'floating_menu_share', /^Can follow your ride once it starts$/],
  ['riding', shareCard, /^Can follow your ride$/],
])('in the story %s, a contact who always gets rides is marked (%s): %s', async (story, share, status) => {
  await startStory(story);
  turn('setDriving', false);
  haveContacts();
  await renderApp();
  await rider.press(share);
  expect(await rider.sees(status, 5000)).toBe(true);
});

// The first save fails from the app's point of view, so the rider presses again. The contact must
// still be let in, and with one request, not two.
test.each(['answerLost', 'garbled'] as const)(
  'a contact whose saving was answered with %s is let into the ride, too',
  async fault => {
    await startStory('riding');
    turn('setDriving', false);
    await renderApp();
    await addContact();
    // Set after the form is filled in, so that the fault hits the saving.
    callFaults.failNext('POST /profile/defaultEmergencyNumbers', fault);
    await rider.press('save-contact-button');
    await pass(3000);
    await rider.press('save-contact-button');
    await pass(3000);
    expect(backend.bodies(SHARE)).toEqual([{ emergencyContactNumbers: ['9999955551'] }]);
  },
);

test('a contact for night rides isn’t said to follow one that began in the evening, and can be let into it', async () => {
  await startStory('riding');
  turn('setDriving', false);
  mockSettings.update(emergencySettings);
  await renderApp();
  // Two hours on, it is night by the clock, but the ride has already begun, and its start decides
  // whether the contact follows by themselves.
  jest.setSystemTime(Date.now() + 2 * 3_600_000);
  await rider.press(shareCard);
  expect([await rider.sees('share-with-contact', 5000), await rider.sees(/Can follow your ride/)]).toEqual([
    true,
    false,
  ]);
});

// The reverse of the test before: the driver arrives in the evening, but the ride starts after the
// clock has moved on, so the contact does follow.
test('nor is one said to be left out of a night ride whose driver came in the evening', async () => {
  await startStory('driver-arrived');
  turn('setDriving', false);
  mockSettings.update(emergencySettings);
  await renderApp();
  await rider.press('floating_menu_share');
  expect(await rider.sees('share-with-contact', 5000)).toBe(true);
  await rider.press('safety_card_close');
  jest.setSystemTime(Date.now() + 2 * 3_600_000);
  // The phase has to change after the clock does, or the ride would count as begun in the evening.
  await rider.turn('setPhase', 'RIDE_IN_PROGRESS');
  await rider.press(shareCard);
  expect(await rider.sees(/Can follow your ride/, 20_000)).toBe(true);
});
