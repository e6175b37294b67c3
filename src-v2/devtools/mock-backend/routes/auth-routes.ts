/*
 * Plays the sign-in: a request for a code, its check, a resend and the logout. The code that is
 * typed picks the outcome, and a good one moves the scenario engine to its signed-in state.
 */
import { mockRider } from '../mock-rider';
import { createRoute, refused } from '../mock-routes';
import { scenarioEngine } from '../scenario-engine';

/** Codes that stand for a wrong turn. Every other code signs in. */
const wrongTurns: Record<string, Parameters<typeof refused>> = {
  '0000': [400, 'INVALID_AUTH_DATA', 'The code is wrong'],
  '0001': [400, 'TOKEN_EXPIRED', 'The code has expired'],
  '0002': [400, 'AUTH_BLOCKED', 'The code has been used'],
  '0003': [429, 'HITS_LIMIT_EXCEED', 'Too many tries'],
};
/**
 * Not among the wrong turns, since this code does sign in and get a token; only the flag in the
 * answer differs.
 */
const BLOCKED_PERSON = '0004';

/**
 * 9876543210 becomes 987****210.
 */
const maskOf = (number: string) => `${number.slice(0, 3)}****${number.slice(-3)}`;
const sent = { authId: 'mock-auth-001', attempts: 3, authType: 'OTP' };

export const getAuthRoutes = () => [
  createRoute('POST', '/auth', ({ body }) => {
    const mobileNumber = String(body.mobileNumber ?? '');
    if (mobileNumber) mockRider.update({ maskedMobileNumber: maskOf(mobileNumber) });
    return sent;
  }),
  createRoute('POST', '/auth/:authId/verify', ({ body }) => {
    const wrongTurn = wrongTurns[String(body.otp)];
    if (wrongTurn) return refused(...wrongTurn);
    // Comes before the token is read below, so that the answer carries the token of the signed-in
    // state.
    scenarioEngine.setState('AUTHENTICATED');
    return {
      ...sent,
      isPersonBlocked: body.otp === BLOCKED_PERSON,
      token: scenarioEngine.getState().authToken,
      person: mockRider.get(),
    };
  }),
  createRoute('POST', '/auth/otp/:authId/resend', ({ params }) => ({ ...sent, authId: params.authId })),
  createRoute('POST', '/auth/logout', () => {
    scenarioEngine.reset();
    mockRider.forget();
    return { result: 'Success' };
  }),
];
