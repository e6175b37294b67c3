/*
 * Reads one JSON text from the remote configuration, checks it field by field and puts the result
 * into the store. It can run again after each fetch, as a later result is dispatched in the same
 * way.
 */
import { fieldsOf, isObject } from '@/api/codec/decoder';
import {
  DEFAULT_EVENT_LOGGING_CONFIG,
  setAppMonitorConfig,
} from '@/app/analytics/event-logging-config-slice';
import { logInterfaces } from '@/app/analytics/sinks';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { dispatch } from '@/app/store/store';
import { remoteConfig } from '@/platform/remote-config/remote-config';

const KEY = 'app_monitor_config';

/**
 * Unknown names drop out. An empty list stays empty, and only something that is no list gives
 * `undefined`, which lets the default step in.
 */
const servicesIn = (list: unknown) =>
  Array.isArray(list) ? logInterfaces.filter(service => list.includes(service)) : undefined;

/**
 * Takes from the remote configuration which services get which events. What is
 * missing or unfit keeps its default.
 */
export function loadMonitorConfig() {
  const text = remoteConfig.getText(KEY);
  const config = text ? safeJsonParse<unknown>(text, undefined, KEY) : undefined;
  // Without a usable object nothing is dispatched, so the store keeps what it has.
  if (!isObject(config)) return;
  const defaults = DEFAULT_EVENT_LOGGING_CONFIG;
  // An event whose list is unfit gets an empty one below, so it is kept from no service.
  const exclusions = Object.entries(fieldsOf(config.exclusionConfig));
  const eventLoggingConfig = {
    availableInterfaces: servicesIn(config.availableInterfaces) ?? defaults.availableInterfaces,
    fallbackInterfaces: servicesIn(config.fallbackInterfaces) ?? defaults.fallbackInterfaces,
    exclusionConfig: Object.fromEntries(exclusions.map(([event, list]) => [event, servicesIn(list) ?? []])),
    rawEvents: Array.isArray(config.rawEvents) ? config.rawEvents.map(String) : defaults.rawEvents,
    isValid: true,
  };
  dispatch(setAppMonitorConfig({ config, eventLoggingConfig }));
}
