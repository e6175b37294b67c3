import type { PayoutItem } from '@/api/entities/money/payouts';

/** What has reached the rider. Other payouts are on their way, or didn't get through. */
export const totalEarned = (payouts: readonly PayoutItem[] = []) =>
  payouts.reduce((total, { payoutStatus, amount }) => total + (payoutStatus === 'Success' ? amount : 0), 0);
