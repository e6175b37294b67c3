import { handleApiCallWithOfflineFallback } from '@/app/http/connection/offline-fallback';
import { logger } from '@/app/log/logger';
import { dayOfShowing, getCachedPurchasedPasses, updatePassVerification } from './pass-cache';
import type { PassVerification } from './pass-endpoints';

/** `queued`: without an answer the pass counts as activated, until the backend refuses it. */
type Outcome = { is: 'accepted' | 'queued' } | { is: 'refused'; error: unknown };

/**
 * Activates a pass, on a bus or without one. It works without a network: the call is sent once there is one,
 * and `refusedLater` hears when the backend then says no, and why.
 */
export async function verifyPass(
  request: PassVerification,
  timeoutMs: number,
  refusedLater?: (error: unknown) => void,
): Promise<Outcome> {
  const { purchasedPassId, body } = request;
  const before = getCachedPurchasedPasses()?.data.find(({ id }) => id === purchasedPassId);
  const shownBefore = dayOfShowing(purchasedPassId);
  let outcome = { is: 'accepted' } as Outcome;
  let isQueued = false;

  const isSettled = await handleApiCallWithOfflineFallback({
    endpoint: 'multimodalPassPurchasedPassIdVerifyPost',
    mutationConfig: request,
    timeoutMs,
    onFailure(error) {
      logger.error('❌ Pass activation sync failed permanently:', error);
      outcome = { is: 'refused', error };
      updatePassVerification(purchasedPassId, before?.lastVerifiedVehicleNumber, shownBefore);
      if (isQueued) refusedLater?.(error);
    },
  });
  if (outcome.is === 'refused') return outcome;
  updatePassVerification(purchasedPassId, body.vehicleNumber);
  isQueued = !isSettled;
  return isQueued ? { is: 'queued' } : outcome;
}
