/*
 * Activates a pass without the rider's doing, as soon as the feature flag, a location and a
 * waiting pass are all there. The effect watches these three and calls `start`, which lets one
 * attempt through for as long as the component stays mounted. The attempt goes through
 * `verifyPass`, shows the stored change, and reloads the list if the backend accepted it.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { selectCurrentLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import type { PurchasedPasses } from '../data/use-cached-passes';
import { verifyPass } from '../data/verify-pass';

const TIME_LIMIT_MS = 20_000;
const REFETCH_AFTER_MS = 1000;

/**
 * Only `undefined` waits. An empty number, as sent below, already counts as activated.
 */
const awaitsActivation = (pass: PurchasedPassAPIEntity) =>
  pass.status === 'Active' && pass.lastVerifiedVehicleNumber === undefined && !pass.deviceMismatch;

async function activate(
  purchasedPassId: string,
  currentLat: number,
  currentLon: number,
  passes: PurchasedPasses,
) {
  const body = { vehicleNumber: '', currentLat, currentLon, autoActivated: true };
  const { is } = await verifyPass(
    { purchasedPassId, body },
    { timeoutMs: TIME_LIMIT_MS, onStoredChange: passes.refreshFromCache },
  );
  if (is === 'accepted') await wait(REFETCH_AFTER_MS).then(passes.refetch);
}

/** Where the operator allows it, activates the first pass that waits for it, once, and also without a network. */
export function useAutoActivation(shown: readonly PurchasedPassAPIEntity[], passes: PurchasedPasses) {
  const { autoActivatePass } = useAppSelector(selectNewFeatureFlags);
  const isLocated = useAppSelector(state => !!selectCurrentLocation(state));
  const candidateId = shown.find(awaitsActivation)?.id;
  // A ref, so that setting it causes no render and takes effect at once.
  const hasStarted = useRef(false);

  const start = useEffectEvent((id: string) => {
    const { lat, lng } = selectCurrentLocation(store.getState()) ?? {};
    // Compared with null, because 0 is a valid coordinate.
    if (hasStarted.current || lat == null || lng == null) return;
    // Set before the call: once the first pass is activated, `candidateId` moves on to the next
    // one and the effect runs again.
    hasStarted.current = true;
    void quietly('❌ Verify mutation error:', () => activate(id, lat, lng, passes));
  });
  useEffect(() => {
    if (autoActivatePass && isLocated && candidateId) start(candidateId);
  }, [autoActivatePass, isLocated, candidateId]);
}
