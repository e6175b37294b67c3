/*
 * Keeps one notice at a time and hands the show and dismiss functions to the module-level host, so
 * code outside React can reach them while this component is mounted. Showing slides the content
 * down by 50 and dismissing slides it back. Each start of such a slide also holds back presses on
 * the content for a while, unless an urgent button is in front.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { Snackbar } from './Snackbar';
import { installSnackbarHost, type SnackbarOptions } from './snackbar-host';
import { useHasUrgentButton } from './urgent-buttons';

const CONTENT_OFFSET = 50;
/** A finger that comes down by then was aimed at what stood there before the app moved. */
const AIMED_BEFORE_MS = 300;

/** Options that are empty take their defaults. */
const withoutEmpty = (options: SnackbarOptions): SnackbarOptions => ({
  ...(Object.fromEntries(Object.entries(options).filter(([, value]) => value)) as object),
  message: options.message,
});

/** Shows the app's notices above every screen, one at a time, and moves the app down to make room. */
export function SnackbarRoot({ children }: { children: ReactNode }) {
  const [current, setCurrent] = useState<{ id: number; options: SnackbarOptions }>();
  // Holds the id of the notice on show, or -1. A ref, so `dismiss` sees the newest id at once,
  // without waiting for a render.
  const shownId = useRef(-1);
  const contentOffset = useSharedValue(0);
  const [isMoving, setIsMoving] = useState(false);
  const [host] = useState(() => {
    let offsetNow = 0;
    const move = (offset: number) => {
      // One notice replacing another keeps the offset at 50, so nothing slides and presses stay
      // allowed.
      if (offset === offsetNow) return;
      offsetNow = offset;
      setIsMoving(true);
      contentOffset.set(withTiming(offset, { duration: 100 }));
    };
    let nextId = 0;
    return {
      show(options: SnackbarOptions) {
        // The id is also the `key` of the `Snackbar`, so a replacement mounts afresh and inherits
        // no state from its predecessor.
        const id = nextId++;
        shownId.current = id;
        setCurrent({ id, options: withoutEmpty(options) });
        move(CONTENT_OFFSET);
        return id;
      },
      dismiss(id: number) {
        // A late dismissal of a replaced notice must not remove its successor.
        if (shownId.current !== id) return;
        shownId.current = -1;
        setCurrent(undefined);
        move(0);
      },
    };
  });
  useEffect(() => installSnackbarHost(host), [host]);
  useEffect(() => {
    if (!isMoving) return undefined;
    const timer = setTimeout(() => setIsMoving(false), AIMED_BEFORE_MS);
    return () => clearTimeout(timer);
  }, [isMoving]);

  // The hook stands first because `&&` would skip it whenever `isMoving` came first and was false,
  // and hooks must run on every render.
  const isHeldBack = !useHasUrgentButton() && isMoving;
  const movedDown = useAnimatedStyle(() => ({ paddingTop: contentOffset.get() }));
  return (
    <>
      <Animated.View pointerEvents={isHeldBack ? 'none' : 'auto'} style={[{ flex: 1 }, movedDown]}>
        {children}
      </Animated.View>
      {current && (
        <Snackbar key={current.id} {...current.options} onDismiss={() => host.dismiss(current.id)} />
      )}
    </>
  );
}
