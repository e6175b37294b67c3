import type { Value } from '@/api/codec/decoder';
import { readAnswer } from '@/api/codec/read-answer';
import { decodeGetPersonFlowStatusRes } from '@/api/entities/rides/flow-status';
import { nativeHost } from '@/platform/host/native-host';
import { bootJourney } from '../analytics/telemetry/boot/boot-journey';
import { deadline } from '../async/deadline';
import { getBaseUrl, joinUrl } from '../http/base-url';
import { exchange } from '../http/exchange';
import { DEFAULT_API_TIMEOUT_MS } from '../http/timeouts';
import { logger } from '../log/logger';
import { safeJsonParse } from '../log/safe-json-parse';
import { getStringItem } from '../storage/storage';

type FlowStatusAnswer = Value<typeof decodeGetPersonFlowStatusRes>;

/**
 * What the rider was doing when the app was closed, asked for as early as possible. Whoever needs it waits
 * for `pending`, takes `data` and calls `resetData`, so that it is used once.
 */
export const launchFlowStatus = {
  data: undefined as FlowStatusAnswer | undefined,
  err: undefined as unknown,
  pending: undefined as Promise<void> | undefined,
  resetData() {
    launchFlowStatus.data = undefined;
    launchFlowStatus.err = undefined;
  },
};

function decoded(json: unknown) {
  const result = readAnswer(decodeGetPersonFlowStatusRes, json);
  return result.ok ? result.value : undefined;
}

/** The answer that the native host fetched before the scripts started, when there is one. */
async function prefetched(token: string): Promise<string | null | undefined> {
  const early = nativeHost.MainAppUtils?.getPrefetchedFlowStatus?.(token);
  if (!early) return undefined;
  try {
    return await bootJourney.trackPrefetch(early);
  } catch (error) {
    logger.warn('[NativePrefetch] consume error', error);
    return undefined;
  }
}

async function ask(token: string): Promise<FlowStatusAnswer | undefined> {
  const early = await prefetched(token);
  if (early) return decoded(safeJsonParse<unknown>(early, undefined, 'flow status'));

  bootJourney.noteFallbackFetch();
  const url = joinUrl(getBaseUrl(), 'frontend/flowStatus?isPolling=false&checkForActiveBooking=true');
  return deadline(DEFAULT_API_TIMEOUT_MS, async signal => {
    const response = await exchange(url, { headers: { token }, signal });
    return decoded(await response.json());
  });
}

export function fetchLaunchFlowStatus() {
  const token = getStringItem('REGISTRATION_TOKEN');
  if (!token || launchFlowStatus.data || launchFlowStatus.pending) return;
  launchFlowStatus.pending = ask(token)
    .then(data => {
      // Dropped after a logout: the next rider must not get this answer.
      if (getStringItem('REGISTRATION_TOKEN') === token) launchFlowStatus.data = data;
      if (data) bootJourney.noteLaunchAnswer(data);
    })
    .catch(error => {
      logger.warn('FlowStatusFails', error);
      launchFlowStatus.err = error;
    })
    .finally(() => {
      launchFlowStatus.pending = undefined;
    });
}
