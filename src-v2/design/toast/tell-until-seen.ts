import { selectToken } from '@/app/rider/auth-slice';
import { selectIsInUse } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import type { ToastProps } from '@/app/session/toast-props';
import { onAction } from '@/app/store/device-writes';
import { store } from '@/app/store/store';
import type { AnyTextKey } from '@/i18n/translate';
import { hideToast, showToast, type ToastOptions } from './show-toast';

const SEEN_AFTER_MS = 30_000;
const NEWS_FOR_MS = 5 * 60_000;

interface Notice {
  /** What the news is about. Later news of the same takes its place. */
  about: string;
  message: Parameters<typeof showToast>[0];
  options: ToastOptions;
  /** It stays until the rider presses its button: the phone may be in a pocket. */
  isUntilRead?: boolean;
  /** Comes after other news that is being shown, and after a toast that goes by itself. */
  canWait?: boolean;
}
interface News extends Notice {
  /** By `timeInSight`. */
  toldAt: number;
  rider: string | null;
}

let shown: { news: News; toast: ToastProps } | undefined;
/** The news whose place other toasts have taken, the latest first. */
let waiting: News[] = [];

/** Since when the app is out of sight, and how long it was before. */
let hiddenSince = selectIsInUse(store.getState()) ? undefined : Date.now();
let hiddenMs = 0;
/** A clock that stands while the app is out of sight: nobody reads then, and news doesn't grow old. */
const timeInSight = () => (hiddenSince ?? Date.now()) - hiddenMs;

onAction(sessionActions.setAppState, ({ payload }) => {
  if (payload === 'background') hiddenSince ??= Date.now();
  else if (hiddenSince !== undefined) {
    hiddenMs += Date.now() - hiddenSince;
    hiddenSince = undefined;
  }
});

const currentToast = () => store.getState().session.toastProps;

function isStillNews({ toldAt, rider, options: { isTrue } }: News) {
  const state = store.getState();
  const isOld = timeInSight() - toldAt >= NEWS_FOR_MS;
  return !isOld && rider === selectToken(state) && isTrue?.(state) !== false;
}

function show(news: News) {
  showToast(news.message, { durationMs: news.isUntilRead ? 'untilHidden' : SEEN_AFTER_MS, ...news.options });
  shown = { news, toast: currentToast() };
}

store.subscribe(() => {
  const toast = currentToast();
  if (toast === shown?.toast) return;
  if (shown && toast.visible) waiting = [shown.news, ...waiting];
  shown = undefined;
  if (toast.visible) return;
  const [next, ...others] = waiting.filter(isStillNews);
  waiting = others;
  if (next) show(next);
});

/** The news is out of date: it is hidden, and doesn't come back. */
export function takeBackNews(about: string) {
  waiting = waiting.filter(news => news.about !== about);
  if (shown?.news.about === about) hideToast();
}

/**
 * Shows a toast that the rider mustn't miss, such as a friend's SOS. There is room for one toast only, so it
 * comes back when another that took its place is over.
 */
export function tellUntilSeen(notice: Notice) {
  const news = { ...notice, toldAt: timeInSight(), rider: selectToken(store.getState()) };
  const { visible, autoDismissAfter } = currentToast();
  const isAfterOther = shown ? shown.news.about !== notice.about : visible && !!autoDismissAfter;
  const mustWait = notice.canWait && isAfterOther;
  if (!mustWait) show(news);
  waiting = waiting.filter(({ about }) => about !== notice.about);
  if (mustWait) waiting.push(news);
}

/**
 * Says that a ride or a ticket on which the rider counts has come to nothing while they did something else.
 * Other news of a night may come in the same moment.
 */
export const tellLoss = (id: string, message: AnyTextKey) =>
  tellUntilSeen({ about: `loss of ${id}`, message, options: { tone: 'danger', durationMs: 8000 } });
