import { newId } from '@/platform/ids/new-id';
import { safeJsonParse } from '../../log/safe-json-parse';
import { getStringItem, setStringItem } from '../../storage/storage';
import { dispatch } from '../../store/store';
import { api } from '../api';
import { mayGetThroughLater } from '../api-error';

export interface PendingRequest {
  /** The name of a mutation of `api` … */
  endpoint: string;
  /** … and its argument. */
  mutationConfig: unknown;
}
export interface Callbacks {
  onSuccess?: (answer: unknown) => void;
  onFailure?: (error: unknown) => void;
}
export type Outcome = { answer: unknown } | { error: unknown };

type Initiate = (argument: unknown) => Parameters<typeof dispatch>[0];

const FIRST_REPLAY_AFTER_MS = 10_000;
const LONGEST_PAUSE_MS = 5 * 60_000;
let pauseMs = FIRST_REPLAY_AFTER_MS;

/** They can't be stored: a request that is sent after a restart has nobody left to tell. */
const callers = new Map<string, Callbacks>();
let replay: Promise<void> | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

const mutationOf = (endpoint: string) =>
  (api.endpoints as Record<string, { initiate: unknown } | undefined>)[endpoint]?.initiate as
    | Initiate
    | undefined;

export async function send({ endpoint, mutationConfig }: PendingRequest): Promise<Outcome> {
  const initiate = mutationOf(endpoint);
  if (!initiate) throw new Error(`api has no endpoint ${endpoint}`);
  const result = (await dispatch(initiate(mutationConfig))) as unknown as { data?: unknown; error?: unknown };
  return result.error === undefined ? { answer: result.data } : { error: result.error };
}

/** Tells a caller how its call ended; what it does then can't change that. */
export function tell({ onSuccess, onFailure }: Callbacks, outcome: Outcome) {
  try {
    if ('answer' in outcome) onSuccess?.(outcome.answer);
    else onFailure?.(outcome.error);
  } catch (error) {
    const name = 'answer' in outcome ? 'Success' : 'Failure';
    console.error(`[OfflineFallback] ${name} callback error:`, error);
  }
}

/** The list belongs to the rider: it goes with the stored values when the rider logs out. */
const stored = () =>
  safeJsonParse<(PendingRequest & { id: string })[]>(
    getStringItem('PENDING_REQUESTS'),
    [],
    'pending requests',
  );
const store = (requests: ReturnType<typeof stored>) =>
  setStringItem('PENDING_REQUESTS', JSON.stringify(requests));
export const hasPendingRequests = () => stored().length > 0;
export const isWaiting = (endpoint: string) => stored().some(request => request.endpoint === endpoint);
const isStored = (id: string) => stored().some(request => request.id === id);

/** Keeps a call until `syncPendingRequests` has brought it to the backend. */
export function storePendingRequest({ endpoint, mutationConfig }: PendingRequest, caller: Callbacks): string {
  const id = newId();
  callers.set(id, caller);
  store([...stored(), { id, endpoint, mutationConfig }]);
  pauseMs = FIRST_REPLAY_AFTER_MS;
  replayLater();
  return id;
}

/** Takes a request off the list once the backend has answered it. */
export function settlePendingRequest(id: string, outcome: Outcome) {
  if ('error' in outcome && mayGetThroughLater(outcome.error)) return;
  if (!isStored(id)) return;
  store(stored().filter(request => request.id !== id));
  tell(callers.get(id) ?? {}, outcome);
  callers.delete(id);
}

/** The pause grows while nothing gets through; the connection coming back ends it anyway. */
function replayLater() {
  clearTimeout(timer);
  timer = setTimeout(syncPendingRequests, pauseMs);
  pauseMs = Math.min(pauseMs * 2, LONGEST_PAUSE_MS);
}

async function sendAll() {
  for (const { id, ...request } of stored()) {
    // A feature that hasn't loaded yet gets its turn later, and a logout may have emptied the list meanwhile.
    if (mutationOf(request.endpoint) && isStored(id)) settlePendingRequest(id, await send(request));
  }
}

/** Sends what waits for a better connection. What doesn't get through is tried again after a while. */
export function syncPendingRequests(): Promise<void> {
  replay ??= sendAll().finally(() => {
    replay = undefined;
    if (hasPendingRequests()) replayLater();
  });
  return replay;
}
