/*
 * Looks among the shown passes for the first one that can be activated, and sends its verification
 * with the rider's position once the feature flag is on and a location is known. The effect runs
 * again when one of these changes, while a ref limits it to one attempt per mount.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { quietly } from '@/app/async/quietly';
import { riderPoint, selectCurrentLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { verifyPass } from '../../passes/verify-pass';

const TIME_LIMIT_MS = 20_000;

const awaitsActivation = (pass: PurchasedPassAPIEntity) =>
  pass.status === 'Active' && pass.lastVerifiedVehicleNumber === undefined && !pass.deviceMismatch;

/**
 * Where the operator allows it, activates the first pass that waits for it, once, and also without a network.
 */
export function useAutoActivation(shown: readonly PurchasedPassAPIEntity[]) {
  const { autoActivatePass } = useAppSelector(selectNewFeatureFlags);
  const isLocated = useAppSelector(state => !!selectCurrentLocation(state));
  const candidateId = shown.find(awaitsActivation)?.id;
  const hasStarted = useRef(false);

  const start = useEffectEvent((id: string) => {
    // Read from the store at this moment, so the position is the newest one and its changes don't
    // rerun the effect.
    const here = riderPoint(store.getState());
    if (hasStarted.current || !here) return;
    // Set before the call, so a failed attempt is not repeated by a later run.
    hasStarted.current = true;
    const body = { vehicleNumber: '', currentLat: here.lat, currentLon: here.lon, autoActivated: true };
    void quietly('❌ Verify mutation error:', () => verifyPass({ purchasedPassId: id, body }, TIME_LIMIT_MS));
  });
  useEffect(() => {
    if (autoActivatePass && isLocated && candidateId) start(candidateId);
  }, [autoActivatePass, isLocated, candidateId]);
}
