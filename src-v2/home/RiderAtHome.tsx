import type { PropsWithChildren } from 'react';
import { LocationPermissionModal } from '@/places/location/LocationPermissionModal';
import { PositionAccessContext, useRiderPosition } from '@/places/location/use-rider-position';
import { useMemoryUpkeep } from '@/places/memory/upkeep/use-memory-upkeep';
import { forgetOldSearch, useSearchForgottenMeanwhile } from './forget-old-search';
import { useWhereRiderStands } from './use-where-rider-stands';

forgetOldSearch();

/** Wraps every kind of home: finds out where the rider is and what is served there. */
export function RiderAtHome({ children }: PropsWithChildren) {
  const positionAccess = useRiderPosition();
  useSearchForgottenMeanwhile();
  useWhereRiderStands();
  useMemoryUpkeep();
  return (
    <PositionAccessContext value={positionAccess}>
      {children}
      <LocationPermissionModal onAllow={positionAccess.turnOn} />
    </PositionAccessContext>
  );
}
