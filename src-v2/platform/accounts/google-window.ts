/*
 * Asks Google for an identity token and gives it back together with the email and the name among
 * its claims. Without an answer the result is undefined, and an error in askProvider goes on to
 * the caller.
 */
import { askProvider } from './ask-provider';
import { returnAddress } from './provider-page';

/** Signs in at Google in a window beside the page. */
export async function signInAtGoogle(clientId: string) {
  const answer = await askProvider('https://accounts.google.com/o/oauth2/v2/auth', {
    client_id: clientId,
    redirect_uri: returnAddress(),
    response_type: 'id_token',
    scope: 'openid email profile',
    prompt: 'select_account',
  });
  if (!answer) return undefined;
  const { email, name } = answer.claims as Record<string, string | undefined>;
  return { idToken: answer.idToken, user: { email, name } };
}
