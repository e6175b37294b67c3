import { type RefObject, useEffect, useRef } from 'react';

type Wish = 'cancel' | 'closed' | 'keep';

const close = (wish: RefObject<Wish>) => {
  if (wish.current === 'cancel') wish.current = 'closed';
};

/**
 * Whether the rider still wants to cancel, while the app waits for answers. A sheet can also be closed by a tap beside it:
 * then nothing is cancelled that wasn't yet. Only "Keep ride" says that a call without an answer isn't to be made again.
 */
export function useCancelWish() {
  const wish = useRef<Wish>('closed');
  useEffect(() => () => close(wish), []);
  return {
    begin() {
      wish.current = 'cancel';
    },
    close: () => close(wish),
    keepRide() {
      wish.current = 'keep';
    },
    isOn: () => wish.current === 'cancel',
    isRideKept: () => wish.current === 'keep',
  };
}
