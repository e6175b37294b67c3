import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { selectToken } from '@/app/rider/auth-slice';
import { store } from '@/app/store/store';
import { isLongAgo } from './riders-orders';

const ASK_EVERY_MS = 10_000;

interface LeftPurchase {
  /** Its order, or the booking whose deposit it is. */
  id: string;
  /** False once the rider finds out by themselves. */
  isLeft(): boolean;
  /** Asks how it stands. Gives nothing while that is open, and then what tells the rider. */
  settle(): Promise<(() => unknown) | undefined>;
}

const followed = new Set<string>();

/**
 * Goes on with a purchase whose screen was left while the bank had it, whatever its rider does meanwhile, until it is
 * settled. Without a network it waits for one.
 */
export async function followLeft({ id, isLeft, settle }: LeftPurchase) {
  const token = selectToken(store.getState());
  const key = `${id} ${token}`;
  if (followed.has(key)) return;
  followed.add(key);
  const openedAt = Date.now();
  const isWanted = () => token === selectToken(store.getState()) && isLeft() && !isLongAgo({ openedAt });
  while (isWanted()) {
    const tell = await quietly('How a purchase stands is unknown:', settle);
    if (tell && isWanted()) await quietly('A purchase could not be shown:', async () => tell());
    if (tell) break;
    await wait(ASK_EVERY_MS);
  }
  followed.delete(key);
}
