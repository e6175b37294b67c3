import { useEffect } from 'react';
import { watched } from '@/app/async/watched';
import { useIsInFront } from '@/app/routes/use-is-in-front';

const inFront = watched(0);

export const useHasUrgentButton = () => inFront.useValue() > 0;

/**
 * For a button that calls for help: while it is in front, no press waits until a notice has moved the page.
 */
export function useTakesEachPress(isOffered: boolean) {
  const isUrgent = useIsInFront() && isOffered;
  useEffect(() => {
    if (!isUrgent) return undefined;
    inFront.set(inFront.get() + 1);
    return () => inFront.set(inFront.get() - 1);
  }, [isUrgent]);
}
