import { useBottomSheetModalInternal } from '@gorhom/bottom-sheet';
import { usePortal } from '@gorhom/portal';
import { useEffect, useEffectEvent } from 'react';

/**
 * Takes a sheet that has just closed out of the page. The kit does that too, but puts it back for good when its owner
 * was drawn anew in that very moment: unseen, and still holding the keyboard and the screen reader.
 */
export function ClearLeftover({ name }: { name: string }) {
  const { removePortal } = usePortal(useBottomSheetModalInternal().hostName);
  const clear = useEffectEvent(() => removePortal(name));
  useEffect(() => clear(), []);
  return null;
}
