import { useEffect, useState } from 'react';
import { selectIsHomeCardSettled, useHomeCard } from '../offers/home-card-slice';

const RISING_MS = 700;
/** Without a network it may stay unknown whether there is a card. */
const LONGEST_WAIT_MS = 6000;

/**
 * Whether the home sheet has risen for its card. What rides on its edge comes only then: a card in its place
 * would take a press that was meant for it.
 */
export function useSheetSettled() {
  const isCardSettled = useHomeCard(selectIsHomeCardSettled);
  const [isSettled, setIsSettled] = useState(isCardSettled);
  useEffect(() => {
    const timer = setTimeout(() => setIsSettled(true), isCardSettled ? RISING_MS : LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, [isCardSettled]);
  return isSettled;
}
