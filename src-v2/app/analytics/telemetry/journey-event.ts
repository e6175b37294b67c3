import type { Payload } from '../../log/app-monitor';
import { logger } from '../../log/logger';
import type { EventName } from '../event-names';
import { logEvent } from '../log-event';

export const withoutAbsent = (properties: Payload): Payload =>
  Object.fromEntries(Object.entries(properties).filter(([, value]) => value !== undefined));

/**
 * Sends the events of a followed journey to the app monitor alone. A failure stays here: riders come first.
 */
export const journeyEvents = (journey: string) => (name: EventName, properties: Payload) => {
  try {
    logEvent(name, withoutAbsent(properties), ['VelkaRombu']);
  } catch (error) {
    logger.error(`[${journey}] failed to log`, name, error);
  }
};
