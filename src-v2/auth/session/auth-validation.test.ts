/*
 * Tests signing in from the backend's answer to the stored session, and logging out again.
 * `authValidation` is fed variations of one good answer, `verified`, and the checks look at the
 * store, the saved session, the analytics calls and the requests that reach the fake backend. Much
 * of it concerns which language wins, the device's or the profile's. `authValidation` returns
 * before its requests are through, so the tests let time pass before they look at the backend.
 */
import { riderProfile } from '@/api/samples/account';
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import { moEngageAnalytics } from '@/app/analytics/services/mo-engage';
import { selectToken } from '@/app/rider/auth-slice';
import { selectUserProfile } from '@/app/rider/user-selectors';
import type { LanguageName } from '@/app/session/languages';
import { sessionActions } from '@/app/session/session-slice';
import { getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { selectLanguage } from '@/i18n/effective-language';
import { fileStore } from '@/platform/files/file-store';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { socialAuthValidation } from '../accounts/social-auth-validation';
import type { VerifyAnswer } from '../auth-endpoints';
import { doesAuthResponseMatchMobileNumber } from './auth-response-match';
import { authValidation } from './auth-validation';
import { loggingOutUser } from './log-out';

beforeEach(freshApp);

/**
 * Both actions are needed for a deliberate choice: `languageOf` prefers the device's language to
 * that of a known rider only when the flag is set.
 */
function choose(language: LanguageName) {
  dispatch(sessionActions.setUserLanguage(language));
  dispatch(sessionActions.setUserHasSetLanguage(true));
}

/**
 * The masked number fits the one in `entered`: 9845012345 starts with 984 and ends with 345. Tests
 * that change neither therefore pass the number check.
 */
const verified: VerifyAnswer = {
  token: 't1',
  isPersonBlocked: false,
  person: { id: 'p1', firstName: 'Asha', maskedMobileNumber: '984****345' },
};
const entered = { channel: 'otp', phoneNumber: '9845012345', email: 'asha@example.com' } as const;

// Each row breaks one check. A missing token is refused first, and the blocked flag only decides
// under which name; 984****346 fails because the typed number ends in 345. All of them throw
// before the session is filled, which is why nothing is stored.
test.each([
  ['PERSON_BLOCKED', { isPersonBlocked: true, token: undefined }],
  ['NO_TOKEN', { token: undefined }],
  ['AUTH_RESPONSE_MOBILE_MISMATCH', { person: { maskedMobileNumber: '984****346' } }],
])('%s signs nobody in and stores nothing', (refusal, changes) => {
  expect(() => authValidation({ ...verified, ...changes }, entered)).toThrow(refusal);
  expect(selectToken(store.getState())).toBeNull();
  expect(getStringItem('SESSION_KEY')).toBeUndefined();
});

test('a blocked rider whom the backend gives a token is signed in, as blocked', () => {
  authValidation({ ...verified, isPersonBlocked: true }, entered);
  expect(selectToken(store.getState())).toBe('t1');
  expect(selectUserProfile(store.getState())).toMatchObject({ isBlocked: true });
});

test('a verified code signs in, tells the chosen language, and logging out leaves nothing behind', async () => {
  choose('HINDI');
  const logIn = jest.spyOn(cleverTapAnalytics, 'logIn');
  const setUserIdentity = jest.spyOn(moEngageAnalytics, 'setUserIdentity');
  authValidation(verified, entered);
  expect(logIn).toHaveBeenCalledWith(expect.objectContaining({ 'Preferred Language': 'HINDI' }));
  // The full number can only come from what was typed, as the answer holds just the masked one.
  expect(setUserIdentity).toHaveBeenCalledWith('p1', 'Asha', '9845012345');
  expect(selectToken(store.getState())).toBe('t1');
  expect(selectUserProfile(store.getState())).toMatchObject({ firstName: 'Asha', language: 'HINDI' });
  // Compared as text, so the order of the keys matters as well as their values.
  expect(getStringItem('SESSION_KEY')).toBe(
    '{"email":"asha@example.com","nextScreen":"UpdateProfile","token":"t1"}',
  );
  await pass(0);
  expect([backend.calls(), backend.bodies()]).toEqual([['POST /profile'], [{ language: 'HINDI' }]]);

  // Files by folder, as the mocked `list` gives them out. `splash.json` is the one that must
  // survive the logout, so it is missing from the removals expected below.
  const files: Record<string, string[]> = {
    '': ['safety-recording-1.m4a', 'splash.json', 'issue-doc-1.pdf', 'issue-video-2.mp4'],
    'map-snapshots': ['journey-1.jpg'],
    downloads: ['receipt.pdf'],
  };
  jest.spyOn(fileStore, 'list').mockImplementation(async folder => files[folder] ?? []);
  const remove = jest.spyOn(fileStore, 'remove').mockResolvedValue();
  loggingOutUser(dispatch);
  await pass(1);
  expect(remove.mock.calls.flat()).toEqual([
    'safety-recording-1.m4a',
    'issue-doc-1.pdf',
    'issue-video-2.mp4',
    'map-snapshots/journey-1.jpg',
    'downloads/receipt.pdf',
  ]);
  expect([selectToken(store.getState()), selectUserProfile(store.getState())]).toEqual([null, undefined]);
  expect([getStringItem('SESSION_KEY'), getStringItem('REGISTRATION_TOKEN')]).toEqual([undefined, undefined]);
});

test.each(['ulvo', 'velkaRombu'] as const)(
  'only a language that was chosen, or that a newcomer reads, becomes that of the profile (%s)',
  async edition => {
    // The flag is not set here and the rider has a name, so the HINDI of the profile wins and
    // there is nothing to send.
    dispatch(sessionActions.setAppName(edition));
    const person = { ...verified.person, language: 'HINDI' };
    authValidation({ ...verified, person }, entered);
    await pass(0);
    expect([backend.bodies('POST /profile'), selectLanguage(store.getState())]).toEqual([[], 'HINDI']);

    loggingOutUser(dispatch);
    await pass(1);
    // Only the language is set, without the flag. It still beats the ENGLISH of the profile,
    // because the second rider counts as a newcomer.
    dispatch(sessionActions.setUserLanguage('TAMIL'));
    authValidation(
      { ...verified, token: 't2', person: { id: 'p2', language: 'ENGLISH' } },
      { channel: 'otp' },
    );
    await pass(0);
    // The list covers both sign-ins, so its single entry also shows that the first one sent
    // nothing.
    expect([backend.bodies('POST /profile'), selectLanguage(store.getState())]).toEqual([
      [{ language: 'TAMIL' }],
      'TAMIL',
    ]);
  },
);

test('who signs in with another account keeps the language that they have chosen', async () => {
  choose('HINDI');
  // The profile says ENGLISH while HINDI was chosen, so the one request expected below carries the
  // choice to the backend.
  backend.answer('GET /profile', { ...riderProfile, language: 'ENGLISH' });
  await settled(
    socialAuthValidation(
      { isNew: false, token: 't3' },
      { idToken: null, email: 'asha@example.com', name: null },
      'Google',
    ),
  );
  await pass(0);
  expect(backend.bodies('POST /profile')).toEqual([{ language: 'HINDI' }]);
});

// `+91 99900 00555` becomes 919990000555 and fits once two digits are skipped. 12349990000555
// would need four, one more than allowed. An empty entry leaves nothing to compare and passes,
// while `9999` has no masked part and fails.
test.each([
  ['999****555', '9990000555', true],
  ['999****555', '+91 99900 00555', true],
  ['999****555', '12349990000555', false],
  ['999****555', '9990000556', false],
  ['999****555', '', true],
  ['9999', '9999', false],
  [undefined, '9990000555', false],
])('the masked number %s can be %s: %s', (masked, number, expected) =>
  expect(doesAuthResponseMatchMobileNumber(masked, number)).toBe(expected),
);
