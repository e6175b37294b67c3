import { act } from '@testing-library/react-native';
import { appMonitor } from '@/app/log/app-monitor';
import * as routes from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { deleteItem, setStringItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { nativeHost } from '@/platform/host/native-host';
import { NOT_AVAILABLE, serveSdkAction, VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { backend, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { PaymentManagement } from './PaymentManagement';
import { VantaView } from './VantaView';

beforeEach(signedInRider);
afterEach(() => jest.restoreAllMocks());

// Both failures happen once only, so the press on the retry button meets a working answer.
test.each([
  [
    'the customer is refused',
    () => backend.answer('GET /payment/customer', refusal(), { customerId: 'c', clientAuthToken: 'tkn_1' }),
  ],
  [
    'the SDK’s check fails',
    () => jest.spyOn(VantaFragmentView, 'isInitialised').mockRejectedValueOnce(new Error('No')),
  ],
])(
  'payment management can be tried again when %s, and leads back when its page closes',
  async (_, arrange) => {
    const goBack = jest.spyOn(routes, 'goBack');
    arrange();
    renderInApp(<PaymentManagement />);
    await rider.press('retry-button');
    await rider.press('stand-in-done');
    expect(goBack).toHaveBeenCalledTimes(1);
    const events = JSON.stringify(appMonitor.history());
    // Shows that the history did record the payload; otherwise the next check would pass on an
    // empty log. `tkn_1` is the token that the first case answers with.
    expect(events).toContain('processPayload');
    expect(events).not.toMatch(/tkn_1|mock-client-token/);
  },
);

test('payment management says so when the SDK has no such page', async () => {
  serveSdkAction(
    'paymentManagement',
    ({ finish }) => void finish({ status: 'FAILURE', errorCode: NOT_AVAILABLE }),
  );
  renderInApp(<PaymentManagement />);
  expect(await rider.sees('sdk-unavailable', 5000)).toBe(true);
});

test('the end of payment management closes no help that has come in front meanwhile', async () => {
  // The action keeps `finish` for later instead of calling it, so the test can end the payment
  // page after another screen has covered it.
  let end = () => {};
  serveSdkAction('paymentManagement', ({ finish }) => {
    end = () => void finish({ status: 'SUCCESS' });
  });
  await renderApp();
  act(() => routes.navigate('paymentManagement'));
  await pass(3000);
  act(() => routes.navigate('emergencyHelplines'));
  act(end);
  await pass(1000);
  expect(await rider.sees('emergency-helplines')).toBe(true);
  // One step back from the helplines reaches the home screen, so the finished payment page no
  // longer lies between them.
  act(routes.goBack);
  await pass(1000);
  expect(navigationRef.getCurrentRoute()?.name).toBe('homeTab_homeScreen');
});

test('a hosted section starts the instance and hands native code the listed values only', async () => {
  const updateSharedPreferences = jest.fn();
  nativeHost.MainAppUtils = { updateSharedPreferences };
  // Without a running instance the view has to go through `initiateFor` and wait for its event.
  VantaFragmentView.terminate('paymentPage');
  setStringItem('OPERATING_CITY', 'Bangalore');
  // A stored key without a value must be left out, not handed over as undefined.
  deleteItem('FCM_TOKEN');
  renderInApp(<VantaView viewParam="safety" />);
  expect(await rider.sees('sdk-unavailable', 1000)).toBe(true);
  // `restoreAllMocks` doesn't undo a plain assignment, so the shared host object is reset by hand.
  nativeHost.MainAppUtils = undefined;

  const [values] = updateSharedPreferences.mock.calls[0];
  expect(values).toMatchObject({ CUSTOMER_LOCATION: 'Bangalore', REGISTERATION_TOKEN: expect.any(String) });
  expect(Object.keys(values).join()).not.toMatch(/FCM_TOKEN|USER_ID/);
  expect(store.getState().appinfo.wentToHybridSection.safety).toBe(true);
});
