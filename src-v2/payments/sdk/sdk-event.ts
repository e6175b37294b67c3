import { isObject } from '@/api/codec/decoder';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { hostEvents } from '@/platform/host/host-events';
import type { InstanceKey } from '@/platform/payment-sdk/payment-sdk';

/** What the payment SDK tells of itself. */
export interface VantaEventData {
  event?: string;
  orderId?: string;
  life_cycle_id?: string;
  service?: string;
  errorCode?: string;
  errorMessage?: string;
  error?: boolean;
  payload?: Record<string, unknown>;
}

function parseEvent(
  text: string | null | undefined,
  context: string,
): { key?: unknown; data: VantaEventData } {
  const event = safeJsonParse<unknown>(text, undefined, context);
  return isObject(event) && isObject(event.data) ? { key: event.key, data: event.data } : { data: {} };
}

/** Reads an event of the payment SDK. One that can't be read tells nothing. */
export const parseVantaEventData = (text: string | null | undefined, context = 'vantaEvent') =>
  parseEvent(text, context).data;

interface AwaitedResult {
  key: InstanceKey;
  action: string;
  /** In milliseconds. Without it the wait lasts as long as the rider stays on the SDK's screen. */
  timeout?: number;
  /** Names the caller in the log when an event can't be read. */
  context?: string;
  /** Sees every event that comes during the wait, of any instance. */
  onEvent?: (data: VantaEventData) => void;
}

/**
 * Waits for one result of an instance. Call it before the request is sent, since an answer may come at once.
 * The result is `undefined` after the timeout or `cancel`.
 */
export function nextResult({ key, action, timeout, context = 'vantaEvent', onEvent }: AwaitedResult) {
  let end: (data?: VantaEventData) => void;
  const result = new Promise<VantaEventData | undefined>(resolve => {
    const timer = timeout === undefined ? undefined : setTimeout(() => end(), timeout);
    const stopListening = hostEvents.listen('VantaEvent', text => {
      const { key: sender, data } = parseEvent(text, context);
      onEvent?.(data);
      const isOfInstance = sender === undefined || sender === key;
      if (isOfInstance && data.event === 'process_result' && data.payload?.action === action) end(data);
    });
    end = data => {
      clearTimeout(timer);
      stopListening();
      resolve(data);
    };
  });
  return { result, cancel: () => end() };
}
