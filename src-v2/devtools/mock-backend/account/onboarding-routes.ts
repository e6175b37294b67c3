/*
 * Answers the other ways of signing in, by social login or signature, and the two steps that prove
 * a new e-mail address or number. The first of those steps remembers the change and the second
 * applies it to the rider once the code is accepted.
 */
import { mockRider } from '../mock-rider';
import { createRoute, refused } from '../mock-routes';
import { wrongTurns } from './auth-routes';
import { maskOf, signIn } from './mock-tokens';

/**
 * Must match exactly; it lets the form's error for a used address be tried.
 */
const TAKEN_EMAIL = 'taken@example.com';
const saved = { result: 'Success' };

/**
 * Carries the change from triggerOTP to verifyOTP. It lives in memory alone, and while it is empty
 * a verification changes nothing.
 */
let provedNext: Record<string, unknown> = {};

/** Ways in beside a number and its code, and the proofs that the profile form asks for. */
export const getOnboardingRoutes = () => [
  createRoute('POST', '/social/login', ({ body }) => {
    // A rider without a first name counts as new; one who has a name keeps the e-mail address
    // already stored.
    const isNew = !mockRider.get().firstName;
    if (isNew) mockRider.update({ email: body.email, maskedMobileNumber: '' });
    return { isNew, token: signIn() };
  }),
  createRoute('POST', '/auth/signature', ({ body }) => {
    mockRider.update({ maskedMobileNumber: maskOf(String(body.mobileNumber)) });
    return {
      authId: 'mock-auth-002',
      attempts: 3,
      authType: 'DIRECT',
      isPersonBlocked: false,
      token: signIn(),
      person: mockRider.get(),
    };
  }),
  createRoute('POST', '/auth/generate-temp-app-code', { tempCode: '481516' }),
  createRoute('POST', '/profile/updateAuthData/triggerOTP', ({ body }) => {
    if (body.email === TAKEN_EMAIL) {
      return refused(400, 'EMAIL_ALREADY_EXISTS', 'This e-mail address is already registered');
    }
    // A request without an e-mail address is taken as one for a number, of which just the masked
    // form is kept: 9000000123 becomes 900****123.
    provedNext = body.email
      ? { email: body.email }
      : { maskedMobileNumber: maskOf(String(body.mobileNumber)) };
    return saved;
  }),
  createRoute('POST', '/profile/updateAuthData/verifyOTP', ({ body }) => {
    const wrongTurn = wrongTurns[String(body.otp)];
    // A refusal leaves the remembered change alone, so a second try with another code still
    // applies it.
    if (wrongTurn) return refused(...wrongTurn);
    mockRider.update(provedNext);
    return saved;
  }),
];
