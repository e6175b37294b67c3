import { type RefObject, useEffect } from 'react';
import type { Text, View } from 'react-native';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { screenReader } from '@/platform/screen-reader/screen-reader';

interface ScreenFocusOptions {
  targetRef: RefObject<View | Text | null>;
  /** The screen has to stand still first, or the screen reader loses the focus again. */
  delayMs?: number;
}

/** Sets the screen reader on an element each time its screen comes to the front, or its sheet opens. */
export function useScreenAccessibilityFocus({ targetRef, delayMs = 300 }: ScreenFocusOptions) {
  const isInFront = useIsInFront();
  useEffect(() => {
    if (!isInFront) return;
    const timer = setTimeout(
      () => targetRef.current && screenReader.beginAt(targetRef.current as View),
      delayMs,
    );
    return () => clearTimeout(timer);
  }, [isInFront, targetRef, delayMs]);
}
