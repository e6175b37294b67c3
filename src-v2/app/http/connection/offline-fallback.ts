import { deadline } from '../../async/deadline';
import { selectToken } from '../../rider/auth-slice';
import { store } from '../../store/store';
import { mayGetThroughLater } from '../api-error';
import {
  type Callbacks,
  isStored,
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
  timeoutMs?: number;
}

const currentRider = () => selectToken(store.getState());

/**
 * Makes a call that must not get lost. It always goes out at once, whatever the phone says of its
 * connection: only an answer tells what came of it. Without one it is stored and sent again later.
 * True when it was settled now, taken or refused; false when it was stored.
 */
export async function handleApiCallWithOfflineFallback({
  endpoint,
  mutationConfig,
  onSuccess,
  onFailure,
  timeoutMs = 30_000,
}: ImportantCall): Promise<boolean> {
  const request = { endpoint, mutationConfig };
  const caller = { onSuccess, onFailure };
  // An older wish of the same kind goes first, so that the newest one stays.
  if (isWaiting(endpoint)) {
    const id = storePendingRequest(request, caller);
    await deadline(timeoutMs, syncPendingRequests).catch(() => undefined);
    return !isStored(id);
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
