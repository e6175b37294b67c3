import { useEffect, useRef, useState } from 'react';
import type { LocationObject } from '@/app/session/places';
import { locationByPlaceId } from './use-autocomplete';

interface FoundPlace {
  /** Gets the pressed place with its point. Until it is done nothing else can be pressed. */
  onFound(place: LocationObject): Promise<unknown> | void;
  onFailed(error: unknown): void;
}

/**
 * What a press on a found place does. Only the last press counts, and none once the rider types on or has
 * left the list: its answer would come to something else.
 */
export function useFoundPlace({ onFound, onFailed }: FoundPlace) {
  const wanted = useRef<LocationObject>(undefined);
  const isTaken = useRef(false);
  const [resolving, setResolving] = useState<LocationObject>();
  const want = (place?: LocationObject) => {
    wanted.current = place;
    setResolving(place);
  };
  useEffect(
    () => () => {
      wanted.current = undefined;
    },
    [],
  );

  const choose = async (found: LocationObject) => {
    if (isTaken.current || wanted.current === found) return;
    want(found);
    try {
      const place = found.lat && found.lng ? found : await locationByPlaceId(found);
      if (wanted.current !== found) return;
      if (!place) throw new Error('The place has no point');
      isTaken.current = true;
      await onFound(place);
    } catch (error) {
      if (wanted.current === found) onFailed(error);
    } finally {
      if (wanted.current === found) want();
      isTaken.current = false;
    }
  };
  return {
    resolving,
    choose: (found: LocationObject) => void choose(found),
    /** The rider looks for something else. */
    drop: () => isTaken.current || want(),
  };
}
