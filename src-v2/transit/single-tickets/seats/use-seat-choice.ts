import { useState } from 'react';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import type { SeatUI } from '../../ticket-screens/premium/seat-layout';

export const isOpen = (seat: SeatUI) => seat.status === 'AVAILABLE' && seat.isBookable;

/**
 * The seats that the rider has chosen, in that order. One that somebody else takes
 * meanwhile is no longer among them.
 */
export function useSeatChoice(seats: readonly SeatUI[], limit: number, onLimit: () => void) {
  const [chosenIds, setChosenIds] = useState<readonly string[]>([]);
  const chosen = chosenIds.flatMap(id => seats.find(seat => seat.id === id && isOpen(seat)) ?? []);
  const ids = chosen.map(seat => seat.id);

  function handleSeatPress(id: string) {
    const isChosen = ids.includes(id);
    if (!isChosen && ids.length >= limit) return onLimit();
    dispatch(sessionActions.setHideLoader(false));
    setChosenIds(isChosen ? ids.filter(other => other !== id) : [...ids, id]);
  }
  return { chosen, ids, handleSeatPress };
}
