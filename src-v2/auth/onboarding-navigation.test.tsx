/*
 * Renders the onboarding screens in a fresh app, gives it a token so that the profile form opens,
 * then logs out and expects the first screen again.
 */
import { setToken } from '@/app/rider/auth-slice';
import { dispatch } from '@/app/store/store';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { OnboardingNavigation } from './OnboardingNavigation';
import { rememberedLoginResolved } from './remembered-login/remembered-login-slice';
import { loggingOutUser } from './session/log-out';

test('who logs out of the profile form starts anew, and isn’t asked for a name', async () => {
  freshApp();
  dispatch(rememberedLoginResolved(null));
  renderInApp(<OnboardingNavigation />);
  // A token without a name is what brings up the profile form here.
  dispatch(setToken('t'));
  await pass(500);
  expect(await rider.sees('full-name', 5000)).toBe(true);
  loggingOutUser(dispatch);
  await pass(500);
  // Looked for without a waiting time, as the form has to be gone by now.
  expect(await rider.sees('full-name')).toBe(false);
  expect(await rider.sees('onboarding_get_started_transit', 5000)).toBe(true);
});
