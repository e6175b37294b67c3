import { newId } from '../ids/new-id';
import type { GoogleSignIn } from './account-modules';
import { claimsOf } from './token-claims';

/** The page to which Google returns. It passes on what its address says, and closes. */
const RETURN_PAGE = '/signed-in.html';
const CHANNEL = 'signed-in';

function addressFor(clientId: string, nonce: string): string {
  const query = new URLSearchParams({
    client_id: clientId,
    redirect_uri: new URL(RETURN_PAGE, window.location.origin).href,
    response_type: 'id_token',
    scope: 'openid email profile',
    prompt: 'select_account',
    state: nonce,
    nonce,
  });
  return `https://accounts.google.com/o/oauth2/v2/auth?${query}`;
}

function resultOf(answer: URLSearchParams, nonce: string): GoogleSignIn {
  const idToken = answer.get('id_token');
  if (!idToken) throw new Error(answer.get('error') ?? 'Google gave no identity');
  const { nonce: answered, email, name } = claimsOf(idToken) as Record<string, string | undefined>;
  if (answered !== nonce) throw new Error('Google answered another request');
  return { idToken, user: { email, name } };
}

/** Signs in at Google in a window beside the page. */
export function signInAtGoogle(clientId: string): Promise<GoogleSignIn> {
  const nonce = newId();
  const beside = window.open(addressFor(clientId, nonce), CHANNEL, 'width=480,height=680');
  if (!beside) return Promise.reject(new Error('The browser blocked the window'));

  const channel = new BroadcastChannel(CHANNEL);
  const over = new AbortController();
  return new Promise<GoogleSignIn>((resolve, reject) => {
    channel.onmessage = ({ data }) => {
      const answer = new URLSearchParams(String(data));
      if (answer.get('state') !== nonce) return;
      try {
        resolve(resultOf(answer, nonce));
      } catch (error) {
        reject(error);
      }
    };
    const onReturn = () => {
      if (beside.closed) setTimeout(() => reject(new Error('The window was closed')), 500);
    };
    window.addEventListener('focus', onReturn, { signal: over.signal });
  }).finally(() => {
    over.abort();
    channel.close();
  });
}
