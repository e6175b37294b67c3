import { useEffect, useState } from 'react';

/** Who presses twice does so within this time. */
const SECOND_TAP_MS = 500;

/** Whether a tap beside a sheet still belongs to the button that has opened it. */
export const isSecondTap = (openedAt: number) => Math.abs(Date.now() - openedAt) < SECOND_TAP_MS;

/**
 * False for a moment after an answer has come up, in which a second tap may hit it that was meant for what
 * lay there before. For what can't be undone. Always true for what is no answer.
 */
export function useIsTapMeant(isAnswer = true) {
  const [isMeant, setIsMeant] = useState(false);
  useEffect(() => {
    if (!isAnswer) return;
    const timer = setTimeout(() => setIsMeant(true), SECOND_TAP_MS);
    return () => {
      clearTimeout(timer);
      setIsMeant(false);
    };
  }, [isAnswer]);
  return !isAnswer || isMeant;
}
