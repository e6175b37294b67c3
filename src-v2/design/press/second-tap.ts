import { useEffect, useState } from 'react';

/** Who presses twice does so within this time. */
const SECOND_TAP_MS = 500;

/** Whether a tap beside a sheet still belongs to the button that has opened it. */
export const isSecondTap = (openedAt: number) => Math.abs(Date.now() - openedAt) < SECOND_TAP_MS;

/**
 * False for a moment after a control has come up, in which a second tap may hit it that was meant for another one. For
 * what can't be undone.
 */
export function useIsTapMeant() {
  const [isMeant, setIsMeant] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsMeant(true), SECOND_TAP_MS);
    return () => clearTimeout(timer);
  }, []);
  return isMeant;
}
