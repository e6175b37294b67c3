/*
 * Runs the browser's sign-in against a fake window, whose answers travel over a BroadcastChannel
 * as those of the real page do. Each step opens a new fake provider first and then expects the
 * identity, or the error, that its answer leads to.
 */
import { signInAtGoogle } from './google-window';

jest.mock('./provider-page', () => require('./provider-page.web'));

const tokenWith = (claims: object) => `h.${btoa(JSON.stringify(claims))}.s`;

/** Google in a window of its own, which answers with what `answer` makes of the nonce. */
function openGoogle(answer: (nonce: string) => Record<string, string>) {
  const page = {
    location: { origin: 'https://app.example' },
    addEventListener: () => undefined,
    open(address: string) {
      const asked = new URL(address).searchParams;
      expect(asked.get('redirect_uri')).toBe('https://app.example/signed-in.html');
      const nonce = asked.get('nonce') ?? '';
      // The answer waits for a later task, because answerOfPage opens its channel only after this
      // function has returned; a message posted now would reach nobody.
      setTimeout(() => {
        const channel = new BroadcastChannel('signed-in');
        // An answer with a foreign state comes first and has to be passed over, or the sign-in
        // would end with its token "x".
        channel.postMessage('state=of-another-page&id_token=x');
        channel.postMessage(new URLSearchParams({ state: nonce, ...answer(nonce) }).toString());
        channel.close();
      });
      return { closed: false };
    },
  };
  Object.assign(globalThis, { window: page });
}

test('the identity counts only when it answers this very request', async () => {
  const email = 'asha@example.com';
  openGoogle(nonce => ({ id_token: tokenWith({ nonce, email }) }));
  await expect(signInAtGoogle('client')).resolves.toMatchObject({ user: { email } });
  openGoogle(() => ({ id_token: tokenWith({ nonce: 'old', email }) }));
  await expect(signInAtGoogle('client')).rejects.toThrow('another request');
  openGoogle(() => ({ error: 'access_denied' }));
  await expect(signInAtGoogle('client')).rejects.toThrow('access_denied');
});
