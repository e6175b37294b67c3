/*
 * Signs a newcomer in from onboarding and checks that home appears without a store update in the
 * middle of a render.
 */
import { act } from '@testing-library/react-native';
import { authValidation } from '@/auth/session/auth-validation';
import { mockRider } from '@/devtools/mock-backend/mock-rider';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';

test('the code behind the sign-in runs before it is rendered, so it changes no store in the middle of that', async () => {
  await startStory('first-start');
  await renderApp();
  expect(await rider.sees('onboarding_get_started_transit', 20_000)).toBe(true);
  // Watched only once onboarding is on the screen, so that just the errors of the changeover are
  // counted.
  const complain = jest.spyOn(console, 'error');
  const person = { id: 'p1', firstName: 'Asha', maskedMobileNumber: '984****345' };
  mockRider.update(person);
  await act(async () => authValidation({ token: 'mock-auth-2', person }, { channel: 'otp' }));
  expect(await rider.sees(/^Where are you going/, 20_000)).toBe(true);
  // React reports such an update through console.error. Other errors don't fail this test.
  expect(complain.mock.calls.filter(([text]) => /Cannot update a component/.test(String(text)))).toEqual([]);
});
