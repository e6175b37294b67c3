/*
 * Starts the payment SDK once the first content frame is drawn, so that the two don't compete.
 * Latency metrics go to the backend through the store, and a feature flag turns their logging on
 * and off while the app runs.
 */
import { useEffect } from 'react';
import { metricsApi } from '@/app/endpoints/metrics';
import { whenFirstContentFrameDrawn } from '@/app/launch/first-frame';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { initializeVantaSDK } from '@/payments/sdk/initiate-payment-sdk';
import { setMetricDispatcher, setPaymentLatencyLogsEnabled } from '@/payments/sdk/latency-metrics';

const sendMetric = (metricName: string, message: string) =>
  void dispatch(metricsApi.endpoints.metricsIncrementPost.initiate({ body: { metricName, message } }));

/** Makes the first payment open fast, and measures payments where the city wants it. */
export function usePaymentStart() {
  const areMeasured = useAppSelector(state => selectNewFeatureFlags(state).enablePaymentLatencyLogs);
  useEffect(() => {
    setMetricDispatcher(sendMetric);
    setPaymentLatencyLogsEnabled(areMeasured);
  }, [areMeasured]);
  // An effect may return nothing but a cleanup function, so void drops what this call returns.
  useEffect(() => void whenFirstContentFrameDrawn(initializeVantaSDK), []);
}
