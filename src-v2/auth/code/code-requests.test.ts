/*
 * Checks what requests for codes send and how refusals are worded, with the real hooks and store
 * running against a simulated backend. Each test sets the backend's answer, drives a hook or a
 * request function, lets the fake time pass and then looks at the requests made, the hook's state
 * or the toasts. freshApp runs before each test, so that requests and state do not carry over.
 */
import { act } from '@testing-library/react-native';
import * as smsCode from 'react-native-otp-verify';
import { store } from '@/app/store/store';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { requestEmailCode, requestPhoneCode } from '../sign-in/request-code';
import { triggerEmailOTP } from './trigger-email-otp';
import { useChannelVerification } from './use-channel-verification';
import { useSentCode } from './use-sent-code';

beforeEach(() => {
  freshApp();
  // This hash is what the phone requests below are expected to carry as senderHash and as
  // x-sender-hash.
  jest.mocked(smsCode.getHash).mockResolvedValue(['sig']);
});

const number = { mobileNumber: '9845012345', mobileCountryCode: '+91' };
const merchantId = 'VELKA_ROMBU';
const byPhone = { merchantId, identifierType: 'MOBILENUMBER', ...number, senderHash: 'sig' };
const byEmail = { merchantId, identifierType: 'EMAIL', email: 'a@b.in' };

// Each row gives the channel, the call, the expected body and the expected header. E-mail requests
// have no senderHash, so no header is set and reading it gives null. The first e-mail request also
// allows blocked riders, the repeated one does not.
test.each([
  ['SMS', () => requestPhoneCode(number, 'SMS'), byPhone, 'sig'],
  ['WhatsApp', () => requestPhoneCode(number, 'WHATSAPP'), { ...byPhone, otpChannel: 'WHATSAPP' }, 'sig'],
  ['e-mail', () => requestEmailCode('a@b.in'), { ...byEmail, allowBlockedUserLogin: true }, null],
  ['e-mail again', () => triggerEmailOTP('a@b.in'), byEmail, null],
])('a code by %s is asked for in its own words', async (_, ask, body, hash) => {
  await settled<unknown>(ask());
  const sent = backend.sent().map(made => ({ body: made.body, hash: made.headers.get('x-sender-hash') }));
  expect(sent).toEqual([{ body, hash }]);
});

// A message about an address that is verified already counts as success, although it comes as a
// 400. Messages about a registered number or a blocked person are shown as they are; others, such
// as "Database down", give way to a general text.
test.each([
  ['E-mail ALREADY VERIFIED', 'verified', undefined],
  ['This number is already registered', 'idle', { text: 'This number is already registered' }],
  ['The person is blocked', 'idle', { text: 'The person is blocked' }],
  ['Database down', 'idle', { textKey: 'ErrorSendingOTP' }],
])('a proof that the backend refuses with "%s" is %s', async (errorMessage, status, error) => {
  backend.answer('*', refusal(400, 'X', errorMessage));
  const contact = { identifier: 'EMAIL', email: 'a@b.in' } as const;
  const { result } = renderHookInApp(() => useChannelVerification(contact));
  act(() => void result.current.send());
  await pass(0);
  expect(backend.bodies()[0]).toEqual(contact);
  expect(result.current).toMatchObject({ status, error });
});

// Only a 400 blames the code, and TOKEN_EXPIRED tells a late code from a wrong one. With 500, 429
// or no network the code may well be right, so the texts speak of the failure instead.
test.each([
  ['400', refusal(400, 'X'), 'InvalidOTP'],
  ['400, as it came too late', refusal(400, 'TOKEN_EXPIRED'), 'CodeExpired'],
  ['500', refusal(500), 'SomethingWentWrongPleaseTryAgain'],
  ['429', refusal(429), 'SomethingWentWrongPleaseTryAgain'],
  ['nothing', noNetwork, 'UnableToConnectCheckInternetTryAgain'],
])('a code that is answered with %s is called wrong only when it is', async (_, answer, textKey) => {
  backend.answer('*', answer);
  const contact = { identifier: 'EMAIL', email: 'a@b.in' } as const;
  const { result } = renderHookInApp(() => useChannelVerification(contact));
  // Four digits make the code complete, which starts the check without a call to verify.
  act(() => result.current.changeCode('1234'));
  await pass(60_000);
  expect(result.current.error).toEqual({ textKey });
});

const sentBy = { authId: 'a1', email: '', phoneNumber: '9845012345', mobileCountryCode: '+91' };

test.each([
  ['SMS', undefined, { message: 'Something went wrong - 400' }],
  ['WHATSAPP', 'HITS_LIMIT_EXCEED', { messageTextKey: 'CodeUsedTooOften' }],
] as const)('a code that cannot be sent again by %s says why', async (otpChannel, errorCode, toast) => {
  backend.answer('*', refusal(400, errorCode));
  const route = { key: '', name: 'OTPVerification', params: { ...sentBy, otpChannel } } as const;
  const { result } = renderHookInApp(() => useSentCode(route));
  // Another code can be asked for only once the wait is over, so it has to pass before send.
  await pass(30_000);
  act(() => void result.current.send());
  await pass(0);
  expect(store.getState().session.toastProps).toMatchObject({ visible: true, ...toast });
  // The failure appears as a toast and not as an error at the field: the status goes back to
  // "sent", and the earlier code can still be entered.
  expect(result.current).toMatchObject({ status: 'sent', error: undefined });
});

test('who waits in vain for another code by e-mail can enter the first one', async () => {
  // The request stays unanswered, so it is the app that has to give up within the 30 seconds that
  // pass after send.
  backend.hold('POST /auth');
  const params = { ...sentBy, email: 'a@b.in', phoneNumber: '' };
  const route = { key: '', name: 'OTPVerification', params } as const;
  const { result } = renderHookInApp(() => useSentCode(route));
  await pass(30_000);
  act(() => void result.current.send());
  await pass(30_000);
  expect(result.current.status).toBe('sent');
  expect(toasts()).toEqual(['UnableToConnectCheckInternetTryAgain']);
  act(() => result.current.changeCode('1234'));
  await pass(1000);
  // Exactly one check shows that the abandoned request no longer blocks the field.
  expect(backend.calls('POST /auth/:id/verify')).toHaveLength(1);
});

test('a code whose answer got lost is sent again as the same wish; another code is a new one', async () => {
  backend.answer('POST /auth/:id/verify', noNetwork);
  const route = { key: '', name: 'OTPVerification', params: sentBy } as const;
  const { result } = renderHookInApp(() => useSentCode(route));
  const enter = async (code: string) => {
    act(() => result.current.changeCode(code));
    await pass(1000);
  };
  // The entries run one after another, each with a second to fail, so the requests are listed in
  // the order typed. The first two share a request id because the code is the same; 5678 gets its
  // own.
  for (const code of ['1234', '1234', '5678']) await enter(code);
  const [first, again, other] = backend.sent().map(({ headers }) => headers.get('x-client-request-id'));
  expect(again).toBe(first);
  expect(other).not.toBe(first);
});
