/*
 * Runs the hooks that home needs around its children and hands down two contexts: access to the
 * position, and the position as seen. The modal's button calls turnOn of the same access object
 * that the children get, so both act on one state.
 */
import type { PropsWithChildren } from 'react';
import { LocationPermissionModal } from '@/places/location/LocationPermissionModal';
import { PositionAccessContext, useRiderPosition } from '@/places/location/use-rider-position';
import { useMemoryUpkeep } from '@/places/memory/upkeep/use-memory-upkeep';
import { useFreshSavedLocations } from '@/places/saved/use-saved-locations';
import { forgetOldSearch, useSearchForgottenMeanwhile } from './forget-old-search';
import { SeenPositionContext, usePositionsForHome } from './seen-position';
import { useWhereRiderStands } from './use-where-rider-stands';

// Runs once, when this module is first loaded, and so before RiderAtHome first renders.
forgetOldSearch();

/** Wraps every kind of home: finds out where the rider is and what is served there. */
export function RiderAtHome({ children }: PropsWithChildren) {
  const positionAccess = useRiderPosition();
  useSearchForgottenMeanwhile();
  const { seen, start } = usePositionsForHome();
  // Takes `start` from the same hook that yields `seen`, so it has to come after it.
  useWhereRiderStands(start);
  useMemoryUpkeep();
  useFreshSavedLocations();
  return (
    <PositionAccessContext value={positionAccess}>
      <SeenPositionContext value={seen}>{children}</SeenPositionContext>
      <LocationPermissionModal onAllow={positionAccess.turnOn} />
    </PositionAccessContext>
  );
}
