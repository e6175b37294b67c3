import { useBottomSheetModalInternal } from '@gorhom/bottom-sheet';
import { usePortal } from '@gorhom/portal';
import { useEffect, useEffectEvent, useRef } from 'react';

const useSheetPortal = () => usePortal(useBottomSheetModalInternal().hostName);

/**
 * Takes a sheet that has just closed out of the page. The kit does that too, but puts it back for good when its owner
 * was drawn anew in that very moment: unseen, and still holding the keyboard and the screen reader.
 */
export function ClearLeftover({ name }: { name: string }) {
  const { removePortal } = useSheetPortal();
  const clear = useEffectEvent(() => removePortal(name));
  useEffect(() => clear(), []);
  return null;
}

/**
 * Takes a sheet out of the page whose owner leaves before it has begun to open. The kit would open it all the same, and
 * leave it there without an owner. Gives what is to be called as soon as the sheet moves.
 */
export function useClearUnopened(name: string) {
  const { removePortal } = useSheetPortal();
  const hasMoved = useRef(false);
  const clear = useRef(() => {});
  useEffect(() => {
    clear.current = () => hasMoved.current || removePortal(name);
  });
  useEffect(() => () => clear.current(), []);
  return () => {
    hasMoved.current = true;
  };
}
