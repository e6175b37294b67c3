/*
 * Checks what leaves the phone from the app monitor's log, on two ways out: crash reports, and the
 * regular delivery to the operator. Both tests write to the same app monitor, so the second begins
 * with the lines of the first in its history. It uses a replaced exchange to record the requests
 * and to decide how they are answered.
 */
import { outsideServices } from '@/platform/outside-services/outside-services';
import { replaceExchange } from '../../http/exchange';
import { appMonitor } from '../../log/app-monitor';
import { logger } from '../../log/logger';
import { sendLogToCrashReports } from './crash-log';
import { startDelivery } from './deliver-log';

jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'APP_MONITOR_URL' ? 'https://monitor.test/in' : ''),
}));

test('a call that fails again and again is one crash report, which names the reason', () => {
  const reports: string[] = [];
  // Can be put in place this late because the service is looked up again for each line.
  outsideServices.crashReports = {
    setKeys() {},
    setUserId() {},
    log() {},
    recordError: ({ message }) => reports.push(message),
  };
  sendLogToCrashReports();
  // Each round logs one failure in three ways, and only the api_failure record may be reported.
  // Its request id and latency don't enter the reported line, so all three rounds give the same
  // text.
  for (const requestId of ['a1', 'b2', 'c3']) {
    const failure = {
      endpoint: 'flowStatus',
      requestId,
      latency_ms: Math.random(),
      error_status: 'FETCH_ERROR',
    };
    logger.logApiError(`GET /frontend/flowStatus FETCH_ERROR 12ms ${requestId}`, {});
    appMonitor.addLog('error', JSON.stringify(failure), 'api_failure');
    logger.logError(JSON.stringify({ requestId }), 'QueryClient');
  }
  logger.logError('Something else', 'App');
  expect(reports).toEqual(['error api_failure: flowStatus FETCH_ERROR', 'error App: Something else']);
});

test('the operator gets each line and event once, masked, and again what did not arrive', async () => {
  jest.useFakeTimers();
  const sent: { text: string; payload: object; userId?: string }[][] = [];
  let status = 200;
  replaceExchange(async request => {
    sent.push((await request.json()).entries);
    return new Response('', { status });
  });
  await appMonitor.replaceUserId('p1');
  startDelivery();
  // Lets the delivery that starts at once finish. It carries the leftovers of the first test,
  // which is why the check below skips the first request.
  await jest.advanceTimersByTimeAsync(0);

  // From here on deliveries are refused, so the same entries must come again a minute later.
  status = 503;
  appMonitor.addEvent('flow_event', 'VR_SEARCH_ENTRY', { entry_source: 'shortcut', mobile: '9845012345' });
  // The event above must still carry p1, the id from the moment it was logged.
  appMonitor.resetUserId();
  logger.logInfo('Stands at 12.97161,77.59456', 'App');
  appMonitor.logFcmReceived({
    notification_type: 'CHAT_MESSAGE',
    notification_json: '{"body":"At the gate"}',
  });
  appMonitor.addEvent('flow_event', 'VR_SUGGESTIONS_SHOWN', {
    type: 'RECENT',
    suggestions: 'Home|freq:1.00',
  });
  // Debug lines stay on the phone, so this one is missing from the expected news.
  logger.logDebug('a detail', 'App');
  await jest.advanceTimersByTimeAsync(60_000);
  status = 200;
  // Three more ticks, of which only the first has anything to send.
  await jest.advanceTimersByTimeAsync(180_000);
  const news = [
    { text: 'VR_SEARCH_ENTRY', payload: { entry_source: 'shortcut', mobile: '***' }, userId: 'p1' },
    { text: 'Stands at ***,***', payload: {} },
    { text: 'received', payload: { notification_type: 'CHAT_MESSAGE' } },
    { text: 'VR_SUGGESTIONS_SHOWN', payload: { type: 'RECENT', suggestions: '***' } },
  ];
  // The lengths must match too: one refused request, one accepted, and none after that.
  expect(sent.slice(1)).toMatchObject([news, news]);
  expect(JSON.stringify(sent)).not.toContain('At the gate');
  jest.useRealTimers();
});
