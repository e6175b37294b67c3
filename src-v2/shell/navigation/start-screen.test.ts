/*
 * Checks when onboarding is asked for, against the real store filled through its actions. The
 * table goes through names, numbers and whether the rider has just signed in. The last test makes
 * sure that this last flag is saved, as the selector depends on it after a restart.
 */
import { setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, persistor, store } from '@/app/store/store';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { freshApp } from '@/testing/fresh-app';
import { selectNeedsOnboarding } from './start-screen';

// The columns after the title are the profile, the number known to the device, whether the sign-in
// has just happened, and whether onboarding is expected.
test.each<[string, { firstName?: string; maskedMobileNumber?: string }, string | null, boolean, boolean]>([
  ['without a name', { maskedMobileNumber: '9*' }, null, false, true],
  ['with an empty name', { firstName: '', maskedMobileNumber: '9*' }, null, false, false],
  [
    'with an empty name, after the sign-in',
    { firstName: '', maskedMobileNumber: '9*' },
    '9845012345',
    true,
    true,
  ],
  ['with a name and a number', { firstName: 'Asha', maskedMobileNumber: '9*' }, null, true, false],
  ['without a number, after the sign-in', { firstName: 'Asha' }, null, true, true],
  ['whose number the device knows', { firstName: 'Asha' }, '9845012345', true, false],
  ['without a number, later', { firstName: 'Asha' }, null, false, false],
])('a rider %s', (_, profile, number, hasJustSignedIn, isAsked) => {
  freshApp();
  dispatch(userActions.setProfile({ id: 't', payload: profile as never }));
  dispatch(userActions.setMobileNumber({ id: 't', payload: number }));
  dispatch(sessionActions.setOnboardingSession(hasJustSignedIn));
  // Without a token the selector returns true before it looks at the profile, and the rows would
  // prove nothing.
  dispatch(setToken('t'));
  expect(selectNeedsOnboarding(store.getState())).toBe(isAsked);
});

test('who closes the app at the form for a missing number is asked again', () => {
  freshApp();
  dispatch(sessionActions.setOnboardingSession(true));
  // Writes the state out now, as storage is read in the next line without waiting.
  persistor.flush();
  expect(keyValueStore.getString('saved_state_session')).toContain('"isOnboardingSession":true');
});
