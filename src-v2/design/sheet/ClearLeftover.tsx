import { useBottomSheetModalInternal } from '@gorhom/bottom-sheet';
import { usePortal } from '@gorhom/portal';
import { useEffect, useEffectEvent, useRef } from 'react';

const useSheetPortal = () => usePortal(useBottomSheetModalInternal().hostName);

/**
 * Removes a sheet that has just closed from the page. The kit does that too, but if the owner renders at
 * that very moment, the kit puts the sheet back for good: invisible, and still holding the keyboard and the
 * screen reader.
 */
export function ClearLeftover({ name }: { name: string }) {
  const { removePortal } = useSheetPortal();
  const clear = useEffectEvent(() => removePortal(name));
  useEffect(() => clear(), []);
  return null;
}

/** How long an open sheet gets to close by itself. */
const CLOSED_MS = 1000;

/**
 * Removes a sheet from the page when its owner unmounts. The kit closes a sheet that is open. But one that
 * has not begun to open would still do so, and one that is held up while it closes would stay over all
 * screens, with buttons that do nothing. Call the returned function as soon as the sheet moves.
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
