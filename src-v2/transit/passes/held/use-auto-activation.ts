import { useEffect, useEffectEvent, useRef } from 'react';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { handleApiCallWithOfflineFallback } from '@/app/http/connection/offline-fallback';
import { logger } from '@/app/log/logger';
import { selectCurrentLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { rollbackPassActivation, updatePassAsActivated } from '../data/pass-cache';
import type { PassVerification } from '../data/pass-endpoints';
import type { PurchasedPasses } from '../data/use-cached-passes';

const TIME_LIMIT_MS = 20_000;
const REFETCH_AFTER_MS = 1000;

const awaitsActivation = (pass: PurchasedPassAPIEntity) =>
  pass.status === 'Active' && pass.lastVerifiedVehicleNumber === undefined && !pass.deviceMismatch;

async function activate(
  purchasedPassId: string,
  currentLat: number,
  currentLon: number,
  passes: PurchasedPasses,
) {
  const isSettled = await handleApiCallWithOfflineFallback({
    endpoint: 'multimodalPassPurchasedPassIdVerifyPost',
    mutationConfig: {
      purchasedPassId,
      body: { vehicleNumber: '', currentLat, currentLon, autoActivated: true },
    } satisfies PassVerification,
    timeoutMs: TIME_LIMIT_MS,
    onSuccess: () => void wait(REFETCH_AFTER_MS).then(passes.refetch),
    onFailure(error) {
      logger.error('❌ Pass activation sync failed permanently:', error);
      rollbackPassActivation(purchasedPassId);
      passes.refreshFromCache();
    },
  });
  if (isSettled) return;
  updatePassAsActivated(purchasedPassId, '');
  passes.refreshFromCache();
}

/** Where the operator allows it, activates the first pass that waits for it, once, and also without a network. */
export function useAutoActivation(shown: readonly PurchasedPassAPIEntity[], passes: PurchasedPasses) {
  const { autoActivatePass } = useAppSelector(selectNewFeatureFlags);
  const isLocated = useAppSelector(state => !!selectCurrentLocation(state));
  const candidateId = shown.find(awaitsActivation)?.id;
  const hasStarted = useRef(false);

  const start = useEffectEvent((id: string) => {
    const { lat, lng } = selectCurrentLocation(store.getState()) ?? {};
    if (hasStarted.current || lat == null || lng == null) return;
    hasStarted.current = true;
    void quietly('❌ Verify mutation error:', () => activate(id, lat, lng, passes));
  });
  useEffect(() => {
    if (autoActivatePass && isLocated && candidateId) start(candidateId);
  }, [autoActivatePass, isLocated, candidateId]);
}
