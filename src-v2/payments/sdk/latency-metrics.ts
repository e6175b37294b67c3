/*
 * Passes timings of the payment SDK to a dispatcher that is set from outside. Until one is set and
 * the logs are switched on, metrics are dropped, not stored for later.
 */
import { logger } from '@/app/log/logger';
import { getStringItem } from '@/app/storage/storage';

type MetricDispatcher = (metricName: string, message: string) => void;

let isOn = false;
let dispatcher: MetricDispatcher | undefined;

export function setPaymentLatencyLogsEnabled(isEnabled: boolean) {
  isOn = isEnabled;
}
export function setMetricDispatcher(send: MetricDispatcher) {
  dispatcher = send;
}

/** Tells the backend how long the payment SDK takes, where that is measured. */
export function logMetric(metricName: string, text: string) {
  if (!isOn || !dispatcher) return;
  // Covers both the storage and the dispatcher, so a metric that fails can't stop the payment that
  // it measures.
  try {
    const userId = getStringItem('USER_ID');
    dispatcher(metricName, `${userId ? `personId:${userId}#` : ''}${text}#ts:${Date.now()}`);
  } catch (error) {
    logger.error('[ApiLogger] Error dispatching metric:', error);
  }
}
