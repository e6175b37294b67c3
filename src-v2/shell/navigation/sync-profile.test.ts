/*
 * Checks how the rider's profile and the phone agree after a sign-in, a lost connection or time in
 * the background. A small backend remembers the language it was last told and answers slowly, so a
 * wrong order of calls shows up as a wrong language. Other tests follow the push token, the mark
 * for a first ride and calls left over from an ended session. Tokens differ from test to test, and
 * stored items are deleted where they would reach into the next one.
 */
import { act } from '@testing-library/react-native/pure';
import { createElement } from 'react';
import { riderProfile } from '@/api/samples/account';
import { handleApiCallWithOfflineFallback } from '@/app/http/connection/offline-fallback';
import { storePendingRequest, syncPendingRequests } from '@/app/http/connection/pending-requests';
import { selectToken, setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem, getStringItem, setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { sendProfile } from '@/auth/language/send-profile';
import { authValidation } from '@/auth/session/auth-validation';
import { selectLanguage } from '@/i18n/effective-language';
import { watchFailedCalls } from '@/shell/start/watch-failed-calls';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp, signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { eventually, pass, settled } from '@/testing/time';
import { Main } from './Main';
import { syncProfile } from './sync-profile';
import '@/app/endpoints/feedback';

const ANSWER_MS = 500;

beforeEach(() => {
  freshApp();
  let known = 'ENGLISH';
  // A function, so that each answer carries the language known at that moment and not the one from
  // the start.
  backend.answer('GET /profile', () => ({ ...riderProfile, language: known }));
  backend.delay('POST /profile', ANSWER_MS);
  backend.answer('POST /profile', ({ body }) => {
    // A profile update without a language, such as one with just a push token, leaves the known
    // one as it is.
    known = body.language ?? known;
    return { result: 'Success' };
  });
});

test('a language chosen while the profile is on its way stays chosen', async () => {
  dispatch(setToken('t3'));
  // A first sync is finished beforehand, so the one under test has nothing left over from the
  // sign-in.
  await settled(syncProfile());
  backend.delay('GET /profile', ANSWER_MS);
  const sync = syncProfile();
  // The choice falls 250 ms into a request of 500 ms, so the answer arrives after it and must not
  // overwrite it.
  await pass(ANSWER_MS / 2);
  sendProfile('HINDI');
  await settled(sync);
  expect(selectLanguage(store.getState())).toBe('HINDI');
});

// The backend knows English until it is told otherwise. If the profile were asked for before the
// waiting choice was sent, the answer would turn Hindi back into English.
test.each([
  [
    'at sign-in',
    () => {
      dispatch(sessionActions.setUserLanguage('HINDI'));
      dispatch(sessionActions.setUserHasSetLanguage(true));
      authValidation({ token: 't1', person: { id: 'p1', firstName: 'Asha' } }, { channel: 'otp' });
    },
  ],
  [
    'without a connection',
    () => {
      dispatch(setToken('t2'));
      storePendingRequest({ endpoint: 'updateProfile', mutationConfig: { language: 'HINDI' } }, {});
    },
  ],
])('a language chosen %s is told before the profile is asked for', async (_, choose) => {
  choose();
  await settled(syncProfile());
  expect(selectLanguage(store.getState())).toBe('HINDI');
});

test('a phone that starts without a connection tells later where messages reach it', async () => {
  dispatch(setToken('t7'));
  setStringItem('FCM_TOKEN', 'new-push-token');
  // The first sync fails, so the push token is still untold when the connection returns.
  backend.answer('GET /profile', noNetwork);
  await settled(syncProfile());
  backend.answer('GET /profile', riderProfile);
  // A little over a minute, in which the app has to try again without being asked.
  await pass(61_000);
  // The list has one entry, so telling the token twice would fail as well.
  expect(backend.bodies('POST /profile')).toMatchObject([{ deviceToken: 'new-push-token' }]);
  deleteItem('FCM_TOKEN');
});

test('a first ride that waits for its rating isn’t taken for an earlier one', async () => {
  deleteItem('CUSTOMER_FIRST_RIDE');
  dispatch(setToken('t4'));
  backend.answer('GET /profile', { ...riderProfile, hasTakenRide: true });
  // The backend already says that a ride was taken, but this booking is still active and may be
  // that very ride. The mark is therefore set only once the booking is removed.
  dispatch(userActions.addActiveBookingIds({ id: 't4', payload: 'booking-1' }));
  await settled(syncProfile());
  expect(getStringItem('CUSTOMER_FIRST_RIDE')).toBeFalsy();
  dispatch(userActions.removeActiveBookingId({ id: 't4', payload: 'booking-1' }));
  await settled(syncProfile());
  expect(getStringItem('CUSTOMER_FIRST_RIDE')).toBe('true');
});

const rating = { endpoint: 'rateRide', mutationConfig: { rideId: 'ride-1', rating: 5 } } as const;
/**
 * Stores the rating as if it had been given offline and then sends what waits, which meets the
 * refusal.
 */
async function rateLater() {
  storePendingRequest(rating, {});
  await syncPendingRequests();
}

// The number is how often the rating is sent in all: the refused attempt alone makes 1, and
// sending it again after the same rider signs in makes 2. Somebody else who signs in must not send
// it.
test.each([
  ['calls that wait when the backend ends the session are', 'their rider', riderProfile.id, 2, rateLater],
  ['calls that wait when the backend ends the session are', 'nobody else', 'p2', 1, rateLater],
  [
    'the call with which the session turns out to have ended is',
    'its rider',
    riderProfile.id,
    2,
    () => handleApiCallWithOfflineFallback(rating),
  ],
])('%s sent by %s', async (_, __, id, sent, rate) => {
  const RATE = 'POST /feedback/rateRide';
  const signIn = (token: string, personId: string) =>
    authValidation({ token, person: { id: personId, firstName: 'Asha' } }, { channel: 'otp' });
  watchFailedCalls();
  // The first attempt is refused because the session has ended, and a later one succeeds.
  backend.answer(RATE, refusal(401, 'INVALID_TOKEN'), { result: 'Success' });
  signIn('t5', riderProfile.id);
  await settled<unknown>(rate());
  // The refusal has to sign the rider out, or the sign-in below would not be a new session.
  expect(selectToken(store.getState())).toBeNull();

  // The profile must carry the id of whoever signs in now, to match the sign-in.
  backend.answer('GET /profile', { ...riderProfile, id });
  signIn('t6', id);
  await settled(syncProfile());
  await pass(1000);
  expect(backend.bodies(RATE)).toHaveLength(sent);
  // Nothing stays behind in either case: the calls are sent for their rider or dropped for
  // another.
  expect(getStringItem('LEFT_REQUESTS' as never)).toBeUndefined();
});

test('a phone that is taken up again gets the messages that another one has got meanwhile', async () => {
  await signedInRider();
  setStringItem('FCM_TOKEN', 'own-push-token');
  // The masked token fits this phone's own, with "own" at the start and "ken" at the end, so
  // messages come here at first.
  backend.answer('GET /profile', { ...riderProfile, maskedDeviceToken: 'own***ken' });
  renderInApp(createElement(Main));
  await pass(1000);
  // From now on the backend names another phone's token, which the app can find out only by asking
  // again.
  backend.answer('GET /profile', { ...riderProfile, maskedDeviceToken: 'oth***one' });
  await act(async () => void dispatch(sessionActions.setAppState('background')));
  // Time in the background comes before the return, as coming back after a while is what has to
  // bring the new check.
  await pass(20_000);
  await act(async () => void dispatch(sessionActions.setAppState('active')));
  // Looks at the last update sent, since the start may have sent some of its own.
  await eventually(() =>
    expect(backend.bodies('POST /profile').at(-1)).toMatchObject({ deviceToken: 'own-push-token' }),
  );
  deleteItem('FCM_TOKEN');
});
