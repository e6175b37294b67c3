import { act, cleanupAsync, fireEvent, screen } from '@testing-library/react-native/pure';
import type { ProfileRes } from '@/api/entities/rider/profile';
import { storePendingRequest } from '@/app/http/connection/pending-requests';
import { setToken } from '@/app/rider/auth-slice';
import { selectRider, selectUserProfile } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { goBack, popTo } from '@/app/routes/navigate';
import { sessionActions } from '@/app/session/session-slice';
import { getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { LegalDocumentDetailFlow } from '@/auth/legal/LegalDocumentDetailFlow';
import '@/app/endpoints/feedback';
import { Button } from '@/design/button/Button';
import { DEFAULT_RIDE_PREFERENCES } from '@/ride/preferences/preference-rules';
import { commitPreferences } from '@/ride/preferences/preferences-slice';
import { sosActions } from '@/safety/sos/sos-slice';
import { triggerIfEligible } from '@/support/app-review/app-review';
import { ReviewPromptModal } from '@/support/app-review/ReviewPromptModal';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { riderId, signedInRider, startStory, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { UpdateMyProfile } from './details/UpdateMyProfile';
import { DeleteAccount } from './leaving/DeleteAccount';
import { ProfileTab } from './ProfileTab';
import { PreferencesFlow } from './preferences/PreferencesFlow';
import { CommunicationsFlow } from './settings/CommunicationsFlow';

jest.mock('@/app/routes/navigate');
jest.mock('@/platform/web-page/WebPage', () => ({ WebPage: () => null }));
jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'GLIMRA_URL' ? 'https://content.mock' : ''),
}));

/** Presses each in turn, and lets the backend answer. */
async function press(...ids: string[]) {
  for (const id of ids) await rider.press(id);
  await pass(10_000);
}
const renderDeletion = () =>
  renderInApp(
    <DeleteAccount>{open => <Button testID="delete-account" text="Delete" onPress={open} />}</DeleteAccount>,
  );
const isOn = (id: string) => screen.getByTestId(id).props.accessibilityState.checked;

beforeEach(async () => {
  await signedInRider();
  jest.clearAllMocks();
});
afterEach(cleanupAsync);

test('logging out first sends what still waits for a connection', async () => {
  renderInApp(<ProfileTab />);
  const RATE = 'POST /feedback/rateRide';
  storePendingRequest({ endpoint: 'rateRide', mutationConfig: { rideId: 'ride-1', rating: 5 } }, {});
  await rider.press('log-out');
  expect(await rider.sees(/^Ratings or reports not sent yet$/, 1000)).toBe(true);
  await press('logout_confirm_button');
  expect(backend.calls().filter(call => [RATE, 'POST /auth/logout'].includes(call))).toEqual([
    RATE,
    'POST /auth/logout',
  ]);
  expect(riderId()).toBe('');
});

test('who presses “Log out” twice is asked all the same', async () => {
  renderInApp(<ProfileTab />);
  await rider.press('log-out');
  expect(await rider.sees('logout_confirm_button', 1000)).toBe(true);
  fireEvent.press(screen.getByTestId('logout_confirm_button'));
  await pass(10_000);
  expect(backend.sent('POST /auth/logout')).toEqual([]);
});

test('a profile that comes after its form has opened keeps its email', async () => {
  const profile = { ...selectUserProfile(store.getState()), email: 'asha@example.com' };
  dispatch(setToken('just-signed-in'));
  renderInApp(<UpdateMyProfile />);
  await act(async () =>
    dispatch(userActions.setProfile({ id: 'just-signed-in', payload: profile as ProfileRes })),
  );
  await press('has-disability-no', 'save-profile');
  // Another device may have changed the name or the address meanwhile.
  expect(backend.bodies('POST /profile').at(-1)).toEqual({ hasDisability: false });
});

