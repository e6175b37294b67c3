import { scenarioEngine } from '../scenario-engine';
import { storedRecord } from '../stored-record';

/** A token is known by its form, so that a remembered one still holds after the app's data has been cleared. */
const ISSUED_FORM = /^mock-auth-\d+$/;

const revoked = storedRecord<{ tokens: string[] }>('revoked_tokens', { tokens: [] });

export const isTokenValid = (token: string) =>
  ISSUED_FORM.test(token) && !revoked.get().tokens.includes(token);

export const revokeToken = (token: string) => revoked.set({ tokens: [...revoked.get().tokens, token] });

/** Gives a token. A rider who signs in again in the middle of a ride finds it as it was. */
export function signIn(): string {
  if (scenarioEngine.getState().currentPhase === 'IDLE') scenarioEngine.setState('AUTHENTICATED');
  const { authToken } = scenarioEngine.getState();
  return authToken && isTokenValid(authToken) ? authToken : scenarioEngine.renewToken();
}
