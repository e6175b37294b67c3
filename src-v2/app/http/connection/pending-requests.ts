import { newId } from '@/platform/ids/new-id';
import { hearOtherTabs, inTurnWithOtherTabs, tellOtherTabs } from '@/platform/storage/other-tabs';
import { latestRun } from '../../async/latest-only';
import { quietly } from '../../async/quietly';
import { logger } from '../../log/logger';
import { deleteItem, getJsonItem, setJsonItem } from '../../storage/storage';
import { dispatch } from '../../store/store';
import { api } from '../api';
import { mayGetThroughLater } from '../api-error';
import { lineBackOrMs } from './line';

/**
 * The calls that may wait for a connection. The shell's table of their loaders fills it: `queued-calls.ts`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by that table
export interface QueuedCalls {}
type Loaders = Record<string, (() => Promise<unknown>) | undefined>;

export interface PendingRequest {
  /** The name of a mutation of `api` … */
  endpoint: keyof QueuedCalls;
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

/** The callbacks of waiting requests, by request id. After a restart there is no caller left to tell. */
const callers = new Map<string, Callbacks>();
let replay: Promise<void> | undefined;
const beginPause = latestRun();

let loaders: Loaders = {};

/** Tells where each call's endpoint is declared. After a restart, nothing else may have loaded it. */
export function loadQueuedCallsWith(table: Loaders) {
  loaders = table;
}

async function mutationOf(endpoint: string): Promise<Initiate | undefined> {
  const endpoints = api.endpoints as Record<string, { initiate: unknown } | undefined>;
  if (!endpoints[endpoint])
    await quietly(`[OfflineFallback] ${endpoint} did not load:`, () => loaders[endpoint]?.());
  return endpoints[endpoint]?.initiate as Initiate | undefined;
}

export async function send({ endpoint, mutationConfig }: PendingRequest): Promise<Outcome> {
  const initiate = await mutationOf(endpoint);
  // The endpoint's code didn't load. The request goes on waiting.
  if (!initiate) return { error: { status: 'FETCH_ERROR' } };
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
    logger.error(`[OfflineFallback] ${name} callback error:`, error);
  }
}

/** The list belongs to the rider: it goes with the stored values when the rider logs out. */
const stored = () =>
  getJsonItem<(PendingRequest & { id: string })[]>('PENDING_REQUESTS', []).filter(
    ({ id, endpoint }) => id && endpoint,
  );
const store = (requests: ReturnType<typeof stored>) => setJsonItem('PENDING_REQUESTS', requests);
export const hasPendingRequests = () => stored().length > 0;
/** The arguments of an endpoint's waiting calls, the oldest first. */
export const waitingArguments = (endpoint: keyof QueuedCalls) =>
  stored()
    .filter(request => request.endpoint === endpoint)
    .map(({ mutationConfig }) => mutationConfig);
export const isWaiting = (endpoint: string) => stored().some(request => request.endpoint === endpoint);
export const isStored = (id: string) => stored().some(request => request.id === id);

/** Keeps a call until `syncPendingRequests` has brought it to the backend. */
export function storePendingRequest({ endpoint, mutationConfig }: PendingRequest, caller: Callbacks): string {
  const id = newId();
  callers.set(id, caller);
  store([...stored(), { id, endpoint, mutationConfig }]);
  pauseMs = FIRST_REPLAY_AFTER_MS;
  void replayLater();
  return id;
}

/** Forgets the waiting calls of an endpoint that a later change has made wrong. */
export function dropPendingRequests(endpoint: keyof QueuedCalls, isOutdated: (argument: unknown) => boolean) {
  if (!isWaiting(endpoint)) return;
  store(stored().filter(request => request.endpoint !== endpoint || !isOutdated(request.mutationConfig)));
}

interface Left {
  riderId: string;
  requests: ReturnType<typeof stored>;
}

/** Keeps the waiting calls of a rider whose session the backend has ended, until they sign in again. */
export function leavePendingRequests(riderId: string | undefined) {
  // Changes of the profile are left out: the rider may choose another language before signing in again.
  const requests = stored().filter(({ endpoint }) => endpoint !== 'updateProfile');
  if (riderId && requests.length > 0) setJsonItem('LEFT_REQUESTS', { riderId, requests } satisfies Left);
}

/** The same for the very call with which the rider's session turned out to have ended. */
export function leaveRequest(riderId: string | undefined, request: PendingRequest) {
  const left = getJsonItem<Left | null>('LEFT_REQUESTS', null);
  const requests = left?.riderId === riderId ? left?.requests : undefined;
  if (riderId && request.endpoint !== 'updateProfile')
    setJsonItem('LEFT_REQUESTS', { riderId, requests: [...(requests ?? []), { id: newId(), ...request }] });
}

/** Sends the calls that `leavePendingRequests` has kept. They are deleted if another rider signs in. */
export function takeUpLeftRequests(riderId: string) {
  const left = getJsonItem<Left | null>('LEFT_REQUESTS', null);
  if (!left) return;
  deleteItem('LEFT_REQUESTS');
  if (left.riderId !== riderId) return;
  store([...left.requests, ...stored()]);
  void syncPendingRequests();
}

interface Settled {
  id: string;
  outcome: Outcome;
}

function tellCaller({ id, outcome }: Settled) {
  tell(callers.get(id) ?? {}, outcome);
  callers.delete(id);
}
// All browser tabs share the list, so another tab may have sent a request of this one.
hearOtherTabs('requestSettled', tellCaller);

/**
 * The backend has accepted or refused the call. A refusal for too many requests doesn't count: after a
 * failure of the network, many riders send theirs at once.
 */
export const isSettledBy = (outcome: Outcome) => 'answer' in outcome || !mayGetThroughLater(outcome.error);

/** Takes a request off the list once it is settled. */
export function settlePendingRequest(id: string, outcome: Outcome) {
  if (!isSettledBy(outcome) || !isStored(id)) return;
  store(stored().filter(request => request.id !== id));
  tellCaller({ id, outcome });
  tellOtherTabs('requestSettled', { id, outcome });
}

/** The pause grows while the backend is in trouble. It ends when calls get through again. */
async function replayLater() {
  const isLatest = beginPause();
  const pause = lineBackOrMs(pauseMs);
  pauseMs = Math.min(pauseMs * 2, LONGEST_PAUSE_MS);
  await pause;
  if (isLatest()) await syncPendingRequests();
}

async function sendAll() {
  const tried = new Set<string>();
  const next = () => stored().find(({ id }) => !tried.has(id));
  // Requests that are stored during the loop are sent too.
  for (let waiting = next(); waiting; waiting = next()) {
    const { id, ...request } = waiting;
    tried.add(id);
    // The endpoint's code is loaded before `isStored` is asked, since a logout may empty the list meanwhile.
    const isLoaded = !!(await mutationOf(request.endpoint));
    if (isLoaded && isStored(id)) settlePendingRequest(id, await send(request));
    // Only an earlier release made this call. It would wait for good, and each logout would warn of it.
    if (!isLoaded && !loaders[request.endpoint]) dropPendingRequests(request.endpoint, () => true);
  }
}

/** Sends what waits for a better connection. What doesn't get through is tried again after a while. */
export function syncPendingRequests(): Promise<void> {
  if (!replay && !hasPendingRequests()) return Promise.resolve();
  // Of several tabs one sends; the others then find the list empty.
  replay ??= inTurnWithOtherTabs('PENDING_REQUESTS', sendAll).finally(() => {
    replay = undefined;
    if (hasPendingRequests()) void replayLater();
  });
  return replay;
}
