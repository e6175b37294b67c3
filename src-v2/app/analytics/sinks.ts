import type { Payload } from '../log/app-monitor';

/** The services that take the app's events. `VelkaRombu` is the app monitor, which gets them all anyway. */
export const logInterfaces = ['CleverTap', 'Firebase', 'Meta', 'Clarity', 'MoEngage', 'VelkaRombu'] as const;
export type LogInterface = (typeof logInterfaces)[number];

export interface Sink {
  /** False as long as the service's key isn't set: then it is left out, and nothing counts as sent to it. */
  isActive: () => boolean;
  logEvent: (name: string, properties: Payload, isScreen: boolean) => void;
}

export const sinks: Partial<Record<LogInterface, Sink>> = {};
