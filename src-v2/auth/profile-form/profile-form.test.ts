import { act } from '@testing-library/react-native';
import { selectMobileNumber } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { authValidation } from '../session/auth-validation';
import { useProfileForm } from './use-profile-form';

test('a number that is proved after signing in with another account is kept whole, as one that signed in', async () => {
  freshApp();
  authValidation({ token: 'mock-auth-1', person: { id: 'p1' } }, { channel: 'otp' });
  const { result } = renderHookInApp(() => useProfileForm({}));
  await pass(100);
  await act(async () => {
    result.current.changeName('Nila');
    result.current.number?.handleMobileChange('98450 12345');
  });
  await act(async () => result.current.number?.proof.send());
  await pass(1000);
  await act(async () => result.current.number?.proof.changeCode('1234'));
  await pass(1000);
  await act(async () => void result.current.submit());
  await pass(1000);
  expect(selectMobileNumber(store.getState())).toBe('9845012345');
});
