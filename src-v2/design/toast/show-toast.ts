import { clearFront } from '@/app/routes/hold-front';
import { sessionActions } from '@/app/session/session-slice';
import type { ToastProps } from '@/app/session/toast-props';
import { type AppState, dispatch, store } from '@/app/store/store';
import { type AnyTextKey, getTranslationString } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';

const SHOWN_MS = 3000;

type OwnLook = Pick<ToastProps, 'backgroundColor' | 'logo' | 'bottomOffset' | 'spannerType'>;

export interface ToastOptions extends OwnLook {
  /**
   * The rider may be in another app, and read it only on their return. It is hidden as
   * soon as it isn't true any more.
   */
  isTrue?: (state: AppState) => boolean;
  tone?: ToastProps['tone'];
  args?: readonly TranslationArg[];
  /** With `untilHidden`, the toast stays until `hideToast`, its action or the next toast. */
  durationMs?: number | 'untilHidden';
  /**
   * A button after the message. Pressing it also hides the toast, and what would cover
   * the screen that it `opensScreen`.
   */
  action?: { textKey: AnyTextKey; onPress: () => void; opensScreen?: boolean };
}

/** Hides whatever toast there is. */
export const hideToast = () => void dispatch(sessionActions.setToastVisible(false));

type Action = NonNullable<ToastOptions['action']>;

/** A button that counts only once, and while its toast is true: it can still be pressed while the toast leaves. */
function buttonFor({ textKey, onPress, opensScreen }: Action, isTrue: ToastOptions['isTrue']) {
  let isPressed = false;
  return {
    title: getTranslationString(textKey),
    onPress() {
      if (isPressed || isTrue?.(store.getState()) === false) return;
      isPressed = true;
      hideToast();
      if (opensScreen) clearFront();
      onPress();
    },
  };
}

function hideOnceUntrue(isTrue: (state: AppState) => boolean) {
  const shown = store.getState().session.toastProps;
  const stop = store.subscribe(() => {
    const state = store.getState();
    const isShown = state.session.toastProps === shown;
    if (isShown && isTrue(state)) return;
    stop();
    if (isShown) hideToast();
  });
}

/** Says something in passing: a text by its key, or `{ text }` for words that came from the backend. */
export function showToast(message: AnyTextKey | { text: string }, options: ToastOptions = {}) {
  const { args, durationMs = SHOWN_MS, action, isTrue, ...look } = options;
  dispatch(
    sessionActions.setToastProps({
      visible: true,
      ...(typeof message === 'string'
        ? { messageTextKey: message, messageArgs: args && [...args] }
        : { message: message.text }),
      autoDismissAfter: durationMs === 'untilHidden' ? undefined : durationMs,
      buttons: action && [buttonFor(action, isTrue)],
      ...look,
    }),
  );
  if (isTrue) hideOnceUntrue(isTrue);
}

/**
 * Shows a toast while something is going on. The returned function hides it, unless another toast has taken
 * its place.
 */
export function showToastMeanwhile(...toast: Parameters<typeof showToast>): () => void {
  showToast(...toast);
  const shown = store.getState().session.toastProps;
  return () => {
    if (store.getState().session.toastProps === shown) hideToast();
  };
}
