import { act, renderHook } from '@testing-library/react-native';
import { createElement, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { setBaseUrl } from '@/app/http/base-url';
import { replaceExchange } from '@/app/http/exchange';
import { store } from '@/app/store/store';
import { nativeHost } from '@/platform/host/native-host';
import { requestEmailCode, requestPhoneCode } from '../sign-in/request-code';
import { triggerEmailOTP } from './trigger-email-otp';
import { useChannelVerification } from './use-channel-verification';
import { useSentCode } from './use-sent-code';

const wrapper = ({ children }: { children?: ReactNode }) => createElement(Provider, { store, children });
const sent: { body: object; hash: string | null }[] = [];
let refusal: object | undefined;

beforeEach(() => {
  jest.useFakeTimers();
  setBaseUrl('https://backend.test');
  nativeHost.AppInfoModule = { getAppSignatures: async () => ['sig'] };
  sent.length = 0;
  refusal = undefined;
  replaceExchange(async request => {
    sent.push({
      body: JSON.parse((await request.text()) || '{}'),
      hash: request.headers.get('x-sender-hash'),
    });
    const answer = { authId: 'a1', result: 'Success' };
    return new Response(JSON.stringify(refusal ?? answer), { status: refusal ? 400 : 200 });
  });
});
afterEach(() => jest.useRealTimers());

const number = { mobileNumber: '9845012345', mobileCountryCode: '+91' };
const merchantId = 'VELKA_ROMBU';
const byPhone = { merchantId, identifierType: 'MOBILENUMBER', ...number, senderHash: 'sig' };
const byEmail = { merchantId, identifierType: 'EMAIL', email: 'a@b.in' };

test.each([
  ['SMS', () => requestPhoneCode(number, 'SMS'), byPhone, 'sig'],
  ['WhatsApp', () => requestPhoneCode(number, 'WHATSAPP'), { ...byPhone, otpChannel: 'WHATSAPP' }, 'sig'],
  ['e-mail', () => requestEmailCode('a@b.in'), { ...byEmail, allowBlockedUserLogin: true }, null],
  ['e-mail again', () => triggerEmailOTP('a@b.in'), byEmail, null],
])('a code by %s is asked for in its own words', async (_, ask, body, hash) => {
  await ask();
  expect(sent).toEqual([{ body, hash }]);
});

test.each([
  ['E-mail ALREADY VERIFIED', 'verified', undefined],
  ['This number is already registered', 'idle', { text: 'This number is already registered' }],
  ['The person is blocked', 'idle', { text: 'The person is blocked' }],
  ['Database down', 'idle', { textKey: 'ErrorSendingOTP' }],
])('a proof that the backend refuses with "%s" is %s', async (errorMessage, status, error) => {
  refusal = { errorCode: 'X', errorMessage };
  const contact = { identifier: 'EMAIL', email: 'a@b.in' } as const;
  const { result } = renderHook(() => useChannelVerification(contact), { wrapper });
  await act(async () => {
    result.current.send();
    await jest.advanceTimersByTimeAsync(0);
  });
  expect(sent[0]?.body).toEqual(contact);
  expect(result.current).toMatchObject({ status, error });
});

const sentBy = { authId: 'a1', email: '', phoneNumber: '9845012345', mobileCountryCode: '+91' };

test.each([
  ['SMS', {}, { message: 'Something went wrong - 400' }],
  ['WHATSAPP', { errorCode: 'HITS_LIMIT_EXCEED' }, { messageTextKey: 'CodeUsedTooOften' }],
] as const)('a code that cannot be sent again by %s says why', async (otpChannel, answer, toast) => {
  refusal = answer;
  const route = { key: '', name: 'OTPVerification', params: { ...sentBy, otpChannel } } as const;
  const { result } = renderHook(() => useSentCode(route), { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  await act(async () => {
    result.current.send();
    await jest.advanceTimersByTimeAsync(0);
  });
  expect(store.getState().session.toastProps).toMatchObject({ visible: true, ...toast });
  expect(result.current).toMatchObject({ status: 'sent', error: undefined });
});
