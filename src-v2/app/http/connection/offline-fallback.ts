import { networkInfo } from '@/platform/network/network-info';
import { deadline } from '../../async/deadline';
import { selectToken } from '../../rider/auth-slice';
import { store } from '../../store/store';
import { mayGetThroughLater } from '../api-error';
import { reasonToDefer } from './connection-speed';
import {
  type Callbacks,
  isWaiting,
  type Outcome,
  type PendingRequest,
  send,
  settlePendingRequest,
  storePendingRequest,
  syncPendingRequests,
  tell,
} from './pending-requests';

interface ImportantCall extends PendingRequest, Callbacks {
  /** Also try on a slow connection, and store the call only when it doesn't get through. */
  onlyNoInternet?: boolean;
  timeoutMs?: number;
}

const currentRider = () => selectToken(store.getState());

/**
 * Makes a call that must not get lost. Without an answer, or on a poor connection, it is stored and sent again later.
 * True when it was settled now, taken or refused; false when it was stored.
 */
export async function handleApiCallWithOfflineFallback({
  endpoint,
  mutationConfig,
  onSuccess,
  onFailure,
  onlyNoInternet = false,
  timeoutMs = 30_000,
}: ImportantCall): Promise<boolean> {
  const request = { endpoint, mutationConfig };
  const caller = { onSuccess, onFailure };
  if (!onlyNoInternet && reasonToDefer(networkInfo.get())) {
    storePendingRequest(request, caller);
    return false;
  }

  // An older wish of the same kind goes first, so that the newest one stays.
  if (isWaiting(endpoint)) {
    storePendingRequest(request, caller);
    void syncPendingRequests();
    return false;
  }

  const rider = currentRider();
  const call = send(request);
  const outcome = await deadline(timeoutMs, () => call).catch(
    (): Outcome => ({ error: { status: 'TIMEOUT_ERROR' } }),
  );
  if ('answer' in outcome || !mayGetThroughLater(outcome.error)) {
    tell(caller, outcome);
    return true;
  }
  // Whoever has signed in since has nothing to do with it.
  if (currentRider() !== rider) return true;
  const id = storePendingRequest(request, caller);
  // The call was given up, not taken back: it may still arrive.
  void call.then(late => settlePendingRequest(id, late));
  return false;
}
