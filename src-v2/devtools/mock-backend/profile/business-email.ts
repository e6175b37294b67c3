/*
 * Plays the verification of a business email without a real mail. Sending records the address and
 * the time, and both the verify route and the panel's button go through openMailLink, which marks
 * the profile as verified if that record still holds.
 */
import { wrongTurns } from '../account/auth-routes';
import { mockClock } from '../mock-clock';
import { mockRider } from '../mock-rider';
import { createRoute, refused } from '../mock-routes';
import { storedRecord } from '../stored-record';

const LINK_HOLDS_MS = 30 * 60_000;

const lastMail = storedRecord('business_mail', { to: '', sentAt: 0 });

/** Opens the link of the last mail. False when it has expired or the profile's address has changed. */
export function openMailLink() {
  const { to, sentAt } = lastMail.get();
  // The comparison is strict, so a link aged exactly 30 minutes is expired. That is why advancing
  // the clock by the same constant is enough in expireMailLink.
  const holds = !!to && to === mockRider.get().businessEmail && mockClock.now() - sentAt < LINK_HOLDS_MS;
  if (holds) mockRider.update({ businessProfileVerified: true });
  return holds;
}

export const expireMailLink = () => mockClock.advance(LINK_HOLDS_MS);

export const businessEmailRoutes = [
  createRoute('POST', '/auth/business-email/send-verification', () => {
    const { businessEmail } = mockRider.get();
    if (!businessEmail) return refused(400, 'INVALID_REQUEST', 'The profile has no business email');
    lastMail.set({ to: String(businessEmail), sentAt: mockClock.now() });
    return { result: 'Success' };
  }),
  createRoute('POST', '/auth/business-email/verify', ({ body }) => {
    if (body.otp === '0000') return refused(...(wrongTurns['0000'] as Parameters<typeof refused>));
    // A code listed in wrongTurns fails without touching the link. Other codes have the effect of
    // opening it.
    const verified = !wrongTurns[String(body.otp)] && openMailLink();
    return { verified, message: verified ? 'Verified' : 'The code no longer holds' };
  }),
];
