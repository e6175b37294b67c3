/*
 * Compares the ride with a list of ids kept on the device to decide whether the upgrade is shown,
 * and hides it after three seconds or on dismissal. The first effect raises the flag, the second
 * answers it with a timer.
 */
import { useEffect, useState } from 'react';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { getArrayItem, setArrayItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';

const SHOWN_MS = 3000;

/**
 * Whether to celebrate that a ride got a better vehicle than was booked: once for each ride on this device.
 */
export function useRideUpgradeOverlay(ride?: RideAPIEntity) {
  const isEnabled = useAppSelector(state => selectAppConfig(state).uiConfig.enableRideUpgradeOverlay);
  const toName = ride?.assignedServiceTierName;
  // Undefined until the tier name is there; its arrival changes the value and runs the effect.
  const upgradedId = isEnabled && toName ? ride.id : undefined;
  const [showUpgrade, setShowUpgrade] = useState(false);

  useEffect(() => {
    const shownIds = getArrayItem('UPGRADE_SHOWN_RIDE_IDS') ?? [];
    if (!upgradedId || shownIds.includes(upgradedId)) return;
    // Stored before it is shown, so a remount within the three seconds stays quiet.
    setArrayItem('UPGRADE_SHOWN_RIDE_IDS', [...shownIds, upgradedId]);
    setShowUpgrade(true);
  }, [upgradedId]);
  useEffect(() => {
    if (!showUpgrade) return undefined;
    const timer = setTimeout(() => setShowUpgrade(false), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [showUpgrade]);

  return { showUpgrade, toName, dismiss: () => setShowUpgrade(false) };
}
