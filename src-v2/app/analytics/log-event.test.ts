/*
 * Checks the way of an event from the logging call to the outside services and the app monitor,
 * then the rules that pick the services, and last the names made for Firebase. The first two tests
 * share the real store, and the second ends by resetting the configuration it loaded.
 */
import { appMonitor } from '../log/app-monitor';
import { dispatch, store } from '../store/store';
import {
  DEFAULT_EVENT_LOGGING_CONFIG,
  getActiveInterfacesForEvent,
  resetAppMonitorConfig,
  setAppMonitorConfig,
} from './event-logging-config-slice';
import { setActiveFlowContext } from './flow-context-slice';
import { logEvent, logScreenEvent } from './log-event';
import { sanitizeFirebaseEventName } from './services/firebase-analytics';

/**
 * Jest lifts the mock above this line and lets its factory use outer names only if they begin with
 * "mock". The array is touched only when an event is logged, by which time it exists.
 */
const mockReceived: unknown[] = [];
jest.mock('@/platform/outside-services/outside-services', () => ({
  outsideServices: {
    cleverTap: {
      // Throws at once instead of rejecting, so the test proves that the loop goes on to the next
      // service.
      recordEvent() {
        throw new Error('CleverTap is down');
      },
    },
    firebaseAnalytics: { logEvent: (...event: unknown[]) => mockReceived.push(event) },
    moEngage: { logEvent: (...event: unknown[]) => mockReceived.push(event) },
  },
}));

const monitored = () => appMonitor.history().at(-1);

test('an event reaches each service that is wanted, and always the app monitor', () => {
  const complain = jest.spyOn(console, 'error').mockImplementation();
  logEvent('USER_LOGIN', { city: 'mine' });
  expect(complain).toHaveBeenCalledWith('Error logging event in CleverTap:', expect.any(Error));
  // Firebase and MoEngage write to the same array, so a single entry also shows that MoEngage got
  // nothing: the default list doesn't name it.
  expect(mockReceived).toEqual([['USER_LOGIN', { city: 'mine' }]]);
  // The city given with the event wins over the one from the session.
  expect(monitored()).toMatchObject({ label: 'flow_event', payload: { city: 'mine', screen: '' } });
  expect(monitored()?.payload).not.toHaveProperty('flow_context');

  dispatch(setActiveFlowContext('nearbyBus'));
  logScreenEvent('webView', {}, ['VelkaRombu']);
  // Still the one entry from before, since this event asked for VelkaRombu only.
  expect(mockReceived).toHaveLength(1);
  expect(monitored()).toMatchObject({ label: 'screen_event', payload: { flow_context: 'nearbyBus' } });
  complain.mockRestore();
});

test('a loaded configuration says who gets what, until it is reset', () => {
  const gets = (name: string) => getActiveInterfacesForEvent(store.getState(), name);
  const eventLoggingConfig = {
    ...DEFAULT_EVENT_LOGGING_CONFIG,
    availableInterfaces: ['Firebase', 'Meta'] as const,
    exclusionConfig: { USER_LOGIN: ['Meta'], VR_APP_BOOT: ['Meta'] } as const,
    rawEvents: ['VR_APP_BOOT'],
  };
  dispatch(setAppMonitorConfig({ config: null, eventLoggingConfig }));
  // Both events exclude Meta, but VR_APP_BOOT is a raw event and gets it all the same.
  expect([gets('USER_LOGIN'), gets('VR_APP_BOOT')]).toEqual([['Firebase'], ['Firebase', 'Meta']]);
  dispatch(
    setAppMonitorConfig({
      config: null,
      eventLoggingConfig: { ...eventLoggingConfig, availableInterfaces: [] },
    }),
  );
  expect(gets('USER_LOGIN')).toEqual(['Firebase']);
  dispatch(resetAppMonitorConfig());
  expect(gets('USER_LOGIN')).toContain('CleverTap');
});

test('Firebase gets names that it takes, and different ones stay different', () => {
  // 46 characters, so a plain cut at 40 would make the _SUCCESS and _FAILURE names equal. The last
  // two names below clash in another way: both turn into a_b once the forbidden character is
  // replaced.
  const long = 'VR_BUS_OTP_FLOW_TIME_FROM_APP_START_TO_PAYMENT';
  const names = [
    'USER_LOGIN',
    `${long}_SUCCESS`,
    `${long}_FAILURE`,
    'PRESSABLE_CLICK_a-b',
    'PRESSABLE_CLICK_a b',
  ];
  const sanitized = names.map(sanitizeFirebaseEventName);
  expect(sanitized[0]).toBe('USER_LOGIN');
  for (const name of sanitized) expect(name).toMatch(/^[A-Za-z]\w{0,39}$/);
  expect(new Set(sanitized).size).toBe(names.length);
});
