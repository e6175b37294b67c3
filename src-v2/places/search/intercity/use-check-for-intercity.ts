import { useEffect, useEffectEvent, useState } from 'react';
import type { LocationObject } from '@/app/session/places';
import { leavesCity } from './check-intercity';

/**
 * Whether the trip leaves its city, kept right while its places change. Until
 * that is known it counts as within.
 */
export function useCheckForInterCity(source: LocationObject | null, stops: readonly LocationObject[]) {
  const [isInterCity, setIsInterCity] = useState(false);
  const points = JSON.stringify([source, ...stops].map(place => [place?.lat, place?.lng]));

  const check = useEffectEvent(async (isWanted: () => boolean) => {
    const found = await leavesCity(source, stops, isWanted).catch(() => false);
    if (isWanted()) setIsInterCity(found);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a place that moves is a reason to ask again
  useEffect(() => {
    let isWanted = true;
    void check(() => isWanted);
    return () => {
      isWanted = false;
    };
  }, [points]);

  return isInterCity;
}
