import { deadline } from '../../async/deadline';
import { selectUserId } from '../../rider/user-selectors';
import { watchRider } from '../../rider/watch-rider';
import { store } from '../../store/store';
import { isUnauthorized } from '../api-error';
import {
  type Callbacks,
  isSettledBy,
  isStored,
  isWaiting,
  leaveRequest,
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
  // Waiting calls of the same endpoint are sent first, so that the newest one reaches the backend last.
  if (isWaiting(endpoint)) {
    const id = storePendingRequest(request, caller);
    await deadline(timeoutMs, syncPendingRequests).catch(() => undefined);
    return !isStored(id);
  }

  const isSameRider = watchRider();
  const riderId = selectUserId(store.getState());
  const call = send(request);
  const outcome = await deadline(timeoutMs, () => call).catch(
    (): Outcome => ({ error: { status: 'TIMEOUT_ERROR' } }),
  );
  if ('error' in outcome && isUnauthorized(outcome.error) && !isSameRider()) {
    leaveRequest(riderId, request);
    return false;
  }
  if (isSettledBy(outcome)) {
    tell(caller, outcome);
    return true;
  }
  // After a logout the call isn't stored: it would be sent for the next rider.
  if (!isSameRider()) return true;
  const id = storePendingRequest(request, caller);
  // A call that ran out of time may still be answered. Then it leaves the list.
  void call.then(late => settlePendingRequest(id, late));
  return false;
}
