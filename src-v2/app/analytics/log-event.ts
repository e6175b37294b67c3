/*
 * Sends a named event with its properties to the analytics services and records it in the app
 * monitor. Events and screens share one path and differ by a flag, which the services receive and
 * which picks the monitor's label. The services get the properties as the caller gave them; only
 * the monitor's copy is enriched with city, version, screen and flow.
 */
import { appMonitor, type Payload } from '../log/app-monitor';
import { logger } from '../log/logger';
import { getCurrentScreenRoute } from '../routes/navigation-ref';
import { selectOperatingCity, selectReactVersion } from '../session/session-selectors';
import { store } from '../store/store';
import { queueDebugNotification } from './debug-event-notifications';
import { getActiveInterfacesForEvent } from './event-logging-config-slice';
import type { EventName } from './event-names';
import { selectActiveFlowContext } from './flow-context-slice';
import { type LogInterface, sinks } from './sinks';

/**
 * Sends an event to each active service on its own, so that one that fails stops none of the others, and then
 * always to the app monitor, which also learns where the rider was.
 */
export function logEventUtilInternal(
  name: string,
  properties: Payload = {},
  requested?: readonly LogInterface[],
  isScreen = false,
) {
  const state = store.getState();
  const available = getActiveInterfacesForEvent(state, name);
  // A request can only narrow the choice: a service that isn't available for this event is left
  // out. No request means all available services, but an empty list means none.
  for (const service of requested?.filter(wanted => available.includes(wanted)) ?? available) {
    const sink = sinks[service];
    const complain = (error: unknown) => logger.error(`Error logging event in ${service}:`, error);
    try {
      // The try catches a service that throws at once, and the catch on the promise one that fails
      // later.
      if (sink?.isActive()) Promise.resolve(sink.logEvent(name, properties, isScreen)).catch(complain);
    } catch (error) {
      complain(error);
    }
  }

  const flowContext = selectActiveFlowContext(state);
  // The caller's properties come last and so replace a field of the same name. Without an active
  // flow, the flow_context key is missing altogether.
  const payload = {
    city: selectOperatingCity(state),
    react_bundle_version: selectReactVersion(state),
    screen: getCurrentScreenRoute(),
    ...(flowContext && { flow_context: flowContext }),
    ...properties,
  };
  appMonitor.addEvent(isScreen ? 'screen_event' : 'flow_event', name, payload);
  queueDebugNotification(name);
}

export const logEvent = (name: EventName, properties?: Payload, services?: readonly LogInterface[]) =>
  logEventUtilInternal(name, properties, services);

export const logScreenEvent = (route: string, properties?: Payload, services?: readonly LogInterface[]) =>
  logEventUtilInternal(route, properties, services, true);
