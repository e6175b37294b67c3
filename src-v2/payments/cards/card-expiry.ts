import type { CustomerCard } from '@/app/rider/rider-record';
import { serverNow } from '@/app/time/each-second';

type Expiry = Pick<CustomerCard, 'expMonth' | 'expYear'>;

/** "08/30" */
export const expiryOf = ({ expMonth, expYear }: Expiry) =>
  expMonth && expYear ? `${String(expMonth).padStart(2, '0')}/${String(expYear).slice(-2)}` : undefined;

/** A card can be charged until the end of its last month, wherever its bank is. */
export function hasExpired({ expMonth, expYear }: Expiry): boolean {
  if (!expMonth || !expYear) return false;
  const [month, year] = [Number(expMonth), Number(expYear) % 100];
  // Months count from 0, so this is the first day of the next one, and half a day for the zones behind ours.
  return serverNow() > Date.UTC(2000 + year, month, 1, 12);
}
