/*
 * Answers the request for past referral payouts with a fixed list, dated back from the mock clock
 * so that it keeps its age when that clock moves. Order ids step down by 613: the first is
 * PO7401238, the next PO7400625. The helper field daysAgo is left out of the answer.
 */
import { mockClock } from '../mock-clock';
import { mockRider } from '../mock-rider';
import { createRoute } from '../mock-routes';

const DAY_MS = 86_400_000;

/** One payout in each state, the latest first. */
const payouts = [
  { amount: 50, payoutStatus: 'Processing', daysAgo: 1 },
  { amount: 50, payoutStatus: 'Success', daysAgo: 9 },
  { amount: 100, payoutStatus: 'ManualReview', daysAgo: 16 },
  { amount: 70, payoutStatus: 'Success', daysAgo: 31 },
  { amount: 50, payoutStatus: 'Failed', daysAgo: 40 },
] as const;

export const payoutHistoryRoute = createRoute('GET', '/referralPayout/history', () => ({
  history: payouts.map(({ daysAgo, ...payout }, index) => ({
    ...payout,
    orderId: `PO${7_401_238 - index * 613}`,
    payoutAt: new Date(mockClock.now() - daysAgo * DAY_MS).toISOString(),
    vpa: mockRider.get().payoutVpa ?? 'asha@upi',
  })),
}));
