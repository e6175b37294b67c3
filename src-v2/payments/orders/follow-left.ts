import { quietly } from '@/app/async/quietly';
import { untilHeard } from '@/app/http/connection/until-heard';
import { selectToken } from '@/app/rider/auth-slice';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isLongAgo } from './orders-slice';

interface LeftPurchase {
  /** Its order, or what else names it: a booking's deposit, a charge of dues, a cancellation. */
  id: string;
  /** False once nobody waits for it any more. */
  isOpen(): boolean;
  /** Asks how it stands. Gives nothing while that is open, and then what tells the rider. */
  settle(): Promise<(() => unknown) | undefined>;
}

/** The orders whose own screen is open. It tells the rider how they end. */
export const ordersOnScreen = new Set<string>();

const followed = new Set<string>();

/**
 * Goes on with a purchase whose screen was left while the bank had it, or with another payment or refund that
 * takes its time, whatever its rider does meanwhile, until it is settled. Without a network it waits for one.
 */
export async function followLeft({ id, isOpen, settle }: LeftPurchase) {
  const token = selectToken(store.getState());
  const key = `${id} ${token}`;
  if (followed.has(key)) return;
  followed.add(key);
  const openedAt = serverNow();
  const isLeft = () =>
    token === selectToken(store.getState()) &&
    !ordersOnScreen.has(id) &&
    isOpen() &&
    !isLongAgo({ openedAt });
  const ask = () => quietly('How a purchase stands is unknown:', settle);
  const tell = isLeft() ? await untilHeard(ask, isLeft) : undefined;
  if (tell && isLeft()) await quietly('A purchase could not be shown:', async () => tell());
  followed.delete(key);
}
