import type { RefObject } from 'react';
import type { SheetHandle } from './shared-refs/refs-context';

/** As long as a sheet takes to close. One that is held up meanwhile can be pressed again. */
const LEAVING_MS = 500;

/**
 * Makes the kit's pop-up follow the last call of its owner. By itself the kit forgets calls that come while
 * the sheet moves: a sheet dismissed before it moves opens all the same, or never again, and one presented
 * while it closes stays closed.
 */
export function steerSheet(kit: RefObject<SheetHandle | null>) {
  let place: 'closed' | 'coming' | 'open' | 'leaving' = 'closed';
  let wish: { data?: unknown } | undefined;
  let leftAt = 0;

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
      leftAt = Date.now();
      kit.current?.dismiss(animation);
    },
    isLeaving: () => place === 'leaving' && !wish && Math.abs(Date.now() - leftAt) < LEAVING_MS,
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
    /**
     * Presents the sheet again if its owner has asked for that. Call this once the closed sheet has left the
     * page.
     */
    comeBack() {
      if (wish && place === 'closed') steering.present(wish.data);
    },
  };
  return steering;
}
