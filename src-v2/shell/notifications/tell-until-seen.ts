import { selectToken } from '@/app/rider/auth-slice';
import { store } from '@/app/store/store';
import { showToast, type ToastOptions } from '@/design/toast/show-toast';

const SEEN_AFTER_MS = 30_000;
const NEWS_FOR_MS = 5 * 60_000;

/**
 * Shows a toast that the rider mustn't miss, such as a friend's SOS. There is room for one toast only, so it comes back
 * when another that took its place is over.
 */
export function tellUntilSeen(message: Parameters<typeof showToast>[0], options: ToastOptions) {
  const toldAt = Date.now();
  const rider = selectToken(store.getState());
  const current = () => store.getState().session.toastProps;
  const isNews = () => Date.now() - toldAt < NEWS_FOR_MS && selectToken(store.getState()) === rider;
  let own: unknown;
  let isReplaced = false;
  const show = () => {
    showToast(message, { ...options, durationMs: SEEN_AFTER_MS });
    own = current();
    isReplaced = false;
  };
  show();
  const stop = store.subscribe(() => {
    if (current() === own) return;
    if (current().visible) isReplaced = true;
    else if (isReplaced && isNews()) show();
    else stop();
  });
}
