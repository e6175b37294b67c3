import { logger } from '@/app/log/logger';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { logOut } from '@/app/rider/auth-slice';
import { onAction } from '@/app/store/device-writes';
import { type DurableStore, getDurableStore } from '@/platform/durable-store/durable-store';

const REMEMBERED_LOGIN_KEY = 'REMEMBERED_LOGIN';
const CATEGORY = 'RememberedLoginStore';

/** A sign-in that outlives the app: with it a rider comes back without a code. */
interface RememberedLogin {
  token: string;
  mobileNumber: string | null;
}

/** The record in a stored text, or nothing when it holds no token. */
export function parseRememberedLogin(text: string | null | undefined): RememberedLogin | null {
  const stored = safeJsonParse<Partial<Record<string, unknown>> | null>(text, null, CATEGORY);
  const { token, mobileNumber } = stored ?? {};
  if (typeof token !== 'string' || !token.trim()) return null;
  return { token, mobileNumber: typeof mobileNumber === 'string' && mobileNumber ? mobileNumber : null };
}

/** Uses the durable store, when there is one. Its failures are logged and give the fallback. */
async function withStore<T>(
  caller: string,
  fallback: T,
  step: (store: DurableStore) => Promise<T>,
): Promise<T> {
  const store = getDurableStore();
  if (!store) return fallback;
  try {
    return await step(store);
  } catch (error) {
    logger.logError(`${caller} failed: ${error instanceof Error ? error.message : String(error)}`, CATEGORY);
    return fallback;
  }
}

export async function saveRememberedLogin({ token, mobileNumber }: RememberedLogin): Promise<boolean> {
  if (!token) return false;
  const text = JSON.stringify({ token, mobileNumber });
  return withStore(
    'saveRememberedLogin',
    false,
    async store => (await store.setItem(REMEMBERED_LOGIN_KEY, text)) !== false,
  );
}

export const clearRememberedLogin = (): Promise<boolean> =>
  withStore('clearRememberedLogin', false, async store => {
    await store.removeItem(REMEMBERED_LOGIN_KEY);
    return true;
  });

const read = (): Promise<RememberedLogin | null> =>
  withStore('getRememberedLogin', null, async store =>
    parseRememberedLogin(await store.getItem(REMEMBERED_LOGIN_KEY)),
  );

let earlyRead: Promise<RememberedLogin | null> | undefined;

/**
 * Starts reading ahead of time. The first call of `getRememberedLogin` gets the result, later ones read
 * anew. `whenNobody` is called if there is no login, and no such call has come by then.
 */
export function prefetchRememberedLogin(whenNobody: () => void) {
  earlyRead ??= read();
  const reading = earlyRead;
  void reading.then(login => {
    if (login || earlyRead !== reading) return;
    earlyRead = undefined;
    whenNobody();
  });
}

export function getRememberedLogin(): Promise<RememberedLogin | null> {
  const reading = earlyRead ?? read();
  earlyRead = undefined;
  return reading;
}

onAction(logOut, () => {
  earlyRead = undefined;
  void clearRememberedLogin();
});
