/*
 * Runs the Truecaller hook against the real store, with a fake native module and a fake backend in
 * place of the outside world. `signed` collects the texts handed over for signing and `sent` the
 * requests that went out, so a test can compare the two. The cases cover a sign-in, an answer
 * without a token, and a number whose country isn't known.
 */
import { act, renderHook } from '@testing-library/react-native';
import { createElement, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { setBaseUrl } from '@/app/http/base-url';
import { replaceExchange } from '@/app/http/exchange';
import { logOut, selectToken } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { nativeHost, type TruecallerProfile } from '@/platform/host/native-host';
import { useTruecallerSignIn } from './use-truecaller-sign-in';

setBaseUrl('https://backend.test');
const wrapper = ({ children }: { children?: ReactNode }) => createElement(Provider, { store, children });

describe('Truecaller', () => {
  const signed: string[] = [];
  const sent: { body: string; signature: string | null }[] = [];
  const onNumberOnly = jest.fn();

  // Puts the fake module in place before the hook renders, then waits inside `act` until the whole
  // sign-in has ended, so that the store can be read straight afterwards.
  async function signInAs(profile: TruecallerProfile) {
    nativeHost.TrueCallerModule = {
      isSupported: async () => true,
      requestProfile: async () => profile,
      getSignature: async text => {
        signed.push(text);
        return { signature: 'seal' };
      },
    };
    const { result } = renderHook(() => useTruecallerSignIn(onNumberOnly), { wrapper });
    await act(() => result.current.signInWithTruecaller());
  }

  beforeEach(() => {
    // Emptied in place, since the fakes below and above hold on to these same arrays.
    signed.length = sent.length = 0;
    // The usual backend: it notes the body and the signature header, then answers with a token. A
    // test that needs another answer replaces it, and this hook restores it before the next one.
    replaceExchange(async request => {
      sent.push({ body: await request.text(), signature: request.headers.get('x-sdk-authorization') });
      const person = { id: 'p1', maskedMobileNumber: '770****123' };
      const answer = { authId: 'a', attempts: 3, authType: 'DIRECT', isPersonBlocked: false };
      return new Response(JSON.stringify({ ...answer, token: 't9', person }));
    });
  });
  // The store is shared by all tests here, so a token left over from one would make the next look
  // signed in.
  afterEach(() => void dispatch(logOut()));

  test('sends the very text that was signed, with the number’s own dialling code', async () => {
    await signInAs({ phone_number: '447700900123', phone_number_country_code: 'GB' });
    // The body must equal the signed text character for character, because a signature covers
    // exact text; even reordered fields would break the match.
    expect(sent[0]).toEqual({ body: signed[0], signature: 'seal' });
    // From 447700900123 with country GB, the leading 44 becomes the code "+44" and 7700900123
    // remains as the number.
    expect(signed[0]).toMatch(/^{"mobileNumber":"7700900123","mobileCountryCode":"\+44","merchantId":/);
    expect(selectToken(store.getState())).toBe('t9');
  });

  test.each([
    [{ isPersonBlocked: true }, 'AccountBlocked'],
    [{ isPersonBlocked: false }, 'AccountSignInFailed'],
  ])('an answer of %j without a token tells why nobody is signed in', async (answer, messageTextKey) => {
    const rest = { authId: 'a', attempts: 3, authType: 'DIRECT' };
    // This answer has no `token`, which leaves `isPersonBlocked` alone to decide between the two
    // messages.
    replaceExchange(async () => new Response(JSON.stringify({ ...rest, ...answer })));
    await signInAs({ phone_number: '919845012345', phone_number_country_code: 'IN' });
    expect(selectToken(store.getState())).toBeNull();
    expect(store.getState().session.toastProps).toMatchObject({ visible: true, messageTextKey });
  });

  test('leaves a number of an unknown country to the code', async () => {
    await signInAs({ phone_number: '123456', phone_number_country_code: 'XX' });
    expect(onNumberOnly).toHaveBeenCalledWith('123456');
    // Nothing may be signed or sent on this path; the number goes to the callback just as it came.
    expect([signed, sent]).toEqual([[], []]);
  });
});
