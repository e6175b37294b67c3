/*
 * Runs useProfileForm without its screen, against a fake backend and a clock that the tests move
 * on. Each test starts a fresh app, signs a rider in, acts on the hook's result and then looks at
 * the store or at the bodies that were sent. Typing and submitting stand in separate act calls,
 * since submit has to come from the render that already knows the typed values.
 */
import { act } from '@testing-library/react-native';
import { riderProfile } from '@/api/samples/account';
import {
  selectMobileNumber,
  selectRider,
  selectUserProfile,
  selectWasReferred,
} from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { selectNeedsOnboarding } from '@/shell/navigation/start-screen';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass, settled } from '@/testing/time';
import { socialAuthValidation } from '../accounts/social-auth-validation';
import { authValidation } from '../session/auth-validation';
import { useProfileForm } from './use-profile-form';

test('a number that is proved after signing in with another account is kept whole, as one that signed in', async () => {
  freshApp();
  // The person comes without a masked number, so the form asks for one and won't save until it is
  // proved.
  authValidation({ token: 'mock-auth-1', person: { id: 'p1' } }, { channel: 'otp' });
  const { result } = renderHookInApp(() => useProfileForm({}));
  await pass(100);
  await act(async () => {
    result.current.changeName('Nila');
    result.current.number?.handleMobileChange('98450 12345');
  });
  await act(async () => result.current.number?.proof.send());
  await pass(1000);
  // The test never calls verify itself: the submit below gets through only if typing the code has
  // led to the proof.
  await act(async () => result.current.number?.proof.changeCode('1234'));
  await pass(1000);
  await act(async () => void result.current.submit());
  await pass(1000);
  // The space that was typed is gone, and no digit is masked.
  expect(selectMobileNumber(store.getState())).toBe('9845012345');
});

test('the form closes for a newcomer who comes back to it and has filled it in in another tab', async () => {
  freshApp();
  authValidation({ token: 'mock-auth-1', person: { id: 'p1' } }, { channel: 'otp' });
  renderHookInApp(() => useProfileForm({}));
  await pass(1000);
  const name = () => selectUserProfile(store.getState())?.firstName;
  // The first answer brought no name, so the form is still open.
  expect(name()).toBeUndefined();
  backend.answer('GET /profile', { ...riderProfile, firstName: 'Nila' });
  // Coming back to the foreground is what makes the hook ask again. Nothing is submitted here.
  await act(async () => {
    putAway();
    takeUp();
  });
  await pass(1000);
  expect(name()).toBe('Nila');
});

test('the form closes for a known rider whose name was lost with the line, as soon as that is back', async () => {
  freshApp();
  backend.answer('GET /profile', noNetwork);
  const account = { idToken: null, email: 'nila@example.com', name: null };
  await settled(socialAuthValidation({ isNew: false, token: 'mock-auth-1' }, account, 'Google'));
  renderHookInApp(() => useProfileForm({}));
  // The request keeps failing all this time, and the form has to stay open.
  await pass(20_000);
  expect(selectNeedsOnboarding(store.getState())).toBe(true);
  backend.answer('GET /profile', riderProfile);
  // Nothing calls the hook in between: the attempts that go on since the mount have to pick up the
  // new answer.
  await pass(11_000);
  expect(selectNeedsOnboarding(store.getState())).toBe(false);
});

test('a code that was typed but not verified counts too, and one that is refused holds the rider up only once', async () => {
  freshApp();
  // The masked number counts as having one, so these submits aren't held up for a proof.
  authValidation(
    { token: 'mock-auth-1', person: { id: 'p1', maskedMobileNumber: '98...45' } },
    { channel: 'otp' },
  );
  const { result } = renderHookInApp(() => useProfileForm({}));
  await pass(100);
  const goOnWith = async (code: string) => {
    await act(async () => {
      result.current.changeName('Nila');
      result.current.referral.changeCode(code);
    });
    await act(async () => void result.current.submit());
    await pass(1000);
  };
  const [APPLY, SAVE] = ['POST /person/applyReferral', 'POST /profile'];

  // The answers are used in turn: FRIEND1 meets a dead line, FRIEND2 a refusal.
  backend.answer(APPLY, noNetwork, refusal(400));
  await goOnWith('FRIEND1');
  expect(result.current.referral.error).toBe('UnableToConnectCheckInternetTryAgain');
  await goOnWith('FRIEND2');
  // Neither attempt has reached the saving of the profile.
  expect([result.current.referral.error, backend.bodies(SAVE)]).toEqual(['InvalidReferralCode', []]);
  // The refused code is still in the field, yet this second press saves.
  await act(async () => void result.current.submit());
  await pass(1000);
  expect(backend.bodies(SAVE)).toHaveLength(1);

  // A dead line isn't a refusal, so FRIEND3 is sent again with the next submit, and the profile is
  // then saved for the second time.
  backend.answer(APPLY, noNetwork);
  await goOnWith(' FRIEND3 ');
  backend.answer(APPLY);
  await act(async () => void result.current.submit());
  await pass(1000);
  // The code was typed with spaces around it and is sent without them.
  expect([backend.bodies(APPLY).at(-1), backend.bodies(SAVE).length]).toEqual([{ code: 'FRIEND3' }, 2]);
  expect([result.current.referral.isApplied, selectWasReferred(store.getState())]).toEqual([true, true]);
});

test('the assistance that a newcomer asks for is on for their rides', async () => {
  freshApp();
  authValidation(
    { token: 'mock-auth-1', person: { id: 'p1', maskedMobileNumber: '98...45' } },
    { channel: 'otp' },
  );
  const { result } = renderHookInApp(() => useProfileForm({}));
  await pass(100);
  const disability = { id: 'd3', tag: 'LOCOMOTOR_DISABILITY', description: 'Locomotor Disability' };
  await act(async () => {
    result.current.changeName('Nila');
    result.current.setDisability(disability);
  });
  await act(async () => void result.current.submit());
  await pass(1000);
  // The store keeps the whole entry here, not just its tag.
  expect(selectRider(store.getState()).specialAssistance).toEqual(disability);
});
