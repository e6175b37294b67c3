import { serverNow } from '@/app/time/each-second';

export const FREE_CANCELLATION_HOURS = 2;

/**
 * Whether a ride that asks for a deposit can still be cancelled free of charge. Booked late, it never could.
 */
export const isCancellationFree = (pickupTime?: string) =>
  !!pickupTime && Date.parse(pickupTime) - serverNow() > FREE_CANCELLATION_HOURS * 3_600_000;