describe('the edit form', () => {
  beforeEach(() => void renderInApp(<UpdateMyProfile />));

  test.each([
    ['  ', '', /Name is required/],
    ['A', '', /at least 2/],
    ['R2', '', /letters/],
    ['Asha', 'asha@', /valid/],
    ['Asha', 'asha@example.com', /verify your email/],
  ])('refuses "%s" with "%s"', async (name, email, message) => {
    await rider.type('full-name', name);
    await rider.type('email', email);
    await press('save-profile');
    expect(await rider.sees(message)).toBe(true);
    expect(backend.sent('POST /profile')).toEqual([]);
  });

  test('says why a save failed, keeps what was typed, and sends it trimmed', async () => {
    backend.answer('POST /profile', refusal(400, 'NO', 'Not today'), { result: 'Success' });
    await rider.type('full-name', ' Asha K  M Rao ');
    await rider.type('email', ' asha@example.com ');
    await press('send-otp');
    await rider.type('otp-input', '1234');
    await press('has-disability-no');
    await press('save-profile');
    expect(await rider.sees(/Not today/)).toBe(true);
    expect(popTo).not.toHaveBeenCalled();

    await press('save-profile');
    const saved = {
      firstName: 'Asha',
      middleName: 'K M',
      lastName: 'Rao',
      email: 'asha@example.com',
      hasDisability: false,
    };
    expect(backend.bodies('POST /profile').at(-1)).toEqual(saved);
    expect(selectUserProfile(store.getState())).toMatchObject(saved);
    expect(popTo).toHaveBeenCalledWith('myProfile', { refetchProfile: true, showPopup: false });

    await rider.type('email', '');
    await press('save-profile');
    expect(backend.bodies('POST /profile').at(-1)).toMatchObject({ email: '' });
    expect(selectUserProfile(store.getState())?.email).toBe('');
  });

  test('a code that lacks a digit is told when the rider is done typing, and not sent', async () => {
    await rider.type('email', 'asha@example.com');
    await press('send-otp');
    await rider.type('otp-input', '123');
    fireEvent(screen.getByTestId('otp-input'), 'submitEditing');
    expect(await rider.sees(/code isn’t right/)).toBe(true);
    expect(backend.sent('POST /profile/updateAuthData/verifyOTP')).toEqual([]);

    // Without a connection nobody knows whether a code is right.
    backend.answer('POST /profile/updateAuthData/verifyOTP', noNetwork);
    await rider.type('otp-input', '1234');
    expect(await rider.sees(/No connection/, 5000)).toBe(true);
  });
});

test('assistance is picked, turned off after a question, and on again', async () => {
  const SWITCH = 'preferences-specialAssistance-switch';
  const assistance = () => selectRider(store.getState()).specialAssistance?.tag;
  renderInApp(<PreferencesFlow />);
  await press(SWITCH, 'disability-disability-2', 'submit-disability');
  expect(assistance()).toBe('HEAR_IMPAIRMENT');
  await press(SWITCH, 'turn-off-assistance');
  expect(assistance()).toBeUndefined();
  await press(SWITCH, 'apply-assistance');
  expect(assistance()).toBe('HEAR_IMPAIRMENT');
});

test('what was chosen for one ride only is no preference, and a press on another one doesn’t make it one', async () => {
  commitPreferences({ ...DEFAULT_RIDE_PREFERENCES, isAutoAssign: false }, false);
  renderInApp(<PreferencesFlow />);
  const before = isOn('preferences-transit-switch');
  await press('preferences-transit-switch');
  expect(isOn('preferences-transit-switch')).toBe(!before);
  expect(isOn('preferences-autoAssign-switch')).toBe(true);
});

test('a consent that is refused is taken back, and the rider is told', async () => {
  const SWITCH = 'preferences-shareNumber-switch';
  renderInApp(<PreferencesFlow />);
  await press(SWITCH);
  const saved = isOn(SWITCH);
  expect(backend.bodies('PUT /profile/updateEmergencySettings')).toEqual([
    { consentToShareMobileNumber: saved },
  ]);

  backend.answer('PUT /profile/updateEmergencySettings', refusal());
  await press(SWITCH);
  expect([isOn(SWITCH), toasts().length]).toEqual([saved, 1]);
});

test('channels are saved by the button, and reach the service once it answers', async () => {
  const SAVE = 'PUT /api/v2/person/channels';
  await startStory('profile-amsterdam');
  backend.answer('GET /api/v2/person/channels', { sms: true, push: 'yes', fax: true });
  backend.answer(SAVE, noNetwork, {});
  renderInApp(<CommunicationsFlow />);
  await press('communications-sms-switch', 'communications-email-switch', 'communications-save');
  const choice = { sms: false, email: true, actId: expect.any(String) };
  expect(backend.bodies(SAVE)).toEqual([choice, choice]);
  expect(goBack).toHaveBeenCalledTimes(1);
});

