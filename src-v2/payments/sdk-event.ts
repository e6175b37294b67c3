import { isObject } from '@/api/codec/decoder';
import { safeJsonParse } from '@/app/log/safe-json-parse';

/** What the payment SDK tells of itself. */
interface VantaEventData {
  event?: string;
  orderId?: string;
  life_cycle_id?: string;
  service?: string;
  errorCode?: string;
  errorMessage?: string;
  error?: boolean;
  payload?: Record<string, unknown>;
}

/** Reads an event of the payment SDK. One that can't be read tells nothing. */
export function parseVantaEventData(text: string | null | undefined, context = 'vantaEvent'): VantaEventData {
  const event = safeJsonParse<unknown>(text, undefined, context);
  return isObject(event) && isObject(event.data) ? event.data : {};
}
