/*
 * Checks the account sign-in service for builds with different vendors, with Google's package and
 * the browser page both faked. Each test sets up its build first and loads the service afterwards,
 * then plays the provider's answers one by one: an account, a withdrawal, or a reply that doesn't
 * belong to the request.
 */
import type { VendorName } from '@/platform/vendors/vendors';
import { buildWith } from '../../../scripts/android/fake-vendors';

const mockOpenPage = jest.fn();
// Jest lifts this call above the imports and lets its factory use outside variables only if their
// names begin with "mock".
jest.mock('expo-web-browser', () => ({ openAuthSessionAsync: mockOpenPage }));

async function serviceWith(...vendors: VendorName[]) {
  const { GoogleSignin } = buildWith(vendors).packages['@react-native-google-signin/google-signin'];
  // Imported here and not at the top, because the service settles `hasGoogle` and `hasApple` while
  // it loads, so the build has to be set up before that.
  return { GoogleSignin, ...(await import('./oauth-service')).oauthService };
}

/** Apple's page, which comes back with a token of these claims. */
function appleAnswers(claims: object, user?: object) {
  mockOpenPage.mockImplementation(async (address: string, back: string) => {
    const nonce = new URL(address).searchParams.get('nonce');
    // The nonce is taken from the requested address, as a genuine reply would repeat it. `claims`
    // is spread after it, so a test can pass its own `nonce` to override the match. Only the
    // middle of the three parts carries data.
    const id_token = `x.${btoa(JSON.stringify({ nonce, ...claims }))}.y`;
    const fields = new URLSearchParams({ id_token, ...(user && { user: JSON.stringify(user) }) });
    return { type: 'success', url: `${back}#${fields}` };
  });
}

test('a build without their settings says that Google and Apple are missing', async () => {
  const service = await serviceWith();
  await expect(service.signInWithGoogle()).rejects.toThrow('Google Sign-In is not available');
  await expect(service.signInWithApple()).rejects.toThrow('Apple Sign-In is not available on this device');
});

test('Google gives the account, and nothing when the rider backs out', async () => {
  const { GoogleSignin, signInWithGoogle } = await serviceWith('google');
  const user = { email: 'asha@example.com', name: null };
  GoogleSignin.signIn.mockResolvedValue({ type: 'success', data: { idToken: 'id', user } });
  // The missing name stays `null` in the result, and does not turn into an empty string.
  expect(await signInWithGoogle()).toEqual({ idToken: 'id', ...user });
  expect(GoogleSignin.configure.mock.lastCall).toMatchObject([{ webClientId: 'google-client' }]);
  GoogleSignin.signIn.mockResolvedValue({ type: 'cancelled', data: null });
  expect(await signInWithGoogle()).toBeUndefined();
});

test('Apple gives the name without gaps and the address out of the token, for this request only', async () => {
  const { signInWithApple } = await serviceWith('apple');
  appleAnswers({ email: 'asha@example.com' }, { name: { firstName: 'Asha' } });
  // With no last name, the empty part is dropped before joining, which gives "Asha" without a
  // trailing space.
  expect(await signInWithApple()).toMatchObject({ email: 'asha@example.com', name: 'Asha' });
  const [asked, back] = mockOpenPage.mock.lastCall ?? [];
  expect(back).toBe('https://app.example/signed-in');
  expect(new URL(asked).searchParams.get('state')?.split('|')[0]).toBe(back);
  // Neither an email claim nor a `user` field comes back this time, so both values end as `null`
  // while the sign-in itself still succeeds.
  appleAnswers({});
  expect(await signInWithApple()).toMatchObject({ email: null, name: null });
  // A foreign nonce must reject, whereas closing the page, tried last, gives `undefined`: callers
  // can tell a failure from a change of mind.
  appleAnswers({ nonce: 'of someone else' });
  await expect(signInWithApple()).rejects.toThrow('another request');
  mockOpenPage.mockResolvedValue({ type: 'cancel' });
  expect(await signInWithApple()).toBeUndefined();
});
