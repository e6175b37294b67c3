import { useEffect, useRef } from 'react';

/** Gives a function that tells whether the component is still there, for what follows an answer. */
export function useIsMounted() {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return () => isMounted.current;
}
