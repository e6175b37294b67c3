import { type RefObject, useEffect } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';

const LOOK_MS = 150;
const LOOKS = 16;
const TOLERANCE = 0.02;

/**
 * A sheet whose heights change while it is on its way can come to rest at a height of the stage before, most of it below
 * the screen. After each change of stage this looks whether it rests between its heights, and sends it to the lowest.
 */
export function useSheetInPlace(
  sheet: RefObject<SheetHandle | null>,
  stage: string,
  { index, position }: { index: SharedValue<number>; position: SharedValue<number> },
) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: each stage brings heights of its own
  useEffect(() => {
    let looks = 0;
    let last: number | undefined;
    let frame = 0;
    const look = () => {
      const now = position.get();
      const at = index.get();
      const isAtRest = now === last;
      last = now;
      if (isAtRest && Math.abs(at - Math.round(at)) > TOLERANCE) sheet.current?.snapToIndex(0);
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
  }, [stage, sheet, index, position]);
}
