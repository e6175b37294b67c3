/*
 * Drives the UPI flow end to end against a test backend and a scripted SDK, then checks the store,
 * the log and the number of requests. It covers the status lookup, the shared request id, the
 * banner, registration with its failures, logout in mid-flow and the cooldown arithmetic. Each
 * test starts with a signed-in rider and no SDK instance.
 */
import { View } from 'react-native';
import { appMonitor } from '@/app/log/app-monitor';
import { dispatch, store } from '@/app/store/store';
import { loggingOutUser } from '@/auth/session/log-out';
import { serveSdkAction, VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { backend } from '@/testing/backend';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { isInAppUpiBannerSnoozed } from './banner-cooldown';
import { InAppUpiBanner } from './InAppUpiBanner';
import { resolveUpiLink, startUpiOnboarding } from './upi-link';

const CUSTOMER = 'GET /payment/customer';
const DAY = 86_400_000;

const upi = () => store.getState().upiLink;
const toast = () => store.getState().session.toastProps.messageTextKey;
/**
 * The answer carries a UPI address on purpose, so that the log check below has something to find
 * if it leaks.
 */
const answerStatus = (status: string, errorCode?: string) =>
  serveSdkAction(
    'upiGetSessionToken',
    ({ finish }) =>
      void finish({ status, errorCode, sessionTokenResponse: { vpaAccounts: [{ vpa: 'a@bank' }] } }),
  );

beforeEach(async () => {
  // The instance lives outside the store, so it is ended explicitly; one left over would make the
  // next test skip initiation.
  VantaFragmentView.terminate('inapp');
  await signedInRider();
});
afterEach(() => jest.restoreAllMocks());

// The last column shows which answers are final. LINKED and NOPERMISSION are stored, so the second
// call returns early. SUCCESS is no link status and becomes FAILURE, which stays out of the store
// and lets the second call fetch the customer again: two requests.
test.each([
  ['LINKED', undefined, 'LINKED', 1],
  ['LINKED', 'TX_018', 'NOPERMISSION', 1],
  ['SUCCESS', undefined, 'unknown', 2],
  ['FAILURE', 'NOT_AVAILABLE', 'unknown', 2],
])(
  'the answer %s with error %s is stored as %s, and asked for %d times',
  async (status, errorCode, stored, requests) => {
    answerStatus(status, errorCode);
    await settled(resolveUpiLink());
    await settled(resolveUpiLink());
    expect(upi().status).toBe(stored);
    expect(backend.calls(CUSTOMER)).toHaveLength(requests);
    expect(JSON.stringify(appMonitor.history())).not.toMatch(/a@bank|mock-client-token/);
  },
);

test('initiation and request share one id and carry the customer', async () => {
  const [initiate, process] = [
    jest.spyOn(VantaFragmentView, 'initiate'),
    jest.spyOn(VantaFragmentView, 'process'),
  ];
  await settled(resolveUpiLink());
  const [first, second] = [initiate, process].map(spy => JSON.parse(spy.mock.calls[0]?.[0] ?? ''));
  // Everything but the action has to be equal, the request id included. Had either spy not been
  // called, parsing the empty string would throw and fail the test.
  expect(second).toEqual({ ...first, payload: { ...first.payload, action: 'upiGetSessionToken' } });
  expect(first).toMatchObject({
    service: 'in.trelvix.vantaapi',
    payload: {
      action: 'initiate',
      clientAuthToken: 'mock-client-token',
      environment: 'prod',
      issuingPsp: 'BHIM',
    },
  });
});

test('two banners cost one request, and only the one on a named screen shows', async () => {
  renderInApp(
    <>
      <InAppUpiBanner isEligible screen="home" />
      <InAppUpiBanner isEligible={false} screen="bus_otp" />
    </>,
  );
  await pass(5000);
  // Both banners start the lookup, even the ineligible one, and the isResolutionStarted flag turns
  // the second away.
  expect(backend.calls(CUSTOMER)).toHaveLength(1);
  const shown = appMonitor.history().filter(({ text }) => text === 'ZV_INAPP_UPI_BANNER_SHOWN');
  expect(shown).toMatchObject([{ payload: { upiStatus: 'FRESH', screen: 'home' } }]);
});

test('a status that never comes does not keep the rider from registering, and logout forgets it all', async () => {
  turn('setSwitch', 'upiStatusNeverComes', true);
  renderInApp(<View />);
  const registering = startUpiOnboarding();
  // 7900 ms lies just short of the 8000 ms status wait, so registration must not have opened yet.
  // After that the missing status counts as FAILURE and onboarding goes ahead.
  expect(await rider.sees('stand-in', 7900)).toBe(false);
  await rider.press('stand-in-link');
  await settled(registering);
  expect(upi()).toMatchObject({ status: 'LINKED', isRegistrationSuccessPopupVisible: true });
  expect(VantaFragmentView.isNull('inapp')).toBe(true);

  answerStatus('LINKED');
  // Registration ended its own instance and never set isResolutionStarted, so this call really
  // asks again and creates a new instance, which logout then has to end.
  await settled(resolveUpiLink());
  loggingOutUser(dispatch);
  expect(upi()).toMatchObject({ status: 'unknown', vpaAccounts: [], isResolutionStarted: false });
  expect(VantaFragmentView.isNull('inapp')).toBe(true);
});

test('a registration that a logout interrupts leaves nothing for the next rider', async () => {
  turn('setSwitch', 'upiStatusNeverComes', true);
  const registering = startUpiOnboarding();
  // Halfway through the 8000 ms wait, so the logout falls between the status request and its
  // outcome, and register must stop before it stores anything.
  await pass(4000);
  loggingOutUser(dispatch);
  await settled(registering);
  expect([upi().status, VantaFragmentView.isNull('inapp')]).toEqual(['unknown', true]);
});

// The two rows fail in different places. A blank token makes register throw before the SDK is
// involved, which gives the "not started" toast. An error after onboarding gives "not completed",
// even though its status reads SUCCESS.
test.each([
  [
    'has no token',
    () => backend.answer(CUSTOMER, { customerId: 'c', clientAuthToken: '' }),
    'InAppUpiNotStarted',
  ],
  [
    'ends with an error',
    () => serveSdkAction('onboarding', ({ finish }) => void finish({ status: 'SUCCESS', errorCode: 'E' })),
    'InAppUpiNotCompleted',
  ],
])('a registration that %s is no success, and the rider is told', async (_, arrange, textKey) => {
  arrange();
  await settled(startUpiOnboarding());
  expect([toast(), upi().isRegistrationSuccessPopupVisible]).toEqual([textKey, false]);
});

// The banner is closed at time 0, so the elapsed value serves as the current time. Exactly 7 days
// is already outside, as the comparison is strict. One day before the dismissal still counts as
// snoozed, eight days before does not. Half a day is a valid cooldown, while NaN and Infinity fall
// back to 7 days: 6 days is inside, 8 outside.
test.each([
  [7 * DAY - 1, 7, true],
  [7 * DAY, 7, false],
  [-DAY, 7, true],
  [-8 * DAY, 7, false],
  [DAY, 0.5, false],
  [6 * DAY, Number.NaN, true],
  [8 * DAY, Number.POSITIVE_INFINITY, false],
])(
  '%d ms after closing, with a cooldown of %d days, the banner stays away: %s',
  (elapsed, days, isSnoozed) => {
    expect(isInAppUpiBannerSnoozed(0, elapsed, days)).toBe(isSnoozed);
  },
);
