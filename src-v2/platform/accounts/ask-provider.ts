import { newId } from '../ids/new-id';
import { answerOfPage } from './provider-page';
import { claimsOf } from './token-claims';

/** Gets an identity token on a provider's page; nothing when the rider backs out. */
export async function askProvider(page: string, query: Record<string, string>, statePrefix = '') {
  const nonce = newId();
  const state = statePrefix + nonce;
  const fields = await answerOfPage(`${page}?${new URLSearchParams({ ...query, state, nonce })}`, state);
  if (!fields || fields.get('error') === 'user_cancelled_authorize') return undefined;
  const idToken = fields.get('id_token');
  if (!idToken) throw new Error(fields.get('error') ?? 'The provider gave no identity');
  const claims = claimsOf(idToken);
  // Any app or page can send the rider back with a token of its own choice.
  if (claims.nonce !== nonce) throw new Error('The provider answered another request');
  return { idToken, claims, fields };
}
