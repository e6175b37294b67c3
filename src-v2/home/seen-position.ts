import { createContext, use, useState } from 'react';
import type { ScreenName } from '@/app/routes/screen-params';
import { useScreenInFront } from '@/app/routes/use-screen-in-front';
import type { LatLngV2 } from '@/app/session/places';
import { selectCurrentLocationCoords, selectIsInUse } from '@/app/session/session-selectors';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { stageScreens } from './drusk/stages/stage-screens';

/** Screens over a home in which the rider still chooses where a ride begins. */
const pickupScreens: readonly string[] = [...stageScreens, 'rentalsScreen'] satisfies ScreenName[];

export const SeenPositionContext = createContext<LatLngV2 | undefined>(undefined);

/**
 * Where the rider is. It stands still while nobody sees the home, so that what
 * goes by it asks for nothing then.
 */
export const useSeenPosition = () => use(SeenPositionContext);

/**
 * The latest position, or while that `rests` the last one from before. With each new
 * `moment` it's brought up to date.
 */
function useResting(latest: LatLngV2 | undefined, rests: boolean, moment?: string) {
  const [kept, setKept] = useState({ position: latest, moment });
  if (rests && kept.position && kept.moment === moment) return kept.position;
  if (kept.position !== latest || kept.moment !== moment) setKept({ position: latest, moment });
  return latest;
}

/**
 * What a home has to know of the rider's way. Far more positions come in during a ride, behind other tabs and
 * in the background, and each could cost calls.
 */
export function usePositionsForHome() {
  const latest = useAppSelector(selectCurrentLocationCoords)?.coords;
  const isHomeSeen = useIsVisible();
  const isInUse = useAppSelector(selectIsInUse);
  const screen = useScreenInFront();
  const isPickupSeen = isHomeSeen || (isInUse && pickupScreens.includes(screen));
  return {
    seen: useResting(latest, !isHomeSeen),
    /**
     * Where a ride or a journey would begin. Other screens start some too, so
     * it's also taken as each one opens.
     */
    start: useResting(latest, !isPickupSeen, screen),
  };
}
