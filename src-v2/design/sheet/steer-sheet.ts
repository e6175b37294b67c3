import type { RefObject } from 'react';
import type { SheetHandle } from './shared-refs/refs-context';

/**
 * Brings the kit's pop-up to what its owner has asked for last. By itself the kit forgets what it is told on the way: a
 * sheet dismissed before it moves comes all the same, or never again, and one presented while it closes stays away.
 */
export function steerSheet(kit: RefObject<SheetHandle | null>) {
  let place: 'closed' | 'coming' | 'open' | 'leaving' = 'closed';
  let wish: { data?: unknown } | undefined;

  const steering = {
    present(data?: unknown) {
      wish = { data };
      if (place === 'closed') place = 'coming';
      else if (place !== 'open') return;
      kit.current?.present(data as never);
    },
    dismiss(animation?: Parameters<SheetHandle['dismiss']>[0]) {
      wish = undefined;
      if (place !== 'open') return;
      place = 'leaving';
      kit.current?.dismiss(animation);
    },
    /** The sheet has begun to move. */
    noteMove() {
      if (place !== 'coming') return;
      place = 'open';
      if (!wish) steering.dismiss();
    },
    /** The sheet has closed. Says whether it is to come back. */
    noteClosed() {
      if (place !== 'leaving') wish = undefined;
      place = 'closed';
      return wish !== undefined;
    },
    /** Once the closed sheet has left the page. */
    comeBack() {
      if (wish && place === 'closed') steering.present(wish.data);
    },
  };
  return steering;
}