test('new terms wait until their acceptance has got through', async () => {
  turn('publishNewTerms');
  backend.answer('POST /policy/accept', refusal());
  renderInApp(<LegalDocumentDetailFlow policyType="TERMS_OF_SERVICE" />);
  await press('legal-accept-button');
  expect([toasts().length, jest.mocked(goBack).mock.calls.length]).toEqual([1, 0]);

  backend.answer('POST /policy/accept');
  await press('legal-accept-button');
  expect(await rider.sees('legal-accept-button')).toBe(false);
  expect(goBack).toHaveBeenCalled();
});

test('deleting the account needs a reason, and signs out only once it has worked', async () => {
  const DELETE = 'POST /deleted/person';
  backend.answer(DELETE, refusal(400, 'DUES', 'Pay your dues first'), { result: 'Success' });
  renderDeletion();
  await press('delete-account', 'confirm-delete-account');
  await press('leaving-PRIVACY', 'confirm-delete-account');
  expect(backend.bodies(DELETE)).toEqual([{ reason: 'PRIVACY' }]);
  expect(await rider.sees(/Pay your dues/)).toBe(true);
  expect(riderId()).not.toBe('');

  await press('confirm-delete-account');
  expect(riderId()).toBe('');
});

test('an account that was deleted although the answer got lost signs its rider out', async () => {
  backend.answer('POST /deleted/person', noNetwork);
  backend.answer('GET /profile', refusal(401));
  renderDeletion();
  await press('delete-account', 'leaving-PRIVACY', 'confirm-delete-account');
  await pass(5000);
  expect([riderId(), backend.sent('POST /deleted/person').length]).toEqual(['', 1]);
});

test.each([
  ['review-yes', 'REVIEW_ALREADY_DONE_DATE', 'LAST_NEGATIVE_EXPERIENCE_DATE'],
  ['review-no', 'LAST_NEGATIVE_EXPERIENCE_DATE', 'REVIEW_ALREADY_DONE_DATE'],
] as const)('%s is remembered', async (answer, written, untouched) => {
  triggerIfEligible(true);
  renderInApp(<ReviewPromptModal />);
  await press(answer);
  expect([getStringItem(written), getStringItem(untouched)]).toEqual([expect.any(String), undefined]);
});

test('the question for a review begins with itself, also after a rider who wasn’t happy', async () => {
  const ask = () => act(() => void dispatch(sessionActions.setShowReviewModal(true)));
  renderInApp(<ReviewPromptModal />);
  ask();
  await press('review-no', 'review-close');
  ask();
  expect([await rider.sees('review-yes', 1000), await rider.sees('review-close')]).toEqual([true, false]);
});

test('who logs out in the middle of an SOS is told that it is still active', async () => {
  dispatch(sosActions.setSosId('sos-1'));
  await import('@/safety/sharing/sharing-driver');
  renderInApp(<ProfileTab />);
  await rider.press('log-out');
  expect(await rider.sees(/^We’ll send it to .*\d{3,4}/)).toBe(true);
  expect(await rider.sees(/SOS is active/, 1000)).toBe(true);
});

test('who logs out after an “I am safe” without an answer isn’t told that their SOS is active', async () => {
  dispatch(sosActions.setSosId('sos-1'));
  dispatch(sosActions.setSaidSafeAt(Date.now()));
  await import('@/safety/sharing/sharing-driver');
  renderInApp(<ProfileTab />);
  await rider.press('log-out');
  expect(await rider.sees(/^Do you still need help\?$/, 1000)).toBe(true);
  expect(await rider.sees(/SOS is active/)).toBe(false);
});

test('so is who deletes their account', async () => {
  dispatch(sosActions.setSosId('sos-1'));
  await import('@/safety/sharing/sharing-driver');
  renderDeletion();
  await rider.press('delete-account');
  expect(await rider.sees(/SOS is active/, 1000)).toBe(true);
});
