import { useEffect, useState } from 'react';

const NO_RIDES_AFTER_MS = 15_000;

/** True once a search has been waiting for its first option for longer than riders wait. */
export function useIsHopeless(searchId: string | null, hasOptions: boolean) {
  const [givenUp, setGivenUp] = useState<string>();
  useEffect(() => {
    if (!searchId || hasOptions) return undefined;
    const timer = setTimeout(() => setGivenUp(searchId), NO_RIDES_AFTER_MS);
    return () => clearTimeout(timer);
  }, [searchId, hasOptions]);
  return !hasOptions && givenUp !== undefined && givenUp === searchId;
}
