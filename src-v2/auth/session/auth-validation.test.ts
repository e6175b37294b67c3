import { selectToken } from '@/app/rider/auth-slice';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { fileStore } from '@/platform/files/file-store';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import type { VerifyAnswer } from '../auth-endpoints';
import { doesAuthResponseMatchMobileNumber } from './auth-response-match';
import { authValidation } from './auth-validation';
import { loggingOutUser } from './log-out';

beforeEach(freshApp);

const verified: VerifyAnswer = {
  token: 't1',
  isPersonBlocked: false,
  person: { id: 'p1', firstName: 'Asha', maskedMobileNumber: '984****345' },
};
const entered = { channel: 'otp', phoneNumber: '9845012345', email: 'asha@example.com' } as const;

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
  dispatch(sessionActions.setUserLanguage('HINDI'));
  authValidation(verified, entered);
  expect(selectToken(store.getState())).toBe('t1');
  expect(selectUserProfile(store.getState())).toMatchObject({ firstName: 'Asha', language: 'HINDI' });
  expect(getStringItem('SESSION_KEY')).toBe(
    '{"email":"asha@example.com","nextScreen":"UpdateProfile","token":"t1"}',
  );
  await pass(0);
  expect([backend.calls(), backend.bodies()]).toEqual([['POST /profile'], [{ language: 'HINDI' }]]);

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
