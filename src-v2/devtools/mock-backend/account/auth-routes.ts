/*
 * Answers the calls for signing in and out. Asking for a code may already switch the mock to
 * another rider, and verifying it then gives that rider a token, unless the code is one of the few
 * that stand for a failure.
 */
import { mockRider } from '../mock-rider';
import { createRoute, refused } from '../mock-routes';
import { resetMockBackend } from '../reset-mock-backend';
import { hasSuccessor, revokeToken, signIn, turnToNumber } from './mock-tokens';

/** Codes that stand for a wrong turn. Every other code signs in. */
export const wrongTurns: Record<string, Parameters<typeof refused>> = {
  '0000': [400, 'INVALID_AUTH_DATA', 'The code is wrong'],
  '0001': [400, 'TOKEN_EXPIRED', 'The code has expired'],
  '0002': [400, 'AUTH_BLOCKED', 'The code has been used'],
  '0003': [429, 'HITS_LIMIT_EXCEED', 'Too many tries'],
};
/**
 * Kept apart from the wrong turns because it isn't refused: the answer succeeds, but with
 * isPersonBlocked set and no token.
 */
const BLOCKED_PERSON = '0004';

const sent = { authId: 'mock-auth-001', attempts: 3, authType: 'OTP' };

export const getAuthRoutes = () => [
  createRoute('POST', '/auth', ({ body }) => {
    const mobileNumber = String(body.mobileNumber ?? '');
    // A request without a number leaves the current rider in place.
    if (mobileNumber) turnToNumber(mobileNumber);
    return sent;
  }),
  createRoute('POST', '/auth/:authId/verify', ({ body }) => {
    const wrongTurn = wrongTurns[String(body.otp)];
    if (wrongTurn) return refused(...wrongTurn);
    const isPersonBlocked = body.otp === BLOCKED_PERSON;
    // signIn() is skipped for a blocked person, so no token is made and the scenario doesn't move
    // on.
    return { ...sent, isPersonBlocked, token: isPersonBlocked ? null : signIn(), person: mockRider.get() };
  }),
  createRoute('POST', '/auth/otp/:authId/resend', ({ params }) => ({ ...sent, authId: params.authId })),
  createRoute('POST', '/auth/logout', ({ headers }) => {
    const token = headers.get('token') ?? '';
    // What the mock remembers is also the next rider's.
    if (!hasSuccessor(token)) resetMockBackend();
    // Comes after the reset, so that the token ends up revoked whatever the reset clears.
    revokeToken(token);
    return { result: 'Success' };
  }),
];
