import { useEffect, useEffectEvent, useState } from 'react';
import { useAnimatedReaction, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { selectIsInUse } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import type { ToastProps } from '@/app/session/toast-props';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { useIsAppCovered } from '../modal/modal-cover';

const HIDDEN_OFFSET = 100;
/** From here on it covers no button below or above its place. */
const NEARLY_THERE = 10;
const FADE = 300;
const SPANNED_FADE = 1000;
const SPAN_IN = 1300;
const SPAN_OUT = 1500;
const bounce = { damping: 10, mass: 1, stiffness: 100 };

/** Brings the toast in and out as its record says, and hides it when its time is over. */
export function useToastMotion(toast: ToastProps) {
  const [isShown, setIsShown] = useState(false);
  const slide = useSharedValue(HIDDEN_OFFSET);
  const opacity = useSharedValue(0);
  const span = useSharedValue(0);
  const [isInPlace, setIsInPlace] = useState(false);
  useAnimatedReaction(
    () => slide.get() < NEARLY_THERE,
    (now, before) => {
      if (now !== before) scheduleOnRN(setIsInPlace, now);
    },
  );

  /** The next toast may have come while this one was leaving. */
  const resetToast = () => {
    if (store.getState().session.toastProps.visible) return;
    setIsShown(false);
    dispatch(sessionActions.resetToastProps());
  };

  const respond = useEffectEvent((news: ToastProps) => {
    const { visible, useSpannedToast: isSpanned = false, onSpannedToastLoad } = news;
    if (!visible && !isShown) return;
    onSpannedToastLoad?.();
    const fade = { duration: isSpanned ? SPANNED_FADE : FADE };
    if (visible) {
      setIsShown(true);
      slide.set(withSpring(0, bounce));
      span.set(withTiming(1, { duration: SPAN_IN }));
      opacity.set(withTiming(1, fade));
      return;
    }
    slide.set(withTiming(HIDDEN_OFFSET, { duration: FADE }));
    span.set(
      withTiming(0, { duration: SPAN_OUT }, isDone => {
        if (isDone && isSpanned) scheduleOnRN(resetToast);
      }),
    );
    opacity.set(
      withTiming(0, fade, isDone => {
        if (isDone && !isSpanned) scheduleOnRN(resetToast);
      }),
    );
  });

  useEffect(() => respond(toast), [toast]);

  // The time runs only while the rider can read: news such as a cancelled ride may come while they are in
  // another app, or in a call.
  const isInUse = useAppSelector(selectIsInUse);
  const isAway = useIsAppCovered() || !isInUse;
  useEffect(() => {
    const { visible, autoDismissAfter, dismissButton } = toast;
    if (!visible || !autoDismissAfter || isAway) return;
    const timer = setTimeout(() => {
      dispatch(sessionActions.setToastVisible(false));
      dismissButton?.();
    }, autoDismissAfter);
    return () => clearTimeout(timer);
  }, [toast, isAway]);

  return {
    isShown,
    /**
     * On its way in and out it passes over the screen's main button, and must not
     * take a press or a slide from it.
     */
    takesTouches: toast.visible && isInPlace,
    slide,
    opacity,
    span,
  };
}
