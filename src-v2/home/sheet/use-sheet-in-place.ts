import { useIsFocused } from '@react-navigation/native';
import { type RefObject, useEffect } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';

const LOOK_MS = 150;
const LOOKS = 16;
const TOLERANCE = 0.02;

interface HomeSheet {
  index: SharedValue<number>;
  position: SharedValue<number>;
  isWholeScreen: boolean;
}

/**
 * A sheet whose heights change while it is on its way can come to rest at a height of the stage before, most
 * of it below the screen. One that changes while a browser hides its screen can stay at the top, where it
 * isn't shown. After each change of stage, and when its screen comes back, this looks whether it rests at one
 * of its heights, and sends it to the lowest.
 */
export function useSheetInPlace(
  sheet: RefObject<SheetHandle | null>,
  stage: string,
  { index, position, isWholeScreen }: HomeSheet,
) {
  const isFocused = useIsFocused();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each stage brings heights of its own
  useEffect(() => {
    if (!isFocused) return undefined;
    let looks = 0;
    let last: number | undefined;
    let frame = 0;
    const look = () => {
      const now = position.get();
      const at = index.get();
      const isAtRest = now === last;
      last = now;
      const isBetween = Math.abs(at - Math.round(at)) > TOLERANCE;
      const isAtTop = !isWholeScreen && now <= 0;
      if (isAtRest && (isBetween || isAtTop)) sheet.current?.snapToIndex(0);
      looks += 1;
      if (looks < LOOKS) timer = setTimeout(lookAfterFrame, LOOK_MS);
    };
    // While a slow phone draws nothing, a sheet on its way stands still.
    const lookAfterFrame = () => {
      frame = requestAnimationFrame(() => {
        frame = requestAnimationFrame(look);
      });
    };
    let timer = setTimeout(lookAfterFrame, LOOK_MS);
    return () => {
      clearTimeout(timer);
      cancelAnimationFrame(frame);
    };
  }, [stage, isFocused, isWholeScreen, sheet, index, position]);
}
