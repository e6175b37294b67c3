/*
 * Keeps a stack of view refs in React state and moves the screen reader back to the newest one
 * that is still mounted, or to the main content when none is. Moving the focus and hiding views
 * both wait for a short timer. The returned functions read the stack of the render they were made
 * in, so a push or a pop shows in them only after the next render.
 */
import { type RefObject, useState } from 'react';
import type { View } from 'react-native';
import { screenReader } from '@/platform/screen-reader/screen-reader';

type ViewRef = RefObject<View | null>;

interface FocusEntry {
  ref: ViewRef;
  componentName: string;
}

interface FocusOptions {
  /** Gets the focus when nothing is left on the stack. */
  mainContentRef?: ViewRef;
  focusDelay?: number;
  accessibilityDelay?: number;
  maxStackSize?: number;
}

/**
 * Remembers where the screen reader was, so that it can go back there, and hides what it should not reach.
 */
export function useAccessibilityFocus({
  mainContentRef,
  focusDelay = 100,
  accessibilityDelay = 50,
  maxStackSize = 20,
}: FocusOptions = {}) {
  const [focusStack, setFocusStack] = useState<readonly FocusEntry[]>([]);

  const getCurrentFocusRef = () => {
    // An unmounted view leaves null in its ref. Such entries go wherever they stand in the stack,
    // and state is set only if there were some, which spares a render.
    const mounted = focusStack.filter(({ ref }) => ref.current !== null);
    if (mounted.length < focusStack.length) setFocusStack(mounted);
    return mounted.at(-1)?.ref ?? mainContentRef;
  };
  const setFocus = (ref?: ViewRef) => {
    const view = ref?.current;
    if (view) setTimeout(() => screenReader.moveFocusTo(view), focusDelay);
  };
  const setHidden = (ref: ViewRef, isHidden: boolean) =>
    void setTimeout(() => {
      // The ref is read when the timer fires, because the view may have unmounted since the call.
      if (ref.current) screenReader.setHidden(ref.current, isHidden);
    }, accessibilityDelay);

  return {
    // A full stack loses its oldest entry: at the default size, the 21st push drops the first.
    pushToFocusStack: (ref: ViewRef, componentName: string) =>
      setFocusStack(stack => [...stack, { ref, componentName }].slice(-maxStackSize)),
    popFromFocusStack: () => setFocusStack(stack => stack.slice(0, -1)),
    getCurrentFocusRef,
    setFocus,
    restoreFocus: () => setFocus(getCurrentFocusRef()),
    hideAccessibility: (ref: ViewRef) => setHidden(ref, true),
    showAccessibility: (ref: ViewRef) => setHidden(ref, false),
    focusStack,
    isActive: (name: string) => focusStack.some(({ componentName }) => componentName === name),
  };
}
