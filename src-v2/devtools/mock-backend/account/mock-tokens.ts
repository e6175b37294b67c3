import { mockRider } from '../mock-rider';
import { scenarioEngine } from '../scenario-engine';
import { currentRider, storedRecord, turnToRider } from '../stored-record';

/**
 * A token is known by its form, so that a remembered one still holds after the app's data has been cleared.
 */
const ISSUED_FORM = /^mock-auth-\d+$/;

const revoked = storedRecord<{ tokens: string[] }>('revoked_tokens', { tokens: [] }, { isForAll: true });

export const isTokenValid = (token: string) =>
  ISSUED_FORM.test(token) && !revoked.get().tokens.includes(token);

export const revokeToken = (token: string) => revoked.set({ tokens: [...revoked.get().tokens, token] });

/** Whose a token is; those of the first rider aren't listed. */
const owners = storedRecord<Record<string, string>>('token_owners', {}, { isForAll: true });
/** Whether another rider has signed in since. */
export const hasSuccessor = (token: string) => {
  const tokens = Object.keys(owners.get());
  return tokens.length > 0 && tokens.at(-1) !== token;
};
export const turnToOwnerOf = (token: string) => turnToRider(owners.get()[token] ?? '');

export const maskOf = (number: string) => `${number.slice(0, 3)}****${number.slice(-3)}`;

/** While somebody is signed in, another number is another rider's, with a profile and rides of their own. */
export function turnToNumber(number: string) {
  const maskedMobileNumber = maskOf(number);
  const { firstName, maskedMobileNumber: known } = mockRider.get();
  if (firstName && known !== maskedMobileNumber) {
    turnToRider(`${number}_`);
    mockRider.update({ id: `mock-profile-${number}` });
  }
  mockRider.update({ maskedMobileNumber });
  // Who is new hasn't entered anybody's code.
  if (!mockRider.get().firstName) mockRider.update({ referralCode: undefined });
}

/** Gives a token. A rider who signs in again in the middle of a ride finds it as it was. */
export function signIn(): string {
  if (scenarioEngine.getState().currentPhase === 'IDLE') scenarioEngine.setState('AUTHENTICATED');
  const { authToken } = scenarioEngine.getState();
  const token = authToken && isTokenValid(authToken) ? authToken : scenarioEngine.renewToken();
  if (currentRider()) owners.update({ [token]: currentRider() });
  return token;
}
