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

/** By then, a sheet that closes has closed. */
const CLOSED_MS = 1000;

/**
 * Takes a sheet out of the page whose owner leaves. The kit closes one that is open, but it would open one that has not
 * begun to, and one that is held up on its way stays for good: over all screens, with buttons that do nothing. Gives
 * what is to be called as soon as the sheet moves.
 */
export function useClearWithOwner(name: string) {
  const { removePortal } = useSheetPortal();
  const hasMoved = useRef(false);
  const clear = useRef(() => {});
  useEffect(() => {
    clear.current = () => {
      if (hasMoved.current) setTimeout(() => removePortal(name), CLOSED_MS);
      else removePortal(name);
    };
  });
  useEffect(() => () => clear.current(), []);
  return () => {
    hasMoved.current = true;
  };
}
