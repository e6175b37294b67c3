import type { ToastProps } from '@/app/session/toast-props';
import { store } from '@/app/store/store';

let shown: ToastProps[] = [];

store.subscribe(() => {
  const toast = store.getState().session?.toastProps;
  if (toast?.visible && toast !== shown.at(-1)) shown.push(toast);
});

/** The keys or texts of all toasts since the app was fresh. A toast itself is gone after a few seconds. */
export const toasts = () => shown.map(({ messageTextKey, message }) => messageTextKey ?? message);

export function forgetToasts() {
  shown = [];
}
